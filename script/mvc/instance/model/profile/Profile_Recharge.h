#pragma once

#include <optional>

#include "base/util/Records.h"
#include "network/payment.h"
#include "profile/Store.h"

struct RechargeState {
    std::vector<MonthCardStatus> monthCard;
    std::optional<GCResponseSubscribeInfoMessage> subscribeInfo;
};

inline constexpr Signal<> g_signal_onUpdateMonthCardStatus{"onUpdateMonthCardStatus"};
inline constexpr Signal<> g_signal_update_subscribe_info{"update_subscribe_info"};

// What the player has paid for: month cards and the subscription.
class Profile_Recharge : public Store<RechargeState> {
public:
    Profile_Recharge();

    // Null: the player has no such card.
    const MonthCardStatus* get25MonthCardState() const { return findBy(monthCard, &MonthCardStatus::cardId, 1); }
    const MonthCardStatus* get50MonthCardState() const { return findBy(monthCard, &MonthCardStatus::cardId, 2); }

    const std::optional<GCResponseSubscribeInfoMessage>& getSubscribeInfo() const { return subscribeInfo; }
    bool getDingyueBonusStatus() const { return subscribeInfo && subscribeInfo->gain; }  // its bonus was taken
    bool getDingyueRedDot() const { return subscribeInfo && !subscribeInfo->gain && subscribeInfo->status == 1; }

    static int getVipNextExp(int level);  // how much experience that VIP level takes

    // What the phone's store says about a purchase. The player has paid, so it outlasts lost connections and restarts: the role that paid
    // sends it at each login, until the server has answered.
    struct Receipt {
        int platformId;
        std::string data, sign, orderId;
    };
    static void verify(int64_t role, const Receipt& receipt);

private:
    static void sendReceipts();
    static void dropReceipt(const std::string& data);
};
