#include "AllianceBattle.ui.h"
#include "AllianceBattleCity.ui.h"
#include "AllianceBattleLook.ui.h"
#include "AllianceBattleMain.ui.h"
#include "AllianceBattleRank.ui.h"
#include "AllianceBattleReward.ui.h"
#include "AllianceBattleSelect.ui.h"
#include "AllianceBattleSet.ui.h"
#include "AllianceBattleSign.ui.h"
#include "AllianceBattleToday.ui.h"
#include "GameTest.h"
#include "GlobalHeadUP.ui.h"
#include "GlobalTab.ui.h"
#include "Globalyesorno.ui.h"
#include "MapPlace.ui.h"
#include "Person.ui.h"
#include "Player.h"
#include "QuestRow.ui.h"
#include "RankPages.ui.h"
#include "RankRow.ui.h"
#include "TestTables.h"
#include "base/Services.h"
#include "base/util/TimeUtil.h"
#include "brimvale/enum/kGuildPrivilege.h"
#include "network/login.h"
#include "profile/Profile.h"
#include "profile/Profile_Alliance.h"
#include "profile/Profile_AllianceBattle.h"

using War = Profile_AllianceBattle;
using Gate = AllianceBattleState::Gate;

// Gate n withstands n * 1000 points, 10,000 in all.
class GuildWarScreensTest : public GameTest {
protected:
    static constexpr int64_t own = 7, strong = 1, weak = 2, self = 77;
    const TestTables tables{R"(create table Alliancewar_GuildWarWallTemplateVO as
        select 1 key, 1000 defPoints, 2 count, 10 coeff, 200 brokeBonus, 20 winCost, 60 winContribute
        union all select 2, 2000, 2, 20, 200, 20, 60 union all select 3, 3000, 2, 30, 200, 20, 60
        union all select 4, 4000, 2, 40, 200, 20, 60;
        create table Alliancewar_GuildWarRankTemplateVO as select 1 key, 2 rankType, 1 minRank, 3 maxRank;
        create table Alliancewar_GuildWarQuestTemplateVO as select 5 key, 3 questParam;
        create table Hero_HeroTemplateVO as select 1 key; create table Npc_NpcTemplateVO as select 1 key)"};

    GuildWarScreensTest() {
        receive(GCCharacterDetailInfoMessage{.characterInfo = {.roleUUID = self}});
        setRole(RoleProperty::LEVEL, 60);
        beOfficer(kGuildPrivilege::kChairman);
    }
    void beOfficer(int8_t office) {
        receive(GCGuildDetailPanelMessage{.guild = {.id = own, .name = "The Late Shift"}, .privilege = office});
    }
    void hearGuilds(int64_t fire = 0) {
        receive(GCGuildWarGuildsMessage{{{.guildId = own, .totalScore = 9, .setFireGuild = fire},
                                         {.guildId = weak, .guildName = "Weak", .defPoints = 2500, .totalScore = 5},
                                         {.guildId = strong, .guildName = "Strong", .totalScore = 50}}});
    }
    void hearGates(int64_t guild, const std::vector<Gate>& gates) { receive(GCViewGuildWarDetailMessage{guild, gates}); }
    void hearAttacks(int left) {
        receive(GCGuildWarSelfInfoMessage{{.character = {.charId = self}, .totalScore = 40, .attackTimes = left}});
    }
    static std::vector<std::string> names(const ui::Node* list) {
        std::vector<std::string> found;
        for (auto* card : cells<PersonCard>(list)) found.push_back(card->Text_name->getString());
        return found;
    }
};

TEST_F(GuildWarScreensTest, ALeaderSignsTheGuildUpOnce) {
    const int inTwoDays = static_cast<int>(TimeUtil::getNowTimeStamp()) + 2 * 86400 + 60;
    receive(GCGuildWarActStatusMessage{.actStatus = War::kApply, .nextStatusTime = inTwoDays});
    auto* sign = open(AllianceBattleSign{});
    EXPECT_TRUE(sign->Text_time->getString().starts_with("2 d")) << sign->Text_time->getString();
    tap(sign->Button_sign);
    tap(opened<Globalyesorno>()->Button_yes);
    EXPECT_TRUE(sent(CG_GUILD_WAR_APPLY{}));
    receive(GCGuildWarActStatusMessage{.actStatus = War::kApply, .guildStatus = War::kApplyed});
    EXPECT_EQ(sign->Button_sign->getString(), "Signed up");
    EXPECT_FALSE(sign->Button_sign->isEnabled());
}

TEST_F(GuildWarScreensTest, EnemyCitiesLeadToTheirGates) {
    receive(GCGuildWarActStatusMessage{.actStatus = War::kBattle, .round = 2});
    auto* map = open(AllianceBattleCity{});
    EXPECT_TRUE(sent(CG_GUILD_WAR_PANEL{}));
    hearGuilds(weak);
    EXPECT_EQ(map->Node_City2->Text_gateName2->getString(), "Strong");
    EXPECT_EQ(map->Node_City3->Text_gateName2->getString(), "Weak");
    EXPECT_TRUE(map->Node_City3->Image_fire->isVisible());
    EXPECT_FALSE(map->Node_City2->Image_fire->isVisible());
    EXPECT_FALSE(map->Node_City1->Image_city2->isTouchEnabled()) << "their own";
    hearGuilds(strong);
    EXPECT_TRUE(map->Node_City2->Image_fire->isVisible());
    EXPECT_FALSE(map->Node_City3->Image_fire->isVisible());

    setRole(RoleProperty::LEVEL, 49);
    tap(map->Node_City3->Image_city2);
    EXPECT_FALSE(isOpen("AllianceBattleMain"));
    EXPECT_EQ(floatingText(), "Role level 50 needed");
    setRole(RoleProperty::LEVEL, 50);
    tap(map->Node_City3->Image_city2);
    EXPECT_TRUE(sent(CG_VIEW_GUILD_WAR_DETAIL{weak}));
}

TEST_F(GuildWarScreensTest, TheInnerGateOpensWhenAnotherIsBroken) {
    receive(GCGuildWarActStatusMessage{.actStatus = War::kBattle, .round = 2});
    hearGuilds();
    auto* gates = open(AllianceBattleMain{weak});
    EXPECT_EQ(gates->Text_TimeTitle->getString(), "Battle 2 ends in");
    const std::vector<WallAttackResult> damage{{own, 1000}, {strong, 500}, {own, 250}};
    std::vector<Gate> walls{{.id = 1, .defPoints = 10},
                            {.id = 2, .defPoints = 20},
                            {.id = 3, .defPoints = 30},
                            {.id = 4, .defPoints = 40, .attackResults = damage}};
    walls[2].defencers = {{.defTimes = 2}, {.defTimes = 0}};
    hearGates(weak, walls);
    EXPECT_EQ(gates->Text_defense->getString(), "2500/10000");
    EXPECT_EQ(gates->Text_playerDayRecord_Copy->getString(), "13%") << "12.5";
    EXPECT_EQ(gates->Panel_3->Place->Text_note->getString(), "Guards 1/2");
    tap(gates->Panel_4);
    EXPECT_FALSE(isOpen("AllianceBattleSet"));

    walls[0].defPoints = 0;
    walls[0].status = War::kBroken;
    hearGates(weak, walls);
    EXPECT_FALSE(gates->Panel_1->isTouchEnabled());
    tap(gates->Panel_4);
    EXPECT_TRUE(isOpen("AllianceBattleSet"));
    EXPECT_FALSE(sent(CG_GUILD_WAR_PANEL{}));
    tap(opened<AllianceBattleSet>()->Node_BtnBack->Btn_back);
    tap(gates->Node_BtnBack->Btn_back);
    EXPECT_TRUE(sent(CG_GUILD_WAR_PANEL{})) << "the map beneath wants to know what is new";
}

TEST_F(GuildWarScreensTest, DefendersAreAttackedUntilTheGateFalls) {
    Gate gate{.id = 3, .defPoints = 350};
    gate.defencers = {{.character = {.charId = 5, .name = "Tired", .firstAtk = 900}, .defTimes = 0},
                      {.character = {.charId = 6, .name = "Weak", .firstAtk = 100}, .defTimes = 2},
                      {.character = {.charId = 8, .name = "Strong", .firstAtk = 300}, .defTimes = 1}};
    hearGates(weak, {gate});
    hearAttacks(1);
    auto* set = open(AllianceBattleSet{weak, 3});
    EXPECT_EQ(set->Text_def->getString(), "350/3000");
    EXPECT_EQ(names(set->ListView_1), (std::vector<std::string>{"Strong", "Weak", "Tired"}));
    const auto cards = cells<AllianceBattleSetCard>(set->ListView_1);
    EXPECT_FALSE(cards.at(2)->Panel_1->isTouchEnabled());
    tap(cards.at(0)->Panel_1);
    EXPECT_TRUE(sent(CG_GUILD_WAR_ATTACK{weak, 3, 8}));
    EXPECT_EQ(l_profile->allianceBattle->curFightRole.name, "Strong");

    hearAttacks(0);
    tap(cards.at(1)->Panel_1);
    EXPECT_FALSE(sent(CG_GUILD_WAR_ATTACK{weak, 3, 6}));
    EXPECT_EQ(floatingText(), "You can't buy any more today.");

    gate.defPoints = 0;
    hearGates(weak, {gate});
    EXPECT_FALSE(isOpen("AllianceBattleSet"));
}

TEST_F(GuildWarScreensTest, LeadersChooseAsManyGuardsAsAGateHolds) {
    const int yesterday = static_cast<int>(TimeUtil::getNowTimeStamp()) - 24 * 60 * 60;
    const auto member = [&](int64_t id, int64_t power) {
        return GuildMemberEntry{.characters = {{.charId = id, .level = 60, .firstAtk = power}}, .joinTimeSecond = yesterday};
    };
    const auto guard = [](int64_t id, int64_t power) { return Gate::Defencers{.character = {.charId = id, .firstAtk = power}}; };
    receive(GCGuildMemberPanelMessage{{member(1, 10), member(2, 20), member(3, 30), member(4, 40)}});
    auto* select = open(AllianceBattleSelect{War::kLeft});
    const auto hearGuards = [&] { hearGates(own, {{.id = 1, .defencers = {guard(1, 10)}}, {.id = 2, .defencers = {guard(4, 40)}}}); };
    hearGuards();
    const auto rows = [&] { return cells<AllianceBattleSelectCell>(select->ListView_1); };
    ASSERT_EQ(rows().size(), 3u) << "one guards another gate";
    EXPECT_TRUE(rows().at(0)->CheckBox_1->isSelected());
    EXPECT_EQ(select->Text_defCount->getString(), "1/2");
    tap(select->Btn_Save);
    EXPECT_EQ(floatingText(), "Guards that this gate needs: 2");

    tap(rows().at(2)->CheckBox_1);
    EXPECT_EQ(select->Text_defCount->getString(), "2/2");
    receive(GCLoginNoticFinishedMessage{});  // after a lost connection all is asked for again
    hearGuards();
    receive(GCGuildMemberPanelMessage{l_profile->alliance->getGuildMemberList()});
    EXPECT_TRUE(rows().at(2)->CheckBox_1->isSelected()) << "the list of members may come again at any time";
    EXPECT_FALSE(rows().at(1)->CheckBox_1->isEnabled()) << "there is no place left";
    tap(select->Btn_Save);
    EXPECT_TRUE(sent(CG_GUILD_WAR_ASSIGN{1, {1, 2}}));
    press(select->Btn_OneKey);
    EXPECT_TRUE(sent(CG_GUILD_WAR_ASSIGN{1, {3, 2}}));
    hearGates(own, {{.id = 1, .defencers = {guard(1, 10)}}, {.id = 2, .defencers = {guard(2, 20), guard(4, 40)}}});
    EXPECT_EQ(select->Text_defCount->getString(), "1/2") << "somebody else has posted him";

    beOfficer(kGuildPrivilege::kMember);
    select = open(AllianceBattleSelect{War::kLeft});
    EXPECT_FALSE(select->Node_choose->isVisible());
    EXPECT_FALSE(rows().at(0)->CheckBox_1->isEnabled());
}

TEST_F(GuildWarScreensTest, WhoBrokeAGateSharesWhatItEarns) {
    hearGuilds();
    auto* look = open(AllianceBattleLook{});
    receive(GCGuildWarOverviewMessage{
        {{.guildId = own},
         {.guildId = weak,
          .walls = {{.id = 1, .attackResults = {{own, 100}, {strong, 850}, {own, 51}}}, {.id = 2, .defTimes = 3, .defPoints = 1}}}}});
    EXPECT_EQ(look->Node_1->Node_gate1->Text_BarNum->getString(), "Broken: 31 guild experience");
    EXPECT_EQ(look->Node_1->Node_gate1->Text_enemy->getString(), "") << "nobody guards it any more";
    EXPECT_EQ(look->Node_1->Node_gate2->Text_BarNum->getString(), "1/2000");
    EXPECT_FALSE(look->Node_2->isVisible()) << "there is no other";
    tap(cells<GlobalTab>(look).at(1)->Button_1);
    EXPECT_EQ(look->Node_1->Node_gate2->Text_BarNum->getString(), "Held: 3");
    receive(GCGuildWarOverviewMessage{});
    EXPECT_EQ(look->Node_1->Node_gate2->Text_BarNum->getString(), "Held: 3") << "the page stays";
}

TEST_F(GuildWarScreensTest, TheLastBattleIsSummedUp) {
    auto* today = open(AllianceBattleToday{});
    receive(GCGuildWarViewSnapMessage{{.round = 1, .dailyAttackScore = 300, .dailyDefenceScore = 50, .defTimes = {2, 0, 1, 3}},
                                      {.totalScore = 40}});
    EXPECT_EQ(today->Text_totalTitle->getString(), "350");
    tap(today->Btn_what);
    EXPECT_EQ(opened<AllianceBattleTodayDefense>()->Text_defense->getString(), std::to_string(2 * 10 + 30 + 3 * 40));
}

TEST_F(GuildWarScreensTest, RanksGoByTheServersOrder) {
    hearGuilds();
    hearAttacks(0);
    auto* ranks = open(AllianceBattleRank{});
    receive(GCGuildWarGuildRankMessage{{{.guildId = weak, .guildName = "Weak"}, {.guildId = own, .guildName = "Own"}}});
    EXPECT_EQ(cells<RankRow>(ranks).at(1)->Text_name->getString(), "Own");
    EXPECT_EQ(ranks->Node_ranks->Text_rank->getString(), "2");
    EXPECT_EQ(ranks->Node_ranks->Text_score->getString(), "9");
    receive(GCGuildWarMemberRankMessage{{{.character = {.charId = self, .name = "I"}}}});
    EXPECT_EQ(cells<RankRow>(ranks).size(), 2u) << "the guilds";
    tap(cells<GlobalTab>(ranks).at(3)->Button_1);
    EXPECT_EQ(ranks->Node_ranks->Text_rank->getString(), "1");
    EXPECT_EQ(ranks->Node_ranks->Text_score->getString(), "40");
}

TEST_F(GuildWarScreensTest, AQuestIsRewardedWhenItIsDone) {
    auto* quests = open(AllianceBattleReward{});
    receive(GCGuildWarQuestListMessage{{{5, 2}}});
    EXPECT_FALSE(cells<QuestRow>(quests).at(0)->Button_get->isVisible());
    receive(GCGuildWarQuestListMessage{{{5, 3}}});
    tap(cells<QuestRow>(quests).at(0)->Button_get);
    EXPECT_TRUE(sent(CG_GUILD_WAR_QUEST_BONUS{5}));
    receive(GCGuildWarQuestListMessage{{{5, 3}}, {5}});
    EXPECT_TRUE(cells<QuestRow>(quests).at(0)->Img_taken->isVisible());
}
