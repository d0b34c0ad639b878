#pragma once

#include <deque>
#include <memory>
#include <string>

#include "base/Signal.h"
#include "engine/scene/OwnedTimer.h"
#include "network/FrameCutter.h"
#include "network/Message.h"
#include "network/QNSocketTCP.h"
#include "network/Session.h"

inline constexpr Signal<> g_signal_Network_Error{10010};
inline constexpr Signal<> g_signal_Socket_Closed{10011};
inline constexpr Signal<> g_signal_Socket_Connected{10012};
inline constexpr Signal<> g_signal_Socket_Failure{10016};
inline constexpr Signal<> g_signal_device_network_close{10017};

// The connection to the game server (l_messageService). `session` says how it stands, and the signals g_signal_Socket_... tell of
// changes. Requests come from l_msgSender, and the server's events go there, both in the order in which they were made.
class MessageService {
public:
    explicit MessageService(std::unique_ptr<QNSocketTCP> connection = std::make_unique<QNSocketTCP>());

    void init(const std::string& host, int port);  // connects, if the player has agreed to the terms
    void reconnect();                              // to the same server, unless the connection stands
    void disconnect();
    bool isConnected() const { return session.isConnected(); }
    const std::string& getHost() const { return server; }   // to which it has connected last
    bool hasNetwork() const { return socket->hasRoute(); }  // false: the device has lost it, and connecting is in vain
    void sendMessage(const RequestRecord& request);
    void dropEvents();  // that wait to be handed out: the player they are for has left

    // The number of the next request on this connection; -1: the server doesn't count them.
    int getMessageCount(bool advance = false);

private:
    void startConnecting();
    void onStatus(Socket::State state);
    void end();

    void poll();
    void handOut();
    size_t handOutFrame();
    void networkStatusCheck();

    void messageExecute();
    void write(const RequestRecord& request);
    void waiting(const RequestRecord& request);
    void removeWaiting();

    std::unique_ptr<QNSocketTCP> socket;
    std::string server;
    Socket::State known = Socket::State::closed;  // of it
    FrameCutter received;
    bool isAnswered = false;             // the player, by one of the events that have come together
    double silence = 0;                  // seconds since the server sent something
    std::deque<RequestRecord> messages;  // that wait to be sent
    int messageCount = -1;
    ui::OwnedTimer pollTimer, sendTimer;
};
