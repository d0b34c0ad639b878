#pragma once

#include <string>

#include "engine/scene/OwnedTimer.h"
#include "mvc/framework/SignalListener.h"

struct GCAlertBoxMessage;

// What happens when there is no connection: the server's next port is tried, then the player is asked. While the tutorial runs
// nobody is asked, and the client tries until it gets through.
class Reconnection : public SignalListener {
public:
    Reconnection();

private:
    void awaitServer();
    void onConnectFailure();
    void onNetworkError();
    void onDeviceNetworkError();
    void showAlertBox(const GCAlertBoxMessage& alert);

    bool reconnectUnasked();
    void leave(const std::string& reason);

    bool shookHands = false;  // on this connection
    ui::OwnedTimer patience, retry, message;
};
