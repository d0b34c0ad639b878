#pragma once

#include <functional>
#include <string>

#include "engine/scene/OwnedTimer.h"
#include "mvc/framework/SignalListener.h"
#include "network/Session.h"

struct GCAlertBoxMessage;

// What happens when there is no connection: the server's next port is tried, then the player is asked. While the tutorial runs
// nobody is asked, and the client tries until it gets through.
class Reconnection : public SignalListener {
public:
    Reconnection();

private:
    void watchLogin();
    void onSilence();
    void onConnectFailure();
    void onNetworkError();
    void onDeviceNetworkError();
    void showAlertBox(const GCAlertBoxMessage& alert);
    void askAfterLoss();

    std::string unread() const;  // the server's last word, for the question that takes its place
    void askToReconnect(const std::string& question, std::function<void()> yes, const std::string& yesTitle = "");
    bool reconnectUnasked();
    void leave(const std::string& reason);

    Session::State watched = Session::offline;
    int waited = 0;               // seconds for what comes behind it
    bool isAskingToWait = false;  // whether the player goes on waiting
    std::string lastWord;         // of the server, until the player has closed it
    ui::OwnedTimer watch, retry, message;
};
