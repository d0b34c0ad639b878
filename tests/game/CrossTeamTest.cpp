#include "GameTest.h"
#include "Player.h"
#include "base/GlobalConfig.h"
#include "base/Json.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "engine/text/Text.h"
#include "mvc/framework/SignalListener.h"
#include "network/expedition.h"
#include "network/player.h"
#include "profile/Profile.h"
#include "profile/Profile_ASGP.h"
#include "profile/Profile_Breach.h"
#include "profile/Profile_ZZJZGrp.h"

struct CrossTeamTest : GameTest, SignalListener {
    Profile_ASGP& battle = *l_profile->asgp;
    Profile_Breach& breach = *l_profile->breach;
    Profile_ZZJZGrp& expedition = *l_profile->zzjzgrp;
    std::string told;

    CrossTeamTest() {
        l_global->server.serverId = 3;
        enterAs(5, "Ann");
        setSwitches({kSysFuncTypeSwitch::GET_CROSS_TEAM, kSysFuncTypeSwitch::BREACH});
        setOpenFuncs({kGameFuncType::kCrossTeam, kGameFuncType::kBreach});
        on(g_signal_GET_CROSS_TEAM_INFO, [this] { told += "team "; });
        on(g_signal_FLASH_INVIT_MAIL_LIST, [this] { told += "invitations "; });
        on(g_signal_CREATE_BREACH_TEAM, [this] { told += "breach "; });
        on(g_signal_GC_BREACH_BATTLE_RESULT, [this] { told += "result "; });
    }
    void enterAs(int64_t role, const char* name) { receive(GCCharacterDetailInfoMessage{{.roleUUID = role, .name = name}}); }

    void meet(int teamType, std::vector<GCTeamInfoMessage::Team::Teamers> teamers) {
        receive(GCTeamInfoMessage{.team = {.honor = 9, .bonusAddPre = 12, .teamers = std::move(teamers)}, .teamType = teamType});
    }
    std::vector<int> invitingTeams(const std::vector<TeamInvitation>& invitations) {
        std::vector<int> teams;
        for (const auto& invitation : invitations) teams.push_back(invitation.teamId);
        return teams;
    }
};

TEST_F(CrossTeamTest, MembersStandByPositionAndSayWhenTheyAreReady) {
    meet(CrossTeam::battle,
         {{.position = 2, .name = "Cat"},
          {.position = 0, .name = "Ann", .characterServerId = 4, .captain = true},
          {.position = 1, .name = "Ann", .characterServerId = 3, .heroInfos = {{.uuid = 71, .quality = 2, .level = 9}}}});
    EXPECT_EQ(battle.getPlayerInforFromId(3)->name, "Cat");
    EXPECT_EQ(battle.getPlayerInforFromId(4), nullptr);
    EXPECT_TRUE(battle.isPlayerLeader(1));
    EXPECT_FALSE(battle.isSelfLeader()) << "that is another Ann, of another server";

    receive(GCUpdatePositionReadyMessage{CrossTeam::breach, {true, true, true}});
    EXPECT_FALSE(battle.isSelfReady()) << "another kind of team";
    receive(GCUpdatePositionReadyMessage{CrossTeam::battle, {false, true, true, true}});
    EXPECT_TRUE(battle.isSelfReady());
    EXPECT_TRUE(battle.isAllReady()) << "the captain need not say it";
    battle.setNewTeam(false);
    meet(CrossTeam::expedition, {{.name = "Ben"}});
    EXPECT_TRUE(battle.isTeamFull());
    EXPECT_FALSE(battle.getIsNewTeam());
    meet(CrossTeam::battle, {{.name = "Ann"}, {.position = 1, .ready = true}});
    EXPECT_FALSE(battle.isAllReady()) << "somebody is missing";
    EXPECT_TRUE(battle.getIsNewTeam());
    EXPECT_EQ(told, "team team team team ") << "the screens of the breach heard of the flags, too";

    battle.removePlayer(2);
    EXPECT_TRUE(sent(CG_REMOVE_TEAMER{0, 1}));
    expedition.inviteFriendToTeam(8, 1, 4);
    EXPECT_TRUE(sent(CG_INVITE_FRIEND_TO_TEAM{8, 1, 2, R"({"param":4})"}));
}

TEST_F(CrossTeamTest, AllHeroesOfATeamCanFight) {
    meet(CrossTeam::battle,
         {{.name = "Ann", .heroInfos = {{.uuid = 1, .templateId = 61001, .quality = 3, .level = 5}, {.uuid = 2, .quality = 4}}},
          {.position = 1, .name = "Ben", .heroInfos = {{.uuid = 3, .quality = 3, .level = 8}}}});
    battle.heroPosUUID = {2};
    const auto heroes = battle.getCrossHeroInFormat();
    ASSERT_EQ(heroes.size(), 2u);
    EXPECT_EQ(heroes[0].roleName, "Ben") << "of one quality, the higher level comes first";
    EXPECT_EQ(battle.getOnlyOneHeroInFormat(heroes), 1);
    EXPECT_EQ(Profile_ASGP::isOnlyOneHero(62002), 2);

    struct {
        int rank, honor, level;
    } const cases[] = {{-1, 90000, 0}, {5, 30000, 1}, {5, 29999, 2}, {60, 90000, 3}, {9999999, 0, 7}};
    for (const auto& [rank, honor, level] : cases) EXPECT_EQ(Profile_ASGP::getIndexByRank(rank, honor), level) << rank << " " << honor;
}

TEST_F(CrossTeamTest, InvitationsBelongToAKindOfTeam) {
    const auto list = [this](int teamType, std::vector<TeamInvitation> invitations) {
        receive(GCCrossTeamInvitationMessage{teamType, std::move(invitations)});
    };
    for (const int teamType : {0, 1, 2}) {
        list(teamType, {{.teamId = 1}, {.teamId = 2}});
        EXPECT_FALSE(battle.mailWarn() || breach.mailWarn()) << "only what comes after the list is news";
        receive(GCAddInvitationMessage{teamType, {.teamId = 5}});
        receive(GCAddInvitationMessage{teamType, {.teamId = 7}});
        EXPECT_EQ(battle.mailWarn(), teamType == 0);
        EXPECT_EQ(breach.mailWarn(), teamType == 1);
        receive(GCRemoveInvitationMessage{teamType, 5});
        receive(GCRemoveInvitationMessage{teamType, 1});
        receive(GCRemoveInvitationMessage{(teamType + 1) % 3, 7});
        if (teamType == 0) receive(GCRemoveInvitationMessage{0, 7});
        if (teamType == 1) {
            EXPECT_EQ(invitingTeams(breach.getCrossTeamInvite()), (std::vector{2, 7}));
        }
        if (teamType == 2) {
            EXPECT_EQ(invitingTeams(expedition.getFriendMailList()), (std::vector{7, 2})) << "the newest first";
        }
        if (teamType == 1) list(1, {});
    }
    EXPECT_EQ(invitingTeams(battle.getCrossTeamInvite()), std::vector{2});
    list(2, {{.teamId = 9}});
    EXPECT_EQ(invitingTeams(expedition.getFriendMailList()), std::vector{9}) << "a new list replaces all";
    setSwitches({});
    receive(GCAddInvitationMessage{1, {.teamId = 5}});
    EXPECT_FALSE(breach.breachWarn()) << "the breach is closed";
}

TEST_F(CrossTeamTest, WhoIsRemovedLeavesOnlyThatTeam) {
    expedition.setSelfIsHasTeam(true);
    receive(GCRemoveTeamerMessage{CrossTeam::breach});
    EXPECT_TRUE(expedition.getSelfIsHasTeam());
    receive(GCRemoveTeamerMessage{CrossTeam::expedition});
    EXPECT_FALSE(expedition.getSelfIsHasTeam());
}

TEST_F(CrossTeamTest, ANewBreachTeamWaitsUntilTheFightIsShown) {
    receive(
        GCBreachTeamInfoMessage{.teamers = {{.position = 0, .name = "Ann"}, {.position = 1, .name = "Ben"}, {.position = 2, .name = "Cat"}},
                                .npcTemplateIds = {501},
                                .extraInfo = R"({"raidId": "12"})"});
    EXPECT_EQ(breach.getStageId(), 12);
    breach.swapTeamPosition(1, 3);
    EXPECT_TRUE(sent(CG_BREACH_SWAP_TEAMER_POSITION{0, 2}));
    receive(GCBreachSwapTeamerPositionMessage{0, 2});
    EXPECT_EQ(breach.getPlayerInforFromId(1)->name, "Cat");

    told.clear();
    receive(GCBreachBattleResultMessage{.star = 2, .battleRecord = {{.playerWin = true, .damageHps = {4, 5}}}});
    receive(GCBreachTeamInfoMessage{.teamers = {{.name = "Dan"}}});
    EXPECT_EQ(told, "");
    EXPECT_TRUE(breach.isTeamFull());
    advance(0.2f);
    EXPECT_EQ(told, "breach result ");
    EXPECT_EQ(breach.getTeamInfor().size(), 1u);
    EXPECT_EQ(breach.getTempTeamInfor().size(), 3u) << "those who have fought";
    EXPECT_EQ(breach.getFightHurt(1), (std::vector{4, 5}));
    EXPECT_FALSE(breach.isResultRight(2));
    EXPECT_FALSE(breach.isPlayerWin(2));

    told.clear();
    receive(GCBreachBattleResultMessage{});
    l_profile->clear();
    advance(0.2f);
    EXPECT_EQ(told, "") << "nobody is there to see it";
}

TEST_F(CrossTeamTest, AnExpeditionRemembersTheRunWhileItIsWanted) {
    meet(CrossTeam::expedition, {{.position = 0, .name = "Ann", .characterServerId = 3}, {.position = 1, .name = "Ben", .captain = true}});
    EXPECT_EQ(expedition.getPlayerInfoById(1)->name, "Ben") << "the captain comes first";
    EXPECT_EQ(expedition.getTeamName(), "Ben");
    receive(GCUpdatePositionReadyMessage{CrossTeam::expedition, {true, false}});
    EXPECT_TRUE(expedition.isSelfReady()) << "the flags go by position";
    EXPECT_FALSE(expedition.getIsAllReady());
    receive(GCUpdatePositionReadyMessage{CrossTeam::expedition, {true, true}});
    EXPECT_TRUE(expedition.getIsAllReady());

    expedition.setSelfStatus({});
    expedition.setSelfStatus(false);
    EXPECT_EQ(expedition.getSurviveNumber(), 1);
    receive(GCZhengZhanMoveMessage{.roleId = 6, .endRoomId = 4});
    EXPECT_TRUE(expedition.getNowPos().empty());
    expedition.setNeedClearBattleMsg(false);
    receive(GCZhengZhanMoveMessage{.roleId = 5, .endRoomId = 3});
    receive(GCZhengZhanMoveMessage{.roleId = 6, .endRoomId = 4});
    EXPECT_EQ(expedition.getNowPos(), std::vector{4}) << "the player knows where he goes himself";
    receive(GCCheckPointZhengZhanPanelMessage{.win = true});
    EXPECT_TRUE(expedition.getmsgResultPanel()->win);
    expedition.setNeedClearBattleMsg(true);
    receive(GCCheckPointZhengZhanPanelMessage{.win = true});
    EXPECT_FALSE(expedition.getmsgResultPanel());
}

TEST_F(CrossTeamTest, TheNextPlayerFindsNoTeam) {
    for (const int teamType : {0, 2}) meet(teamType, {{.name = "Ann", .characterServerId = 3, .captain = true}});
    receive(GCBreachTeamInfoMessage{.teamers = {{.name = "Ann", .characterServerId = 3, .captain = true}}});
    for (const int teamType : {0, 1, 2}) receive(GCAddInvitationMessage{teamType, {.teamId = 5}});
    l_profile->clear();
    enterAs(6, "Ann");
    const auto expectNone = [](auto& team) {
        EXPECT_FALSE(team.isSelfLeader());
        EXPECT_TRUE(team.getCrossTeamInvite().empty());
    };
    expectNone(battle), expectNone(breach), expectNone(expedition);
}
