// Who buys something while the server is slow pays once, whatever he taps and hears meanwhile.
#include "CShopBuyConfirmView.ui.h"
#include "GameTest.h"
#include "GeneralShopMain.ui.h"
#include "Player.h"
#include "PracticeTest.h"
#include "base/Services.h"
#include "brimvale/global/model/Payment.h"
#include "brimvale/global/model/Snack.h"
#include "brimvale/homemain/model/LoadingView.h"
#include "mvc/framework/SignalListener.h"
#include "network/MessageService.h"
#include "network/biography.h"
#include "network/chat.h"
#include "network/guild.h"
#include "network/login.h"
#include "network/player.h"
#include "network/recruit.h"
#include "network/shop.h"
#include "network/system.h"
#include "network/totem.h"
#include "profile/DailyCounter.h"
#include "profile/Profile_Bag.h"
#include "profile/RoleProperty.h"

namespace {

struct PurchaseTest : GameTest, SignalListener {
    static constexpr int silver = 3;
    const CG_MALL_SHOP_BUY_ITEM bread{10010, 1}, wine{10020, 1};

    PurchaseTest() {
        setRole(RoleProperty::GOLDOFGIFT, 100);
        setRole(RoleProperty::SILVER, 1000);
    }
    testing::AssertionResult buys(const RequestRecord& goods, const Items& price = Items::gold(10), SignalKey answer = {}) {
        l_loadingView->removeLoading();
        payNow(price, answer, [&] { send(goods); });
        return sent(goods);
    }
};

TEST_F(PurchaseTest, GoesOutOnceUntilItIsPaidOrRefused) {
    EXPECT_TRUE(buys(bread));
    for (const float wait : {0.1f, 5.f, 40.f}) {
        advance(wait);
        receive(GCChatMsgMessage{});
        receive(GCDailyDataInfoMessage{});
        receive(GCMallShopItemUpdateMessage{});
        setRole(RoleProperty::SILVER, 500);  // for something else
        setRole(RoleProperty::GOLDOFGIFT, 100 + static_cast<int>(wait));
        EXPECT_FALSE(buys(bread)) << wait;
        EXPECT_EQ(floatingText(), "We still wait for an answer");
    }
    setRole(RoleProperty::GOLDOFGIFT, 130);
    EXPECT_TRUE(buys(bread));
    receive(GCFailedMsgMessage{});
    EXPECT_TRUE(buys(bread));
    receive(GCNotifyExceptionMessage{});
    EXPECT_TRUE(buys(bread));
    advance(61);
    EXPECT_TRUE(buys(bread)) << "no answer will come any more";
}

TEST_F(PurchaseTest, MayBeRefusedInItsAnswer) {
    const CG_PURCHASE_NUMBER attempt{1};
    const CG_GUILD_SKILL_UPDATE skill{3, true};
    EXPECT_TRUE(buys(attempt) && buys(skill));
    receive(GCPurchaseNumberMessage{.result = true});
    receive(GCGuildSkillUpdateMessage{.guildOrPlayer = true, .guildSkill = {3, 5}});
    EXPECT_FALSE(buys(attempt)) << "that was the answer to the one before";
    EXPECT_FALSE(buys(skill)) << "somebody else has raised it";
    receive(GCPurchaseNumberMessage{.result = false});
    EXPECT_TRUE(buys(attempt));
}

TEST_F(PurchaseTest, ARefusalMayBeOfWhatWasAskedBefore) {
    for (const bool isPaid : {true, false}) {
        send(CG_MOVE_ITEM{1, 2, 1, 3, 0});
        EXPECT_TRUE(buys(bread));
        receive(GCFailedMsgMessage{});
        advance(1);
        EXPECT_FALSE(buys(bread));
        isPaid ? setRole(RoleProperty::GOLDOFGIFT, 90) : advance(2.1f);
        EXPECT_TRUE(buys(bread));
        receive(GCFailedMsgMessage{});
        EXPECT_TRUE(buys(bread)) << "that was for the bread";
        receive(GCFailedMsgMessage{});
    }
}

TEST_F(PurchaseTest, APriceIsTakenForTheOldest) {
    EXPECT_TRUE(buys(bread, {{1, silver, 50}, {1, 1, 10}}));
    EXPECT_TRUE(buys(wine, Items::gold(20)));
    setRole(RoleProperty::SILVER, 950);
    receive(GCDailyDataInfoMessage{});
    setRole(RoleProperty::GOLDOFGIFT, 90);
    EXPECT_FALSE(buys(wine, Items::gold(20)));
    EXPECT_TRUE(buys(bread));
    setRole(RoleProperty::GOLDOFGIFT, 60);
    EXPECT_TRUE(buys(bread));
    EXPECT_TRUE(buys(wine));
}

TEST_F(PurchaseTest, WhatIsFreeOrWinsItsPriceBackEndsWithItsAnswer) {
    for (const Items& price : {Items::gold(0), Items::gold(10)}) {
        EXPECT_TRUE(buys(CG_RECRUIT_TYPE{1}, price, GC_RECRUIT_RESULT));
        advance(5);
        receive(GCDailyDataInfoMessage{});
        EXPECT_FALSE(buys(CG_RECRUIT_TYPE{1}, price, GC_RECRUIT_RESULT));
        receive(GCRecruitResultMessage{});
    }
    EXPECT_TRUE(buys(CG_RECRUIT_TYPE{1}));
}

TEST_F(PurchaseTest, InTheDialogOfTheShops) {
    const auto buysThere = [&] {
        l_loadingView->removeLoading();
        tap(GameTest::open(CShopBuyConfirmView{{.type = 2, .id = 31}, 10, 1, {{{1, 1, 5}}}, false, [this](int) { send(bread); }})
                ->Button_yes);
        return sent(bread);
    };
    EXPECT_TRUE(buysThere());
    advance(5);
    receive(GCDailyDataInfoMessage{});
    EXPECT_FALSE(buysThere());
    setRole(RoleProperty::GOLDOFGIFT, 95);
    EXPECT_TRUE(buysThere());
}

TEST_F(PurchaseTest, ADoubleTapChangesAShopsGoodsOnce) {
    const auto haveBells = [](int count) { setBag(Profile_Bag::PRIM, {{.templateId = 27, .count = count}}); };
    haveBells(9);
    receive(GCDailyDataInfoMessage{{{DailyCounter::SHOP_REFRESH, 5, 20}}});
    const GCShopInfoMessage goods{.shopType = 1, .shopItems = {{0, 1, 108}}};
    auto* shop = GameTest::open(GeneralShopMain{1});
    press(shop->Button_refresh);
    EXPECT_FALSE(sent(CG_REFRESH_SHOP{1})) << "nobody has seen them yet";
    receive(goods);
    advance(0.5f);
    press(shop->Button_refresh);
    EXPECT_TRUE(sent(CG_REFRESH_SHOP{1}));
    haveBells(8);
    receive(goods);
    tapThere(shop->Button_refresh);
    EXPECT_FALSE(sent(CG_REFRESH_SHOP{1}));
    advance(0.5f);
    tapThere(shop->Button_refresh);
    EXPECT_TRUE(sent(CG_REFRESH_SHOP{1}));
}

// What was bought last may be paid, and its answer lost.
TEST_F(PurchaseTest, NothingIsBoughtWithoutAConnection) {
    receive(GCCharacterDetailInfoMessage{.characterInfo = {.roleUUID = 7}});
    l_messageService->disconnect();
    payNow(Items::gold(10), [] { ADD_FAILURE() << "its button would wait for an answer"; });
    EXPECT_EQ(floatingText(), "We still wait for an answer");
    l_messageService->reconnect();
    advance(0.1f);
    receive(GCHandshakeMessage{});
    send(CG_ROLE_ENTER{7});
    receive(GCLoginNoticFinishedMessage{});
    EXPECT_FALSE(sent(bread));
    EXPECT_TRUE(buys(bread));
}

TEST_F(PracticeTest, ARefusalOfSomethingElseSellsNothingTwice) {
    enter();
    constexpr int loaf = 1;
    const auto buys = [] { return payNow(Items::gold(bread.price()), [] { send(CG_MALL_SHOP_BUY_ITEM{bread.goods, 1}); }); };
    const auto pass = [this](float seconds) { comes([] { return false; }, seconds); };
    const int64_t before = bread.have();
    pass(3);  // all that the login brings has come
    practice.obey("late");
    send(CG_ACTIVATE_TOTEM{99});
    pass(0.5f);
    EXPECT_TRUE(buys());
    ASSERT_TRUE(comes([] { return floatingText() == "This totem cannot be opened now."; })) << practice.log();
    EXPECT_FALSE(buys());
    EXPECT_TRUE(comes([&] { return bread.have() == before + loaf; })) << practice.log();
    EXPECT_TRUE(buys());
    EXPECT_TRUE(comes([&] { return bread.have() == before + 2 * loaf; })) << practice.log();
}

}  // namespace
