#include "GeneralShopMain.ui.h"
#include "Globalyesornomark.ui.h"
#include "PracticeTest.h"

namespace {

struct GeneralShopWays : PracticeTest {};

TEST_F(GeneralShopWays, EachThingIsBoughtOnceAndOthersCome) {
    enter();
    auto* shop = GameTest::open(GeneralShopMain{4});
    const auto first = [&] { return cells<GeneralShopCell>(shop).at(0); };
    ASSERT_TRUE(comes([&] { return first()->isShown(); })) << practice.log();
    GameTest::open(GeneralShopMain{1});
    shop = opened<GeneralShopMain>();
    ASSERT_TRUE(comes([&] { return first()->isShown(); })) << practice.log();
    press(first()->Button_buy);
    if (auto* sure = opened<Globalyesornomark>()) press(sure->Button_yes);
    EXPECT_TRUE(comes([&] { return first()->Text_sold->isShown(); })) << practice.log();

    press(shop->Button_refresh);
    EXPECT_TRUE(comes([&] { return first()->Button_buy->isShown(); })) << practice.log();
}

}  // namespace
