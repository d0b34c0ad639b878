#include "GameTest.h"
#include "Generalbook.tables.h"
#include "GlobalDetailBg.ui.h"
#include "TestTables.h"
#include "base/Services.h"
#include "brimvale/global/model/NumberLabel.h"
#include "engine/scene/Director.h"
#include "engine/widget/ListView.h"
#include "network/player.h"
#include "profile/Profile.h"
#include "profile/Profile_Common.h"
#include "profile/Profile_GbBook.h"
#include "profile/Profile_Holyanimal.h"

struct ScreenHelpersTest : GameTest {
    Profile_Common& common = *l_profile->common;
};

TEST_F(ScreenHelpersTest, PurchasesCostWhatTheirListSaysWhileTheDayAllowsThem) {
    const TestTables tables(R"(
        create table Consume_DailyConsumeTemplateVO as select 68 key, 10 consumes_cost0, 2 consumes_times1, 20 consumes_cost1,
        4 consumes_times2, 50 consumes_cost2 union all select 71, 10, 2, 20, 4, 50)");
    EXPECT_EQ(common.getBuyNumValue(68, 1), 0) << "nothing is known yet";
    receive(GCDailyDataInfoMessage{{{68, 5, 6}, {71, 5, 6}}});  // the second one counts up
    EXPECT_EQ(common.getNumHasBuy(68), 1);
    EXPECT_EQ(common.getNumHasBuy(71), 5);
    EXPECT_EQ(common.getBuyNumValue(68, 3), 10 + 20 + 20);
    EXPECT_EQ(common.getBuyNumValue(71, 3), 50);
}

TEST_F(ScreenHelpersTest, AttributesHaveNamesAndAreAddedUp) {
    const TestTables tables(R"(
        create table Generalbook_SoldierBookTemplateVO as select 1 key, '306+' baseAttributes_amendKey1, '0.125' baseAttributes_amendValue1)");
    const auto line = common.getAttData(generalbook_SoldierBookTemplateVO, 1, 1);
    EXPECT_EQ(line.name, common.getAttName(306));
    EXPECT_EQ(line.valuestr(), "+12.5%");

    for (const double gain : {20., 0.5, 1., 30.}) common.setTuqianAtt(301, gain);
    common.setTuqianAtt(302, 7);
    std::string text;
    for (const auto& sum : common.getTuqianAtt()) text += sum.valuestr() + " ";
    EXPECT_EQ(text, "+150% +50 ");
    common.clearTuqianAtt();
    EXPECT_TRUE(common.getTuqianAtt().empty());
}

TEST_F(ScreenHelpersTest, AnItemIsShownClosely) {
    common.showItemInfo(31);
    EXPECT_EQ(cells<ItemPanel>(opened<GlobalDetailBg>()).size(), 1);
}

TEST_F(ScreenHelpersTest, RanksStandInTheirOrder) {
    for (const auto& [rank, other, text] : {std::tuple{3, 3, "3"}, {10, 4, "4-10"}, {4, 10, "4-10"}})
        EXPECT_EQ(ui::Ref(getRankNum(rank, other))->getString(), text);
}

TEST_F(ScreenHelpersTest, TouchesAreHeardOfByAWidgetAndByAWholeView) {
    showScene();
    ui::Scene* scene = ui::director().runningScene();
    auto* widget = scene->addChild(new ui::Widget);
    widget->setContentSize({100, 100});
    widget->setPosition(200, 200);
    std::string heard;
    common.addTouchEvent(
        widget, [&] { heard += "began "; }, [&] { heard += "moved "; }, [&] { heard += "ended "; });
    int all = 0;
    common.addTouchToView(scene, [&](const ui::Touch&) { ++all; });

    ui::TouchDispatcher finger;
    finger.press(scene, {200, 200});
    for (const float x : {210, 211, 190, 189}) finger.move({x, 240});
    finger.release({200, 200});
    EXPECT_EQ(heard, "began moved moved ended ");
    EXPECT_EQ(all, 6);
    finger.press(scene, {700, 400});
    finger.release({20, 40});
    EXPECT_EQ(heard, "began moved moved ended ");
    EXPECT_EQ(all, 8);
}

TEST_F(ScreenHelpersTest, AFightIsAskedForWhenTheArmiesHaveClashed) {
    showScene();
    const ui::Ref<ui::Node> place(new ui::Node);
    ui::director().runningScene()->addChild(place);
    int ended = 0;
    common.playerFighting(place.get(), {100, 100}, [&] { ++ended; });
    advance(1.1f);
    EXPECT_EQ(place->getChildren().size(), 3);
    EXPECT_EQ(ended, 0);
    advance(0.2f);
    EXPECT_EQ(ended, 1);
    EXPECT_TRUE(place->getChildren().empty());

    common.playerFighting(place.get(), {100, 100}, [&] { ++ended; });
    advance(0.3f);
    place->removeFromParent();
    advance(2);
    EXPECT_EQ(ended, 1);
}

TEST_F(ScreenHelpersTest, AListScrollsToAnItem) {
    showScene();
    const ui::Ref<ui::ListView> list(new ui::ListView({100, 50}));
    list->setDirection(ui::ScrollView::horizontal);
    for (int i = 0; i < 10; ++i) {
        auto* item = new ui::Widget;
        item->setContentSize({30, 50});
        list->pushBackCustomItem(item);
    }
    ui::director().runningScene()->addChild(list);
    for (const auto& [index, percent] : {std::pair{3, 20}, {7, 70}, {8, 100}, {1, 0}}) {
        common.listViewMoveByData(list.get(), 10, index);
        advance(0.3f);
        EXPECT_NEAR(list->getContentOffset().x, -200 * percent / 100., 0.5) << index;
    }
    common.listViewMoveByData(list.get(), 0, 1);
    l_profile->gbBook->listViewMoveByData(list.get(), 10, 8);
    advance(0.3f);
    EXPECT_NEAR(list->getContentOffset().x, -160, 0.5) << "the books don't hurry to the end";
}
