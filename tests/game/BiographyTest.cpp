/*
 * Checks the chapters, checkpoints and runs of the biographies in two ways. BiographyTest hands
 * server messages to the client itself and looks at the screens, the texts and the requests sent,
 * while BiographyWays enters a game and waits for real answers, also across a cut connection.
 * Profile_Dovran is what the screens share: messages and test setup change it, and chapter, run
 * and dots show it. A run is a row of fights in one checkpoint, and each win adds 25 to its
 * reductionDegree until 100 finishes it.
 */
#include "AlertTxt.ui.h"
#include "BattleResult.ui.h"
#include "BattleView.ui.h"
#include "BiographyMain.ui.h"
#include "BiographyMainbattle.ui.h"
#include "Biography_PlayeMain.ui.h"
#include "Biography_hard.ui.h"
#include "GL_StarBox.ui.h"
#include "GlobalHeadUP.ui.h"
#include "Globalbuycishu.ui.h"
#include "Globalyesorno.ui.h"
#include "Heroes.tables.h"
#include "Item.ui.h"
#include "LineUp.ui.h"
#include "Player.h"
#include "PracticeTest.h"
#include "Rewards.ui.h"
#include "brimvale/Biography/model/BiographyFunc.h"
#include "brimvale/enum/kBattleSmallType.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "mvc/instance/command/Command.h"
#include "network/battle.h"
#include "profile/Profile_Dovran.h"
#include "profile/RoleProperty.h"

namespace {

struct BiographyTest : GameTest {
    Profile_Dovran& biographies = *l_profile->dovran;

    // The chapter screen takes no argument when it is opened, so the chapter has to be chosen here
    // beforehand.
    BiographyTest() { biographies.setOutChapterId(11); }
    // Wraps the given JSON as the state of checkpoint 1101 in chapter 11, so "{}" arrives as
    // {"11": {"1101": {}}}. Difficulty 1 and bracket 1 count as chosen. The number of challenges
    // is narrowed to int8_t, so it must stay below 128.
    void tell(const std::string& first, int challenges = 5) {
        receive(GCDovrandelInfoMessage{.dovrandelInfoJson = R"({"11": {"1101": )" + first + "}}",
                                       .difficulty = 1,
                                       .levelTemplateId = 1,
                                       .availableNumber = static_cast<int8_t>(challenges)});
    }
    void endFight(bool hasWon) {
        advance(20.5f);  // the button rests until the fight begins, which it doesn't here
        receive(GCBattleResultMessage{.battleSmallType = kBattleSmallType::kDovran, .victoryType = hasWon});
        // The result screen is dropped and its button isn't pressed, so a test that wants the run
        // to go on calls update() on it afterwards.
        l_command->destoryModule(BattleResult::module);
    }
};

TEST_F(BiographyTest, OneCheckpointOpensTheNext) {
    // 50 is two wins of four, so 1101 is begun but not finished.
    tell(R"({"reductionDegree": 50})");
    auto* chapter = open(BiographyMainbattle{});
    const auto rows = cells<Biography_checkpoint>(chapter);
    ASSERT_EQ(rows.size(), 5u);
    EXPECT_FALSE(chapter->Button_25->isEnabled()) << "only what is finished can be swept";
    // Row 1 is checkpoint 1102. It can be selected while it is closed, but the fight button then
    // gives only a text and sends no request.
    press(rows[1]->Button_1);
    press(chapter->Button_24);
    EXPECT_EQ(floatingText(), l_lang->getText("BiographyMainbattleLogic2"));
    EXPECT_FALSE(sent(CG_ENTRY_FB{1102}));

    // With 100 and a clearance for 1101 the same press on 1102 goes through. The selection made
    // above must outlast this message.
    receive(
        GCFbCheckpointInfoMessage{R"({"11": {"1101": {"reductionDegree": 100, "clearance": 1, "maxDifficulty": 4, "maxLevelId": 2}}})"});
    press(chapter->Button_24);
    EXPECT_TRUE(sent(CG_ENTRY_FB{1102}));
    EXPECT_TRUE(isOpen("Biography_PlayeMain"));
}

TEST_F(BiographyTest, AChoiceThatIsRefusedIsNotFought) {
    // Sent without tell(), because difficulty and bracket have to be left out here.
    receive(GCDovrandelInfoMessage{.dovrandelInfoJson = R"({"11": {"1101": {"clearance": 1}}})", .availableNumber = 5});
    auto* chapter = open(BiographyMainbattle{});
    const auto easiest = heroes_DovrandelNpcOrAwardTemplateVO.getRecommendAtk(BiographyFunc::rowOf(1101, 1, 1));
    EXPECT_EQ(chapter->Text_imagenum2->getString(), easiest) << "who has chosen nothing yet begins with the easiest";
    press(chapter->Button_21);
    // Index 9 is difficulty 10, far from the easiest, so a choice taken over too early would show
    // in the index and in the recommended strength.
    press(opened<Biography_hard>()->Difficulty_[9]->Image_choice);
    press(opened<Biography_hard>()->Button_14);
    receive(GCSetDifficultyOrLevelMessage{false});
    EXPECT_EQ(biographies.getHardIndex(), 1);
    EXPECT_EQ(chapter->Text_imagenum2->getString(), easiest);
}

TEST_F(BiographyTest, OnlyWhatWasWonAsHardCanBeSwept) {
    tell(R"({"reductionDegree": 100, "clearance": 1, "maxDifficulty": 4, "maxLevelId": 2})");
    auto* chapter = open(BiographyMainbattle{});
    // The win was at difficulty 4 in bracket 2. Choices 1, 1 and 4, 2 lie within it. 5, 1 fails by
    // its difficulty although the bracket is lower, and 4, 3 fails by its bracket although the
    // difficulty is equal.
    const struct {
        int difficulty, bracket;
        bool can;
    } cases[] = {{1, 1, true}, {4, 2, true}, {5, 1, false}, {4, 3, false}};
    for (const auto& [difficulty, bracket, can] : cases) {
        press(chapter->Button_21);
        auto* choice = opened<Biography_hard>();
        press(choice->Difficulty_[difficulty - 1]->Image_choice);
        press(choice->Bracket_[bracket - 1]->Image_choice);
        press(choice->Button_14);
        EXPECT_TRUE(sent(CG_SET_DIFFICULTY_OR_LEVEL{static_cast<int8_t>(difficulty), bracket}));
        // The choice counts only once the server has agreed, so button and strength are read after
        // this answer.
        receive(GCSetDifficultyOrLevelMessage{true});
        EXPECT_EQ(chapter->Button_25->isEnabled(), can) << difficulty << ", " << bracket;
        EXPECT_EQ(chapter->Text_imagenum2->getString(),
                  heroes_DovrandelNpcOrAwardTemplateVO.getRecommendAtk(BiographyFunc::rowOf(1101, difficulty, bracket)));
    }
    // The last choice of the loop, 4 and 3, still stands. Raising maxLevelId from 2 to 3 must
    // therefore light the button without a new choice.
    receive(
        GCFbCheckpointInfoMessage{R"({"11": {"1101": {"reductionDegree": 100, "clearance": 1, "maxDifficulty": 4, "maxLevelId": 3}}})"});
    EXPECT_TRUE(chapter->Button_25->isEnabled()) << "won again in a higher bracket";
    receive(GCFbAvailableNumberInfoMessage{0});
    press(chapter->Button_24);
    EXPECT_EQ(floatingText(), l_lang->getText("PeerlessEliteMainLogic0"));
}

TEST_F(BiographyTest, TheBoxOfAFinishedCheckpointOpensOnce) {
    tell(R"({"reductionDegree": 100, "clearance": 1})");
    auto* chapter = open(BiographyMainbattle{});
    press(chapter->Image_209->Img_box);
    press(opened<GL_StarBox>()->Button_take);
    EXPECT_TRUE(sent(CG_RECEIVE_AWARD{1101}));
    // Selecting 1102 before the answer shows that the reward is booked on the id in the message,
    // 1101, and not on the checkpoint selected at that moment.
    press(cells<Biography_checkpoint>(chapter).at(1)->Button_1);  // the answer comes later
    receive(GCReceiveAwardMessage{1101, true});
    EXPECT_TRUE(biographies.judgeGetBonusById(1101) && !biographies.judgeGetBonusById(1102));
    press(cells<Biography_checkpoint>(chapter).at(0)->Button_1);
    press(chapter->Image_209->Img_box);
    // The box can still be opened after its reward was taken, but it offers nothing to take.
    EXPECT_FALSE(opened<GL_StarBox>()->Button_take->isVisible());
}

TEST_F(BiographyTest, FourOfSixAreEnough) {
    biographies.beginRun(1101);
    auto* run = open(Biography_PlayeMain{1101});
    // Places count from 1 and Rival_ from 0. The order jumps about to show that any rival may be
    // chosen, not just the next one.
    for (const int place : {6, 1, 2, 4}) {
        ASSERT_TRUE(isOpen("Biography_PlayeMain"));
        press(run->Node_players->Rival_[place - 1]->Image_card);
        press(run->Node_players->Btn_fight);
        // The rival is read from the profile after the press, so the request must name the one
        // that was just chosen.
        EXPECT_TRUE(sent(CG_FB_BATTLE{1101, biographies.getChapterandNpc().second}));
        endFight(true);
        run->update({1101});
        EXPECT_FALSE(run->Node_players->Rival_[place - 1]->Image_card->isTouchEnabled());
    }
    // The fourth win makes 4 * 25 = 100. The run closes itself a moment later and clears its list
    // of wins, with two rivals unbeaten.
    advance(0.1f);
    EXPECT_FALSE(isOpen("Biography_PlayeMain"));
    EXPECT_TRUE(biographies.getWingList().empty());
}

// The back button and the back key must both end in the same question. "No" keeps the run open,
// and only "yes" closes it.
TEST_F(BiographyTest, WhoGoesOutOfARunIsAskedFirst) {
    auto* run = open(Biography_PlayeMain{1101});
    tap(run->Node_BtnBack->Btn_back);
    EXPECT_TRUE(isOpen("Biography_PlayeMain"));
    press(opened<Globalyesorno>()->Button_no);
    l_command->popModule();  // the phone's back key
    EXPECT_TRUE(isOpen("Biography_PlayeMain"));
    press(opened<Globalyesorno>()->Button_yes);
    EXPECT_FALSE(isOpen("Biography_PlayeMain"));
}

TEST_F(BiographyTest, WhoLosesStandsUpForGoldThreeTimes) {
    biographies.beginRun(1101);
    auto* run = open(Biography_PlayeMain{1101});
    // One lost fight up to the point where the revival screen can show. update() passes the defeat
    // on to the run, and the short wait lets the screen open.
    const auto lose = [&] {
        press(run->Node_players->Btn_fight);
        endFight(false);
        run->update({1101});
        advance(0.1f);
    };
    // Without gold the revival isn't requested and a question opens instead. Refusing that leaves
    // the hero fallen, and the fight button leads back to the revival screen.
    lose();
    press(opened<BiographyRecovery>()->Button_yes);
    EXPECT_FALSE(sent(CG_RESURRECTION{})) << "he has no gold";
    press(opened<Globalyesorno>()->Button_no);
    press(run->Node_players->Btn_fight);
    EXPECT_TRUE(isOpen("BiographyRecovery")) << "and can't fight on without it";

    setRole(RoleProperty::GOLDOFGIFT, 1000);
    press(opened<BiographyRecovery>()->Button_yes);
    EXPECT_TRUE(sent(CG_RESURRECTION{}));
    // One revival was paid above and two follow here, which makes three. The defeat after the loop
    // is the fourth, and it closes the run without offering another.
    for (int i = 0; i < 2; ++i) {
        lose();
        press(opened<BiographyRecovery>()->Button_yes);
    }
    lose();
    EXPECT_FALSE(isOpen("BiographyRecovery") || isOpen("Biography_PlayeMain"));
}

TEST_F(BiographyTest, WhoGivesUpBeginsAnew) {
    biographies.beginRun(1101);
    // A win is entered first, so that the empty list at the end shows that giving up wiped it.
    biographies.setWinList(2);
    open(Biography_PlayeMain{1101});
    endFight(false);
    opened<Biography_PlayeMain>()->update({1101});
    advance(0.1f);
    press(opened<BiographyRecovery>()->Button_no);
    advance(0.1f);
    EXPECT_FALSE(isOpen("Biography_PlayeMain"));
    EXPECT_TRUE(biographies.getWingList().empty());
}

TEST_F(BiographyTest, AHeadKeepsItsTextsUnderTheDot) {
    const auto heads = cells<Biography_HeroHead>(open(BiographyMain{}));
    ASSERT_FALSE(heads.empty());
    EXPECT_TRUE(heads[0]->Img_hero->Text_num->getParent());
}

TEST_F(BiographyTest, OneDotLeadsToWhatIsNew) {
    setSwitches({kSysFuncTypeSwitch::DOVRAN});
    setOpenFuncs({kGameFuncType::kDovRanDel});
    // Opens the main screen anew and returns the places, counted from 1, of the heads whose dot is
    // lit: "12" would be the first two. The dot is taken to be the last child of Img_hero, so
    // anything added after it would break this.
    const auto lit = [this] {
        std::string places;
        int place = 0;
        auto* lives = open(BiographyMain{});
        advance(0.1f);
        for (auto* head : cells<Biography_HeroHead>(lives)) {
            ++place;
            if (head->Img_hero->getChildren().back()->isVisible()) places += std::to_string(place);
        }
        return places;
    };
    tell("{}");
    EXPECT_EQ(lit(), "1") << "challenges are left";
    // Chapter 12 is the second head. Its checkpoint is finished and the reward isn't taken yet, so
    // the dot moves there.
    receive(
        GCDovrandelInfoMessage{.dovrandelInfoJson = R"({"12": {"1201": {"reductionDegree": 100, "clearance": 1}}})", .availableNumber = 5});
    EXPECT_EQ(lit(), "2") << "a box waits";
    // Both reasons have to go: no box in the data and no challenge left.
    receive(GCDovrandelInfoMessage{.dovrandelInfoJson = "{}"});
    receive(GCFbAvailableNumberInfoMessage{0});
    EXPECT_EQ(lit(), "");
}

// Plays against answers that come in their own time. The helpers use ASSERT, which on failure
// leaves only the helper, so the test itself runs on after it.
struct BiographyWays : PracticeTest {
    // Says yes to the question that follows a lost connection and waits until the player is in the
    // game again. Screens held by a test are used again after this.
    void comeBack() {
        ASSERT_TRUE(comes([] { return isOpen("Globalyesorno"); })) << practice.log();
        tap(opened<Globalyesorno>()->Button_yes);
        ASSERT_TRUE(comes(isInGame)) << practice.log();
        advance(0.5f);
    }
    void fight(Biography_PlayeMainControl* run) {
        press(run->Node_players->Btn_fight);
        ASSERT_TRUE(comes([] { return isOpen("BattleView"); })) << practice.log();
    }
};

TEST_F(BiographyWays, WhatWasPaidForIsThereAfterALostConnection) {
    enter();
    auto* lives = GameTest::open(BiographyMain{});
    press(lives->Button_19);
    // Has to be given before the purchase, since it breaks the connection at the message that
    // would tell the new number. The count of 6 must then come from what is loaded on return.
    practice.obey("cut GC_FB_AVAILABLE_NUMBER_INFO");
    press(opened<Globalbuycishu>()->Button_yes);
    comeBack();
    EXPECT_TRUE(comes([&] { return lives->Text_cost->getString() == "6"; })) << practice.log();
}

TEST_F(BiographyWays, ARunEndsWithTheConnection) {
    enter();
    press(GameTest::open(BiographyMainbattle{})->Button_24);
    auto* run = opened<Biography_PlayeMain>();
    std::string seed;
    // Listens before the fight starts, because the result sent by hand below carries the seed of
    // that battle.
    on(GC_BATTLE_VS_INFO, [&](auto& info) { seed = info.randomSeed; });
    fight(run);
    // Reports the end of the battle without playing it. It counts as a defeat, as the revival
    // screen shows next.
    send(CG_CLIENT_BATTLE_RESULT{1, 0, seed, 1, {}, {}, ""});
    ASSERT_TRUE(comes([] { return isOpen("BattleResult"); }));
    advance(0.5f);
    press(opened<BattleResult>()->Btn_ok);
    ASSERT_TRUE(comes([] { return isOpen("BiographyRecovery"); })) << practice.log();
    practice.obey("cut GC_RESURRECTION_NUM");
    press(opened<BiographyRecovery>()->Button_yes);
    comeBack();
    // The revival screen is still there after the return, but the run behind it is gone: "yes" now
    // closes the run instead of raising the hero.
    ASSERT_TRUE(isOpen("BiographyRecovery"));
    press(opened<BiographyRecovery>()->Button_yes);
    advance(0.5f);
    EXPECT_FALSE(isOpen("Biography_PlayeMain"));

    // A fresh run must be able to start and reach a battle, so nothing of the ended one may block
    // it.
    press(opened<BiographyMainbattle>()->Button_24);
    fight(opened<Biography_PlayeMain>());
}

TEST_F(BiographyWays, AChapterIsBegunAndChallengesAreBought) {
    enter();
    auto* lives = GameTest::open(BiographyMain{});
    // Waits for the 5 first, so that the 6 below can only be the purchase.
    ASSERT_TRUE(comes([&] { return lives->Text_cost->getString() == "5"; })) << practice.log();
    press(lives->Button_19);
    press(opened<Globalbuycishu>()->Button_yes);
    ASSERT_TRUE(comes([&] { return lives->Text_cost->getString() == "6"; })) << practice.log();

    // The second head is chapter 12, whose first checkpoint is 1201.
    press(cells<Biography_HeroHead>(lives).at(1)->Img_hero->itemimg);
    press(opened<BiographyMainbattle>()->Button_24);
    auto* run = opened<Biography_PlayeMain>();
    for (int wins = 1; wins <= 4; ++wins) {
        fight(run);
        press(opened<BattleView>()->Btn_skip);
        ASSERT_TRUE(comes([] { return isOpen("BattleResult"); }));
        advance(0.5f);
        press(opened<BattleResult>()->Btn_ok);
        // Four wins give 25, 50, 75 and 100, and the last one closes the run.
        EXPECT_EQ(l_profile->dovran->getDecodeDataById(12).at(1201).reductionDegree, 25 * wins);
        advance(0.5f);
    }
    EXPECT_FALSE(isOpen("Biography_PlayeMain"));

    auto* chapter = opened<BiographyMainbattle>();
    press(chapter->Image_209->Img_box);
    press(opened<GL_StarBox>()->Button_take);
    ASSERT_TRUE(comes([] { return isOpen("GlobalBonus"); })) << practice.log();
    // Closed by hand, since otherwise the wait for the rewards of the sweep would be met at once
    // by this window.
    l_command->destoryModule("GlobalBonus");
    press(chapter->Button_25);
    ASSERT_TRUE(comes([] { return isOpen("GlobalBonus"); })) << practice.log();
    l_command->destoryModule("GlobalBonus");
    EXPECT_EQ(chapter->Text_imageopennum->getString(), "4");
    press(cells<Biography_checkpoint>(chapter).at(1)->Button_1);
    press(chapter->Button_24);
    EXPECT_TRUE(isOpen("Biography_PlayeMain"));
}

}  // namespace
