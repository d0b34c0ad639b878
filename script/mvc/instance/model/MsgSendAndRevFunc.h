#pragma once

#include <string>
#include <vector>

#include "network/Message.h"
#include "network/MessageReceiver.h"

// The door between the game and its server (l_msgSender). Features send with `send` of SignalListener and listen on the signal
// bus; here a request is held back or refused while the server wouldn't take it.
class MsgSendAndRevFunc final : public MessageReceiver {
public:
    MsgSendAndRevFunc() { messageReceiver = this; }
    void sendMessage(const RequestRecord& request);
    void receiveMessage(const EventRecord& event) override;
    void connectionEnded() override;
    bool mayConnect() override;
    void reconnecting() override;
    void addWaiting(float longest) override;
    void removeWaiting() override;
    void dropRequests() { held.clear(); }  // that wait: the player has left

private:
    static bool mustWait(int type);
    bool isUnanswered(const RequestRecord& request) const;
    void releaseRequests();

    std::vector<RequestRecord> held;  // until the player is in the game, or in it again
    struct Asked {
        int type;
        std::string fields;
        double since;  // by the director's clock
    };
    std::vector<Asked> unanswered;  // what was asked since the server has last answered anything
};
