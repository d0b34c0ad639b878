#pragma once

#include "network/bonusBack.h"
#include "profile/Store.h"

struct GCBattleShopInfoMessage;

struct HeroBackState {
    GCBonusBackInfoMessage bonusInfo;
    GCOpenChargeDiscountPanelMessage chargeInfo;
    long long arrival = 0;  // when bonusInfo came, by the device's clock
};
struct HeroBackRequests {
    bool awaitsShop = false;
};

// Gifts for players who come back after days away (the return), or who may catch up (the recovery).
class Profile_HeroBack : public Store<HeroBackState, HeroBackRequests> {
public:
    Profile_HeroBack();

    enum kBackType { kRecover = 1, kBack };
    enum kFuncBonusType { kKingDemo = 1, kCrossFight, kCamp, kASG, kBreach };

    const GCBonusBackInfoMessage& getBonusInfo() const { return bonusInfo; }
    const GCOpenChargeDiscountPanelMessage& getChargeInfo() const { return chargeInfo; }
    int getBonusTemplateId() const;     // the row of HeroBackDayBonusTemplateVO
    long long getIWBBLeftTime() const;  // in seconds; below 0: it is over
    bool checkHeroBackIsOpen() const;
    bool checkRecoverIsOpen() const;

    // What a function of the game gives more
    struct AddBonus {
        int id;  // the currency
        double rate;
    };
    static AddBonus getAddBonusInfo(int key);

    // Red dots
    bool isShowFreeGiftRedWarn() const;
    bool isShowChargeGiftRedWarn() const;
    bool isButton4Warn() const;  // of the shop
    void isPageFourCanBuy();     // looks into the shop; if something can be bought there, the buy hint comes on

    // What the screens have set
    void setBuyWarn(bool isOn) { marks->buyWarn = isOn; }
    bool getBuyWarn() const { return marks->buyWarn; }
    void setTouchWarn(bool isOn) { marks->touchWarn = isOn; }
    bool getTouchWarn() const { return marks->touchWarn; }
    void setNotInModule(bool isOut) { marks->notInModule = isOut; }
    bool getNotInModule() const { return marks->notInModule; }

private:
    bool isRunning(kBackType type, int gameFunc) const;
    void lookInto(const GCBattleShopInfoMessage& shop);

    struct Marks {
        bool buyWarn = true, touchWarn = true, notInModule = true;
    };
    OfRole<Marks> marks;
};
