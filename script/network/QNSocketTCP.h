#pragma once

#include "engine/platform/Socket.h"

// The connection to a game server. It gives up when nobody has answered for a while, and may try again later.
class QNSocketTCP : public Socket {
public:
    static constexpr double tickTime = 1 / 30.;  // seconds from one poll to the next

    void connect(const std::string& host, int port) override;
    // To the same server, now or after a while. After the third delay in vain the connection counts as lost.
    void reconnect(bool now);
    State poll() override;

    // For all sockets, in seconds: how long a server may take to answer, and how long the next attempt waits.
    static void setConnFailTime(double seconds) { connFailTime = seconds; }
    static void setReconnTime(double seconds) { reconnTime = seconds; }

private:
    inline static double connFailTime = 3, reconnTime = 5;
    std::string host;
    int port = 0, RetryCount = 0;
    double waitConnect = 0, waitRetry = 0;
    State known = State::closed;
};
