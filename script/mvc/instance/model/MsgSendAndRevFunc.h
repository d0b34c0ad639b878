#pragma once

#include <functional>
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
    // What `buy` asks for isn't asked for again before the price has gone, or the server refuses it.
    void sendPurchase(const std::function<void()>& buy, std::function<bool()> isPaid);
    void receiveMessage(const EventRecord& event) override;
    void connectionEnded() override;
    bool mayConnect() override;
    void reconnecting() override;
    void addWaiting(float longest) override;
    void removeWaiting() override;
    void dropRequests() { held.clear(); }  // that wait: the player has left

private:
    struct Asked {
        int type;
        std::string_view name;
        std::string fields;
        double since;                  // by the director's clock
        std::function<bool()> isPaid;  // of purchases
    };
    const Asked* findUnanswered(const RequestRecord& request);
    static bool mustWait(int type);
    void onAnswer(const EventRecord& event);
    void releaseRequests();

    std::vector<RequestRecord> held;  // until the player is in the game, or in it again
    std::vector<Asked> unanswered;    // what was asked since the server has last answered anything, and purchases that aren't paid
    std::function<bool()> isPaid;     // of the purchase that is being asked for
};
