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
    for (const Fight::Blow& blow : fight.blows) all.push_back(blow.damage);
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
        if (blow.side == 0) targets.push_back(blow.target);
    EXPECT_EQ(targets, (std::vector<size_t>{2, 1, 0}));
    EXPECT_EQ(fight.winner, 0);
    EXPECT_EQ(fight.rounds, 3);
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
