/*
 * Checks the chronicle, a list of chapters whose quests lead to a reward. ChronicleTest puts small
 * tables in place, sets the level and opens the screen, then sends quest messages and reads rows
 * and buttons. One test asks closedGate() directly which chapters are shut by switches. The last
 * one plays on the practice server, from the reward of chapter 1 through a battle in the arena to
 * the reward of chapter 2.
 */
#include "ArenaMain.ui.h"
#include "BattleView.ui.h"
#include "Fyj_main.ui.h"
#include "Item.ui.h"
#include "Player.h"
#include "PracticeTest.h"
#include "Rewards.ui.h"
#include "TestTables.h"
#include "Trial.ui.h"
#include "brimvale/FYJ/model/ChapterGate.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "engine/widget/ListView.h"
#include "mvc/instance/command/Command.h"
#include "network/arena.h"
#include "profile/Profile.h"
#include "profile/Profile_Fengyunji.h"
#include "profile/Profile_Role.h"

namespace {

struct ChronicleTest : GameTest {
    // Chapter 2 is seen from level 30 and opens at 40, and its jumpId names no module. Chapter 14
    // has the same jumpId as chapter 1 but asks for a guild. In chapter 1 the third bonus is empty
    // and the fourth is not, which shows where reading stops.
    const TestTables tables{
        "create table History_FengyunTemplateVO as "
        "select 1 key, 'First' name, 10900 icon, 10900 picId, 50 giveGold, 'Trial' jumpId, 1 showLevel, 1 openLevel, 1 bonusType1, 3 bonusId1, 2 bonusType2, 31 bonusId2, "
        "0 bonusType3, 0 bonusId3, 2 bonusType4, 32 bonusId4 "
        "union select 2, 'Second', 24500, 24500, 50, 'NobodyBuiltThis', 30, 40, 0, 0, 0, 0, 0, 0, 0, 0 "
        "union select 14, 'Guild', 25600, 25600, 50, 'Trial', 1, 1, 0, 0, 0, 0, 0, 0, 0, 0;"
        "create table Currency_CurrencyTemplateVO as select 1 key; create table Item_ItemTemplateVO as select 31 key;"
        "create table History_FengyunQuestTemplateVO as select 1001 key, 1 typeId, 'Win' desc, 5 questParm union select 1002, 1, 'Climb', 3 "
        "union select 1003, 1, 'Hire', 2 union select 2001, 2, 'Fight', 0 union select 14001, 14, 'Pray', 4"};

    // The level has to be set before the screen opens, as the list of chapters depends on it. The
    // 0.6 seconds let the screen settle before it is read.
    Fyj_mainControl* openAt(int level) {
        setRole(RoleProperty::LEVEL, level);
        showScene();
        auto* chronicle = open(Fyj_main{});
        advance(0.6f);
        return chronicle;
    }
    // Joins the visible rows only, so text that is left in a hidden row doesn't count. Each row
    // ends in a comma, the last one too.
    static std::string lines(Fyj_mainControl* chronicle) {
        std::string all;
        for (int line = 0; line < 4; ++line)
            if (chronicle->Row_task[line]->isVisible()) all += chronicle->Text_task[line]->getString() + ", ";
        return all;
    }
};

TEST_F(ChronicleTest, ChaptersAreSeenBeforeTheyOpen) {
    // At level 29 these are chapters 1 and 14. From 30 on, chapter 2 stands between them, which
    // moves chapter 14 from place 1 to place 2.
    EXPECT_EQ(cells<Fyj_btn>(openAt(29)).size(), 2);
    auto* second = cells<Fyj_btn>(openAt(35)).at(1);
    EXPECT_EQ(second->Text_1->getString(), "From level 40 on");
    EXPECT_FALSE(second->Button_1->isTouchEnabled());
    auto* chronicle = openAt(40);
    second = cells<Fyj_btn>(chronicle).at(1);
    EXPECT_FALSE(second->Text_1->isVisible());
    tap(second->Button_1);
    EXPECT_EQ(chronicle->Text_t->getString(), "Second");
    EXPECT_FALSE(chronicle->Button_go->isVisible()) << "it leads nowhere";
    // The screen is opened anew and still begins with the chapter chosen last, not with the first.
    EXPECT_EQ(openAt(40)->Text_t->getString(), "Second") << "where the player has left it";
}

TEST_F(ChronicleTest, AChapterIsRewardedWhenAllIsDone) {
    auto* chronicle = openAt(40);
    EXPECT_EQ(lines(chronicle), "");
    EXPECT_FALSE(chronicle->Button_get->isEnabled());
    // The three are the 50 gold and the first two bonuses.
    EXPECT_EQ(cells<Item>(chronicle->ListView_4).size(), 3) << "the first empty place ends the rewards";

    // Each entry holds a quest, its state and its count. Quest 2001 belongs to chapter 2 and must
    // not show up here, while 1003 isn't in the message and is shown with 0 of 2.
    receive(GCFengyunQuestListMessage{{{1001, 2, 5}, {1002, 1, 2}, {2001, 3, 0}}});
    EXPECT_EQ(lines(chronicle), "Win (5/5), Climb (2/3), Hire (0/2), ");
    EXPECT_FALSE(chronicle->Button_get->isEnabled());
    // State 2 is what makes a quest done. With 1001 and 1002 both there the reward can be taken,
    // although no message has come for 1003.
    receive(GCFengyunQuestMessage{1002, 2, 3});
    advance(0.6f);
    EXPECT_TRUE(cells<Fyj_btn>(chronicle).at(0)->Image_warn->isVisible());
    tap(chronicle->Button_get);
    EXPECT_TRUE(sent(CG_FENGYUN_FINISH_QUEST{1}));
    EXPECT_TRUE(chronicle->Button_get->isVisible()) << "until the server has answered";
    // State 3 on a single quest is enough to show the chapter as rewarded: 1002 is still at state
    // 2.
    receive(GCFengyunQuestMessage{1001, 3, 5});
    EXPECT_FALSE(chronicle->Button_get->isVisible());
    EXPECT_TRUE(chronicle->Image_65->isVisible());

    // Nothing stays of the chapter seen before.
    tap(cells<Fyj_btn>(chronicle).at(2)->Button_1);
    EXPECT_EQ(lines(chronicle), "Pray (0/4), ");
    EXPECT_FALSE(chronicle->Image_65->isVisible());
    EXPECT_TRUE(chronicle->Button_get->isVisible());
    EXPECT_FALSE(chronicle->Button_get->isEnabled());
}

TEST_F(ChronicleTest, WhoIsNewSeesTheFirstSteps) {
    receive(GCFengyunQuestListMessage{{{1001, 2, 5}, {1002, 2, 3}}});
    auto* chronicle = openAt(9);
    // Both quests are full, yet at level 9 the rows begin at 0 and both buttons are off. Only a
    // tap on the chapter turns Button_get on, and Button_go stays off even then.
    EXPECT_EQ(lines(chronicle), "Win (0/5), Climb (0/3), Hire (0/2), ");
    EXPECT_FALSE(chronicle->Button_go->isEnabled());
    EXPECT_FALSE(chronicle->Button_get->isEnabled());
    tap(cells<Fyj_btn>(chronicle).at(0)->Button_1);
    EXPECT_TRUE(chronicle->Button_get->isEnabled());
    EXPECT_FALSE(chronicle->Button_go->isEnabled());
}

TEST_F(ChronicleTest, GoingThereClosesItOnlyWhenItOpens) {
    // Chapter 14 would lead to the same module as chapter 1. The missing guild alone stops it, and
    // then the chronicle has to stay open, or the player would be left without either screen.
    auto* chronicle = openAt(40);
    tap(cells<Fyj_btn>(chronicle).at(2)->Button_1);
    tap(chronicle->Button_go);
    EXPECT_EQ(floatingText(), "You need a guild for this.");
    EXPECT_TRUE(isOpen("Fyj_main"));
    tap(cells<Fyj_btn>(chronicle).at(0)->Button_1);
    tap(chronicle->Button_go);
    EXPECT_TRUE(isOpen("Trial"));
    EXPECT_FALSE(isOpen("Fyj_main"));
}

TEST_F(ChronicleTest, SomeChaptersHaveGates) {
    using Switch = kSysFuncTypeSwitch;
    // Asks for chapters 1 to 29 and lists the closed ones in order, so one string shows every gate
    // at once.
    const auto closed = [] {
        std::string chapters;
        for (int chapter = 1; chapter < 30; ++chapter)
            if (closedGate(chapter)) chapters += std::to_string(chapter) + " ";
        return chapters;
    };
    setSwitches({});
    EXPECT_EQ(closed(), "7 12 13 14 15 21 23 24 28 ");
    // Five switches open just three gates: 12, 13 and 23. The other six stay closed.
    setSwitches({Switch::ASG, Switch::GSWS, Switch::KING_CRAFT, Switch::ZHULU, Switch::BABEL});
    EXPECT_EQ(closed(), "7 14 15 21 24 28 ") << "the tower and the wars of the world have their times";
}

TEST_F(PracticeTest, TheChronicleLeadsToTheArenaAndRewardsAVictory) {
    int rank = 0, rival = 0;
    // The handler is set before enter(), so it is there for the first arena message. Own rank is
    // stored first, as the loop compares with it. The last better rank wins: for rank 10 and a
    // list of 12, 8 and 9, rival becomes 9. It stays 0 until one is found, which is what the test
    // waits on later.
    on(GC_ARENA_INFO, [&](auto& info) {
        rank = info.selfRankInfo.rank;
        for (auto& other : info.challengeList) rival = other.rank < rank ? other.rank : rival;
    });
    enter();
    const auto& chronicle = *l_profile->Fengyunji;
    // The rest relies on this start: the player's first chapter can be rewarded at once, the
    // second only after a battle.
    EXPECT_TRUE(chronicle.isDone(1));
    EXPECT_FALSE(chronicle.isDone(2));
    auto* screen = GameTest::open(Fyj_main{});
    advance(1);
    // Gold is read before the tap, as only the difference of 50 is known. The wait asks for the
    // reward mark and the gold together, so it doesn't matter which arrives first.
    const int64_t gold = l_profile->role->getGold();
    tap(screen->Button_get);
    ASSERT_TRUE(comes([&] { return chronicle.isRewarded(1) && l_profile->role->getGold() == gold + 50; })) << practice.log();
    EXPECT_TRUE(screen->Image_65->isVisible());
    ASSERT_TRUE(comes([] { return isOpen("GlobalBonus"); }));
    l_command->destoryModule("GlobalBonus");

    tap(cells<Fyj_btn>(screen).at(1)->Button_1);
    tap(screen->Button_go);
    EXPECT_FALSE(isOpen("Fyj_main"));
    ASSERT_TRUE(comes([] { return isOpen("ArenaMain"); }));
    ASSERT_TRUE(comes([&] { return rival > 0; })) << practice.log();
    // The challenge is sent directly, without a tap in the arena. It needs both ranks, so it must
    // come after the wait for a rival.
    send(CG_CHALLENGE_BATTLE{rank, rival});
    ASSERT_TRUE(comes([] { return isOpen("BattleView"); })) << practice.log();
    advance(0.3f);  // before the weakest have lost
    tap(dynamic_cast<BattleViewControl*>(l_command->getModuleByName("BattleView"))->Btn_skip);
    EXPECT_TRUE(comes([&] { return chronicle.isDone(2); })) << practice.log();
    EXPECT_TRUE(chronicle.isWarn());
    // The chronicle closed when it led to the arena, so the request is sent without its button.
    send(CG_FENGYUN_FINISH_QUEST{2});
    EXPECT_TRUE(comes([&] { return chronicle.isRewarded(2); })) << practice.log();
}

}  // namespace
