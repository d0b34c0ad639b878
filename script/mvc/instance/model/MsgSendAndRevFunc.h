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
    void connectionEnded();
    void dropRequests() { held.clear(); }  // that wait: the player has left

private:
    static bool mustWait(int type);
    void releaseRequests();

    std::vector<RequestRecord> held;  // until the player is in the game, or in it again
    int unanswered = 0;               // the type of a request that must not be repeated before an answer has come
};
