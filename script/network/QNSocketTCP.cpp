#include "network/QNSocketTCP.h"

#include "base/Services.h"
#include "mvc/framework/Framework.h"
#include "mvc/instance/model/signal/Signal.h"

static constexpr double connFailTime = 3, reconnTime = 5;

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
        l_framework->emit(g_signal_Socket_Closed);
    } else {
        waitRetry = reconnTime;
    }
}

Socket::State QNSocketTCP::poll() {
    if (waitRetry > 0 && (waitRetry -= tickTime) <= 0) {
        ++RetryCount;
        connect(host, port);
    }
    const State state = Socket::poll();
    if (state != State::connecting || (waitConnect += tickTime) < connFailTime) return state;
    close();
    return State::closed;
}
