#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "mvc/instance/model/Purchases.h"
#include "network/Message.h"
#include "network/MessageReceiver.h"

// The door between the game and its server (l_msgSender). Features send with `send` of SignalListener and listen on the signal
// bus; here a request is held back or refused while the server wouldn't take it.
//
// Events don't say what they answer. So that no tap asks or pays for something twice, these wait for what may be the answer:
//
//     mayAnswer()               the whole screen, which takes no taps while the player waits
//     isUnanswered()            the same request
//     Purchases                 the same purchase
//     BaseLogic::rest()         a button
//     Profile_Battle::expect()  any fight
class MsgSendAndRevFunc final : public MessageReceiver {
public:
    MsgSendAndRevFunc() { messageReceiver = this; }
    void sendMessage(const RequestRecord& request);
    bool sendPurchase(const Purchase& purchase, const std::function<void()>& buy);  // which sends it first of all; false: it has to wait
    void receiveMessage(const EventRecord& event) override;
    bool mayAnswer(const EventRecord& event) const override;
    void connectionEnded() override;
    bool mayConnect() override;
    void reconnecting() override;
    void addWaiting(float longest) override;
    void removeWaiting() override;
    void dropRequests() { held.clear(); }  // that wait: the player has left

private:
    struct Asked {
        int type;
        std::string fields;
        double since;  // by the director's clock
    };
    bool isUnanswered(const RequestRecord& request) const;
    static bool mustWait(int type);
    void releaseRequests();

    std::vector<RequestRecord> held;  // until the player is in the game, or in it again
    std::vector<Asked> unanswered;    // what was asked since the server has last answered anything
    double waitsSince = 0;            // the player, by the director's clock
    Purchases purchases;
    std::optional<Purchase> offered;  // the next request makes it
    bool hasBought = false;           // and did
};
