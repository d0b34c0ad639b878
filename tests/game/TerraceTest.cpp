#include "GameTest.h"
#include "Player.h"
#include "TestTables.h"
#include "brimvale/enum/kActStateType.h"
#include "brimvale/enum/kActType.h"
#include "mvc/framework/SignalListener.h"
#include "profile/Profile.h"
#include "profile/Profile_TQT.h"

struct TerraceTest : GameTest, SignalListener {
    Profile_TQT& terrace = *l_profile->TQT;
    std::string heard;

    TerraceTest() {
        on(g_signal_actList_Back, [this] { heard += "list "; });
        on(g_signal_UPDATE_TQT_RED, [this] { heard += "dots "; });
        on(g_signal_UPDATE_RED_POINT, [this] { heard += "dot "; });
    }
    void run(int type, int state, std::vector<ActivityTargetState> quests) {
        receive(GCActivityListMessage{type, {{.id = 1, .actState = state, .targetList = quests}}, {{.actId = 1}}});
    }
};

TEST_F(TerraceTest, OtherActivitiesDontDisturbItsQuests) {
    run(kActType::BRONZE_TERRACE, kActStateType::OPEN, {{.targetId = 5, .curState = 0}, {.targetId = 6, .curState = 2}});
    run(kActType::TIME_BUY, kActStateType::OPEN, {{.targetId = 5, .curState = 1}});
    EXPECT_EQ(std::exchange(heard, ""), "list ");
    EXPECT_FALSE(terrace.canAccent());
    receive(GCUpdateActivityMessage{kActType::TIME_BUY, {{.id = 1}}});
    receive(GCUpdateActivityMessage{kActType::BRONZE_TERRACE,
                                    {{.id = 1, .actState = kActStateType::OPEN, .targetList = {{.targetId = 5, .curState = 1}}}}});
    advance(0.1f);
    EXPECT_EQ(heard, "dot dots ");
    EXPECT_TRUE(terrace.canAccent());
    EXPECT_EQ(terrace.getCurState(5), 1);
    EXPECT_EQ(terrace.getCurState(7), 0) << "there is no such quest";

    setRole(RoleProperty::LEVEL, 89);
    EXPECT_FALSE(terrace.isOpen());
    setRole(RoleProperty::LEVEL, 90);
    EXPECT_TRUE(terrace.isOpen());
    receive(GCActivityStateMessage{kActType::BRONZE_TERRACE, kActStateType::SHOW});
    EXPECT_FALSE(terrace.isOpen());
}

TEST_F(TerraceTest, AMissedQuestIsBoughtOnce) {
    receive(GCTongqueQuestRecoverListMessage{{7, 5}});
    receive(GCTongqueQuestRecoverSucceedMessage{7});
    EXPECT_EQ(terrace.getRecoverQuests(), std::vector{5});
}

TEST_F(TerraceTest, ABoxOfThisLevelWaits) {
    const TestTables tables(
        "create table Stage_TongQueBuildBoxTemplateVO as select 101 key, 1 platformLevel, 100 buildVal "
        "union select 102, 1, 200 union select 103, 1, 300 union select 201, 2, 50");
    EXPECT_FALSE(terrace.buildBox());
    receive(GCTongquePanelMessage{.buildVal = 250, .platformLevel = 1, .curLevelGivenBuildBoxs = {102}, .canAscendNum = 1});
    EXPECT_TRUE(terrace.buildBox() && terrace.getAcountNum());
    receive(GCTongquePanelMessage{.buildVal = 250, .platformLevel = 1, .curLevelGivenBuildBoxs = {101, 102}, .canAscendNum = 1});
    EXPECT_FALSE(terrace.buildBox());
    l_profile->clear();
    EXPECT_FALSE(terrace.getAcountNum());
}
