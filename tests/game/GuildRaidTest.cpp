#include "GameTest.h"
#include "TestTables.h"
#include "base/Services.h"
#include "network/player.h"
#include "profile/Profile.h"
#include "profile/Profile_Character.h"
#include "profile/Profile_Gong.h"
#include "profile/Profile_GuildRaid.h"

struct GuildRaidTest : GameTest {
    Profile_GuildRaid& raid = *l_profile->guildRaid;
};

TEST_F(GuildRaidTest, ChaptersStandInTheirOrder) {
    receive(GCOpenGuildRaidPanelMessage{.chapterIds = {5, 2, 9}, .currBattleChapter = {5, 40}});
    EXPECT_EQ(raid.getCanOpenChapterIds(), (std::vector{2, 5, 9}));
    EXPECT_EQ(raid.getCurChapter().rateOfProgress, 40);
    receive(GCOpenChapterPanelMessage{.leftHps = {100, 200, 300}});
    EXPECT_EQ(raid.getBattleHps(3), 300);
    EXPECT_EQ(raid.getBattleHps(0) + raid.getBattleHps(4), 0);
}

TEST_F(GuildRaidTest, ChallengesCostWhatTheirNumberOfTheDaySays) {
    const TestTables tables(R"(create table Guildraid_GuildRaidBuyChallengeTemplateVO as
        select 1 key, 1 minValue, 5 maxValue, 20 costMoney union all select 2, 6, 10, 50)");
    receive(GCDailyDataInfoMessage{{{DailyCounter::GUILD_RAID_BUY_CHALLENGE_COUNT, 6, 10}}});
    EXPECT_EQ(raid.getConstCountByNum(3), 20 + 50 + 50);
    EXPECT_EQ(raid.getConstCountByNum(0), 0);
    EXPECT_EQ(raid.getConstCountByNum(2000000000), 20 + 5 * 50);
}

TEST_F(GuildRaidTest, SmithiesHaveGroupsLooksAndPrices) {
    const TestTables tables(R"(
        create table Smithy_SmithCityTemplateVO as select 1 key, 0 "index" union all select 2, 2 union all select 3, 2 union all select 4, 5;
        create table Smithy_SmithIconTemplateVO as select 1 key, 1 type, 3 quality, 31 icon, 'Town' name union all select 2, 2, 3, 32, 'Forge';
        create table Consume_DailyConsumeTemplateVO as select 67 key, 10 consumes_cost0, 2 consumes_times1, 20 consumes_cost1,
        4 consumes_times2, 50 consumes_cost2 union all select 73, 1, 2, 2, 4, 5 union all select 74, 100, 2, 200, 4, 500)");
    const Profile_Gong& smithies = *l_profile->gong;
    EXPECT_EQ(smithies.getIndexGroups(), (std::set{2, 5}));
    EXPECT_EQ(smithies.getCityIconByQuality(3), 31);
    EXPECT_EQ(smithies.getSmithIconByQuality(3), 32);
    EXPECT_EQ(smithies.getsmithNameByQuality(3), "Forge");
    EXPECT_EQ(smithies.getCityNameByQuality(4), "");

    EXPECT_EQ(smithies.getConstCountByNum(6), 10 + 10 + 20 + 20 + 50 + 50);
    receive(GCDailyDataInfoMessage{{{DailyCounter::GUILD_CAVE_BUY_TIMES, 4, 5}}});
    EXPECT_EQ(smithies.getLmdxCountByNum(2), 100 + 200);
    EXPECT_EQ(smithies.getLmdxQiFuCountByNum(4), 5);
}
