#include "GameTest.h"
#include "TestTables.h"
#include "base/Services.h"
#include "brimvale/enum/kGameFuncOpenCondition.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kShopType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "network/player.h"
#include "network/shop.h"
#include "network/system.h"
#include "profile/Profile.h"
#include "profile/Profile_HeroBack.h"

struct HeroBackTest : GameTest {
    Profile_HeroBack& back = *l_profile->heroBack;

    void openFuncs() {
        receive(GCSystemFuncChangeMessage{.funcIndex = kSysFuncTypeSwitch::HERO_BACK, .funcOpen = 1});
        GCGameFuncListMessage list;
        for (const int func : {kGameFuncType::kHeroBack, kGameFuncType::kFreeBack})
            list.funcs.push_back({.id = func, .conditions = {{1, kGameFuncOpenCondition::kDefaultOpen}}});
        receive(list);
    }
};

TEST_F(HeroBackTest, WhoReturnsAndWhoCatchesUp) {
    receive(GCCharacterDetailInfoMessage{{.roleUUID = 5}});
    openFuncs();
    EXPECT_FALSE(back.checkHeroBackIsOpen() || back.checkRecoverIsOpen());
    receive(GCBonusBackInfoMessage{.backType = 1, .leftTime = 3600, .dayBonusReceive = {2, 1, 0}, .extraInfo = "no JSON"});
    EXPECT_TRUE(back.checkRecoverIsOpen() && !back.checkHeroBackIsOpen() && !back.isShowFreeGiftRedWarn());
    EXPECT_EQ(back.getBonusTemplateId(), 0);
    sleep(10);
    EXPECT_EQ(back.getIWBBLeftTime(), 3590);
    receive(GCBonusBackInfoMessage{.backType = 2, .dayBonusReceive = {2, 1, 0}, .extraInfo = R"({"heroBackDayTemplateId": "12"})"});
    EXPECT_TRUE(back.checkHeroBackIsOpen() && !back.checkRecoverIsOpen() && back.isShowFreeGiftRedWarn());
    EXPECT_EQ(back.getBonusTemplateId(), 12);

    EXPECT_TRUE(back.isButton4Warn());
    back.setTouchWarn(false);
    EXPECT_FALSE(back.isButton4Warn());
    l_profile->clear();
    EXPECT_TRUE(back.getTouchWarn()) << "the next player has touched nothing";
}

TEST_F(HeroBackTest, TopUpsReachTheirGiftsSinglyOrTogether) {
    const TestTables tables(
        "create table Heroback_HeroBackChargeBonusTemplateVO as select 1 key, 1 chargeType, 100 amount "
        "union select 2, 2, 500 union select 3, 3, 0");
    EXPECT_FALSE(back.isShowChargeGiftRedWarn());
    receive(GCOpenChargeDiscountPanelMessage{.onceCharge = 99, .totalCharge = 499});
    EXPECT_FALSE(back.isShowChargeGiftRedWarn());
    receive(GCOpenChargeDiscountPanelMessage{.onceCharge = 100, .totalCharge = 499});
    EXPECT_TRUE(back.isShowChargeGiftRedWarn());
    receive(GCOpenChargeDiscountPanelMessage{.onceCharge = 100, .totalCharge = 500, .totalBonusReceiveIds = {1}});
    EXPECT_TRUE(back.isShowChargeGiftRedWarn());
    receive(GCOpenChargeDiscountPanelMessage{.onceCharge = 100, .totalCharge = 500, .totalBonusReceiveIds = {1, 2}});
    EXPECT_FALSE(back.isShowChargeGiftRedWarn());
}

TEST_F(HeroBackTest, TheShopCallsWhoCanStillBuy) {
    const TestTables tables("create table Heroback_HeroBackShopCountTemplateVO as select 7 key, 1 offLineDay0, 4 offLineDay12");
    const struct {
        int daysAway, bought;
        bool calls;
    } cases[] = {{3, 1, false}, {3, 0, true}, {15, 4, false}, {15, 3, true}, {90, 3, true}, {0, 0, true}};
    for (const auto& [daysAway, bought, calls] : cases) {
        l_profile->clear();
        back.setBuyWarn(false);
        receive(GCBonusBackInfoMessage{.backType = 2, .offLineDay = daysAway});
        back.isPageFourCanBuy();
        EXPECT_TRUE(sent(CG_BATTLE_SHOP_INFO{kShopType::kHeroBack}));
        EXPECT_FALSE(back.getBuyWarn());
        receive(
            GCBattleShopInfoMessage{.shopType = kShopType::kHeroBack, .buyInfoList = {{.goodsId = 8}, {.goodsId = 7, .curCount = bought}}});
        EXPECT_EQ(back.getBuyWarn(), calls) << daysAway << " days, " << bought << " bought";
        back.setBuyWarn(false);
        back.isPageFourCanBuy();
        EXPECT_EQ(back.getBuyWarn(), calls) << "the shop is known";
    }
}
