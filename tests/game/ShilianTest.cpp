#include "GameTest.h"
#include "base/Services.h"
#include "network/hero.h"
#include "profile/HeroProperty.h"
#include "profile/Profile.h"
#include "profile/Profile_Shilian.h"

struct ShilianTest : GameTest {
    static constexpr int64_t leader = 1, hero = 2, other = 3;
    Profile_Shilian& trials = *l_profile->shilian;

    static HeroRecord at(int64_t uuid, int stage, int level) {
        return {
            .heroUUID = uuid, .leader = uuid == leader, .intProperties = {{HeroProperty::stage, stage}, {HeroProperty::stagelevel, level}}};
    }
};

TEST_F(ShilianTest, HeroesClimbThreeStagesOfSixSteps) {
    const struct {
        int stage, level, lastStage, lastLevel;
        const char *picture, *title;
    } cases[] = {
        {0, 0, 1, 0, "", ""},
        {0, 5, 1, 5, "", ""},
        {1, 0, 1, 6, "sl2", "First steps"},
        {2, 0, 2, 6, "sl3", "Longer roads"},
        {2, 4, 3, 4, "sl3", "Deep pockets"},
        {3, 0, 3, 6, "sl3", "Where roads end"},
    };
    for (const auto& [stage, level, lastStage, lastLevel, picture, title] : cases) {
        receive(GCHeroListMessage{1, {at(hero, stage, level)}});
        EXPECT_EQ(trials.getStageID(hero), stage + 1);
        const auto last = trials.getPreStageLevel(hero);
        EXPECT_EQ(last.stage, lastStage);
        EXPECT_EQ(last.level, lastLevel);
        const auto badge = trials.getStageName(hero);
        EXPECT_NE(badge.picture.find(picture), badge.picture.npos);
        EXPECT_EQ(badge.title, title);
        EXPECT_EQ(trials.getStageNameByHeroData(at(9, stage, level)).title, badge.title);
        EXPECT_EQ(trials.checkCanRecieveTask(hero), stage < 3);
    }
    EXPECT_FALSE(trials.checkCanRecieveTask(99));
}

TEST_F(ShilianTest, OneHeroAtATimeWorksOnMostKindsOfQuests) {
    receive(GCHeroListMessage{3, {at(leader, 0, 1), at(hero, 0, 1), at(other, 0, 0)}});
    receive(GCHeroGoldQuestMessage{hero, 102, 1, 4});
    EXPECT_FALSE(trials.checkCanRecieveTask(hero));
    EXPECT_FALSE(trials.checkCanRecieveTask(leader)) << "it is to fight in the arena, too";
    EXPECT_TRUE(trials.checkCanRecieveTask(other)) << "everybody may fight in the campaign";
    receive(GCHeroGoldQuestMessage{hero, 102, 2, 10});
    EXPECT_TRUE(trials.checkCanRecieveTask(hero));
    EXPECT_TRUE(trials.checkCanRecieveTask(leader));
}

TEST_F(ShilianTest, SweepsOfTheArenaShowHowFarTheyBringItsQuest) {
    trials.recordoldValueQuestCond();
    EXPECT_FALSE(trials.checkHasTaskOfArean().isRunning);
    receive(GCHeroGoldQuestMessage{hero, 102, 1, 4});
    trials.recordoldValueQuestCond();
    receive(GCHeroGoldQuestMessage{hero, 102, 1, 7});
    const auto task = trials.checkHasTaskOfArean();
    EXPECT_TRUE(task.isRunning);
    EXPECT_EQ(task.questCond - task.before, 3);
    l_profile->clear();
    EXPECT_FALSE(trials.checkHasTaskOfArean().isRunning);
}

TEST_F(ShilianTest, StepsAddUp) {
    const auto valueOfFirst = [](const std::vector<AttributeLine>& lines) { return lines.empty() ? 0 : lines[0].value; };
    for (const int first : {101, 10101}) {
        const double one = valueOfFirst(trials.getCharapterAttrs1(first));
        EXPECT_GT(one, 0);
        EXPECT_EQ(valueOfFirst(trials.getCharapterAttrs(first)), one);
        EXPECT_GE(valueOfFirst(trials.getCharapterAttrs(first + 100)), one);
    }
}
