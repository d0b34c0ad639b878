#pragma once

#include "engine/scene/OwnedTimer.h"
#include "mvc/framework/SignalListener.h"

// Asks the server every 20 s whether it still hears us, and sets the server's clock by its answers. When none come,
// g_signal_device_network_close tells that the connection is dead.
class Heartbeat : public SignalListener {
public:
    Heartbeat();
    void ping();  // the answer to the first one starts the heartbeat

private:
    void start();
    void stop();
    void procHeartBeat();

    ui::OwnedTimer timer;
    long long lastStep = 0;  // by the device's clock
    long long sincePing = 0;
    int unanswered = 0;
};
