#include "GameTest.h"
#include "Player.h"
#include "base/util/TimeUtil.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "mvc/framework/SignalListener.h"
#include "profile/Profile.h"
#include "profile/Profile_King.h"

struct KingTest : GameTest, SignalListener {
    Profile_King& king = *l_profile->king;
    const int now = static_cast<int>(TimeUtil::getNowTimeStamp());

    void open(bool isOpen = true) {
        setOpenFuncs(isOpen ? std::vector<int>{kGameFuncType::kKing} : std::vector<int>());
        setSwitches(isOpen ? std::vector<int>{kSysFuncTypeSwitch::KING_CRAFT} : std::vector<int>());
    }
};

TEST_F(KingTest, AtTheLastSecondOfASeasonNobodyCanBegin) {
    open();
    receive(GCKingcraftStateMessage{1, now + 1});
    EXPECT_TRUE(king.isInTime() && king.isGameIsRuning());
    receive(GCKingcraftStateMessage{1, now});
    EXPECT_FALSE(king.isInTime());
    EXPECT_TRUE(king.isGameIsRuning());
    receive(GCKingcraftStateMessage{1, now - 1});
    EXPECT_FALSE(king.isGameIsRuning());
}

// 101 needs one duel of the day.
TEST_F(KingTest, ADotShowsWhileAQuestIsDoneAndItsRewardWaits) {
    int signals = 0;
    on(g_signal_SET_KING_CRAFT_QUEST, [&] { ++signals; });
    const auto tell = [this](int type, int duels, std::vector<int> drawn) {
        receive(GCDailyAchievementBonusInfoMessage{type, duels, std::move(drawn)});
    };
    const auto isLit = [] { return l_profile->isLit(kHomeFuncWarnType::KKingCraft); };
    king.askKingQuest();
    EXPECT_FALSE(sent(CG_DAILY_ACHIEVEMENT_BONUS_INFO{2})) << "it isn't open yet";
    open();
    receive(GCKingcraftStateMessage{1, now + 100});
    king.askKingQuest();
    EXPECT_TRUE(sent(CG_DAILY_ACHIEVEMENT_BONUS_INFO{2}));
    EXPECT_TRUE(sent(CG_DAILY_ACHIEVEMENT_BONUS_INFO{3}));
    tell(2, 1, {});
    EXPECT_EQ(signals, 0);
    tell(3, 0, {});
    EXPECT_EQ(signals, 1) << "both have come";
    tell(1, 500, {});
    EXPECT_TRUE(king.isDailyQuestWarn() && isLit());
    EXPECT_FALSE(king.isSeasonQuestWarn());
    tell(2, 1, {101});
    EXPECT_FALSE(isLit());
    tell(2, 1, {});
    receive(GCKingcraftStateMessage{0, 0});
    EXPECT_FALSE(isLit()) << "the season is over";
}

TEST_F(KingTest, SkillsStandInOneOrder) {
    receive(GCKingcraftSkillPanelMessage{{{.skillId = 3}, {.skillId = 1}, {.skillId = 2}}});
    for (int place = 0; place < 3; ++place) EXPECT_EQ(king.getKingSkill().at(place).skillId, place + 1);
    EXPECT_EQ(king.getKingGradingId(), 101) << "until the server has told it";
}
