#include "CShopBuyConfirmView.ui.h"
#include "CShopMainView.ui.h"
#include "GameTest.h"
#include "GlobalCount.ui.h"
#include "GlobalTab.ui.h"
#include "Globalsuoyin.ui.h"
#include "Player.h"
#include "Price.ui.h"
#include "base/Services.h"
#include "brimvale/enum/kShopType.h"
#include "brimvale/homemain/model/LoadingView.h"
#include "brimvale/shop/model/ShopFunc.h"
#include "mvc/instance/command/Command.h"
#include "network/shop.h"
#include "profile/Profile_Arena.h"

struct CShopMainViewTest : GameTest {
    static constexpr int bread = 10101, sword = 10201;  // of the two pages; the sword is for those of rank 2000

    CShopCellControl* first() const { return cells<CShopCell>(shop).at(0); }
    CShopMainViewControl* const shop = open(CShopMainView{kShopType::kArenaShop});
};

TEST_F(CShopMainViewTest, SellsWhatThePlayerMayHave) {
    EXPECT_TRUE(sent(CG_BATTLE_SHOP_INFO{kShopType::kArenaShop}));
    setRole(RoleProperty::ARENA_POINT, 90);
    receive(GCBattleShopInfoMessage{kShopType::kArenaShop, {{.goodsId = bread, .curCount = 3, .canBuy = 1}, {.goodsId = sword}}});
    advance(0.5f);
    EXPECT_EQ(first()->Text_name->getString(), "Loaf of bread");
    EXPECT_EQ(first()->Text_limit->getString(), "2 left");
    l_loadingView->removeLoading();
    tap(first()->Btn_buy);
    tap(opened<CShopBuyConfirmView>()->Button_yes);
    EXPECT_TRUE(sent(CG_BATTLE_SHOP_BUY_ITEM{kShopType::kArenaShop, bread, 1}));
    EXPECT_FALSE(isOpen("CShopBuyConfirmView"));
    receive(GCBattleShopUpdateMessage{kShopType::kArenaShop, {.goodsId = bread, .curCount = 5, .canBuy = 1}});
    EXPECT_EQ(first()->Text_limit->getString(), "0 left");
    EXPECT_FALSE(first()->Btn_buy->isEnabled());

    l_loadingView->removeLoading();
    l_profile->arena->rank = 1900;
    tap(cells<GlobalTab>(shop).at(1)->Button_1);
    EXPECT_EQ(first()->Text_limit->getString(), "1 left");
}

TEST_F(CShopMainViewTest, ABetterRankIsOfferedMoreAtTheNextVisit) {
    l_profile->arena->rank = 1900;
    receive(GCBattleShopInfoMessage{kShopType::kArenaShop, {{.goodsId = sword, .canBuy = 0}}});
    l_command->destoryModule(CShopMainView::module);
    EXPECT_TRUE(sent(CG_BATTLE_SHOP_INFO{kShopType::kArenaShop}));
    auto* again = open(CShopMainView{kShopType::kArenaShop});
    EXPECT_TRUE(sent(CG_BATTLE_SHOP_INFO{kShopType::kArenaShop}));
    l_loadingView->removeLoading();
    tap(cells<GlobalTab>(again).at(1)->Button_1);
    EXPECT_FALSE(cells<CShopCell>(again).at(0)->Btn_buy->isEnabled());
    receive(GCBattleShopInfoMessage{kShopType::kArenaShop, {{.goodsId = sword, .canBuy = 1}}});
    EXPECT_TRUE(cells<CShopCell>(again).at(0)->Btn_buy->isEnabled());
}

TEST_F(CShopMainViewTest, ThePlayerBuysAsManyAsHeCanPayAndAsAreLeft) {
    l_loadingView->removeLoading();
    int bought = 0;
    const auto ask = [&](int points, int most, Profile_CommonShop::Cost cost) {
        setRole(RoleProperty::ARENA_POINT, points);
        return open(CShopBuyConfirmView{{.type = 2, .id = 31}, most, 1, {cost}, false, [&](int count) { bought = count; }});
    };
    const Profile_CommonShop::Cost discounted{{1, 12, 2.1}, true, 7};
    const struct {
        int points, most;
        const char *count, *price;
    } cases[] = {
        {21, Profile_CommonShop::unlimited, "10", "21"},
        {1'000'000'000, 5, "4", "9"},
        {0, 5, "1", "3"},
        {100, 1, "1", "3"},
        {100, -7, "1", "3"},
    };
    for (const auto& [points, most, count, price] : cases) {
        auto* dialog = ask(points, most, discounted);
        tap(dialog->Node_count->Button_add10);
        EXPECT_EQ(dialog->Node_count->Text_num->getString(), count);
        EXPECT_EQ(dialog->Node_price->Text_cost[0]->getString(), price);
        tap(dialog->Button_yes);
        const bool canPay = points > 0;
        EXPECT_EQ(std::exchange(bought, 0), canPay ? std::stoi(count) : 0);
        EXPECT_EQ(isOpen("CShopBuyConfirmView"), !canPay);
    }
    tap(ask(0, 5, {{2, 34, 1}})->Button_yes);  // an item that is missing can be got somewhere
    EXPECT_TRUE(isOpen("Globalsuoyin"));
}
