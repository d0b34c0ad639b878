#pragma once

#include <deque>
#include <map>
#include <optional>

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
    bool isPaying() const { return valueOf(purchases, currentRole()) != none; }

private:
    enum Purchase { none, paying, checking };  // checking: the server has the receipt and hasn't answered
    std::map<int64_t, Purchase> purchases;     // by role; who leaves the game and comes back still pays
    double nextPage = 0;                       // when the server may open one again, by the director's clock

    void showPage(const std::string& address);
    void checkReceipt(const SdkManager::PurchaseResult& result, const std::string& orderId, int64_t role);
    void sendReceipt(const Value& receipt);
    void sendReceipts();
    void onAnswer(const std::string& data);
    void endPurchase(int64_t role);
};
