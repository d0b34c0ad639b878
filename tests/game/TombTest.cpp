/*
 * Checks what the tomb profile makes of the server's messages, without a screen. The fixture
 * listens to three signals and writes down a word for each, so a test sees both the state and the
 * order in which the screens would be told. The rule tested most closely is the holding back:
 * while the owner is down, messages about the floor are queued for a replay and the current map
 * stays as it is.
 */
#include "GameTest.h"
#include "Player.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "mvc/framework/SignalListener.h"
#include "profile/DailyCounter.h"
#include "profile/Profile.h"
#include "profile/Profile_Tomb.h"

struct TombTest : GameTest, SignalListener {
    Profile_Tomb& tomb = *l_profile->tomb;
    std::string heard;

    TombTest() {
        on(g_signal_battle_begin_open, [this] { heard += "begin "; });
        on(g_signal_update_tomb_map_data, [this](bool isReplay) { heard += isReplay ? "replay " : "map "; });
        on(g_signal_battle_tomb_result, [this] { heard += "result "; });
    }
    // Gives what was heard and empties it, so the next check sees the signals since this one.
    std::string take() { return std::exchange(heard, {}); }
    // The guest is an npc here. With health 0 the map counts as a move that the partner made
    // alone.
    void move(int health, int storey = 1) {
        receive(GCTombRaiderUpdateMapMessage{.storey = storey, .owner = {.curHp = health}, .guest = {.npc = true}});
    }
};

TEST_F(TombTest, OneInvitationOfEachPlayerWaitsUntilItIsAnswered) {
    // Player 5 asks twice and keeps one entry, in his first place.
    for (const int inventor : {5, 6, 5}) receive(GCTombRaiderBeInventMessage{.inventorId = inventor, .inventTimeSec = 7});
    ASSERT_EQ(tomb.getTombMail().size(), 2u);
    EXPECT_EQ(tomb.getTombMail()[0].inventorId, 5);
    EXPECT_TRUE(l_profile->isLit(kHomeFuncWarnType::kGuMuInvite));
    tomb.removeInvite(5);
    EXPECT_TRUE(tomb.getIsInvite());
    tomb.removeInvite(6);
    EXPECT_FALSE(l_profile->isLit(kHomeFuncWarnType::kGuMuInvite));

    // The light has a second reason besides invitations. With the function switched on and open, a
    // raid left today is enough, though the list is empty by now.
    setSwitches({kSysFuncTypeSwitch::GuMuTanMi});
    setOpenFuncs({kGameFuncType::kGuMu});
    receive(GCDailyDataInfoMessage{{{DailyCounter::GUMU_CHALLENGE_TIMES, 1, 5}}});
    EXPECT_TRUE(l_profile->isLit(kHomeFuncWarnType::kGuMuInvite)) << "the player may raid today";
}

TEST_F(TombTest, TheTeamIsThePlayerAndWhoeverElseHasCome) {
    // The player's id has to be known first, since the team is a plain list and he stands second
    // in it.
    receive(GCCharacterDetailInfoMessage{{.roleUUID = 9}});
    receive(GCTombRaiderBeInventMessage{.inventorId = 5});
    receive(GCTombRaiderApplySyncMessage{.id = 3, .owner = {{.raiderId = 5}, {.raiderId = 9, .name = "Ann"}}});
    EXPECT_EQ(tomb.getSelfData().name, "Ann");
    EXPECT_EQ(tomb.getTeamerData().raiderId, 5);
    EXPECT_EQ(tomb.getStageData(), 3);
    EXPECT_FALSE(tomb.getIsInvite());
    // A partner who is missing from the new list is cleared, not kept from the message before.
    receive(GCTombUpdateAssemblePlatformMessage{.id = 3, .owner = {{.raiderId = 9}}});
    EXPECT_EQ(tomb.getTeamerData().raiderId, 0) << "he has gone";
}

TEST_F(TombTest, WhatThePartnerDoesWhileTheOwnerIsDownIsHeldBack) {
    receive(GCTombRaiderBeginMessage{.id = 1, .storey = 1});
    tomb.setItemsTag(12);
    move(100);
    EXPECT_EQ(tomb.getItemsTag(), 0) << "that was another map";
    EXPECT_EQ(take(), "begin map ");

    // A fight is running, so the first map with health 0 is still shown at once. The ones after it
    // are held back.
    tomb.setBattleBegin(true);
    move(0);
    EXPECT_EQ(take(), "map ") << "the player sees how his own fight ends";
    move(0, 2);
    move(0, 3);
    receive(GCTombRaiderSuccessPanelMessage{.win = true});
    receive(GCTombRaiderBeginMessage{.id = 1, .storey = 4, .single = true});
    // Four messages wait: two maps, the result and the next beginning. They are announced once,
    // and the map stays on floor 1. The result and the single pattern can be read already.
    EXPECT_EQ(take(), "replay ");
    EXPECT_EQ(tomb.getTombData().storey, 1);
    EXPECT_TRUE(tomb.getResultData().win && tomb.getTombPattern());
    ASSERT_EQ(tomb.getNpcOperator().size(), 4u);
    EXPECT_EQ(std::get<TombMap>(tomb.getNpcOperator()[3]).storey, 4);

    // With the owner alive again the next result is announced directly.
    tomb.setOwnerLive();
    receive(GCTombRaiderSuccessPanelMessage{});
    EXPECT_EQ(take(), "result ");
}

TEST_F(TombTest, WhoFleesWhileHeIsDownCanRaidAgain) {
    move(0);
    // The escape ends the holding back and drops what was queued. Otherwise the new beginning
    // would be queued too, and the list would hold more than the one new move.
    receive(GCTombRaiderEscapeMessage{});
    take();
    receive(GCTombRaiderBeginMessage{.id = 1});
    move(0);
    EXPECT_EQ(take(), "begin replay ");
    EXPECT_EQ(tomb.getNpcOperator().size(), 1u);
}

TEST_F(TombTest, CellsAreCountedByRows) {
    // One text more than there are fields. The tag is row * 10 + column, both from 1: place 6
    // gives 21, place 35 gives 66, and place 36 gets 0.
    std::vector<std::string> texts(37, "-");
    texts[6] = "N|7|120";
    texts[35] = "M|K";
    const auto& cells = tomb.initMapClientInfo(texts);
    ASSERT_EQ(cells.size(), 37u);
    EXPECT_EQ(cells[0].tag, 11);
    EXPECT_EQ(cells[6].tag, 21);
    EXPECT_EQ(cells[6].hp, "120");
    EXPECT_EQ(cells[35].tag, 66);
    EXPECT_EQ(cells[35].value, "K");
    EXPECT_EQ(cells[36].tag, 0) << "there are 36";
}
