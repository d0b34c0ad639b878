#include "network/Session.h"

#include "network/login.h"
#include "network/system.h"

void Session::follow(int messageType) {
    switch (messageType) {
        case GC_HANDSHAKE: state = loggingIn; break;
        case GC_ROLE_LIST: state = choosing; break;
        case CG_ROLE_ENTER::messageType: state = entering; break;
        case GC_LOGIN_NOTIC_FINISHED: state = inGame; break;
    }
}
