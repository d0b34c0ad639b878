#pragma once

#include <vector>

#include "network/Message.h"

struct EventRecord;

// The door between the game and its server (l_msgSender). Features send with `send` of SignalListener and listen on the signal
// bus; here a request is held back or refused while the server wouldn't take it.
class MsgSendAndRevFunc {
public:
    void sendMessage(const RequestRecord& request);
    void receiveMessage(const EventRecord& event);
    void connectionEnded();  // forgets what waits: the next connection begins with a login

private:
    bool mustWait(int type) const;
    void releaseRequests();

    bool entering = false;            // from the role's entry until the server has told all about it
    std::vector<RequestRecord> held;  // meanwhile, or while the player's connection was lost
    int unanswered = 0;               // the type of a request that must not be repeated before an answer has come
};
