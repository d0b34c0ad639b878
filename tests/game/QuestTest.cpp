#include "GameTest.h"
#include "Player.h"
#include "base/Services.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "mvc/framework/SignalListener.h"
#include "network/player.h"
#include "network/system.h"
#include "profile/Profile.h"
#include "profile/Profile_DailyTask.h"

using Tasks = Profile_DailyTask;

struct QuestTest : GameTest, SignalListener {
    QuestTest() {
        on(g_signal_Receive_Update_Back, [this] { heard += "update "; });
        on(g_signal_Bonuses_Update_Back,
           [this](const BonusesUpdate& box) { heard += "box " + std::to_string(box.num) + ":" + std::to_string(box.score) + " "; });
        on(g_signal_Daily_Task_Change, [this] { heard += "typed "; });
        on(g_signal_UP_DATA_CWAR_WARN, [this] { heard += "war "; });
    }

    void update(QuestState quest) { receive(GCQuestUpdateMessage{quest}); }
    std::string takeHeard() { return std::exchange(heard, ""); }

    static std::string ids(const Tasks::Quests& list) {
        std::string text;
        for (const auto& quest : list) text += std::to_string(quest.questID) + " ";
        return text;
    }

    Tasks& tasks = *l_profile->dailyTask;
    std::string heard;
};

TEST_F(QuestTest, BoxesStandInTheOrderInWhichTheyOpen) {
    receive(GCDailyQuestListMessage{.bonuses = {{3002, Tasks::underWay, 30}, {3001, Tasks::reached, 30}, {3003, Tasks::underWay, 30}}});
    EXPECT_EQ(ids(tasks.getBonuses()), "3001 3002 3003 ");
    EXPECT_EQ(tasks.getScore(), 30);

    update({3002, Tasks::underWay, 30});
    EXPECT_EQ(takeHeard(), "") << "nothing has changed";
    update({3002, Tasks::reached, 50});
    EXPECT_EQ(takeHeard(), "box 2:50 ");
    EXPECT_EQ(tasks.getScore(), 50);

    receive(GCWorldWarDailyQuestListMessage{.bonuses = {{4101, Tasks::underWay, 5}}});
    update({4101, Tasks::reached, 25});
    EXPECT_EQ(takeHeard(), "box 1:25 war ");
    EXPECT_EQ(tasks.getCWarScore(), 25);
}

TEST_F(QuestTest, RewardsGoFirstAndClosedQuestsLast) {
    const Tasks::Quests told = {
        {1001, Tasks::rewarded}, {1005, Tasks::underWay}, {1003, Tasks::reached}, {1002, Tasks::reached}, {2001, Tasks::reached}};
    receive(GCDailyQuestListMessage{.quests = told});
    receive(GCWorldWarDailyQuestListMessage{.quests = told});
    EXPECT_EQ(ids(tasks.getCurrentData()), "1001 1005 1003 1002 2001 ");
    EXPECT_EQ(ids(tasks.getCurrentData(true)), "2001 1003 1002 1005 1001 ");
    EXPECT_EQ(ids(tasks.getCWarCurrentData(true)), "1003 2001 1002 1005 1001 ") << "the arena is closed";
    setOpenFuncs({kGameFuncType::kArena});
    EXPECT_EQ(ids(tasks.getCWarCurrentData(true)), "1002 1003 2001 1005 1001 ");
}

TEST_F(QuestTest, QuestsFollowTheServer) {
    receive(GCDailyQuestListMessage{.quests = {{1001, Tasks::underWay, 3}, {1003, Tasks::underWay}}});
    receive(GCMainQuestListMessage{{{2001, Tasks::reached, 1}}});
    update({1001, Tasks::underWay, 3});
    EXPECT_EQ(takeHeard(), "update war ") << "screens look again at every update";
    update({2002, Tasks::underWay, 1});
    receive(GCQuestRemoveMessage{2001});
    receive(GCQuestRemoveMessage{9999});
    EXPECT_EQ(ids(tasks.getAchievementsList()), "2002 ");

    receive(GCDailyQuestListMessage{.quests = {{1003, Tasks::reached, 3}}});
    EXPECT_EQ(ids(tasks.getDailyList()), "1003 ") << "the list is whole: what it lacks is over";
    l_profile->clear();
    EXPECT_TRUE(tasks.getDailyList().empty());
}

TEST_F(QuestTest, TheGuildAsksByType) {
    update({5001, Tasks::reached, 1});
    EXPECT_EQ(takeHeard(), "") << "not listed yet";
    EXPECT_TRUE(tasks.getQuestByType(Tasks::alliance_daily).empty());

    receive(GCRefreDailyBaseQuestListMessage{{{5003, Tasks::underWay}, {5101, Tasks::underWay}}});
    update({5003, Tasks::reached, 3});
    update({5002, Tasks::underWay, 1});
    EXPECT_EQ(takeHeard(), "typed typed typed ");
    const auto& guild = tasks.getQuestByType(Tasks::alliance_daily);
    EXPECT_EQ(ids(guild), "5003 5002 ");
    EXPECT_EQ(guild.at(0).status, Tasks::reached);
    receive(GCQuestRemoveMessage{5003});
    EXPECT_EQ(ids(guild), "5002 ");
    EXPECT_EQ(ids(tasks.getQuestByType(Tasks::alliacne_bonus)), "5101 ");
}

TEST_F(QuestTest, TheCountryWarHasARewardOnlyWhileItIsOn) {
    receive(GCWorldWarDailyQuestListMessage{.quests = {{4001, Tasks::reached}}});
    EXPECT_FALSE(tasks.isCWarShowWar());
    receive(GCSystemFuncChangeMessage{kSysFuncTypeSwitch::WORLD_WAR, 1});
    EXPECT_TRUE(tasks.isCWarShowWar());
    update({4001, Tasks::rewarded});
    EXPECT_FALSE(tasks.isCWarShowWar());
}
