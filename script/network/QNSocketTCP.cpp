#include "network/QNSocketTCP.h"

#include <utility>

#include "base/HostConfig.h"
#include "base/Services.h"
#include "engine/platform/Log.h"
#include "network/MessageService.h"

static constexpr const char* stateNames[] = {"SOCKET_TCP_CLOSED", "SOCKET_TCP_CONNECTING", "SOCKET_TCP_CONNECTED"};

void QNSocketTCP::connect(const std::string& newHost, int newPort) {
    host = newHost;
    port = newPort;
    waitConnect = waitRetry = 0;
    Socket::connect(host, port);
}

void QNSocketTCP::reconnect(bool now) {
    if (now) return connect(host, port);
    if (RetryCount == 3) {
        RetryCount = 0;
        emit(g_signal_Socket_Closed);
    } else {
        waitRetry = reconnTime;
    }
}

Socket::State QNSocketTCP::poll() {
    if (waitRetry > 0 && (waitRetry -= tickTime) <= 0) {
        ++RetryCount;
        connect(host, port);
    }
    State state = Socket::poll();
    if (state == State::connecting && !isLookingUp() && (waitConnect += tickTime) >= connFailTime) {
        close();
        state = State::closed;
    }
    if (std::exchange(known, state) != state && hostConfig.LOG_MESSAGES)
        printInfo("socket status: %s", stateNames[static_cast<int>(state)]);
    return state;
}
