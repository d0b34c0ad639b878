#include <gtest/gtest.h>

#include <climits>
#include <numeric>

#include "brimvale/battle/model/Fight.h"

static BattleSide sideOf(std::vector<int> places, int attack, int health) {
    BattleSide side;
    for (const int place : places)
        side.battleUnits.push_back({.postion = place, .phyAtk = attack, .phyDef = 20, .hpMax = health, .hpCur = health});
    return side;
}

// The blows of a fight, for a comparison.
static std::vector<int> damages(const Fight& fight) {
    std::vector<int> all;
    for (const Fight::Blow& blow : fight.blows)
        for (const Fight::Hit& hit : blow.hits) all.push_back(hit.damage);
    return all;
}

TEST(Fight, IsDecidedByTheSidesAndTheSeed) {
    const std::vector<BattleSide> sides{sideOf({1, 2, 5}, 100, 900), sideOf({1, 2, 3}, 100, 900)};
    EXPECT_EQ(damages(Fight(sides, "42")), damages(Fight(sides, "42")));
    EXPECT_NE(damages(Fight(sides, "42")), damages(Fight(sides, "43")));
    EXPECT_EQ(damages(Fight({sideOf({1}, 100, 900), sideOf({1}, 100, 900)}, "42")).front(), 90)
        << "a fight that was seen can be seen again";

    int won = 0;
    for (int seed = 0; seed < 200; ++seed) won += Fight(sides, std::to_string(seed)).winner == 0;
    EXPECT_GT(won, 50) << "equals win now and then";
    EXPECT_LT(won, 180);
}

TEST(Fight, GoesForTheNearestFirst) {
    const Fight fight({sideOf({2}, 1000, 9000), sideOf({5, 3, 2}, 1, 100)}, "1");
    std::vector<size_t> targets;
    for (const Fight::Blow& blow : fight.blows)
        if (blow.side == 0) targets.push_back(blow.hits[0].target);
    EXPECT_EQ(targets, (std::vector<size_t>{2, 1, 0}));
    EXPECT_EQ(fight.winner, 0);
    EXPECT_EQ(fight.rounds, 3);
}

TEST(Fight, InTheThirdRoundHeroesUseTheirSkills) {
    const struct {
        int skill;
        std::vector<size_t> targets;
    } cases[] = {
        {0, {1}},            // none
        {-5, {1}},           // unknown
        {62002, {0, 1, 2}},  // all enemies
        {61001, {1, 2}},     // a row of them
        {61002, {0}},        // the weakest
        {62003, {0, 1}},     // all friends
        {61008, {1}},        // the weakest friend
        {63001, {0}},        // oneself
    };
    for (const auto& [skill, targets] : cases) {
        SCOPED_TRACE(skill);
        BattleSide own = sideOf({1, 2}, 1, 90'000), others = sideOf({4, 1, 3}, 100, 90'000);
        own.battleUnits[0].skillIds = {skill};
        own.battleUnits[1].hpCur = 50'000;
        others.battleUnits[0].hpCur = 50'000;
        const Fight fight({own, others}, "1");
        const auto& blow = fight.blows[2 * 5];  // five can strike in a round
        EXPECT_EQ(blow.round, 3);
        EXPECT_EQ(blow.skill, std::max(skill, 0));
        std::vector<size_t> hit;
        for (const auto& each : blow.hits) {
            hit.push_back(each.target);
            EXPECT_EQ(each.damage < 0, blow.other == 0) << "friends are healed";
            EXPECT_LE(each.health, 90'000);
        }
        EXPECT_EQ(hit, targets);
    }
}

TEST(Fight, AlwaysEnds) {
    const struct {
        std::vector<BattleSide> sides;
        int winner, rounds;
    } cases[] = {
        {{}, 1, 0},
        {{sideOf({1}, 5, 5)}, 0, 0},
        {{sideOf({1}, 5, 5), sideOf({}, 0, 0)}, 0, 0},
        {{sideOf({1}, 5, 5), sideOf({1, 1}, 5, -5)}, 0, 0},
        {{sideOf({-128, 127}, INT_MIN, INT_MAX), sideOf({0}, 0, INT_MAX)}, 1, 30},
        {{sideOf({1}, INT_MAX, 1), sideOf({1}, INT_MAX, INT_MAX)}, 0, 1},
    };
    for (const auto& [sides, winner, rounds] : cases) {
        SCOPED_TRACE(testing::PrintToString(rounds) + " rounds");
        const Fight fight(sides, "");
        EXPECT_EQ(fight.winner, winner);
        EXPECT_EQ(fight.rounds, rounds);
    }
}
