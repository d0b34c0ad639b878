#include "GeneralShopMain.ui.h"
#include "GlobalTab.ui.h"
#include "Globalyesorno.ui.h"
#include "Globalyesornomark.ui.h"
#include "GoodsCard.ui.h"
#include "PracticeTest.h"

namespace {

struct GeneralShopScreens : GameTest {};

TEST_F(GeneralShopScreens, AShopThatIsNotOpenYetSaysSo) {
    auto* shop = open(GeneralShopMain{1});
    press(cells<GlobalTab>(shop).at(1)->Button_1);
    EXPECT_NE(floatingText(), "");
    EXPECT_FALSE(cells<GlobalTab>(shop).at(0)->Button_1->isEnabled()) << "it is still the chosen one";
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
