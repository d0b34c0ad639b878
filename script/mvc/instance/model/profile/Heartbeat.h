#pragma once

#include "engine/scene/Scheduler.h"
#include "mvc/framework/SignalListener.h"

// Asks the server every 20 s whether it still hears us, and sets the server's clock by its answers. When none come,
// g_signal_device_network_close tells that the connection is dead.
class Heartbeat : public SignalListener {
public:
    Heartbeat();
    ~Heartbeat() override { stop(); }
    void ping();  // the answer to the first one starts the heartbeat

private:
    void start();
    void stop();
    void procHeartBeat(double seconds);

    ui::Scheduler::Timer timer = 0;
    long long lastStep = 0;  // by the device's clock
    double sincePing = 0;
    int unanswered = 0;
};
