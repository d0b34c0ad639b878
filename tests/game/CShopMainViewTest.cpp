#include "CShopMainView.ui.h"
#include "GameTest.h"
#include "GlobalTab.ui.h"
#include "Player.h"
#include "base/Services.h"
#include "brimvale/enum/kShopType.h"
#include "brimvale/homemain/model/LoadingView.h"
#include "network/shop.h"

struct CShopMainViewTest : GameTest {
    static constexpr int bread = 10101, sword = 10201;  // of the two pages; the sword is for those of rank 2000

    CShopCellControl* first() const { return cells<CShopCell>(shop).at(0); }
    CShopMainViewControl* const shop = open(CShopMainView{kShopType::kArenaShop});
};

TEST_F(CShopMainViewTest, SellsWhatThePlayerMayHave) {
    EXPECT_TRUE(sent(CG_BATTLE_SHOP_INFO{kShopType::kArenaShop}));
    setRole(RoleProperty::ARENA_POINT, 60);
    receive(GCBattleShopInfoMessage{kShopType::kArenaShop, {{.goodsId = bread, .curCount = 3, .canBuy = 1}, {.goodsId = sword}}});
    advance(0.5f);
    EXPECT_EQ(first()->Text_name->getString(), "Loaf of bread");
    EXPECT_EQ(first()->Text_limit->getString(), "2 left");
    l_loadingView->removeLoading();
    tap(first()->Btn_buy);
    EXPECT_TRUE(sent(CG_BATTLE_SHOP_BUY_ITEM{kShopType::kArenaShop, bread, 1}));
    receive(GCBattleShopUpdateMessage{kShopType::kArenaShop, {.goodsId = bread, .curCount = 5, .canBuy = 1}});
    EXPECT_EQ(first()->Text_limit->getString(), "0 left");
    EXPECT_FALSE(first()->Btn_buy->isEnabled());

    l_loadingView->removeLoading();
    tap(cells<GlobalTab>(shop).at(1)->Button_1);
    EXPECT_EQ(first()->Text_limit->getString(), "1 left");
}
