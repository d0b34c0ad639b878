/*
 * Checks when Profile_AllianceCave reports that something in the guild cave waits for the player.
 * What the days have reached and what was already taken arrive in separate messages, and a warning
 * is mostly the difference between them. Red point messages can raise one where that difference
 * shows nothing. Steps build on the state left by earlier ones, so their order matters.
 */
#include "GameTest.h"
#include "base/Services.h"
#include "network/guild.h"
#include "network/player.h"
#include "profile/Profile.h"
#include "profile/Profile_AllianceCave.h"
#include "profile/Profile_Character.h"

class GuildCaveTest : public GameTest {
protected:
    void reachDays(std::vector<int> process) {
        GCGuildCavePanelMessage panel;
        for (const int reached : process) panel.levels.push_back({.process = reached});
        receive(panel);
    }
    // Bit n of processBonus stands for day n, so 1 << 1 | 1 << 2 settles days 1 and 2. bonusMask
    // holds one mask per day instead, day 1 first.
    void take(int boxes, std::vector<int> bonuses) { receive(GCGuildCaveSelfInfoMessage{.processBonus = boxes, .bonusMask = bonuses}); }
    static constexpr int all = 1000000;
    Profile_AllianceCave& cave = *l_profile->allianceCave;
};

TEST_F(GuildCaveTest, AttacksThatAreLeftCountWhileTheCaveIsOpen) {
    receive(GCDailyDataInfoMessage{{{DailyCounter::GUILD_CAVE_ATTACK_TIMES, 2, 5}}});
    EXPECT_FALSE(cave.attackTimesWarn());
    receive(GCGuildCaveStatusMessage{.day = 1, .status = 1});
    EXPECT_TRUE(cave.attackTimesWarn());
}

TEST_F(GuildCaveTest, TheBoxOfADayWaitsUntilItIsTaken) {
    EXPECT_FALSE(cave.dongkuSpecialWarn());
    reachDays({all, 0});
    EXPECT_TRUE(cave.dongkuSpecialWarn());
    take(1 << 1, {});
    EXPECT_FALSE(cave.dongkuSpecialWarn());
    reachDays({all, all});
    EXPECT_TRUE(cave.dongkuSpecialWarn());
    take(1 << 1 | 1 << 2, {});
    // More days than an int has bits, so a mask bit can't be looked up for all of them.
    reachDays(std::vector<int>(100, 0));
    EXPECT_FALSE(cave.dongkuSpecialWarn());
    receive(GCGuildRedPointInfoMessage{{13}});
    EXPECT_TRUE(cave.dongkuSpecialWarn());
}

TEST_F(GuildCaveTest, RewardsToChooseWaitUntilTheyAreTaken) {
    EXPECT_FALSE(cave.isDongKuWarn());
    reachDays({all, all, 0, 0, 0, 0, 0, all});
    EXPECT_TRUE(cave.isDongKuWarn());
    take(0, {4});
    EXPECT_TRUE(cave.isDongKuWarn()) << "that of day 2 waits";
    take(0, {4, 5});
    EXPECT_FALSE(cave.isDongKuWarn()) << "there is no day 8";
}

TEST_F(GuildCaveTest, PrayersOpenThreeBoxes) {
    reachDays(std::vector<int>(7));
    struct Case {
        int prayers, taken;
        bool waits;
    };
    // The three boxes use bits 0 to 2. At 2500 prayers two are reached: mask 1 leaves the second
    // waiting, mask 3 leaves none. At 1999 the second isn't reached, so mask 1 is enough.
    for (const auto& [prayers, taken, waits] :
         {Case{800, 0, false}, {1000, 0, true}, {1999, 1, false}, {2500, 1, true}, {2500, 3, false}, {5000, 3, true}, {all, 7, false}}) {
        receive(GCGuildCaveViewPrayMessage{3, prayers});
        take(0, {0, 0, taken, 0, 0, 0, 0});
        EXPECT_EQ(cave.isDongKuWarn(), waits) << prayers << " prayers, " << taken;
    }
    receive(GCGuildCaveViewPrayMessage{6, 1000});
    EXPECT_TRUE(cave.isDongKuWarn()) << "each day has its own prayers";
    take(0, {0, 0, 7, 0, 0, 1, 0});
    EXPECT_FALSE(cave.isDongKuWarn());
    reachDays({0, 0, 0, all});
    EXPECT_TRUE(cave.isDongKuWarn()) << "days behind one of prayers count, too";

    l_profile->clear();
    EXPECT_TRUE(cave.getPanelInfo().empty());
    // After the clear there are no days for the red point to belong to, so it shows nothing until
    // reachDays brings some.
    receive(GCGuildRedPointInfoMessage{{10}});
    EXPECT_FALSE(cave.isDongKuWarn());
    reachDays({0, 0, 0});
    EXPECT_TRUE(cave.isDongKuWarn()) << "the server says so";
}

TEST_F(GuildCaveTest, WhoLooksAtTheFirstPrayersFindsABoxThatNobodyHasTakenOrNamed) {
    reachDays({0, 0, 0});
    receive(GCGuildCaveViewPrayMessage{3, 1000});
    EXPECT_FALSE(cave.isDongKuWarn()) << "the server hasn't told about day 3";
    cave.openPrayers(3);
    EXPECT_TRUE(cave.isDongKuWarn());
}
