/*
 * Follows a team from its founding or an invitation through the waiting room into the fights and
 * back. BreachTest plays the server itself: the team message opens the room, changes it while it
 * is open, and closes it when the team is empty. BreachWays goes the same way against real answers
 * and also loses the connection once. Leaving counts too: the server must be told when the player
 * goes by himself, but not when the team is already gone.
 */
#include "BreachFightMain.ui.h"
#include "BreachMailList.ui.h"
#include "BreachMain.ui.h"
#include "BreachReady.ui.h"
#include "GameTest.h"
#include "GlobalHeadUP.ui.h"
#include "Globalyesorno.ui.h"
#include "Invitations.ui.h"
#include "Person.ui.h"
#include "Player.h"
#include "PracticeTest.h"
#include "Rewards.ui.h"
#include "WeaponMain.ui.h"
#include "base/GlobalConfig.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "network/player.h"
#include "profile/Profile.h"
#include "profile/Profile_Breach.h"
#include "profile/Profile_Role.h"

namespace {

struct BreachTest : GameTest {
    // Makes the player Ann of server 3. ann() must carry the same name and server, since nothing
    // else in it marks that member as the player.
    BreachTest() {
        l_global->server.serverId = 3;
        receive(GCCharacterDetailInfoMessage{{.roleUUID = 5, .name = "Ann"}});
    }
    // Ann is never marked ready. As captain she can start all the same once the others are.
    static BreachTeamer ann(int position, bool isCaptain = false) {
        return {.position = static_cast<int8_t>(position), .name = "Ann", .characterServerId = 3, .captain = isCaptain};
    }
    static BreachTeamer ben(int position, bool isReady = true) {
        return {.position = static_cast<int8_t>(position), .name = "Ben", .firstAtk = 50, .ready = isReady};
    }
    // Sends the whole team each time, so whoever is missing from the list is out. An empty list
    // breaks the team up.
    void meet(std::vector<BreachTeamer> teamers) {
        receive(GCBreachTeamInfoMessage{.teamers = std::move(teamers), .npcTemplateIds = {101, 102}});
    }
    BreachReadyControl* room(std::vector<BreachTeamer> teamers) {
        open(BreachMain{});
        meet(std::move(teamers));
        return opened<BreachReady>();
    }
    void fight(GCBreachBattleResultMessage result) {
        receive(result);
        advance(0.2f);
    }
};

TEST_F(BreachTest, ACaptainOrdersHisTeamAndStormsWhenAllAreReady) {
    // Places 0 and 2 are filled and 1 is empty, so members must be shown by their position and not
    // by their order in the list.
    auto* ready = room({ann(0, true), ben(2)});
    ASSERT_TRUE(ready);
    EXPECT_TRUE(ready->Member_[1]->Image_free->isVisible()) << "a gap stays a gap";
    EXPECT_FALSE(ready->Member_[0]->Button_next->isVisible()) << "nobody is there to change with";
    press(ready->Member_[2]->Button_remove);
    EXPECT_TRUE(sent(CG_REMOVE_TEAMER{1, 2}));
    // Ben is ready, but one place is still free, so the start is refused with a text and no
    // request goes out.
    press(ready->Button_ready);
    EXPECT_EQ(floatingText(), l_lang->getText("BreachReadyLogic2"));
    EXPECT_FALSE(sent(CG_START_READY{1, 0}));

    meet({ann(0, true), ben(1), ben(2)});
    EXPECT_EQ(opened<BreachReady>(), ready) << "the room stays open";
    // "Next" changes a member with the one behind, here positions 1 and 2.
    press(ready->Member_[1]->Button_next);
    EXPECT_TRUE(sent(CG_BREACH_SWAP_TEAMER_POSITION{1, 2}));
    press(ready->Button_refresh);
    EXPECT_TRUE(sent(CG_REFRESH_OPPO_FORMATION{}));
    receive(GCRefreshOppoFormationMessage{.templateIds = {103, 104}});
    // The answer has come already, yet a second tap at the same place right after the first must
    // not ask again.
    tapThere(ready->Button_refresh);
    EXPECT_FALSE(sent(CG_REFRESH_OPPO_FORMATION{})) << "a double tap";
    press(ready->Button_ready);
    EXPECT_TRUE(sent(CG_START_READY{1, 0}));
}

TEST_F(BreachTest, WhoGoesOutLeavesTheTeamUnlessHeWasSentAway) {
    auto* ready = room({ben(0), ann(1)});
    EXPECT_FALSE(ready->Button_refresh->isVisible() || ready->Member_[0]->Button_remove->isVisible()) << "he isn't the captain";
    // The removal names a kind of team. One for another kind must leave this room open.
    receive(GCRemoveTeamerMessage{CrossTeam::battle});
    EXPECT_TRUE(isOpen("BreachReady"));
    receive(GCRemoveTeamerMessage{CrossTeam::breach});
    EXPECT_FALSE(isOpen("BreachReady"));
    // The server sent him away, so the closing room may not report that he left. Going back out of
    // the next room does report it.
    EXPECT_FALSE(sent(CG_LEFT_TEAM{1}));
    meet({ann(0, true)});
    press(cells<ButtonBack>(opened<BreachReady>()).at(0)->Btn_back);
    EXPECT_TRUE(sent(CG_LEFT_TEAM{1}));
}

TEST_F(BreachTest, NoTeamIsFoundAndOneBreaksUp) {
    setRole(RoleProperty::LEVEL, 30);
    auto* breach = open(BreachMain{});
    advance(0.5f);
    press(cells<BreachMainCell>(breach).at(0)->Button_find);
    receive(GCAutoFindResultMessage{1, false});
    EXPECT_EQ(floatingText(), l_lang->getText("BreachMainLogic0"));
    meet({ann(0, true)});
    ASSERT_TRUE(isOpen("BreachReady"));
    // An empty team closes the room just as a removal does.
    meet({});
    EXPECT_FALSE(isOpen("BreachReady"));
    EXPECT_FALSE(sent(CG_LEFT_TEAM{1})) << "there is nothing left to leave";
}

TEST_F(BreachTest, TheHubOfTheWeaponsLeadsToIt) {
    setOpenFuncs({kGameFuncType::kWeapon, kGameFuncType::kBreach});
    setSwitches({kSysFuncTypeSwitch::BREACH});
    press(open(WeaponMain{})->Button_141);
    EXPECT_TRUE(isOpen("BreachMain"));
    EXPECT_FALSE(isOpen("WeaponMain"));
}

TEST_F(BreachTest, AnInvitationIsAnswered) {
    open(BreachMain{});
    auto* list = open(BreachMailList{});
    EXPECT_TRUE(sent(CG_OPEN_CROSS_TEAM_INVITAION_PANEL{1}));
    receive(GCCrossTeamInvitationMessage{1, {{.teamId = 6, .inviterName = "Cleo"}}});
    EXPECT_EQ(cells<Invitation>(list).size(), 1u);
    // Invitation 6 is withdrawn before 7 comes. The one cell left must answer for team 7, not for
    // the one that stood there first.
    receive(GCRemoveInvitationMessage{1, 6});
    receive(GCAddInvitationMessage{1, {.teamId = 7, .inviterName = "Ben"}});
    press(cells<Invitation>(list).at(0)->Button_yes);
    EXPECT_TRUE(sent(CG_RESPONSE_INVITE{1, 7, true}));
    receive(GCRemoveInvitationMessage{1, 7});
    EXPECT_TRUE(cells<Invitation>(list).empty());
    meet({ben(0), ann(1)});
    EXPECT_TRUE(isOpen("BreachReady"));
    EXPECT_FALSE(isOpen("BreachMailList"));
}

TEST_F(BreachTest, FightsAreShownOneAfterTheOtherAndThenWhatWasWon) {
    room({ann(0, true), ben(1)});
    // Two fights in a row: Ann loses the first and the enemy keeps 900, then Ben faces the same
    // enemy and wins with 40 left.
    fight({.star = 1,
           .playerHps = {100, 50},
           .battleRecord = {{.playerWin = false, .winLeftHp = 900, .damageHps = {300, 100}},
                            {.playerWin = true, .winLeftHp = 40, .damageHps = {900}}},
           .brilliant = 5,
           .starBonuses = {{.bonuses = {{2, 31, 4}}}, {.bonuses = {{2, 31, 4}}}}});
    // Comes while the fight is being shown, so these gains have to join its list and not open a
    // window of their own.
    receive(GCGainItemPopupMessage{.gainItems = {{2, 34, 20}}});
    auto* shown = opened<BreachFightMain>();
    ASSERT_TRUE(shown);
    const auto name = [](auto* fighter) { return fighter->Card_fighter->Text_name->getString(); };
    EXPECT_EQ(name(shown->Fighter_own), "Ann");
    const std::string first = name(shown->Fighter_enemy);
    // Long enough for the first fight to end and the second to begin. The 2 seconds below bring
    // the result.
    advance(2.5f);
    EXPECT_EQ(name(shown->Fighter_own), "Ben") << "Ann has fallen";
    EXPECT_EQ(name(shown->Fighter_enemy), first);
    advance(2);
    EXPECT_TRUE(shown->Node_result->isVisible());
    // One bonus for each of the two stars and the one gained item make three.
    EXPECT_EQ(cells<Item>(shown->Row_bonuses).size(), 3u);
    EXPECT_FALSE(isOpen("GlobalBonus")) << "it is told here";
    press(shown->Btn_ok);

    fight({.star = 0});
    EXPECT_FALSE(opened<BreachFightMain>()->Row_bonuses->isVisible()) << "nothing is left of the last one";
}

struct BreachWays : PracticeTest {
    BreachMainControl* breach = nullptr;
    // The cells come with an answer from the server, and the tests take the first without
    // checking, so the setup waits until there is one.
    void SetUp() override {
        enter();
        breach = GameTest::open(BreachMain{});
        ASSERT_TRUE(comes([&] { return !cells<BreachMainCell>(breach).empty(); }));
    }
    // Waits for the fight, skips to its end and confirms the rewards, which must not be empty. It
    // serves the captain as well as the player who joined.
    void finishFight() {
        ASSERT_TRUE(comes([] { return isOpen("BreachFightMain"); })) << practice.log();
        auto* fight = opened<BreachFightMain>();
        press(fight->Button_skip);
        EXPECT_FALSE(cells<Item>(fight->Row_bonuses).empty());
        press(fight->Btn_ok);
        EXPECT_TRUE(isOpen("BreachReady")) << "the team stays together";
    }
};

TEST_F(BreachWays, ATeamIsFoundedAndStormsAWall) {
    // Noted before the fight: a won storm uses up one of the rewards left, whatever their number
    // was.
    const int left = l_profile->role->getBreachBonuseCount();
    press(cells<BreachMainCell>(breach)[0]->Button_found);
    ASSERT_TRUE(comes([] { return l_profile->breach->isAllReady(); })) << practice.log();
    press(opened<BreachReady>()->Button_ready);
    finishFight();
    EXPECT_EQ(l_profile->role->getBreachBonuseCount(), left - 1);
    EXPECT_GT(l_profile->role->getBreachScore(), 0);
}

TEST_F(BreachWays, ATeamIsFoundAgainWhenTheConnectionWasLost) {
    // Breaks the connection at the message that would show the new team. The team was founded all
    // the same, so coming back must open its room.
    practice.obey("cut GC_BREACH_TEAM_INFO");
    press(cells<BreachMainCell>(breach)[0]->Button_found);
    ASSERT_TRUE(comes([] { return isOpen("Globalyesorno"); })) << practice.log();
    tap(opened<Globalyesorno>()->Button_yes);
    EXPECT_TRUE(comes([] { return l_profile->breach->isAllReady(); })) << practice.log();
    EXPECT_TRUE(isOpen("BreachReady"));
}

TEST_F(BreachWays, ThePlayerJoinsATeamAndSaysThatHeIsReady) {
    press(cells<BreachMainCell>(breach)[0]->Button_find);
    // The others have to be in the room first. The ready button is then this player's last step,
    // and the fight begins without another press.
    ASSERT_TRUE(comes([] { return l_profile->breach->isTeamFull(); })) << practice.log();
    press(opened<BreachReady>()->Button_ready);
    finishFight();
}

}  // namespace
