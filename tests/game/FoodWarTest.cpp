#include "GameTest.h"
#include "Player.h"
#include "TestTables.h"
#include "base/Services.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "mvc/framework/SignalListener.h"
#include "network/system.h"
#include "profile/Profile.h"
#include "profile/Profile_GuildGranary.h"

class FoodWarTest : public GameTest, protected SignalListener {
protected:
    Profile_GuildGranary& war = *l_profile->guildGranary;
};

TEST_F(FoodWarTest, ItsRedDotNeedsTheSwitchAndTheLevel) {
    receive(GCFoodWarSelfInfoMessage{.attackTimes = 1});
    setRole(RoleProperty::LEVEL, 65);
    EXPECT_FALSE(war.isGuildFoodWarn());
    receive(GCSystemFuncListMessage{std::vector<int>(kSysFuncTypeSwitch::ALLIANCE_GRANARY + 1, 1)});
    EXPECT_TRUE(war.isGuildFoodWarn());
    setRole(RoleProperty::LEVEL, 64);
    EXPECT_FALSE(war.isGuildFoodWarn());

    setRole(RoleProperty::LEVEL, 65);
    receive(GCFoodWarSelfInfoMessage{});
    EXPECT_FALSE(war.isGuildFoodWarn());
    war.setBeAttackRecord(true);
    EXPECT_TRUE(war.isGuildFoodWarn());
}

TEST_F(FoodWarTest, QuestsAreRewardedOnceThereIsTheFood) {
    const TestTables tables(R"(create table Robgrain_FoodWarQuestTemplateVO as select 3 key, 1 questBigType, 100 foodValue
        union all select 5, 1, 500 union all select 8, 2, 1000 union all select 9, 0, 2000)");
    EXPECT_EQ(war.getSelfQuest(), (std::vector{3, 5}));
    EXPECT_EQ(war.getGuildQuest(), (std::vector{8, 9}));
    receive(GCFoodWarSelfInfoMessage{.selfFood = 5000, .selfRank = 4, .guildFood = 1000, .attackTimes = 2});
    EXPECT_FALSE(war.guildFoodQuestWarn()) << "they may all be taken";

    receive(GCFoodWarQuestMessage{.selfFood = 100, .guildFood = 999, .quests = {5}});
    EXPECT_EQ(war.getAttackTimes(), 2);
    EXPECT_EQ(war.getSelfRank(), 4);
    EXPECT_TRUE(war.isQuestCanGet(3));
    EXPECT_FALSE(war.isQuestCanGet(5) || war.isQuestCanGet(8) || war.isQuestCanGet(77));
    EXPECT_TRUE(war.guildFoodQuestWarn());
    receive(GCFoodWarQuestMessage{.selfFood = 5000, .guildFood = 999, .quests = {5, 3}});
    EXPECT_FALSE(war.guildFoodQuestWarn());
    receive(GCFoodWarQuestMessage{.guildFood = 1000, .quests = {5, 3}});
    EXPECT_TRUE(war.isQuestCanGet(8));
}

TEST_F(FoodWarTest, OnlyItsOwnRankingsCount) {
    int told = 0;
    on({g_signal_SHOW_FOOD_RANK, g_signal_SHOW_FOOD_CROSS_RANK}, [&] { ++told; });
    war.askLocalGeneralRankList();
    war.askCrossGroupRankList();
    EXPECT_TRUE(sent(CG_LOCAL_GENERAL_RANK_LIST{3}));
    EXPECT_TRUE(sent(CG_CROSS_GROUP_RANK_LIST{1}));
    receive(GCLocalGeneralRankListMessage{3, {{.name = "Ann"}}});
    receive(GCCrossGroupRankListMessage{1, {{.name = "Ben"}}});
    receive(GCLocalGeneralRankListMessage{4, {}});
    receive(GCCrossGroupRankListMessage{2, {}});
    EXPECT_EQ(told, 2);
    ASSERT_EQ(war.getLocalGeneralRankList().size(), 1);
    ASSERT_EQ(war.getRankPlayerInfo().size(), 1);
    EXPECT_EQ(war.getRankPlayerInfo()[0].name, "Ben");

    const TestTables tables(R"(create table Robgrain_FoodWarRankTemplateVO as select 1 key, 2 rankType, 1 minRank, 9 maxRank,
        2 bonuses_bonusType0, 31 bonuses_bonusId0, 5 bonuses_bonusCount0 union all select 2, 1, 4, 10, 2, 32, 7)");
    ASSERT_EQ(war.getRankBonuse(4).size(), 1);
    EXPECT_EQ(war.getRankBonuse(10)[0].id, 32);
    EXPECT_TRUE(war.getRankBonuse(3).empty());
    EXPECT_EQ(war.getGuildRankBonuse(4)[0].id, 31);
}

TEST_F(FoodWarTest, TheGranaryTellsHowMuchThePlayerHas) {
    receive(GCFoodWarSelfInfoMessage{.selfFood = 5, .guildFood = 70, .guildRank = 3});
    receive(GCMyFoodWarMessage{.selfFood = 1200, .selfRank = 5, .tag = "Hands off!"});
    EXPECT_EQ(war.showFoodWarRank(war.getSelfFood(), war.getSelfRank()), "1200 (rank 5)");
    EXPECT_EQ(war.showFoodWarRank(war.getGuildFood(), 0), "70 (not ranked)");
    EXPECT_EQ(war.getFoodWarTag(), "Hands off!");

    receive(GCFoodWarActStatusMessage{Profile_GuildGranary::running, 100});
    l_profile->clear();
    EXPECT_EQ(war.getSelfFood() + war.getFoodWarStatus(), 0);
    EXPECT_EQ(war.getFoodWarTag(), "");
}
