#pragma once

#include <deque>
#include <map>
#include <optional>
#include <set>

#include "base/util/Records.h"
#include "network/payment.h"
#include "profile/Store.h"
#include "sdk/SdkManager.h"

struct RechargeState {
    std::vector<MonthCardStatus> monthCard;
    std::optional<GCResponseSubscribeInfoMessage> subscribeInfo;
};

struct RechargeRequests {
    std::deque<std::string> asked;  // the receipts that the server has on this connection and hasn't answered
    bool isSure = true;             // which of them an answer is for that doesn't say so; not any more when something was refused
};

inline constexpr Signal<> g_signal_onUpdateMonthCardStatus{"onUpdateMonthCardStatus"};
inline constexpr Signal<> g_signal_update_subscribe_info{"update_subscribe_info"};
inline constexpr Signal<> g_signal_purchaseOver{"purchaseOver"};  // paid for or not: only the server knows what has come of it

// What the player has paid for: month cards and the subscription.
class Profile_Recharge : public Store<RechargeState, RechargeRequests> {
public:
    Profile_Recharge();

    // Null: the player has no such card.
    const MonthCardStatus* get25MonthCardState() const { return findBy(monthCard, &MonthCardStatus::cardId, 1); }
    const MonthCardStatus* get50MonthCardState() const { return findBy(monthCard, &MonthCardStatus::cardId, 2); }

    const std::optional<GCResponseSubscribeInfoMessage>& getSubscribeInfo() const { return subscribeInfo; }
    bool getDingyueBonusStatus() const { return subscribeInfo && subscribeInfo->gain; }  // its bonus was taken
    bool getDingyueRedDot() const { return subscribeInfo && !subscribeInfo->gain && subscribeInfo->status == 1; }

    static int getVipNextExp(int level);  // how much experience that VIP level takes

    // Leaves a purchase to the phone's store. What that says about it outlasts lost connections and restarts, since the player has paid:
    // the role that paid sends the receipt at each login, until the server has answered.
    void charge(const SdkManager::Purchase& purchase);
    bool isPaying() const { return isAt(paying) || isAt(checking); }

private:
    enum Step { none, paying, checking };  // checking: the server has the receipt and hasn't answered
    struct Payment {
        Step step = none;
        double since = 0;  // by the director's clock
    };
    std::map<int64_t, Payment> payments;  // the last one of each role; who leaves the game and comes back still pays
    std::set<std::string> receipts;       // all that the store has given since the client runs
    bool isAt(Step step) const;
    void take(int64_t role, Step step);

    double nextPage = 0;  // when the server may open one again, by the director's clock

    void showPage(const std::string& address);
    void checkReceipt(const SdkManager::PurchaseResult& result, const std::string& orderId, int64_t role);
    void sendReceipt(const Value& receipt);
    void sendReceipts();
    void onAnswer(const std::string& data);
    void endPurchase(int64_t role);
};
