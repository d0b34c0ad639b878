/*
 * Checks what the wing profile works out from server messages: the order of the wings, the costs
 * of levels and stars, the merging of gems and the choice of better ones. Each test feeds in
 * messages, bags and role properties, then asks Profile_Wing directly without opening a window.
 * Since bags and properties stay as they were last set, the order of the steps within a test
 * matters.
 */
#include "GameTest.h"
#include "Player.h"
#include "TestTables.h"
#include "mvc/framework/SignalListener.h"
#include "network/hero.h"
#include "network/player.h"
#include "profile/Profile.h"
#include "profile/Profile_Bag.h"
#include "profile/Profile_Character.h"
#include "profile/Profile_Wing.h"

// Wings 101 to 103 are of quality 4, those from 201 on of quality 5.
class WingTest : public GameTest, protected SignalListener {
protected:
    // The tests count on each call replacing the whole bag: a smaller stock after a larger one
    // must lead to a smaller result.
    static void own(std::vector<BagItem> items) { setBag(Profile_Bag::PRIM, std::move(items)); }
    static void ownGems(std::vector<BagItem> gems) { setBag(Profile_Bag::WINGS, std::move(gems)); }
    // Bound once for the whole test and still used after l_profile->clear(), so clearing has to
    // empty this object and not replace it.
    Profile_Wing& wings = *l_profile->wing;
};

TEST_F(WingTest, ThoseThatThePlayerOwnsComeFirst) {
    const auto first = [this] {
        std::vector<int> ids;
        for (const auto& wing : wings.getWingList())
            if (ids.size() < 3) ids.push_back(wing.id);
        return ids;
    };
    receive(GCFlagInfoMessage{{.id = 102, .level = 3}});
    EXPECT_TRUE(wings.checkHasWingById(102));
    // The list replaces what was known: 102 had level 3, is listed without a level and so falls
    // back to 0. The unknown wing 9 is dropped. Among the owned ones the id decides, so 102
    // precedes 202 although it was sent later.
    receive(GCFlagListMessage{{{.id = 202, .star = 1}, {.id = 102}, {.id = 9}}});
    EXPECT_EQ(first(), (std::vector{102, 202, 101}));
    EXPECT_EQ(wings.getWingDataById(102)->level, 0);
    EXPECT_EQ(wings.getWingDataById(9), nullptr);

    int level = 0;
    // The handler reads the profile while the signal is being sent, so the new level must be
    // stored before anybody is told.
    on(g_signal_upstar_red_dot, [&] { level = wings.getWingDataById(101)->level; });
    receive(GCFlagInfoMessage{{.id = 101, .level = 4}});
    EXPECT_EQ(level, 4) << "who hears of it already finds it";
    EXPECT_EQ(first(), (std::vector{101, 102, 202}));

    l_profile->clear();
    EXPECT_FALSE(wings.checkHasWingInfo());
    EXPECT_TRUE(wings.getWingList().empty());
}

TEST_F(WingTest, LevelsCostSilkAndSilverAndLaterIngots) {
    receive(GCFlagListMessage{{{.id = 101, .level = 39, .star = 2}, {.id = 102, .level = 60}, {.id = 103, .level = -5}}});
    // From level 39, two steps: level 40 costs 2000 * 40 = 80000 silver, level 41 costs one ingot
    // instead, and each takes 22 silk.
    const auto next = wings.getWingEnhanceCost(101, 2);
    EXPECT_EQ(next.silk, 22 + 22);
    EXPECT_EQ(next.silver, 80000);
    EXPECT_EQ(next.silverIngots, 1);
    // Wing 102 stands at the highest level, 60, so even INT_MAX more levels cost nothing and the
    // count must not overflow.
    EXPECT_EQ(wings.getWingEnhanceCost(102, INT_MAX).silk, 0);
    EXPECT_EQ(wings.getMaxEnhanceLevel(101), 60);

    // Two levels need 44 silk, item 25; with 43 only one is possible.
    own({{.templateId = 25, .count = 43}, {.templateId = 108, .count = 4}});
    EXPECT_EQ(wings.getFlagEnhanceCanAddMaxLev(101), 1);
    own({{.templateId = 25, .count = INT_MAX}, {.templateId = 108, .count = 5}});
    // Endless silk still stops at the highest level: 60 - 39 = 21.
    EXPECT_EQ(wings.getFlagEnhanceCanAddMaxLev(101), 21);
    EXPECT_EQ(wings.getFlagEnhanceCanAddMaxLev(102), 0);
    EXPECT_TRUE(wings.checkCanUpStar(102));
    EXPECT_FALSE(wings.checkCanUpStar(101)) << "it has both stars";
    EXPECT_FALSE(wings.checkCanUpStar(999));

    receive(GCFlagInfoMessage{{.id = 101, .level = 41, .star = 2}});
    const auto returned = wings.getWingChongShengBonus(101);
    // Everything paid comes back: 2000 times each level from 1 to 40 makes 1640000 silver, and
    // level 41 adds the ingot. The two stars return 5 and 10.
    EXPECT_EQ(returned.silver, 2000 * 40 * 41 / 2);
    EXPECT_EQ(returned.silverIngots, 1);
    EXPECT_EQ(returned.stars, 5 + 10);
    // A level below zero, here -5, gives nothing back.
    EXPECT_EQ(wings.getWingChongShengBonus(103).silk, 0);
}

TEST_F(WingTest, MissingGemsAreMadeOfLowerOnes) {
    const auto merge = [](std::vector<BagItem> gems, int gem = 58103) {
        ownGems(std::move(gems));
        return Profile_Wing::checkCanStoneBeCom(gem);
    };
    EXPECT_FALSE(merge({{.templateId = 58103, .count = 2}}).isPossible) << "it costs silver";
    setRole(RoleProperty::SILVER, 1000000);
    // Two gems 58103 are needed. One is there, the other is made of three 58102, which lie in two
    // stacks of 1 and 2 and must be added up.
    const auto merging = merge({{.templateId = 58103, .count = 1}, {.templateId = 58102, .count = 1}, {.templateId = 58102, .count = 2}});
    EXPECT_TRUE(merging.isPossible);
    EXPECT_EQ(merging.gems, (std::map<int, int64_t>{{58103, 2}, {58102, 3}}));
    EXPECT_FALSE(merge({{.templateId = 58103, .count = 1}, {.templateId = 58102, .count = 2}}).isPossible);
    // The lack is passed down two levels: 18 of 58101 make 6 of 58102, and these make 2 of 58103.
    // With 17 only 5 and then 1 come out.
    EXPECT_TRUE(merge({{.templateId = 58101, .count = 18}}).isPossible);
    EXPECT_FALSE(merge({{.templateId = 58101, .count = 17}}).isPossible);
    EXPECT_FALSE(merge({{.templateId = 58103, .count = 2, .weared = true}}).isPossible);
    EXPECT_FALSE(merge({{.templateId = 58203, .count = 2}}).isPossible) << "of another kind";
    EXPECT_FALSE(merge({{.templateId = 58110, .count = 9}}, 58110).isPossible) << "there is no higher one";
    // Numbers that belong to no gem must give a plain no, even at the ends of the int range.
    for (const int none : {0, -1, INT_MIN, INT_MAX}) EXPECT_FALSE(merge({{.templateId = none, .count = 9}}, none).isPossible);
}

TEST_F(WingTest, ABetterGemIsOfAKindThatTheOtherSlotsLack) {
    receive(GCFlagListMessage{{{.id = 101, .slots = {58102, 58202, 0}}, {.id = 102, .slots = {58305}, .helpers = {0, 103}}}});
    const auto better = [this](int gem, size_t slot, int wing = 101) {
        // The bag holds just this one gem, so the answer depends on it alone.
        ownGems({{.templateId = gem, .count = 1}});
        return wings.checkHasStone(wing, slot);
    };
    setRole(RoleProperty::LEVEL, 94);
    EXPECT_FALSE(better(58103, 0));
    setRole(RoleProperty::LEVEL, 95);
    EXPECT_TRUE(better(58103, 0));
    EXPECT_FALSE(better(58101, 0));
    EXPECT_FALSE(better(58103, 1)) << "the first slot has one of that kind";
    // Wing 102 wears 58305, of the same kind, but only the very same gem on another wing stands in
    // the way.
    EXPECT_TRUE(better(58301, 2));
    EXPECT_FALSE(better(58305, 2)) << "another wing has it";
    // A slot beyond the end of the list counts as empty.
    EXPECT_TRUE(better(58301, 99));
    EXPECT_FALSE(better(58303, 0, 201)) << "the player doesn't own this wing";
    EXPECT_EQ(wings.isStoneWearedAuto(58305), 102);
    // The 0 among the helpers is an empty place and is left out.
    EXPECT_EQ(wings.getALLForOthersZQ(), std::vector{103});
    EXPECT_FALSE(wings.isCheckHasZQ(101));
}

TEST_F(WingTest, SuitsAndTheFlagGame) {
    ASSERT_TRUE(Profile_Wing::getGroupAttachById(202));
    EXPECT_EQ(Profile_Wing::getGroupAttachById(202)->id, 2);
    EXPECT_FALSE(Profile_Wing::getGroupAttachById(0));
    EXPECT_FALSE(Profile_Wing::getGroupAttachById(3)) << "that is a suit";
    // The 8 already counted and the 2 asked for below come to exactly the maximum of 10.
    receive(GCDailyDataInfoMessage{{{.dailyDataType = 61, .curCount = 8, .maxCount = 10}}});
    EXPECT_EQ(Profile_Wing::getConstCountByNum(2), 20 + 40);
}
