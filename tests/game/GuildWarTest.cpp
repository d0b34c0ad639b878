#include "GameTest.h"
#include "GlobalCount.ui.h"
#include "Globalbuycishu.ui.h"
#include "Player.h"
#include "Price.ui.h"
#include "TestTables.h"
#include "base/Services.h"
#include "base/util/TimeUtil.h"
#include "network/player.h"
#include "profile/Profile.h"
#include "profile/Profile_AllianceBattle.h"
#include "profile/Profile_Battle.h"
#include "profile/Profile_Character.h"

class GuildWarTest : public GameTest {
protected:
    GuildWarTest() { receive(GCGuildDetailPanelMessage{{.id = own}}); }
    std::vector<int64_t> guilds() const {
        std::vector<int64_t> ids;
        for (const auto& guild : war.guildWarGuilds) ids.push_back(guild.guildId);
        return ids;
    }
    static constexpr int64_t own = 7;
    Profile_AllianceBattle& war = *l_profile->allianceBattle;
};

TEST_F(GuildWarTest, GuildsKeepTheirPlacesUntilTheNextBattle) {
    receive(GCGuildWarGuildsMessage{
        {{.guildId = own, .totalScore = 1000}, {.guildId = 1, .totalScore = 700}, {.guildId = 2, .totalScore = 900}}});
    receive(GCGuildWarActStatusMessage{.actStatus = Profile_AllianceBattle::kBattle, .round = 1});  // may come later at the login
    EXPECT_EQ(guilds(), (std::vector<int64_t>{2, 1, own}));
    receive(GCGuildWarGuildsMessage{{{.guildId = 3}, {.guildId = 1, .totalScore = 2000}, {.guildId = own, .totalScore = 1100}}});
    EXPECT_EQ(guilds(), (std::vector<int64_t>{2, 1, own}));
    EXPECT_EQ(war.getGuildInfoById(1)->totalScore, 2000);
    EXPECT_EQ(war.getGuildInfoById()->totalScore, 1100);
    EXPECT_EQ(war.getGuildInfoById(3), nullptr);

    receive(GCGuildWarActStatusMessage{.actStatus = Profile_AllianceBattle::kReady, .round = 2});
    receive(GCGuildWarGuildsMessage{{{.guildId = 3}, {.guildId = own}, {.guildId = 4, .totalScore = 1}}});
    EXPECT_EQ(guilds(), (std::vector<int64_t>{4, 3, own})) << "they fight against others now";
}

TEST_F(GuildWarTest, TheNextPhaseClosesTheScreensOfTheLastOne) {
    receive(GCGuildWarActStatusMessage{.actStatus = Profile_AllianceBattle::kReady});
    EXPECT_FALSE(war.allianceBattleWarn());
    open("TrialDialog");
    open("TrialAllianceBattle");
    receive(GCGuildWarActStatusMessage{.actStatus = Profile_AllianceBattle::kReady, .round = 2});
    EXPECT_TRUE(isOpen("TrialAllianceBattle"));
    receive(GCGuildWarActStatusMessage{.actStatus = Profile_AllianceBattle::kApply});
    EXPECT_FALSE(isOpen("TrialAllianceBattle"));
    EXPECT_TRUE(isOpen("TrialDialog"));
    EXPECT_TRUE(war.allianceBattleWarn()) << "the guild can sign up";
    receive(GCGuildWarActStatusMessage{.actStatus = Profile_AllianceBattle::kApply, .guildStatus = Profile_AllianceBattle::kApplyed});
    EXPECT_FALSE(war.allianceBattleWarn());
}

TEST_F(GuildWarTest, APhaseThatEndsDuringAFightBringsNothingInFrontOfIt) {
    receive(GCGuildWarActStatusMessage{.actStatus = Profile_AllianceBattle::kBattle});
    open("TrialAllianceBattle");
    receive(GCBattleVsInfoMessage{});
    receive(GCGuildWarActStatusMessage{.actStatus = Profile_AllianceBattle::kReady});
    advance(1);
    EXPECT_FALSE(isOpen("AllianceMainView"));
    l_profile->battle->destoryModule();
    advance(0.5f);
    EXPECT_TRUE(isOpen("AllianceMainView"));
}

TEST_F(GuildWarTest, GatesAreKnownByGuild) {
    const TestTables tables("create table Alliancewar_GuildWarWallTemplateVO as select 3 key, 2000 defPoints, 8 count");
    EXPECT_EQ(war.getGateInfoByType(Profile_AllianceBattle::kFore).maxDefPoints, 0);
    EXPECT_EQ(war.getGateInfoByType(Profile_AllianceBattle::kFore).name, "Front gate");
    receive(GCViewGuildWarDetailMessage{own, {{.id = 3, .defPoints = 1500}, {.id = 99}}});
    receive(GCViewGuildWarDetailMessage{1, {{.id = 3, .defPoints = 10}}});
    const auto gate = war.getGateInfoByType(Profile_AllianceBattle::kFore);
    EXPECT_EQ(gate.name, "Front gate");
    EXPECT_EQ(gate.defPoints, 1500);
    EXPECT_EQ(gate.maxDefPoints, 2000);
    EXPECT_EQ(gate.maxGuardsNum, 8);
    EXPECT_EQ(war.getGateInfoByType(3, 1).defPoints, 10);
    EXPECT_EQ(war.getGateInfoByType(99).name, "");
}

TEST_F(GuildWarTest, MembersFightFromTheDayAfterTheyJoined) {
    const int now = static_cast<int>(TimeUtil::getNowTimeStamp()), day = 24 * 60 * 60;
    const auto member = [](int64_t charId, int level, int joined) {
        return GuildMemberEntry{.characters = {{.charId = charId, .level = level}}, .joinTimeSecond = joined};
    };
    receive(GCGuildMemberPanelMessage{{member(1, 50, now - day), member(2, 49, now - day), member(3, 120, now)}});
    ASSERT_EQ(war.getCanFightMemberList().size(), 1);
    EXPECT_EQ(war.getCanFightMemberList()[0].characters[0].charId, 1);
}

TEST_F(GuildWarTest, AttacksComeWithTimeAndForGold) {
    receive(GCGuildWarAddTimeMessage{});
    EXPECT_EQ(war.guildWarSelfInfo.attackTimes, 0) << "nothing is known about the player";
    receive(GCGuildWarSelfInfoMessage{{.character = {.charId = 42}, .attackTimes = 3}});
    for (int i = 0; i < 2; ++i) receive(GCGuildWarAddTimeMessage{});
    EXPECT_EQ(war.guildWarSelfInfo.attackTimes, 5);

    war.buyBattleCount();
    EXPECT_FALSE(isOpen("Globalbuycishu"));
    EXPECT_EQ(floatingText(), "You can't buy any more today.");

    const TestTables tables(R"(create table Consume_DailyConsumeTemplateVO as select 58 key,
        10 consumes_cost0, 2 consumes_times1, 20 consumes_cost1, 5 consumes_times2, 50 consumes_cost2)");
    setRole(RoleProperty::GOLDOFGIFT, 110);
    receive(GCDailyDataInfoMessage{{{DailyCounter::GUILD_WAR_CAN_BUY_ATTACK_TIMES, 6, 8}}});
    war.buyBattleCount();
    auto* purchase = opened<Globalbuycishu>();
    ASSERT_TRUE(purchase);
    for (int i = 0; i < 3; ++i) tap(purchase->Node_count->Button_add1);
    EXPECT_EQ(purchase->Node_price->Text_cost1->getString(), std::to_string(20 + 20 + 20 + 50));
    tap(purchase->Button_yes);
    EXPECT_TRUE(sent(CG_BUY_GUILD_WAR_TIMES{4}));

    setRole(RoleProperty::GOLDOFGIFT, 19);
    war.buyBattleCount();
    press(opened<Globalbuycishu>()->Button_yes);
    EXPECT_FALSE(sent(CG_BUY_GUILD_WAR_TIMES{1})) << "it costs 20";
}

TEST_F(GuildWarTest, QuestsWhoseRewardsWaitGoFirst) {
    const TestTables tables(R"(create table Alliancewar_GuildWarQuestTemplateVO as
        select 1 key, 5 questParam union all select 3, 5 union all select 7, 5 union all select 8, 5)");
    receive(GCGuildWarQuestListMessage{{{1, 9}, {8, 4}, {7, 5}, {3, 6}}, {1, 99}});
    std::vector<int> ids;
    for (const auto& quest : war.guildWarQuest) ids.push_back(quest.id);
    EXPECT_EQ(ids, (std::vector{3, 7, 8, 1}));
    EXPECT_TRUE(war.guildWarQuest.back().isGet);

    l_profile->clear();
    EXPECT_TRUE(war.guildWarQuest.empty()) << "the next player has his own";
}
