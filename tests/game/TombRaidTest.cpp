/*
 * Plays tomb raids from the list of tombs through the lobby to the floor and its result. In the
 * first fixtures the test is the server: receive() puts a message into the profile, press() works
 * the open screen, and sent() shows what the client asked for. The fixtures build on one another,
 * from raids left, to an open lobby, to a floor with a known map. TombWays goes the same way on
 * the practice server, so there it has to wait for answers and survive a lost connection.
 */
#include <algorithm>

#include "BS_tomb_MianView.ui.h"
#include "CounsellorListNone.ui.h"
#include "GameTest.h"
#include "Globalyesorno.ui.h"
#include "Invitations.ui.h"
#include "MausoleumFriend.ui.h"
#include "MausoleumMailList.ui.h"
#include "MausoleumMain.ui.h"
#include "MausoleumMainView.ui.h"
#include "MausoleumlLevel.ui.h"
#include "Player.h"
#include "PracticeTest.h"
#include "Tomb.tables.h"
#include "brimvale/Mausoleum/model/TombFloors.h"
#include "engine/scene/Director.h"
#include "mvc/instance/command/Command.h"
#include "profile/DailyCounter.h"
#include "profile/Profile.h"
#include "profile/Profile_Character.h"
#include "profile/Profile_Tomb.h"

namespace {

constexpr int own = 9, other = 5, floors = 10;

struct TombRaidTest : GameTest {
    Profile_Tomb& tomb = *l_profile->tomb;

    // The client has to know its own id before a team arrives, or it couldn't tell the player from
    // his partner. Five raids are left, so that no test is refused for want of them unless it asks
    // for that.
    TombRaidTest() {
        receive(GCCharacterDetailInfoMessage{{.roleUUID = own}});
        setLeft(5);
    }
    void setLeft(int raids) { receive(GCDailyDataInfoMessage{{{DailyCounter::GUMU_CHALLENGE_TIMES, raids, 5}}}); }
    // One entry is enough: it names the furthest tomb and the last floor done there. The tombs
    // before it count as finished.
    void setProgress(int id, int storey) { receive(GCTombRaiderInfosMessage{{{id, static_cast<int16_t>(storey)}}}); }
    void gather(const std::vector<TombRaiderEntry>& raiders) {
        receive(GCTombUpdateAssemblePlatformMessage{.id = 1, .storey = 1, .owner = raiders});
    }
};

// The tombs

TEST_F(TombRaidTest, ATombOpensWithTheLastFloorOfTheOneBefore) {
    const auto open = [](int id) { return TombFloors::isOpen(id); };
    EXPECT_TRUE(open(1));
    EXPECT_FALSE(open(2)) << "nothing is known yet";
    setProgress(2, floors - 1);
    EXPECT_TRUE(open(2));
    EXPECT_FALSE(open(3));
    setProgress(2, floors);
    EXPECT_TRUE(open(3));
    EXPECT_FALSE(open(4));
    // With floor 10 of tomb 2 done, tomb 1 lies behind the player and stays at 10. Tomb 2 would
    // give 11 but stops at 10, and tomb 3 starts at 1.
    const std::vector<int> next = {TombFloors::next(1), TombFloors::next(2), TombFloors::next(3)};
    EXPECT_EQ(next, (std::vector{floors, floors, 1}));
}

TEST_F(TombRaidTest, OnlyAnOpenTombIsEntered) {
    auto* tombs = open(MausoleumMainView{});
    EXPECT_TRUE(sent(CG_TOMB_RAIDER_OPEN{}));
    setProgress(1, 3);
    const auto cards = cells<MausoleumMainViewcell>(tombs);
    // Floor 3 of tomb 1 doesn't open tomb 2, so its card does nothing, though there are raids
    // left.
    press(cards.at(1)->Image_FrameBg);
    EXPECT_FALSE(isOpen("MausoleumMain"));
    setLeft(0);
    press(cards.at(0)->Image_FrameBg);
    EXPECT_EQ(floatingText(), l_lang->getText("PeerlessEliteMainLogic0"));
    setLeft(1);
    press(cards.at(0)->Image_FrameBg);
    // Three floors are done, so the platform is asked for with floor 4 of tomb 1.
    EXPECT_TRUE(sent(CG_TOMB_RAIDER_ASSEMBLE_PLATFORM{1, 4}));
}

// The lobby

struct TombLobbyTest : TombRaidTest {
    MausoleumMainControl* lobby = nullptr;
    TombLobbyTest() {
        setProgress(1, 3);
        // The first value says whether the player is the host, the second is the tomb. With floor
        // 3 done the lobby marks floor 4.
        lobby = open(MausoleumMain{true, 1});
    }
};

TEST_F(TombLobbyTest, WhoeverIsAloneSaysSoFirst) {
    // Without a partner the host has to tick the box for going alone. Until then the start is
    // refused with a text, afterwards CG_TOMB_RAIDER_BEGIN carries true.
    press(lobby->Image_956);
    EXPECT_EQ(floatingText(), l_lang->getText("MausoleumMainLogic5"));
    press(lobby->CheckBox_11);
    EXPECT_FALSE(lobby->Image_733->isVisible());
    press(lobby->Image_956);
    EXPECT_TRUE(sent(CG_TOMB_RAIDER_BEGIN{true}));
}

TEST_F(TombLobbyTest, WhoGoesOutLeavesTheTeamWhateverTheServerSays) {
    // The lobby closes and tells the server in the same step. No answer is put in here, so waiting
    // for one would fail the test.
    l_command->popModule();  // the phone's back key
    EXPECT_FALSE(isOpen("MausoleumMain"));
    EXPECT_TRUE(sent(CG_TOMB_RAIDER_BACKSPACE{}));
}

TEST_F(TombLobbyTest, WhoComesBackBeforeTheServerAnswersStays) {
    l_command->popModule();
    lobby = open(MausoleumMain{true, 1});
    gather({{.raiderId = own}});
    // This answers the first leaving, but arrives when the new lobby is open and its team has
    // gathered. If the lobby took it for its own, the host would be thrown out of a team that
    // exists.
    receive(GCTombRaiderBackspaceMessage{});
    ASSERT_TRUE(isOpen("MausoleumMain")) << "that was about the time before";
    l_command->popModule();
    // Now he is a guest, as the false says, and the same message has to close the lobby.
    open(MausoleumMain{false, 1});
    receive(GCTombRaiderBackspaceMessage{});
    EXPECT_FALSE(isOpen("MausoleumMain")) << "his host has gone";
}

TEST_F(TombLobbyTest, APartnerHasToBeReadyAndGoesOneFloorFurtherThanHeHasBeen) {
    // The partner has done floor 2 of tomb 1, so he can go as far as floor 3, while the host could
    // start on floor 4.
    gather({{.raiderId = own}, {.raiderId = other, .maxTombId = 1, .maxStorey = 2}});
    press(lobby->CheckBox_11);
    EXPECT_FALSE(lobby->CheckBox_11->isSelected() || tomb.getTombPattern()) << "he isn't alone";
    press(lobby->Image_956);
    EXPECT_EQ(floatingText(), l_lang->getText("MausoleumMainLogic4"));
    receive(GCTombRaiderGuestReadyMessage{true});

    // Cells count from 0: at(4) is floor 5, beyond the host's next floor, and at(3) is floor 4,
    // which he may choose.
    const auto list = cells<MausoleumMainlistcell>(lobby);
    EXPECT_FALSE(list.at(4)->Button_16->isTouchEnabled()) << "the player himself hasn't got there";
    press(list.at(3)->Button_16);
    EXPECT_TRUE(sent(CG_TOMB_RAIDER_CHOOSE_STOREY{1, 4}));
    press(lobby->Image_956);
    // Floor 4 suits the host but not the partner. The text names the partner's last floor, 2, and
    // the furthest that he can go to, 3. Once floor 3 is chosen the raid begins.
    EXPECT_EQ(floatingText(), l_lang->getText("MausoleumMainLogic2", {2, 3}));
    press(list.at(2)->Button_16);
    press(lobby->Image_956);
    EXPECT_TRUE(sent(CG_TOMB_RAIDER_BEGIN{false}));

    press(lobby->Button_21);
    EXPECT_TRUE(sent(CG_TOMB_RAIDER_REMOVE_STAGE{other}));
    // The id decides what this message means. With the partner's id the lobby stays and a partner
    // can be sought again; with the player's own id it closes, as the test of the invitation
    // shows.
    receive(GCTombRaiderRemoveStageMessage{other});
    EXPECT_TRUE(isOpen("MausoleumMain") && lobby->Image_733->isVisible());
}

TEST_F(TombRaidTest, APartnerWhoIsFurtherOnStartsWithTheHostOnHisFirstFloor) {
    // Tomb 1 is finished, so the host begins tomb 2 on floor 1. The partner has done floor 3
    // there, and being ahead is no obstacle.
    setProgress(1, floors);
    auto* lobby = open(MausoleumMain{true, 2});
    gather({{.raiderId = own}, {.raiderId = other, .maxTombId = 2, .maxStorey = 3}});
    receive(GCTombRaiderGuestReadyMessage{true});
    press(lobby->Image_956);
    EXPECT_TRUE(sent(CG_TOMB_RAIDER_BEGIN{false}));
}

TEST_F(TombLobbyTest, TheNextPartnerSaysHimselfThatHeIsReady) {
    // These partners have done floor 2 while floor 4 is marked. So a press on the start tells the
    // two refusals apart: text 2 means that he is ready but the floor is too far, text 4 that he
    // isn't ready.
    const auto come = [this](TombRaiderEntry partner) {
        partner.maxTombId = 1;
        partner.maxStorey = 2;
        gather({{.raiderId = own}, partner});
    };
    come({.raiderId = other});
    receive(GCTombRaiderGuestReadyMessage{true});
    press(lobby->Image_956);
    EXPECT_EQ(floatingText(), l_lang->getText("MausoleumMainLogic2", {2, 3})) << "floor 4 is marked";

    // The message about readiness was meant for the partner before. A new id has to reset it, or
    // the host could start with somebody who hasn't agreed.
    come({.raiderId = other + 1});
    EXPECT_FALSE(lobby->Place_partner->Image_1771->isVisible());
    press(lobby->Image_956);
    EXPECT_EQ(floatingText(), l_lang->getText("MausoleumMainLogic4"));
    // Readiness can also come with the team itself, without a message of its own.
    come({.raiderId = other + 2, .ready = true});
    EXPECT_TRUE(lobby->Place_partner->Image_1771->isVisible());
}

TEST_F(TombLobbyTest, WhoComesAfterAllIsSeenByAHostWhoWantedToGoAlone) {
    press(lobby->CheckBox_11);
    // The ticked box and the pattern in the profile have to go back together. Otherwise the raid
    // would begin as a single one with a partner standing there.
    gather({{.raiderId = own}, {.raiderId = other}});
    EXPECT_TRUE(lobby->Place_partner->isVisible());
    EXPECT_FALSE(lobby->CheckBox_11->isSelected() || tomb.getTombPattern());
}

TEST_F(TombLobbyTest, APartnerOfTheServersIsAlwaysReady) {
    // An npc sends no word of being ready, so the start mustn't wait for one.
    gather({{.raiderId = own}, {.npc = true, .raiderId = other, .maxTombId = 1}});
    press(lobby->Image_956);
    EXPECT_TRUE(sent(CG_TOMB_RAIDER_BEGIN{false}));
}

TEST_F(TombRaidTest, AnInvitationLeadsToTheHost) {
    receive(GCTombRaiderBeInventMessage{.inventorId = other, .inventorName = "Nell", .inventTimeSec = 7});
    auto* list = open(MausoleumMailList{});
    press(cells<Invitation>(list).at(0)->Button_yes);
    EXPECT_TRUE(sent(CG_TOMB_RAIDER_APPLY_INVENT{other, true}));
    // The invitation leaves the list with the press, before the server has answered.
    EXPECT_TRUE(list->Node_invitations->Node_none->isVisible());
    // The host stands first and the player second. It is this message that closes the list and
    // opens the lobby, and the player is a guest there, without the button to start.
    gather({{.raiderId = other, .name = "Nell"}, {.raiderId = own}});
    EXPECT_FALSE(isOpen("MausoleumMailList"));

    auto* lobby = opened<MausoleumMain>();
    ASSERT_TRUE(lobby);
    EXPECT_FALSE(lobby->Image_956->isVisible());
    // The button sends the opposite of the state that the server confirmed last. That is why the
    // answer is put in before the second press, which then takes the readiness back.
    for (const bool ready : {true, false}) {
        press(lobby->Button_31);
        EXPECT_TRUE(sent(CG_TOMB_RAIDER_GUEST_READY{other, ready}));
        receive(GCTombRaiderGuestReadyMessage{ready});
    }
    receive(GCTombRaiderRemoveStageMessage{own});
    EXPECT_FALSE(isOpen("MausoleumMain"));
}

TEST_F(TombRaidTest, FriendsWhoAreThereAndGrownUpCanBeAsked) {
    // The three friends try the limits: level 100 is enough, 99 is not, and level 130 doesn't help
    // who is offline.
    const FriendEntry away{.charId = 3, .level = 130, .offlineTimestampSeconds = 60};
    auto* screen = open(MausoleumFriend{{{.charId = 1, .level = 100}, {.charId = 2, .level = 99}, away}});
    const auto friends = cells<MausoleumFriendCell>(screen);
    ASSERT_EQ(friends.size(), 1u);
    press(friends[0]->btn_draw);
    EXPECT_TRUE(sent(CG_TOMB_RAIDER_INVENT{1}));
    // The button is switched off after the press, so the same friend isn't asked twice from this
    // cell.
    EXPECT_FALSE(friends[0]->btn_draw->isTouchEnabled());
}

// A floor

struct TombFloorTest : TombRaidTest {
    // The fields lie in six rows of six, so place = row * 6 + column. A move names both from 0:
    // place 8 is row 1, column 2.
    std::vector<std::string> map = std::vector<std::string>(36, "-");
    MausoleumlLevelControl* board = nullptr;

    TombFloorTest() {
        map[0] = "1", map[1] = "*", map[6] = "K", map[7] = "M", map[8] = "N|11|120", map[9] = "I|4", map[10] = "X|J", map[35] = "J";
        receive(GCTombRaiderBeginMessage{.id = 1, .storey = 1, .single = true, .owner = self(), .mapClientInfo = map});
        board = open(MausoleumlLevel{});
    }
    // The steps say whose turn it is: with 0 the player has to wait. Health 0 means that he is
    // down, and then his partner's moves are replayed.
    static TombRaiderEntry self(int steps = 255, int health = 100) {
        return {.raiderId = own, .curHp = health, .remainStep = static_cast<uint8_t>(steps), .weaponsInfo = {{2, 1}}};
    }
    void update(int steps = 255) {
        receive(GCTombRaiderUpdateMapMessage{.id = 1, .storey = 1, .owner = self(steps), .mapClientInfo = map});
    }
    void tapField(int place) {
        // A tap that follows the last one too soon is refused, whichever field it is on. 0.6
        // seconds are enough, so tests that want the refusal press the panel directly.
        advance(0.6f);
        press(board->Field_[place]->Panel_tap);
    }
};

TEST_F(TombFloorTest, AMoveNamesRowAndColumn) {
    tapField(35);
    EXPECT_TRUE(sent(CG_TOMB_RAIDER_OPERATOR{5, 5, 0}));
    press(board->Field_[0]->Panel_tap);
    EXPECT_EQ(floatingText(), l_lang->getText("MausoleumlLevelLogic3")) << "too soon";
    tapField(0);
    EXPECT_TRUE(sent(CG_TOMB_RAIDER_OPERATOR{0, 0, 0}));
    EXPECT_FALSE(board->Field_[1]->Panel_tap->isTouchEnabled());
    update(0);
    tapField(0);
    EXPECT_EQ(floatingText(), l_lang->getText("MausoleumlLevelLogic2")) << "it isn't the player's turn";
}

TEST_F(TombFloorTest, TheGateNeedsItsKey) {
    tapField(7);
    EXPECT_EQ(floatingText(), l_lang->getText("MausoleumlLevelLogic1"));
    // The key flies first and the move goes out at the end of its flight, hence the second look
    // 0.7 seconds later.
    tapField(6);
    EXPECT_FALSE(sent(CG_TOMB_RAIDER_OPERATOR{1, 0, 0})) << "it still flies";
    advance(0.7f);
    EXPECT_TRUE(sent(CG_TOMB_RAIDER_OPERATOR{1, 0, 0}));
    // The client doesn't open the gate by itself. The server's new map shows the key gone from its
    // field and the gate as "M|K", and from then on a tap on the gate is sent.
    map[6] = "-", map[7] = "M|K";
    update();
    tapField(7);
    EXPECT_TRUE(sent(CG_TOMB_RAIDER_OPERATOR{1, 1, 0}));
    // A guardian counts before the key: with X in front the gate is refused with the text for
    // guarded things.
    map[7] = "X|M";
    update();
    tapField(7);
    EXPECT_EQ(floatingText(), l_lang->getText("MausoleumlLevelLogic0"));
}

TEST_F(TombFloorTest, ThingsAreTakenUnlessTheyAreGuarded) {
    map[11] = "X|I";
    update();
    for (const int place : {10, 11}) {
        tapField(place);
        EXPECT_EQ(floatingText(), l_lang->getText("MausoleumlLevelLogic0"));
        // Places 10 and 11 are in row 1, so the column is the place less 6.
        EXPECT_FALSE(sent(CG_TOMB_RAIDER_OPERATOR{1, static_cast<int8_t>(place - 6), 0}));
    }
    tapField(9);
    advance(0.55f);
    // While the whistle flies a tap on another field is dropped, not kept for later. After 0.55 +
    // 0.1 seconds the whistle's own move has gone out.
    press(board->Field_[0]->Panel_tap);
    EXPECT_FALSE(sent(CG_TOMB_RAIDER_OPERATOR{0, 0, 0})) << "the whistle still flies";
    advance(0.1f);
    EXPECT_TRUE(sent(CG_TOMB_RAIDER_OPERATOR{1, 3, 0}));
}

TEST_F(TombFloorTest, AGuardianIsFoughtOrScaredAway) {
    // Touches need points on the screen, and a node's own coordinates start at its corner. So half
    // its size is converted.
    const auto centre = [](const ui::Node* node) {
        const auto [width, height] = node->getContentSize();
        return node->convertToScreen({width / 2, height / 2});
    };
    auto& touches = ui::director().touches;
    // A drag from the owner's picture sends 2 as its third number, where a tap sends 0. Let go
    // over field 0 it doesn't reach the guardian, over field 8 it does.
    for (const int place : {0, 8}) {
        touches.press(ui::director().runningScene(), centre(board->Raider_owner->Image_316));
        touches.move(centre(board->Field_[place]));
        touches.release(centre(board->Field_[place]));
        EXPECT_EQ(bool(sent(CG_TOMB_RAIDER_OPERATOR{1, 2, 2})), place == 8);
    }

    // The tap starts a fight that is shown first. The state in the profile and the move to the
    // server are there three seconds later, not at once.
    tapField(8);
    EXPECT_FALSE(tomb.getBattleBeginState());
    advance(3);
    EXPECT_TRUE(tomb.getBattleBeginState());
    EXPECT_TRUE(sent(CG_TOMB_RAIDER_OPERATOR{1, 2, 0}));
}

TEST_F(TombFloorTest, LeavingTheTombIsAskedForAndClosesAll) {
    press(board->Btn_exit);
    press(opened<Globalyesorno>()->Button_yes);
    EXPECT_TRUE(sent(CG_TOMB_RAIDER_ESCAPE{}));
    EXPECT_FALSE(isOpen("MausoleumlLevel"));

    // The lobby lies under the floor here. When the server ends the raid both have to go, while
    // the player's own way out above needed no answer to close the floor.
    open(MausoleumMain{true, 1});
    open(MausoleumlLevel{});
    receive(GCTombRaiderEscapeMessage{});
    EXPECT_FALSE(isOpen("MausoleumlLevel") || isOpen("MausoleumMain")) << "the server ends the raid";
}

TEST_F(TombFloorTest, WhatThePartnerDoesAloneIsShownMoveByMove) {
    // The owner has no steps and no health and the guest is an npc, so these maps are held back
    // and shown one after another.
    for (const int16_t storey : {2, 3})
        receive(GCTombRaiderUpdateMapMessage{.storey = storey, .owner = self(0, 0), .guest = {.npc = true}, .mapClientInfo = map});
    // The result and the next floor arrive before the board has shown anything but floor 2. They
    // have to wait their turn behind the maps.
    receive(GCTombRaiderSuccessPanelMessage{.win = true});
    receive(GCTombRaiderBeginMessage{.storey = 4, .mapClientInfo = map});
    const auto shows = [this](int floor) {
        return board->Text_Title->getString() == l_lang->getText("MausoleumMainViewcellLogic0", {floor});
    };
    EXPECT_TRUE(shows(2));
    advance(1.1f);
    EXPECT_TRUE(shows(3));
    // Floor 3 has had its second, so the result comes next. It names floor 3, although the
    // beginning of floor 4 has been received already.
    advance(1);
    EXPECT_FALSE(isOpen("MausoleumlLevel"));
    auto* result = opened<BS_tomb_MianView>();
    ASSERT_TRUE(result);
    EXPECT_EQ(result->Text_floor->getString(), l_lang->getText("MausoleumMainViewcellLogic0", {3})) << "where the partner is";
    // Closing the result lets the replay go on with what still waits, the beginning of floor 4.
    press(result->Btn_ok);
    board = opened<MausoleumlLevel>();
    ASSERT_TRUE(board) << "there is more to see";
    EXPECT_TRUE(shows(4));
}

// The field to tap next: key and gate come last.
int nextField(const std::vector<std::string>& map) {
    // The kinds are tried in this order, and within a kind the first field by rows is taken.
    // Guardians come before things, since what they guard begins with X and isn't found here until
    // the server frees it. "M|K" still counts as the gate, by its first letter.
    for (const char kind : {'1', 'N', 'I', 'J', 'K', 'M'}) {
        const auto found = std::ranges::find_if(map, [&](const std::string& cell) { return cell[0] == kind; });
        if (found != map.end()) return static_cast<int>(found - map.begin());
    }
    return 0;
}

struct TombWays : PracticeTest {
    MausoleumMainControl* lobby = nullptr;

    void SetUp() override {
        enter();
        auto* tombs = GameTest::open(MausoleumMainView{});
        // The cards are filled when the server has answered, so the first one can't be pressed
        // before that. If this fails, the test itself isn't run.
        ASSERT_TRUE(comes([&] { return !cells<MausoleumMainViewcell>(tombs).empty(); }));
        press(cells<MausoleumMainViewcell>(tombs)[0]->Image_FrameBg);
        lobby = opened<MausoleumMain>();
    }
    // Waits until the lost connection is reported, agrees to connect again and lets the screens
    // settle. A failed ASSERT ends this helper alone and the test goes on after it.
    void comeBack() {
        ASSERT_TRUE(comes([] { return isOpen("Globalyesorno"); })) << practice.log();
        tap(opened<Globalyesorno>()->Button_yes);
        ASSERT_TRUE(comes(isInGame)) << practice.log();
        advance(0.5f);
    }
    static int left() { return l_profile->character->getGumuChallengeTimes(); }
};

TEST_F(TombWays, WhoLeavesAndComesBackAtOnceStays) {
    // The condition can't come true, so this simply lets three seconds pass with the server
    // running. The result doesn't matter.
    comes([] { return false; }, 3);  // the server has gathered his team
    // The lobby is opened again before the answer to the leaving can arrive. The wait after it
    // gives that answer the time to do harm.
    l_command->destoryModule(MausoleumMain::module);
    GameTest::open(MausoleumMain{true, 1});
    comes([] { return false; }, 3);
    EXPECT_TRUE(isOpen("MausoleumMain"));
}

TEST_F(TombWays, AFloorWhoseBeginningWasLostIsPaidOnce) {
    const int before = left();
    press(lobby->CheckBox_11);
    // The server begins the raid and counts it, but the connection breaks on the message that
    // would say so. After the return one raid fewer is left, and the second press has to lead to
    // the same floor without a second payment.
    practice.obey("cut GC_TOMB_RAIDER_BEGIN");
    press(lobby->Image_956);
    comeBack();
    ASSERT_TRUE(comes([&] { return left() == before - 1; }));
    press(lobby->Image_956);
    ASSERT_TRUE(comes([] { return isOpen("MausoleumlLevel"); })) << practice.log();
    EXPECT_EQ(left(), before - 1);
}

TEST_F(TombWays, AFloorIsPlayedToItsEnd) {
    // Asks for a partner; the button to send him away shows that one has come.
    press(lobby->Image_733);
    ASSERT_TRUE(comes([&] { return lobby->Button_21->isVisible(); }));
    press(lobby->Image_956);
    ASSERT_TRUE(comes([] { return isOpen("MausoleumlLevel"); }));

    // A reference, so it follows the maps that the server sends. The copy taken before each move
    // is what the change is measured against.
    const auto& map = l_profile->tomb->getTombData().mapClientInfo;
    // A hundred moves are far more than 36 fields should need. The limit ends the loop if the
    // floor can't be finished.
    for (int moves = 0; moves < 100 && !isOpen("BS_tomb_MianView"); ++moves) {
        const auto before = map;
        press(opened<MausoleumlLevel>()->Field_[nextField(map)]->Panel_tap);
        // Either the map changes or the floor is over. If neither happens within 10 seconds, the
        // field that was tapped is printed.
        ASSERT_TRUE(comes([&] { return map != before || isOpen("BS_tomb_MianView"); }, 10)) << before[nextField(before)];
        comes([] { return false; }, 0.5f);  // the next move comes too soon else
    }
    auto* result = opened<BS_tomb_MianView>();
    ASSERT_TRUE(result);
    EXPECT_TRUE(result->Rays->isVisible()) << "he has won";
    press(result->Btn_ok);
    // The next floor is one more than the last one done, so floor 4 has been won. In the lobby
    // at(4) is floor 5, which can now be chosen.
    EXPECT_EQ(TombFloors::next(1), 5);
    EXPECT_TRUE(cells<MausoleumMainlistcell>(lobby).at(4)->Button_16->isTouchEnabled());
}

}  // namespace
