#include "GameTest.h"
#include "Globalyesorno.ui.h"
#include "IcoCapita.ui.h"
#include "LTB_BuyView.ui.h"
#include "LTB_FuLi.ui.h"
#include "LTB_Main.ui.h"
#include "LTB_Recharge.ui.h"
#include "Player.h"
#include "PracticeTest.h"
#include "QuestRow.ui.h"
#include "Sight.h"
#include "TestTables.h"
#include "VipMainView.ui.h"
#include "base/HostConfig.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kGameRedNotic.h"
#include "brimvale/shop/model/ShopFunc.h"
#include "engine/text/Text.h"
#include "engine/widget/ListView.h"
#include "network/payment.h"
#include "network/system.h"
#include "profile/Profile.h"
#include "profile/Profile_Common.h"
#include "profile/Profile_LimitedShop.h"

namespace {

struct SaleTest : GameTest {
    using Items = std::vector<GCLimitBuyMessage::Items>;
    static constexpr int medicine = 1, silverThings = 7;  // for 140 gold; for silver

    void tell(GCLimitBuyMessage record) {
        receive(record);
        advance(0.6f);
    }
    static bool hasDot(ui::Node* tab) { return tab->getChildren().back()->isVisible(); }
    std::vector<LTB_ShopItemControl*> goods() const { return cells<LTB_ShopItem>(sale); }

    LTB_MainControl* const sale = open(LTB_Main{});
};

TEST_F(SaleTest, GoldIsAskedAboutAndOtherMoneyIsNot) {
    EXPECT_TRUE(sent(CG_REQUEST_LIMIT_BUY{}));
    tell({.points = 40, .items = {{medicine, true}, {medicine}, {silverThings}}});
    ASSERT_EQ(goods().size(), 3);
    EXPECT_FALSE(goods()[0]->Btn_buy->isVisible());
    EXPECT_TRUE(goods()[0]->Img_meile->isVisible());

    press(goods()[2]->Btn_buy);
    EXPECT_TRUE(sent(CG_BUY_LIMIT_SHOP_ITEM{2}));
    press(goods()[1]->Btn_buy);
    EXPECT_FALSE(sent(CG_BUY_LIMIT_SHOP_ITEM{1}));
    press(opened<Globalyesorno>()->Button_yes);
    EXPECT_TRUE(sent(CG_BUY_LIMIT_SHOP_ITEM{1}));
}

// The request only names the place.
TEST_F(SaleTest, WhatWasAskedAboutIsBoughtOrNothing) {
    const Items laterGoods[] = {{{silverThings}}, {{medicine, true}}, {}};
    for (const Items& later : laterGoods) {
        tell({.items = {{medicine}}});
        press(goods().at(0)->Btn_buy);
        tell({.items = later});
        press(opened<Globalyesorno>()->Button_yes);
        EXPECT_FALSE(sent(CG_BUY_LIMIT_SHOP_ITEM{0}));
        EXPECT_EQ(floatingText(), "This isn't on sale any more.");
        advance(3);
    }
}

TEST_F(SaleTest, GoodsWithoutAPriceCantBeBoughtAndKeepTheirPlace) {
    tell({.items = {{987654}, {silverThings}}});
    EXPECT_FALSE(goods()[0]->Btn_buy->isVisible());
    press(goods()[1]->Btn_buy);
    EXPECT_TRUE(sent(CG_BUY_LIMIT_SHOP_ITEM{1}));
}

TEST_F(SaleTest, TheOldPriceIsThereWhenItWasHigher) {
    const TestTables tables(
        "create table LimitedBuy_LimitbuyBonusTemplateVO as select 1 key; create table Currency_CurrencyTemplateVO as select 1 key;"
        "create table LimitedBuy_LimitbuyShopItemTemplateVO as select 1 key, 1 currencyType, 100 oldPrice, 70 currentPrice, 7 discount "
        "union select 2, 1, 100, 100, 10");
    tell({.items = {{1}, {2}}});
    EXPECT_TRUE(goods()[0]->Row_before->isVisible());
    EXPECT_EQ(goods()[0]->Text_zhekou->getString(), "7/10 of the price");
    EXPECT_FALSE(goods()[1]->Row_before->isVisible());
    EXPECT_FALSE(goods()[1]->Text_zhekou->isVisible());

    const std::string own = std::exchange(hostConfig.LOCALETYPE, "en_US");
    EXPECT_EQ(ShopFunc::discountText(7), "30% off");
    hostConfig.LOCALETYPE = own;
}

TEST_F(SaleTest, TheSecondCounterFollowsTheLastGoods) {
    const TestTables tables(
        "create table LimitedBuy_LimitbuyBonusTemplateVO as select 1 key; create table Currency_CurrencyTemplateVO as select 1 key;"
        "create table LimitedBuy_LimitbuyShopItemTemplateVO as select 1 key, 1 currencyType union select 2, 3 union select 3, 10 union select 4, 12");
    const std::pair<int, std::string> cases[] = {{2, "IcoCapita3"}, {3, ""}, {4, "IcoCapita12"}, {1, ""}};
    for (const auto& [last, counter] : cases) {
        tell({.items = {{1}, {last}}});
        const auto& shown = sale->Node_1->getChildren();
        EXPECT_EQ(shown.empty() ? "" : dynamic_cast<IcoCapita1Control&>(*shown[0]).logic->ownName, counter) << last;
    }
}

TEST_F(SaleTest, NewGoodsAreAnnouncedOnceAndOffersAsLongAsTheyAreThere) {
    using Notice = kGameRedNotic;
    receive(GCGameNotificationMessage{{Notice::LIMIT_BUY_SHOP_ITEM_REFRESH, Notice::LIMIT_BUY_BONUS}, true});
    receive(GCLimitBuyChargeIdMessage{.chargeTemplateID = 2});
    advance(0.6f);
    EXPECT_TRUE(hasDot(sale->Btn_chongzhi));
    EXPECT_TRUE(hasDot(sale->Btn_Allfuli));
    tell({});
    EXPECT_FALSE(hasDot(sale->Btn_Limit)) << "the next event has come";
    receive(GCLimitBuyChargeIdMessage{});
    advance(0.6f);
    EXPECT_FALSE(hasDot(sale->Btn_chongzhi));

    l_profile->common->LIMIT_BUY_SHOP_ITEM_REFRESH_BEENSHOW = false;
    tell({});
    EXPECT_TRUE(hasDot(sale->Btn_Limit));
    press(sale->Btn_chongzhi);
    press(sale->Btn_Limit);
    advance(0.6f);
    EXPECT_FALSE(hasDot(sale->Btn_Limit));
}

TEST_F(SaleTest, AFullBarBringsAnOfferUntilItsTimeIsOver) {
    setOpenFuncs({kGameFuncType::kRecharge});
    auto* offer = sale->Panel_offer;
    press(sale->Btn_chongzhi);
    tell({.points = 99, .leftChargeTimeInSeconds = 90});
    EXPECT_TRUE(offer->Node_100->isVisible());
    EXPECT_FALSE(offer->Node_Price->isVisible());

    tell({.points = 100, .leftChargeTimeInSeconds = 90, .needChargeGold = 300, .extraBonusGold = 45});
    EXPECT_EQ(offer->Text_PriceNum1->getString() + offer->Text_PriceNum2->getString(), "300 gold45 gold");
    EXPECT_EQ(offer->Text_Time->getString(), "00:01:30");
    sleep(30);
    advance(0.1f);
    EXPECT_EQ(offer->Text_Time->getString(), "00:01:00");
    tell({.points = 100, .leftChargeTimeInSeconds = 7200});  // a later word replaces the earlier one
    sleep(100);
    advance(0.1f);
    EXPECT_EQ(offer->Text_Time->getString(), "01:58:20");
    press(offer->Btn_GoBuy);
    EXPECT_TRUE(isOpen("VipMainView"));
    sleep(7200);
    advance(0.1f);
    EXPECT_FALSE(offer->Node_Price->isVisible());
    EXPECT_TRUE(offer->Node_100->isVisible());

    tell({.points = 100});
    EXPECT_TRUE(offer->Node_Price->isVisible());
    EXPECT_FALSE(offer->Node_time->isVisible()) << "nobody said how long";
}

TEST_F(SaleTest, PresentsThatCanBeTakenComeFirst) {
    const auto shown = [this](int bought, std::vector<int> claimed) {
        tell({.boughtCount = bought, .claimedBonuses = std::move(claimed)});
        std::string rows, digits;
        for (const auto* row : cells<QuestRow>(sale)) {
            std::string purchases = row->Text_what->getString();  // "For 3 bought: ..."
            std::erase_if(purchases, [](char letter) { return letter < '0' || letter > '9'; });
            rows += purchases + (row->Button_get->isVisible() ? "! " : " ");
        }
        for (auto* digit : sale->Panel_presents->Panel_num)
            digits += dynamic_cast<ui::Text&>(*digit->getChildren().at(0)).getString() + " ";
        return rows + digits;
    };
    press(sale->Btn_Allfuli);
    EXPECT_EQ(shown(5, {2}), "1! 5! 10 20 3 0 0 0 5 ");
    EXPECT_EQ(shown(12345, {1, 2, 3, 4}), "20! 1 3 5 10 12 3 4 5 ");
    press(cells<QuestRow>(sale).at(0)->Button_get);
    EXPECT_TRUE(sent(CG_CLAIM_LIMIT_SHOP_BONUS{5}));
    EXPECT_EQ(shown(-1, {}), "1 3 5 10 20 0 0 0 0 ");
}

// Other tests see the first page only.
struct SalePages : PracticeTest, testing::WithParamInterface<ui::Size> {
    SalePages() : PracticeTest(GetParam()) {}
};

TEST_P(SalePages, CanBeReadAndTapped) {
    enter();
    showScene();
    auto* sale = GameTest::open(LTB_Main{});
    ASSERT_TRUE(comes([&] { return !cells<LTB_ShopItem>(sale).empty(); }));
    for (auto* tab : {sale->Btn_Limit, sale->Btn_chongzhi, sale->Btn_Allfuli}) {
        if (tab->isEnabled()) tap(tab);
        advance(1);
        for (const std::string& fault : findFaults()) ADD_FAILURE() << tab->getString() << ": " << fault;
    }
    GCLimitBuyMessage full{.points = 100, .leftChargeTimeInSeconds = 90000, .needChargeGold = 100'000, .extraBonusGold = 100'000};
    l_framework->messageHandout(GC_LIMIT_BUY, &full);
    tap(sale->Btn_chongzhi);
    advance(1);
    for (const std::string& fault : findFaults()) ADD_FAILURE() << "offer: " << fault;
}
INSTANTIATE_TEST_SUITE_P(, SalePages, testing::Values(ui::Size{960, 540}, ui::Size{1136, 640}, ui::Size{960, 720}), [](const auto& info) {
    return std::to_string(static_cast<int>(info.param.width)) + "x" + std::to_string(static_cast<int>(info.param.height));
});

TEST_F(PracticeTest, WhoBuysAllGoodsOfTheSaleGetsExtraGoldForATopUp) {
    enter();
    auto* sale = GameTest::open(LTB_Main{});
    const auto& now = l_profile->limitedShop->getLimitedShopInfo();
    ASSERT_TRUE(comes([&] { return !now.items.empty(); }));
    for (int place = 0; place < std::ssize(now.items); ++place) send(CG_BUY_LIMIT_SHOP_ITEM{place});
    ASSERT_TRUE(comes([&] { return std::ranges::all_of(now.items, &GCLimitBuyMessage::Items::hasBought); })) << practice.log();
    EXPECT_EQ(now.points, 100);
    const int extra = now.extraBonusGold;
    EXPECT_GE(extra, 30);
    tap(sale->Btn_chongzhi);
    ASSERT_TRUE(comes([&] { return l_profile->limitedShop->checkLismitedChargeWarn(); }));
    EXPECT_TRUE(sale->Panel_offer->Node_Price->isVisible());

    const int64_t gold = l_profile->role->getGold();
    send(CG_CHARGE_EXCHANGE{2, 1});
    EXPECT_TRUE(comes([&] { return now.points == 0 && l_profile->role->getGold() == gold + 315 + extra; })) << practice.log();
    EXPECT_FALSE(l_profile->limitedShop->checkLismitedChargeWarn());
    for (const int bonus : {1, 2, 3}) send(CG_CLAIM_LIMIT_SHOP_BONUS{bonus});
    EXPECT_TRUE(comes([&] { return now.claimedBonuses.size() == 3 && !Profile_LimitedShop::checkAllFuliWarn(); })) << practice.log();
}

}  // namespace
