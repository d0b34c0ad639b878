/*
 * Follows the terrace event from the server's messages into Profile_TQT and on to its screens:
 * quests, missed quests that can be bought, boxes and the way up. TerraceTest hands in single
 * messages with receive and checks the stored state, the signals and what the screens show.
 * TerraceWay plays a longer course against practice instead, has the connection cut at chosen
 * messages and checks that profile and screens catch up after reconnecting.
 */
#include "GlobalTab.ui.h"
#include "Globalyesorno.ui.h"
#include "Player.h"
#include "PracticeTest.h"
#include "TQT_main.ui.h"
#include "TQT_quest.ui.h"
#include "TestTables.h"
#include "brimvale/enum/kActStateType.h"
#include "brimvale/enum/kActType.h"
#include "brimvale/homemain/model/House.h"
#include "mvc/framework/SignalListener.h"
#include "mvc/instance/command/Command.h"
#include "profile/Profile.h"
#include "profile/Profile_TQT.h"

struct TerraceTest : GameTest, SignalListener {
    using GameTest::open;
    // Base classes are built before members, and l_profile has to be there by the time this
    // reference is bound.
    Profile_TQT& terrace = *l_profile->TQT;
    // Each signal adds its word, so one comparison shows which signals came, how often and in what
    // order.
    std::string heard;

    TerraceTest() {
        on(g_signal_actList_Back, [this] { heard += "list "; });
        on(g_signal_UPDATE_TQT_RED, [this] { heard += "dots "; });
        on(g_signal_UPDATE_RED_POINT, [this] { heard += "dot "; });
    }
    // The activity has the id 1 whatever its type is, so activities of different types can be told
    // apart by their type only.
    void run(int type, int state, std::vector<ActivityTargetState> quests) {
        receive(GCActivityListMessage{type, {{.id = 1, .actState = state, .targetList = quests}}, {{.actId = 1}}});
    }
};

TEST_F(TerraceTest, OtherActivitiesDontDisturbItsQuests) {
    run(kActType::BRONZE_TERRACE, kActStateType::OPEN, {{.targetId = 5, .curState = 0}, {.targetId = 6, .curState = 2}});
    // This one shares the activity id 1 and the quest id 5 with the terrace, but its quest is in
    // state 1. If the profile went by the ids alone, canAccent() would become true.
    run(kActType::TIME_BUY, kActStateType::OPEN, {{.targetId = 5, .curState = 1}});
    EXPECT_EQ(std::exchange(heard, ""), "list ");
    EXPECT_FALSE(terrace.canAccent());
    receive(GCUpdateActivityMessage{kActType::TIME_BUY, {{.id = 1}}});
    receive(GCUpdateActivityMessage{kActType::BRONZE_TERRACE,
                                    {{.id = 1, .actState = kActStateType::OPEN, .targetList = {{.targetId = 5, .curState = 1}}}}});
    advance(0.1f);
    // Two updates came, one of them for the other activity, and still each of these signals is
    // heard just once.
    EXPECT_EQ(heard, "dot dots ");
    EXPECT_TRUE(terrace.canAccent());
    EXPECT_EQ(terrace.getCurState(5), 1);
    EXPECT_EQ(terrace.getCurState(7), 0) << "there is no such quest";

    setRole(RoleProperty::LEVEL, 89);
    const House& house = *houseOf("TQT_main");
    // The profile and the house in town must agree: both closed at 89, both open at 90. At the
    // same level the state SHOW is not enough and closes the terrace again.
    EXPECT_FALSE(terrace.isOpen() || house.isThere());
    setRole(RoleProperty::LEVEL, 90);
    EXPECT_TRUE(terrace.isOpen() && house.isThere());
    receive(GCActivityStateMessage{kActType::BRONZE_TERRACE, kActStateType::SHOW});
    EXPECT_FALSE(terrace.isOpen());
}

TEST_F(TerraceTest, AMissedQuestIsBoughtOnce) {
    receive(GCTongqueQuestRecoverListMessage{{7, 5}});
    receive(GCTongqueQuestRecoverSucceedMessage{7});
    EXPECT_EQ(terrace.getRecoverQuests(), std::vector{5});
}

TEST_F(TerraceTest, ABoxOfThisLevelWaits) {
    const TestTables tables(
        "create table Stage_TongQueBuildBoxTemplateVO as select 101 key, 1 platformLevel, 100 buildVal "
        "union select 102, 1, 200 union select 103, 1, 300 union select 201, 2, 50");
    EXPECT_FALSE(terrace.buildBox());
    // A height of 250 reaches the boxes at 100 and 200 but not the one at 300. As 102 has been
    // taken, 101 still waits. When both are taken nothing is left: box 201 needs only 50 but
    // belongs to level 2.
    receive(GCTongquePanelMessage{.buildVal = 250, .platformLevel = 1, .curLevelGivenBuildBoxs = {102}, .canAscendNum = 1});
    EXPECT_TRUE(terrace.buildBox() && terrace.getAcountNum());
    receive(GCTongquePanelMessage{.buildVal = 250, .platformLevel = 1, .curLevelGivenBuildBoxs = {101, 102}, .canAscendNum = 1});
    EXPECT_FALSE(terrace.buildBox());
    l_profile->clear();
    EXPECT_FALSE(terrace.getAcountNum());
}

TEST_F(TerraceTest, ItsScreenShowsHowFarItIs) {
    setRole(RoleProperty::LEVEL, 90);
    auto* main = open(TQT_main{});
    EXPECT_TRUE(sent(CG_OPEN_TONGQUE_PANEL{}) && sent(CG_ACTIVITY_INFO{23}) && sent(CG_TONGQUE_QUEST_RECOVER_LIST{}));
    receive(GCTongquePanelMessage{.buildVal = 195, .platformLevel = 2, .curLevelGivenBuildBoxs = {201}, .ascendDays = 99});
    EXPECT_FALSE(isOpen("TQT_Upgrade")) << "who comes in has reached nothing new";
    // The bar begins anew with each level: (195 - 90) / (300 - 90) = 105 / 210, which is a half.
    EXPECT_EQ(main->LoadingBar_1->getPercent(), 50) << "between 90 and 300";
    EXPECT_EQ(main->Text_jc4->getString(), "35%") << "more days than the table has";
    EXPECT_EQ(cells<TQT_LvBox>(main).size(), 3u);
    EXPECT_FALSE(main->Button_1->isEnabled());

    // Height, level and the expected bar. A height beyond the level's range is held at 100 or 0,
    // and at level 1 the bar is empty at 20 and half full at 60. Levels 0 and 11 lie outside and
    // must give an empty bar and no boxes, without an error.
    for (const auto& [height, level, percent] :
         {std::tuple{2'000'000'000, 10, 100}, {0, 10, 0}, {60, 1, 50}, {20, 1, 0}, {5, 0, 0}, {5, 11, 0}}) {
        receive(GCTongquePanelMessage{.buildVal = height, .platformLevel = static_cast<int8_t>(level), .canAscendNum = 1});
        EXPECT_EQ(main->LoadingBar_1->getPercent(), percent) << level;
        EXPECT_EQ(cells<TQT_LvBox>(main).size(), level == 1 || level == 10 ? 3u : 0u) << level;
    }
    EXPECT_TRUE(main->Button_1->isEnabled());
    EXPECT_FALSE(main->Button_2->isEnabled()) << "first one goes up";

    // The open state comes first and must leave the screen alone, which shows that the closing
    // below is due to DUMMY.
    run(kActType::BRONZE_TERRACE, kActStateType::OPEN, {{.targetId = 5}});
    advance(0.1f);
    EXPECT_TRUE(isOpen("TQT_main"));
    run(kActType::BRONZE_TERRACE, kActStateType::DUMMY, {});
    advance(0.1f);
    EXPECT_FALSE(isOpen("TQT_main"));
    EXPECT_EQ(floatingText(), "This event is over.");
}

TEST_F(TerraceTest, ABoxLeftBelowIsNotOfferedAgain) {
    receive(GCTongquePanelMessage{.buildVal = 80, .platformLevel = 1});
    auto* box = open(TQT_box{102});
    EXPECT_TRUE(box->Btn_close->isVisible());
    // The box is still open when the next level arrives, so the window itself has to take its
    // button away.
    receive(GCTongquePanelMessage{.buildVal = 100, .platformLevel = 2});
    EXPECT_FALSE(box->Btn_close->isVisible());
}

TEST_F(TerraceTest, QuestsFollowTheirState) {
    // Quest 4 is sent first, but quest 1 can be collected and must stand above it: cell 0 shows
    // its 5/5.
    run(kActType::BRONZE_TERRACE, kActStateType::OPEN,
        {{.targetId = 4, .curState = 0}, {.targetId = 1, .curState = 1, .condList = {{1, 5}}}});
    auto* quests = open(TQT_quest{});
    // The cells are fetched anew on every call, since updates may change them. quests is captured
    // by reference because it is set to a second screen further down.
    const auto cell = [&](int place) { return cells<TQT_questCell>(quests).at(place); };
    EXPECT_EQ(cell(0)->Text_rateNow->getString(), "5/5");
    tap(cell(1)->btn_go);
    EXPECT_EQ(floatingText(), "You need a guild for this.");
    tap(cell(0)->btn_get);
    EXPECT_TRUE(sent(CG_GAIN_ACTIVITY_BONUS{1, 1}));
    receive(GCGainBonusSuccessMessage{});
    EXPECT_TRUE(cell(0)->btn_get->isVisible()) << "its state comes later";
    receive(GCUpdateActivityMessage{23, {{.id = 1, .actState = kActStateType::OPEN, .targetList = {{.targetId = 1, .curState = 2}}}}});
    EXPECT_TRUE(cell(0)->Image_yilingqu->isVisible());

    receive(GCTongqueQuestRecoverListMessage{{8, 5}});
    receive(GCTongqueQuestRecoverSucceedMessage{5});
    EXPECT_EQ(cells<TQT_questCell2>(quests).size(), 1u) << "the list of the missed ones is shown";
    // Nothing is missed any more, and Text_40 has to show.
    receive(GCTongqueQuestRecoverSucceedMessage{8});
    EXPECT_TRUE(quests->Text_40->isVisible());

    run(kActType::BRONZE_TERRACE, kActStateType::OPEN, {{.targetId = 2}});
    quests = open(TQT_quest{});
    tap(cell(0)->btn_go);
    EXPECT_TRUE(isOpen("ArenaMain") && !isOpen("TQT_quest"));
}

struct TerraceWay : PracticeTest {
    // Waits for the question that follows a lost connection and answers yes. A failed ASSERT
    // leaves only this function, so the test that called it goes on.
    void reconnect() {
        ASSERT_TRUE(comes([] { return isOpen("Globalyesorno"); })) << "the connection is lost";
        tap(opened<Globalyesorno>()->Button_yes);
    }
};

TEST_F(TerraceWay, QuestsOpenABoxAndTheWayUp) {
    enter();
    auto& terrace = *l_profile->TQT;
    auto* main = GameTest::open(TQT_main{});
    // Panel and missed quests arrive in messages of their own, and the steps below need both.
    ASSERT_TRUE(comes([&] { return main->Button_2->isEnabled() && !terrace.getRecoverQuests().empty(); }));
    tap(main->Button_2);
    auto* quests = opened<TQT_quest>();
    tap(cells<TQT_questCell>(quests).at(0)->btn_get);
    ASSERT_TRUE(comes([&] { return terrace.getPanel().buildVal == 20; })) << practice.log();
    // The order must be given before the tap, or the message could get through. Each quest is
    // worth 20: after reconnecting, 20 would mean that the second bonus was lost and 60 that it
    // was given twice.
    practice.obey("cut GC_GAIN_BONUS_SUCCESS");
    tap(cells<TQT_questCell>(quests).at(1)->btn_get);
    reconnect();
    ASSERT_TRUE(
        comes([&] { return terrace.getPanel().buildVal == 40 && cells<TQT_questCell>(quests).at(1)->Image_yilingqu->isVisible(); }));

    l_command->destoryModule("TQT_quest");
    // The condition never holds, so this merely lets time pass, and its result isn't needed.
    comes([] { return false; }, 1);
    tap(cells<TQT_LvBox>(main).at(0)->Button_box);
    // The same for a box: the window stays open across the break and must show afterwards that 101
    // has been taken.
    practice.obey("cut GC_TONGQUE_DRAW_BUILDBOX_SUCCEED");
    tap(opened<TQT_box>()->Btn_close);
    reconnect();
    ASSERT_TRUE(comes([] { return opened<TQT_box>()->Image_get->isVisible(); }));
    EXPECT_TRUE(comes([&] { return contains(terrace.getPanel().curLevelGivenBuildBoxs, 101); }));
    EXPECT_TRUE(comes([] { return isOpen("GlobalBonus"); }));
    for (const char* above : {"TQT_box", "GlobalBonus"}) l_command->destoryModule(above);

    // Buys both missed quests, the first across a cut connection and the second without one. 1 -
    // missed is the number that must remain, 1 and then 0.
    for (int missed = 0; missed < 2; ++missed) {
        auto* list = GameTest::open(TQT_quest{});
        if (missed == 0) press(cells<GlobalTab>(list).at(1)->Button_1);  // it stays chosen
        if (missed == 0) practice.obey("cut GC_TONGQUE_QUEST_RECOVER_SUCCEED");
        press(cells<TQT_questCell2>(list).at(0)->btn_get);
        // Globalyesorno serves two questions here: one before buying, which may not come, and the
        // one about the connection, which reconnect() waits for.
        if (isOpen("Globalyesorno")) tap(opened<Globalyesorno>()->Button_yes);
        if (missed == 0) reconnect();
        ASSERT_TRUE(comes([&] { return static_cast<int>(terrace.getRecoverQuests().size()) == 1 - missed; })) << practice.log();
    }
    // Nothing is tapped for this: the purchases must have lifted the terrace to level 2, and
    // TQT_Upgrade has to come and go by itself.
    ASSERT_TRUE(comes([&] { return terrace.getPanel().platformLevel == 2; }));
    EXPECT_TRUE(comes([] { return isOpen("TQT_Upgrade"); }));
    EXPECT_TRUE(comes([] { return !isOpen("TQT_Upgrade"); }));
    comes([] { return false; }, 1);  // what lay in the boxes that were left
    // These windows would lie over the main screen, whose button is tapped next.
    for (const char* above : {"TQT_quest", "GlobalBonus"}) l_command->destoryModule(above);
    advance(0.2f);
    tap(main->Button_1);
    // Going up counts one day and uses up the only chance.
    EXPECT_TRUE(comes([&] { return terrace.getPanel().ascendDays == 1 && !terrace.getAcountNum(); }));
}
