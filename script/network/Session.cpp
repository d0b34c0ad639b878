#include "network/Session.h"

#include "network/login.h"
#include "network/system.h"

bool Session::follow(int messageType) {
    const auto go = [this](bool isAwaited, State next) {
        if (isAwaited) state = next;
        return isAwaited;
    };
    switch (messageType) {
        case GC_HANDSHAKE: return go(state == greeting, loggingIn);
        case GC_ROLE_LIST: return go(state == loggingIn || state == choosing, choosing);  // again when a role has been made
        case CG_ROLE_ENTER::messageType: return go(true, entering);
        case GC_LOGIN_NOTIC_FINISHED: return go(true, inGame);
        default: return true;
    }
}
