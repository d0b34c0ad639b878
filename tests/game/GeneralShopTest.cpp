#include "GeneralShopMain.ui.h"
#include "GlobalTab.ui.h"
#include "Globalyesornomark.ui.h"
#include "PracticeTest.h"

namespace {

struct GeneralShopWays : PracticeTest {
    static GeneralShopMain::Control* shop() { return opened<GeneralShopMain>(); }
    static GeneralShopCell::Control* first() {
        const auto goods = cells<GeneralShopCell>(shop());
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

}  // namespace
