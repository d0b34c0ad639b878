#pragma once

#include "network/limitBuy.h"
#include "profile/Store.h"

struct LimitedShopState {
    GCLimitBuyMessage shopPanelInfo;
    int64_t chargeEnd = 0;     // when the offer ends, by the server's clock; 0: it is not said
    int chargeTemplateID = 0;  // 0: there is no offer
    int extraGold = 0;
};

inline constexpr Signal<> g_signale_GC_LIMIT_BUY{90011};

// A sale for a time, with an offer to those who top up.
class Profile_LimitedShop : public Store<LimitedShopState> {
public:
    Profile_LimitedShop();

    const GCLimitBuyMessage& getLimitedShopInfo() const { return shopPanelInfo; }
    int64_t getChargeEnd() const { return chargeEnd; }
    int getChargeTemplateID() const { return chargeTemplateID; }
    int getExtraGold() const { return extraGold; }

    // Red dots: the goods are new and the player has not looked at them, there is an offer, a bonus waits
    static bool checkGoodsRefreshWarn();
    bool checkLismitedChargeWarn() const { return chargeTemplateID > 0; }
    static bool checkAllFuliWarn();
    static bool getLimitShopHasShowed();  // true until the player has looked at the goods
    void limitShopWarnShowed();
};
