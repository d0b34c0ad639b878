#include <ctime>

#include "GameTest.h"
#include "Player.h"
#include "TestTables.h"
#include "base/Services.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kQuality.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "mvc/framework/SignalListener.h"
#include "network/hero.h"
#include "network/limitBuy.h"
#include "network/player.h"
#include "network/system.h"
#include "profile/Profile.h"
#include "profile/Profile_Arena.h"
#include "profile/Profile_Common.h"
#include "profile/Profile_CommonShop.h"
#include "profile/Profile_CwarShop.h"
#include "profile/Profile_LimitedShop.h"
#include "profile/Profile_Shop.h"

class ShopTest : public GameTest, protected SignalListener {
protected:
    Profile_Shop& shop = *l_profile->shop;
    Profile_CommonShop& common = *l_profile->commonshop;
};

// The mall

TEST_F(ShopTest, MallGoodsCostMoreTheMoreAreBought) {
    const TestTables tables(R"(
        create table Tmall_MallItemPriceTemplateVO as select 7 key, 1 priceOfTimes_timeLow0, 2 priceOfTimes_timeHight0, 10 priceOfTimes_price0,
            3 priceOfTimes_timeLow1, 5 priceOfTimes_timeHight1, 20 priceOfTimes_price1,
            6 priceOfTimes_timeLow2, 10 priceOfTimes_timeHight2, 50 priceOfTimes_price2
        union all select 8, 1, 2, 10, 4, 5, 20, 0, 0, 0)");
    const int totals[] = {0, 10, 20, 40, 60, 80, 130, 180, 230, 280, 330, 380, 430};
    for (int n = 0; n < 13; ++n) EXPECT_EQ(Profile_Shop::getItemsAllPriceFrom0(7, n), totals[n]) << n;
    EXPECT_EQ(Profile_Shop::getItemsAllPriceFrom0(8, 6), 60) << "a price that its band skips doesn't count";
    const auto before = std::clock();
    EXPECT_EQ(Profile_Shop::getItemsAllPriceFrom0(7, 2'000'000'012), 100'000'000'430);
    EXPECT_LT(std::clock() - before, CLOCKS_PER_SEC) << "whatever the server says";

    for (const auto& [money, count] : {std::pair{9, 0}, {10, 1}, {100, 5}, {129, 5}, {130, 6}, {330, 10}, {9999, 10}})
        EXPECT_EQ(shop.getItemTodayCanBuyCount(7, 10, money), count) << money;
    EXPECT_EQ(shop.getItemTodayCanBuyCount(7, -1, 95), 9);
    EXPECT_EQ(shop.getItemTodayCanBuyCount(99, -1, 95), 0) << "it isn't sold";

    receive(GCMallShopItemUpdateMessage{{{.goodsId = 8, .curCount = 1}}});
    receive(GCMallShopItemUpdateMessage{{{.goodsId = 7, .curCount = 3}}});
    EXPECT_EQ(shop.getHasBuyCntByGoodsId(8), 1);
    EXPECT_EQ(shop.getItemTodayCanBuyCount(7, 10, 100), 3);
    EXPECT_EQ(shop.getItemTodayCanBuyCount(7, 3, 100), 0);
    EXPECT_EQ(shop.getItemAllPrice(7, 3), 20 + 20 + 50);
}

// Shops whose goods change

TEST_F(ShopTest, PlacesAreSoldOnceAndShownByGroups) {
    const TestTables tables(R"(create table Shop_WorldWarShopItemTemplateVO (key, "group");
        insert into Shop_WorldWarShopItemTemplateVO values (1, 3), (2, 1), (3, 2))");
    for (const int type : {1, 2, 8}) receive(GCShopInfoMessage{type, 100 + type, {{.itemState = 1, .goodsId = 1}, {1, 1, 2}, {2, 1, 3}}});
    EXPECT_EQ(shop.getGeneralList()[0].goodsId, 1);
    EXPECT_EQ(shop.getAwakeList()[0].goodsId, 2);
    EXPECT_TRUE(shop.getCampList().empty());
    EXPECT_EQ(shop.getGeneralUpdateTime(), 101);
    EXPECT_EQ(shop.generalShopRefreshTimeNext, 108);

    for (const int place : {1, 3, -1}) receive(GCShopPositionUpdateMessage{2, {.itemIndex = place, .itemState = 1}});
    receive(GCShopPositionUpdateMessage{5, {.itemIndex = 0}});
    EXPECT_EQ(shop.getAwakeList()[0].itemState, 0);
    EXPECT_EQ(shop.getAwakeList()[1].itemState, 1);
    EXPECT_EQ(shop.getGeneralList()[1].itemState, 1);
}

TEST_F(ShopTest, AwakeningItemsAreMarkedAtOnce) {
    receive(GCAwakeItemMarkListMessage{{34, 70}});
    emit(g_signal_Add_Mark_AwakeItem, 31);
    EXPECT_TRUE(sent(CG_AWAKE_ITEM_ADD_MARK{31}));
    emit(g_signal_Add_Mark_AwakeItem, 31);
    EXPECT_FALSE(sent(CG_AWAKE_ITEM_ADD_MARK{31}));
    EXPECT_EQ(shop.getAwakeItemMarkList(), (std::vector{31, 34, 70})) << "by quality";
    emit(g_signal_Erasure_Mark_AwakeItem, 70);
    EXPECT_TRUE(sent(CG_AWAKE_ITEM_ERASURE_MARK{70}));
    EXPECT_FALSE(shop.checkAwakeItemMarked(70));
    EXPECT_FALSE(shop.checkAwakeItemMarkCntIsEnough());
}

TEST_F(ShopTest, TheCountryWarsShopIsToldByItsScreen) {
    auto& cwar = *l_profile->cwarShop;
    cwar.onUpdateGeneralShop({3, 60, {{.itemState = 1, .goodsId = 4}}});
    cwar.onShopItemUpDate({{{.goodsId = 4, .curCount = 2}}});
    cwar.onUpdataSignalItem({1, {.itemIndex = 0}});
    ASSERT_EQ(cwar.getGeneralList().size(), 1);
    EXPECT_EQ(cwar.getGeneralList()[0].itemState, 0);
    EXPECT_EQ(cwar.getHasBuyCntByGoodsId(4), 2);
}

// Common shops

TEST_F(ShopTest, AShopIsAskedForOnceAndKeptUpToDate) {
    int news = 0;
    on(g_signal_REFLASH_CSHOP_WARN, [&] { ++news; });
    common.getShopDataByType(2);
    EXPECT_TRUE(sent(CG_BATTLE_SHOP_INFO{2}));
    EXPECT_EQ(common.getShopDataByShopType(2), nullptr);
    receive(GCBattleShopInfoMessage{2, {{.goodsId = 5, .curCount = 1}, {.goodsId = 6}}});
    advance(0.1f);
    EXPECT_EQ(news, 1);
    common.getShopDataByType(2);
    EXPECT_FALSE(sent(CG_BATTLE_SHOP_INFO{2}));

    std::string called;
    const auto note = [&](auto& shop) { called += std::to_string(shop.shopType) + " "; };
    common.getShopDataByType(2, note);
    common.getShopDataByType(3, note);
    EXPECT_TRUE(sent(CG_BATTLE_SHOP_INFO{3}));
    common.getShopDataByType(3, note);
    EXPECT_FALSE(sent(CG_BATTLE_SHOP_INFO{3})) << "the answer is on its way";
    for (const int shop : {4, 3, 3}) receive(GCBattleShopInfoMessage{shop});
    EXPECT_EQ(called, "2 3 ");

    receive(GCBattleShopUpdateMessage{2, {.goodsId = 6, .curCount = 4}});
    receive(GCBattleShopUpdateMessage{2, {.goodsId = 7}});
    receive(GCBattleShopUpdateMessage{3, {.goodsId = 6}});
    EXPECT_EQ(common.getShopItemBuyInfo(2, 6)->curCount, 4);
    EXPECT_EQ(common.getShopItemBuyInfo(2, 7), nullptr);
    EXPECT_EQ(common.getShopItemBuyInfo(3, 6), nullptr);

    common.flashShopDataByType(2);
    EXPECT_TRUE(sent(CG_BATTLE_SHOP_INFO{2}));
    EXPECT_EQ(common.getShopDataByShopType(2), nullptr);
}

TEST_F(ShopTest, EveryShopHasATitleAndItsTabsNames) {
    for (int kind = 1; kind <= 19; ++kind) {
        auto texts = Profile_CommonShop::getShopTapsData(kind);
        texts.push_back(Profile_CommonShop::getShopTitle(kind));
        for (const auto& text : texts) EXPECT_EQ(text.find_first_of("0123456789"), std::string::npos) << text << " is a key";
    }
}

TEST_F(ShopTest, FragmentsAreSoldWithoutLimit) {
    const TestTables tables(R"(
        create table Item_ItemTemplateVO (key, name, quality, identityTypeId, typeId);
        insert into Item_ItemTemplateVO values (1, 'Sword', 3, 0, 1), (2, 'Hilt', 2, 3, 51), (3, 'Page', 2, 3, 84), (4, 'Shard', 2, 3, 95);
        create table Arena_ArenaShopItemTemplateVO (key, shopItem_bonusType0, shopItem_bonusId0, buyCycle, buyCount);
        insert into Arena_ArenaShopItemTemplateVO values
            (10, 2, 1, 1, 5), (11, 2, 2, 1, 5), (12, 2, 3, 1, 5), (13, 2, 4, 1, 5), (14, 2, 1, 0, 5), (15, 1, 12, 1, 5), (40210, 2, 2, 1, 5))");
    constexpr int many = Profile_CommonShop::unlimited;
    for (const auto& [goods, limit] : {std::pair{10, 5}, {11, many}, {12, 5}, {13, 5}, {14, many}, {15, 5}, {40210, 5}})
        EXPECT_EQ(Profile_CommonShop::getItemCanBuyNum(1, goods), limit) << goods;
    EXPECT_TRUE(Profile_CommonShop::checkIsSuiPain(1, 13));
    EXPECT_FALSE(Profile_CommonShop::checkIsSuiPain(1, 40210));
    EXPECT_EQ(Profile_CommonShop::getItemNameByshopItemId(1, 10), "Sword");
    EXPECT_EQ(Profile_CommonShop::getItemNameByshopItemId(1, 15), "Arena points");
    EXPECT_EQ(Profile_CommonShop::getItemQualityByshopItemId(1, 15), kQuality::kOrange);
}

TEST_F(ShopTest, PricesCanHaveADiscount) {
    const TestTables tables(R"(
        create table Heroback_HeroBackShopItemTemplateVO (key, cost_bonusType0, cost_bonusId0, cost_bonusCount0, cost_bonusType1,
            cost_bonusId1, cost_bonusCount1, discount);
        insert into Heroback_HeroBackShopItemTemplateVO values (1, 1, 3, 15, 2, 31, 4, 7), (2, 1, 3, 15, 0, 0, 0, 10))");
    const auto costs = Profile_CommonShop::getItemCostByShopItemId(11, 1);
    ASSERT_EQ(costs.size(), 2);
    EXPECT_DOUBLE_EQ(costs[0].count, 10.5);
    EXPECT_TRUE(costs[0].discount);
    EXPECT_EQ(costs[1].id, 31);
    EXPECT_FALSE(Profile_CommonShop::getItemCostByShopItemId(11, 2)[0].discount);
    EXPECT_EQ(Profile_CommonShop::getAllCostTypeByShopType(11).size(), 2);
    EXPECT_TRUE(Profile_CommonShop::getItemCostByShopItemId(11, 3).empty());
}

TEST_F(ShopTest, TheGuildsCityChangesThePricesOfItsShop) {
    const TestTables tables(R"(
        create table AllianceCity_GuildCityVipTemplateVO as select 10002 key, '15' rightParams0;
        create table Alliance_GuildShopItemTemplateVO (key, cost_bonusType0, cost_bonusId0, cost_bonusCount0, buyCycle, buyCount);
        insert into Alliance_GuildShopItemTemplateVO values (1, 1, 7, 15, 1, 1), (2, 1, 7, 15, 4, 1))");
    const auto price = [](int goods) { return Profile_CommonShop::getItemCostByShopItemId(kShopType::kGuildShop, goods)[0].count; };
    EXPECT_EQ(price(1), 15);
    setOpenFuncs({kGameFuncType::kGuild});
    receive(GCSystemFuncListMessage{std::vector(kSysFuncTypeSwitch::ALLIANCE_CITY + 1, 1)});
    EXPECT_EQ(price(1), 17);
    EXPECT_EQ(price(2), 15);
}

TEST_F(ShopTest, GoodsMayTakeAnAchievement) {
    const TestTables tables(R"(create table Arena_ArenaShopItemTemplateVO (key, buyCondType, buyCondParam);
        insert into Arena_ArenaShopItemTemplateVO values (1, 4, 100), (2, 4, 0), (3, 1, 7), (4, 99, 7))");
    const auto check = [](int goods) { return Profile_CommonShop::checkIsCanBuy(1, goods); };
    EXPECT_FALSE(check(1).passes) << "the rank isn't known";
    l_profile->arena->rank = 101;
    EXPECT_FALSE(check(1).passes);
    EXPECT_EQ(check(1).message, "Arena rank 100");
    l_profile->arena->historyRank = 100;
    EXPECT_TRUE(check(1).passes);
    EXPECT_EQ(check(2).message, "");
    EXPECT_FALSE(check(3).passes);
    EXPECT_TRUE(check(4).passes);
    l_profile->clear();
    EXPECT_FALSE(check(1).passes) << "that was another player";
}

TEST_F(ShopTest, ARedDotShowsWhatCanBeBought) {
    const TestTables tables(R"(create table Breach_BreachShopItemTemplateVO (key, pageId, buyCycle, buyCount);
        insert into Breach_BreachShopItemTemplateVO values (1, 3, 1, 2), (2, 1, 1, 2);
        create table Item_ItemTemplateVO (key))");
    const auto tell = [&](ShopBuyInfo goods) { receive(GCBattleShopInfoMessage{8, {goods, {.goodsId = 2, .canBuy = 1}}}); };
    EXPECT_FALSE(common.breachShopWarn());
    tell({.goodsId = 1, .curCount = 1, .canBuy = 1});
    EXPECT_TRUE(common.breachShopWarn());
    tell({.goodsId = 1, .curCount = 2, .canBuy = 1});
    EXPECT_FALSE(common.breachShopWarn());
    tell({.goodsId = 1, .curCount = 1, .canBuy = 0});
    EXPECT_FALSE(common.breachShopWarn());
    EXPECT_FALSE(common.isShowRedWarn(8));
}

// The sale

TEST_F(ShopTest, TheSaleHasAnOfferUntilItEnds) {
    auto& sale = *l_profile->limitedShop;
    receive(GCLimitBuyMessage{.points = 30, .items = {{.itemId = 9}}});
    receive(GCLimitBuyChargeIdMessage{12, 100});
    EXPECT_EQ(sale.getLimitedShopInfo().items[0].itemId, 9);
    EXPECT_TRUE(sale.checkLismitedChargeWarn());
    EXPECT_FALSE(Profile_LimitedShop::checkGoodsRefreshWarn());
    receive(GCLimitBuyChargeIdMessage{});
    EXPECT_FALSE(sale.checkLismitedChargeWarn());
    l_profile->clear();
    EXPECT_EQ(sale.getLimitedShopInfo().points, 0);
}
