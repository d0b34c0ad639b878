#include "GlobalTab.ui.h"
#include "Globalyesorno.ui.h"
#include "PracticeTest.h"
#include "QuestMainView.ui.h"
#include "QuestRow.ui.h"
#include "profile/Profile_DailyTask.h"

namespace {

struct QuestWays : PracticeTest {};

TEST_F(QuestWays, ARewardBringsPointsAndTheNextMainQuest) {
    enter();
    auto* quests = GameTest::open(QuestMainView{});
    ASSERT_EQ(quests->Text_points->getString(), "0");
    press(cells<QuestRow>(quests->List_daily).at(0)->Button_get);
    EXPECT_TRUE(comes([&] { return quests->Text_points->getString() == "10"; })) << practice.log();

    press(cells<GlobalTab>(quests).at(1)->Button_1);
    quests->update({});  // as when any quest changes
    ASSERT_TRUE(quests->List_main->isShown());
    const size_t before = l_profile->dailyTask->getAchievementsList().size();
    for (auto* row : cells<QuestRow>(quests->List_main))
        if (row->Text_what->getString() == "Win your first battle") press(row->Button_get);
    EXPECT_TRUE(comes([&] { return l_profile->dailyTask->getAchievementsList().size() > before; })) << practice.log();
}

TEST_F(QuestWays, ARewardThatCameWhileTheConnectionBrokeIsTaken) {
    enter();
    auto* quests = GameTest::open(QuestMainView{});
    practice.obey("cut GC_QUEST_UPDATE");
    press(cells<QuestRow>(quests->List_daily).at(0)->Button_get);
    ASSERT_TRUE(comes([] { return !isInGame() && isOpen("Globalyesorno"); })) << practice.log();
    tap(opened<Globalyesorno>()->Button_yes);
    EXPECT_TRUE(comes([&] { return isInGame() && quests->Text_points->getString() == "10"; })) << practice.log();
}

}  // namespace
