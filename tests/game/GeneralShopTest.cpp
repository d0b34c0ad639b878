#include "GeneralShopMain.ui.h"
#include "GlobalBonus.ui.h"
#include "GlobalTab.ui.h"
#include "Globalyesorno.ui.h"
#include "Globalyesornomark.ui.h"
#include "GoodsCard.ui.h"
#include "Player.h"
#include "PracticeTest.h"
#include "base/ServerSwitches.h"
#include "network/player.h"
#include "network/shop.h"
#include "profile/DailyCounter.h"
#include "profile/RoleProperty.h"

namespace {

struct GeneralShopScreens : GameTest {
    static constexpr int letterForGold = 108, letterForSilver = 109;
};

TEST_F(GeneralShopScreens, AShopThatIsNotOpenYetSaysSo) {
    auto* shop = open(GeneralShopMain{1});
    press(cells<GlobalTab>(shop).at(1)->Button_1);
    EXPECT_NE(floatingText(), "");
    EXPECT_FALSE(cells<GlobalTab>(shop).at(0)->Button_1->isEnabled()) << "it is still the chosen one";
}

// The request only names the place, and two hours may have passed.
TEST_F(GeneralShopScreens, WhatWasAskedAboutIsBoughtOrNothing) {
    GOLD_COST_CONFIRM = Switch::on;
    setRole(RoleProperty::GOLDOFGIFT, 1000);
    auto* shop = open(GeneralShopMain{1});
    const auto tell = [&](std::vector<ShopSlot> goods) { receive(GCShopInfoMessage{.shopType = 1, .shopItems = std::move(goods)}); };
    const std::vector<ShopSlot> laterGoods[] = {{{0, 1, letterForSilver}, {1, 1, letterForGold}}, {}, {{0, 1, letterForGold}}};
    for (const auto& later : laterGoods) {
        tell({{0, 1, letterForGold}});
        press(cells<GoodsCard>(shop).at(0)->Button_buy);
        tell(later);
        press(opened<Globalyesornomark>()->Button_yes);
        const bool isThere = later.size() == 1;
        EXPECT_EQ(sent(CG_BUY_SHOP_ITEM{1, 0}), isThere);
        EXPECT_EQ(floatingText() == "This isn't on sale any more.", !isThere);
        advance(3);
    }
}

TEST_F(GeneralShopScreens, NobodyPaysForOtherGoodsWhenTheyHaveJustCome) {
    GOLD_COST_CONFIRM = Switch::on;
    setRole(RoleProperty::GOLDOFGIFT, 1000);
    receive(GCDailyDataInfoMessage{{{DailyCounter::SHOP_REFRESH, 5, 20}}});
    auto* shop = open(GeneralShopMain{1});
    for (const bool haveCome : {true, false}) {
        receive(GCShopInfoMessage{.shopType = 1, .shopItems = {{0, 1, letterForGold}}});
        advance(0.5f);
        press(shop->Button_refresh);
        if (haveCome) receive(GCShopInfoMessage{.shopType = 1, .shopItems = {{0, 1, letterForSilver}}});
        press(opened<Globalyesornomark>()->Button_yes);
        EXPECT_EQ(sent(CG_REFRESH_SHOP{1}), !haveCome);
        EXPECT_EQ(floatingText() == "Others have just come.", haveCome);
        advance(3);
    }
}

TEST_F(GeneralShopScreens, GoodsWithoutAPriceCantBeBought) {
    auto* shop = open(GeneralShopMain{1});
    receive(GCShopInfoMessage{.shopType = 1, .shopItems = {{0, 1, 987654}}});
    EXPECT_FALSE(cells<GoodsCard>(shop).at(0)->Button_buy->isVisible());
}

struct GeneralShopWays : PracticeTest {
    static GeneralShopMain::Control* shop() { return opened<GeneralShopMain>(); }
    static GoodsCard::Control* first() {
        const auto goods = cells<GoodsCard>(shop());
        return goods.empty() ? nullptr : goods[0];
    }
    static void agree() {
        if (auto* sure = opened<Globalyesornomark>()) press(sure->Button_yes);
    }
};

TEST_F(GeneralShopWays, EachThingIsBoughtOnceAndOthersCome) {
    enter();
    GameTest::open(GeneralShopMain{4});
    ASSERT_TRUE(comes([] { return first() != nullptr; })) << practice.log();
    press(cells<GlobalTab>(shop()).at(0)->Button_1);
    ASSERT_TRUE(comes([] { return first() != nullptr; })) << practice.log();
    press(first()->Button_buy);
    agree();
    EXPECT_TRUE(comes([] { return first()->Text_sold->isShown(); })) << practice.log();

    ASSERT_TRUE(comes([] { return isOpen("GlobalBonus"); })) << practice.log();
    press(opened<GlobalBonus>()->Panel_1);
    press(shop()->Button_refresh);
    agree();
    EXPECT_TRUE(comes([] { return first()->Button_buy->isShown(); })) << practice.log();
}

TEST_F(GeneralShopWays, AShopThatTheLostConnectionWasToTellComesLater) {
    enter();
    practice.obey("cut GC_SHOP_INFO");
    GameTest::open(GeneralShopMain{2});
    ASSERT_TRUE(comes([] { return !isInGame() && isOpen("Globalyesorno"); })) << practice.log();
    tap(opened<Globalyesorno>()->Button_yes);
    EXPECT_TRUE(comes([] { return isInGame() && first(); })) << practice.log();
}

}  // namespace
