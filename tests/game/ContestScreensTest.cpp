/*
 * Drives the contest's screens with taps, while messages handed to receive() play the server's
 * part; results are read from texts, from open screens and from the requests that sent() finds.
 * The first tests, on titles and gift packs, need only GameTest; those of the contest share a
 * fixture that sets phase, counters and opponents. Phase messages move the player between screens,
 * and counters decide whether a tap fights, offers a purchase or only shows a hint. A request
 * found by sent() isn't found again, so the order of the checks matters. The last test waits for a
 * practice game instead of using receive().
 */
#include "ASGChenghao.ui.h"
#include "ASGLibao.ui.h"
#include "ASGYaoqing.ui.h"
#include "ASG_JiFenHuigu.ui.h"
#include "ASG_JiFenMain.ui.h"
#include "ASG_Prize.ui.h"
#include "ASG_SelectCountry.ui.h"
#include "ASG_ZhengBaMain.ui.h"
#include "ASGame_Main.ui.h"
#include "AttributeList.ui.h"
#include "BattleResult.ui.h"
#include "GameTest.h"
#include "Globalbuycishu.ui.h"
#include "Globalyesorno.ui.h"
#include "HomeMainView.ui.h"
#include "Person.ui.h"
#include "Player.h"
#include "PracticeTest.h"
#include "Price.ui.h"
#include "QuestRow.ui.h"
#include "TownStreet.ui.h"
#include "base/Services.h"
#include "base/TagEnum.h"
#include "base/util/TimeUtil.h"
#include "brimvale/enum/kBattleSmallType.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kQualityFontColor3b.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "mvc/framework/NodeSearch.h"
#include "mvc/instance/command/Command.h"
#include "network/title.h"
#include "profile/DailyCounter.h"
#include "profile/Profile_ASG.h"

TEST_F(GameTest, ATitleTellsWhatItIsGoodFor) {
    auto* runnerUp = open(ASGChenghao{102});
    EXPECT_EQ(runnerUp->Text_Title->getString(), "Runner-up of the Sand");
    const auto attributes = cells<AttributeListCell>(runnerUp);
    ASSERT_EQ(attributes.size(), 2u);
    EXPECT_EQ(attributes[1]->Text_name->getString(), "Health");
    EXPECT_EQ(attributes[1]->Text_now->getString(), "+3500");
    EXPECT_EQ(runnerUp->Text_56->getString(), "It lasts for 7 days");
    // Opened without the second argument, the dialog offers no button; the next test passes true
    // and taps it.
    EXPECT_FALSE(runnerUp->Button_1->isVisible());
    EXPECT_EQ(open(ASGChenghao{301})->Text_56->getString(), "It lasts for ever");
}

TEST_F(GameTest, TheTitleThatIsWornCanBeTakenOff) {
    setRole(RoleProperty::TITLE_IN_USE, 101);
    tap(open(ASGChenghao{102, true})->Button_1);
    // The request names the title in use, 101, and not 102, which the dialog was opened for.
    EXPECT_TRUE(sent(CG_TITLE_UNLOAD{101}));
    // Sending closes nothing. The dialog goes only when the role's property changes to 0, so a
    // request without an answer leaves it open.
    EXPECT_TRUE(isOpen("ASGChenghao"));
    setRole(RoleProperty::TITLE_IN_USE, 0);
    EXPECT_FALSE(isOpen("ASGChenghao"));
}

TEST_F(GameTest, AGiftPackShowsWhatIsInIt) {
    // The last two cases find no pack, by a rank far too high and by type 3, and must give an
    // empty list rather than fail.
    const struct {
        ASGLibao pack;
        std::string gifts;
    } cases[] = {
        {{.type = 1, .id = 107, .rank = 1}, "Gold, Contest medals, Village recruiting letter, Refining stone, Silver, "},
        {{.type = 2, .id = 107, .rank = 4}, "Gold, Contest medals, Royal recruiting letter, Phoenix ash, "},
        {{.type = 2, .rank = 5000}, ""},
        {{.type = 3, .id = 107, .rank = 1}, ""},
    };
    for (const auto& [pack, gifts] : cases) {
        std::string shown;
        for (const auto* gift : cells<ASGLibaocell>(open(pack)->ListView_1)) shown += gift->Text_name->getString() + ", ";
        EXPECT_EQ(shown, gifts) << pack.type;
    }
}

TEST_F(GameTest, OnlyCurrenciesAndItemsInAGiftPackHaveAName) {
    const struct {
        ASGLibaocell gift;
        const char* name;
        int quality;
    } cases[] = {
        {{TagEnum::CURRENCY, 3, 5}, "Silver", 4},
        {{TagEnum::ITEM, 31, 5}, "Refining stone", 2},
        {{TagEnum::HERO, 61001, 1}, "", 0},
    };
    auto* cell = cells<ASGLibaocell>(open(ASGLibao{1, 101})).at(0);
    for (const auto& [gift, name, quality] : cases) {
        // The same cell is filled again for each case. The hero comes last, so its empty name and
        // quality 0 also prove that nothing of the item before is left over.
        cell->update(gift);
        EXPECT_EQ(cell->Text_name->getString(), name);
        EXPECT_EQ(cell->Text_name->getTextColor(), kQualityFontColor3b(quality)) << name;
    }
}

// Puts the client into a given state of the contest by way of the same messages that a server
// would send, so the profile and the open screens react as they do in play.
struct ContestScreensTest : GameTest {
    static constexpr int fights = DailyCounter::CROSS_CONTEND_SCORE_MATCH_ATK_COUNT,
                         purchases = DailyCounter::CROSS_CONTEND_BUY_SCORE_MATCH_ATK_COUNT;

    void setPhase(int phase) {
        // The score match runs from a minute ago to a minute from now. The countdowns of 00:01:00
        // and the test that sleeps 60 seconds depend on this.
        const int now = static_cast<int>(TimeUtil::getNowTimeStamp());
        // The message counts phases from one lower than Profile_ASG does, hence the minus one.
        receive(GCContendActInfoMessage{
            .haveChampionship = true, .phase = phase - 1, .scoreStartTimestamp = now - 60, .scoreStopTimestamp = now + 60});
    }
    // For fights and purchases the number is what remains of 10, so 8 means that two are used up.
    // For the wins of the day it is the number of wins itself.
    void setCounter(int type, int left) { receive(GCDailyDataInfoMessage{{{.dailyDataType = type, .curCount = left, .maxCount = 10}}}); }
    // Three opponents for the places 1 to 3, of whom only the second can be beaten already. Each
    // has a power of 10000, which is worth a score of 44.
    void meet(bool secondIsBeaten) {
        using Rival = GCContendScoreMatchOpponentInfoMessage::Opponets;
        const auto rival = [](const char* name, bool killed) {
            return Rival{.killed = killed, .name = name, .firstAtk = 10000, .masterTempId = 61002};
        };
        receive(GCContendScoreMatchOpponentInfoMessage{{rival("Nell", false), rival("Tom", secondIsBeaten), rival("Ada", false)}});
    }
};

TEST_F(ContestScreensTest, WhoHasNoCountryChoosesOneAndGoesOnToTheScoreMatch) {
    auto* contest = open(ASGame_Main{});
    EXPECT_TRUE(sent(CG_CONTEND_OPEN_ACT_PANEL{}));
    setPhase(Profile_ASG::SCORE_MATCH);
    EXPECT_EQ(contest->Text_Time1_2->getString(), "00:01:00");
    // No country has been set for the role, so the tap leads to the choice of one and not to the
    // match.
    tap(contest->Image_JifenSai);

    auto* countries = opened<ASG_SelectCountry>();
    ASSERT_TRUE(countries);
    // Without a country tapped first, the button gives only a hint.
    tap(countries->Button_1);
    EXPECT_EQ(floatingText(), "Tap the country that you want to fight for.");
    tap(countries->CardFrame3);
    tap(countries->Button_1);
    EXPECT_FALSE(sent(CG_CONTEND_CHOOSE_COUNTRY{3})) << "he is asked, since he chooses once";
    tap(opened<Globalyesorno>()->Button_yes);
    EXPECT_TRUE(sent(CG_CONTEND_CHOOSE_COUNTRY{3}));
    // The change of the property, not the request, closes the choice and opens the match.
    setRole(RoleProperty::CONTEND_COUNTRY, 3);
    EXPECT_FALSE(isOpen("ASG_SelectCountry"));
    EXPECT_TRUE(isOpen("ASG_JiFenMain"));
}

TEST_F(ContestScreensTest, AfterTheScoreMatchItsBestAreShown) {
    auto* match = open(ASG_JiFenMain{});
    setPhase(Profile_ASG::SCORE_MATCH);
    EXPECT_EQ(match->Text_time1->getString(), "00:01:00");
    // The end of the match swaps the open screen for the review without a tap.
    setPhase(Profile_ASG::OVER);
    EXPECT_FALSE(isOpen("ASG_JiFenMain"));
    auto* review = opened<ASG_JiFenHuigu>();
    ASSERT_TRUE(review);

    EXPECT_TRUE(sent(CG_CONTEND_SCORE_MATCH_COUNTRY_TOP_ONE{}));
    // An empty answer shows the note in Text_97, and the next one, with players, must hide it
    // again.
    receive(GCContendScoreMatchCountryTopOneMessage{});
    EXPECT_TRUE(review->Text_97->isVisible()) << "nobody has fought";
    // Tom of country 2 is sent after Nell of country 4 but must stand first, and country 7, which
    // doesn't exist, gets no cell: three entries make two cells.
    receive(GCContendScoreMatchCountryTopOneMessage{{{.name = "Nell", .country = 4}, {.name = "Tom", .country = 2}, {.country = 7}}});
    EXPECT_FALSE(review->Text_97->isVisible());
    const auto best = cells<ASG_JiFenHuiguCell>(review);
    ASSERT_EQ(best.size(), 2);
    EXPECT_EQ(best[0]->Text_name->getString() + ", " + best[0]->Text_jiangli->getString(), "Tom, Pride of Highmere");
    tap(best[1]->Image_1);
    EXPECT_EQ(opened<ASGChenghao>()->Text_Title->getString(), "Pride of Wrenwood");

    showScene();
    auto* contest = open(ASGame_Main{});
    setPhase(Profile_ASG::OVER);
    // In this phase the same picture that leads to the match during play must lead to the review.
    tap(contest->Image_JifenSai);
    EXPECT_TRUE(isOpen("ASG_JiFenHuigu"));
}

TEST_F(ContestScreensTest, PrizesForTheDaysWinsAreTakenOnce) {
    setOpenFuncs({kGameFuncType::kCountryContest});
    auto* ways = open(ASG_JiFenMain{})->Node_BtnJiangLi;
    setCounter(DailyCounter::CONTEND_SCORE_MATCH_WIN_COUNT_TODAY, 4);  // prizes wait for 1, 3, 5... wins
    receive(GCContendReceivedWinCountBonusIdsMessage{{1}});
    // The dot isn't refreshed at once, so over half a second is let pass before it is read, here
    // and at the end.
    advance(0.6f);
    EXPECT_TRUE(ways->warn->isVisible());
    tap(ways->Button_Flag);
    const auto prizes = [&] { return cells<QuestRow>(opened<ASG_Prize>()); };
    const auto states = [&] {
        std::string all;
        // One word for each prize in list order; the taken mark is looked at before the button.
        for (const auto* prize : prizes())
            all += prize->Img_taken->isVisible() ? "taken " : prize->Button_get->isVisible() ? "waits " : "- ";
        return all;
    };
    // Four wins reach the prizes for 1 and 3 but not the one for 5. The first is already taken, so
    // one waits.
    EXPECT_EQ(states(), "taken waits - - - ");
    EXPECT_EQ(prizes()[2]->Text_have->getString(), "4 of 5");
    tap(prizes()[1]->Button_get);
    // The request carries the number of the prize, 2, and not the 3 wins that it takes.
    EXPECT_TRUE(sent(CG_CONTEND_DRAW_WIN_COUNT_BONUS{2}));
    // The numbers come in another order than the list, which must make no difference.
    receive(GCContendReceivedWinCountBonusIdsMessage{{2, 1}});
    EXPECT_EQ(states(), "taken taken - - - ");
    advance(0.6f);
    EXPECT_FALSE(ways->warn->isVisible());
}

TEST_F(ContestScreensTest, DotsShowWhereFightsAreLeft) {
    setOpenFuncs({kGameFuncType::kCountryContest});
    setSwitches({kSysFuncTypeSwitch::ASG});
    // The search finds a node inside the town site; its parent is the control that holds the dot.
    const auto* events = static_cast<TownSite::Control*>(seekNodeByName(open(HomeMainView{}), "events")->getParent());
    const auto* contest = open(ASGame_Main{});
    setPhase(Profile_ASG::SCORE_MATCH);
    // One fight left and then none: the second round proves that the dots also go out, both in the
    // contest and in the town.
    for (const int left : {1, 0}) {
        setCounter(fights, left);
        advance(0.6f);
        EXPECT_EQ(contest->Image_18->isVisible(), left > 0);
        EXPECT_EQ(events->Img_dot->isVisible(), left > 0);
    }
}

TEST_F(ContestScreensTest, TheChampionshipIsForTheInvited) {
    auto* contest = open(ASGame_Main{});
    setPhase(Profile_ASG::SCORE_MATCH);
    tap(contest->Image_ZhengBaSai);
    EXPECT_EQ(floatingText(), "There is no championship at the moment.");
    setPhase(Profile_ASG::CHAMPIONSHIP);
    // The phase is right now, but no letter has been received, so the tap gives another hint and
    // no screen.
    tap(contest->Image_ZhengBaSai);
    EXPECT_EQ(floatingText(), "Only those who are invited may fight in the championship.");
}

TEST_F(ContestScreensTest, AnInvitationIsShownAsSoonAsItCounts) {
    auto* contest = open(ASGame_Main{});
    setPhase(Profile_ASG::SCORE_MATCH);
    // During the score match the letter is only kept; the next phase makes it appear.
    receive(GCContendIntationLetterMessage{{.invationFromType = 2, .value = 700}});
    EXPECT_FALSE(isOpen("ASGYaoqing"));
    setPhase(Profile_ASG::SCORE_MATCH + 1);
    ASSERT_TRUE(isOpen("ASGYaoqing"));
    EXPECT_EQ(opened<ASGYaoqing>()->Text_6->getString(), "Arena, rank 700: that is good enough for the championship.");
    l_command->destoryModule("ASGYaoqing");

    // The same phase comes again, as it may with any repeated message, and must not bring the
    // letter back. A tap still shows it on demand.
    setPhase(Profile_ASG::SCORE_MATCH + 1);
    EXPECT_FALSE(isOpen("ASGYaoqing")) << "once is enough";
    tap(contest->Image_ZhengBaSai);
    EXPECT_TRUE(isOpen("ASGYaoqing"));
    l_command->destoryModule("ASGYaoqing");
    // From this phase on the tap leads into the championship instead of to the letter.
    setPhase(Profile_ASG::CHAMPIONSHIP);
    tap(contest->Image_ZhengBaSai);
    EXPECT_TRUE(isOpen("ASG_ZhengBaMain"));
    receive(GCContendIntationLetterMessage{{.invationFromType = 2, .value = 700}});
    EXPECT_FALSE(isOpen("ASGYaoqing")) << "after a lost connection the letter comes again";
}

TEST_F(ContestScreensTest, RanksOfTheChampionshipAreFoughtFor) {
    auto* championship = open(ASG_ZhengBaMain{});
    EXPECT_TRUE(sent(CG_CONTEND_ENTER_CHIMPIONSHIP{}));
    EXPECT_TRUE(championship->Text_NoRank->isVisible());
    // The second opponent has a rank and a server below zero and no name, and the first the
    // highest possible power; the screen has to bear both.
    receive(GCContendEnterChimpionshipInfoMessage{
        .selfRank = 33,
        .challengeList = {{.rank = 31, .firstAtk = INT64_MAX, .name = "Nell", .masterTempId = 61002}, {.rank = -1, .serverId = -5}}});
    EXPECT_EQ(championship->Text_dangqianpaiming->getString(), "33");
    EXPECT_FALSE(championship->Text_NoRank->isVisible());

    setRole(RoleProperty::GOLDOFCHARGE, 100);
    // Cells are looked up anew at each tap, so the pointer can't outlive a list that has been
    // rebuilt.
    const auto challenge = [&] { tap(cells<ASG_ZhengbaEnemy>(championship).at(0)->Panel_1); };
    challenge();
    EXPECT_EQ(floatingText(), "There is no championship at the moment.");
    setPhase(Profile_ASG::CHAMPIONSHIP);
    // Nine of ten purchases remain, so one is made and the next is the second, at 100, which is
    // exactly the gold set above.
    setCounter(DailyCounter::CONTEND_SCORE_BUY_CHAMPTIONSHIP_ATC_COUNT, 9);
    challenge();
    ASSERT_TRUE(isOpen("ASG_buycishu"));
    EXPECT_EQ(opened<ASG_buycishu>()->Node_price->Text_cost1->getString(), "100") << "the second of the day";
    tap(opened<ASG_buycishu>()->Button_yes);
    // The first number tells what the fights are for: 2 here, 1 for the score match.
    EXPECT_TRUE(sent(CG_CONTEND_BUY_CHALLAGE_COUNT{2, 1}));
    // The purchase itself gives no fight; the new counter does, and only then does the same tap
    // send a challenge.
    setCounter(DailyCounter::CONTEND_CHAMPTIONSHIP_ATC_COUNT, 1);
    EXPECT_EQ(championship->Text_332->getString(), "1");
    challenge();
    // The own rank stands first and that of the opponent second.
    EXPECT_TRUE(sent(CG_CONTEND_CHALLENGE_CHAMPIONSHIP_RANK{33, 31}));
}

TEST_F(ContestScreensTest, AFightTellsWhatItHasChanged) {
    using Kind = kBattleSmallType;
    // The pair in change holds the value before and after the fight. Equal values give the text
    // for no change, and an empty list must give no text at all instead of being read past its
    // end.
    const struct {
        int kind, won;
        std::vector<int> change;
        const char* text;
    } cases[] = {
        {Kind::CROSS_CONTEND_SCORE_MATCH, 1, {50, 108}, "Your score rises from 50 to 108."},
        {Kind::CROSS_CONTEND_SCORE_MATCH, 0, {50, 50}, "Your score stays as it is."},
        {Kind::CROSS_CONTEND_CHAMPTIONSHIP_BATTLE, 1, {33, 28}, "You rise from rank 33 to rank 28."},
        {Kind::CROSS_CONTEND_CHAMPTIONSHIP_BATTLE, 0, {28, 28}, "Your rank stays as it is."},
        {Kind::CROSS_CONTEND_CHAMPTIONSHIP_BATTLE, 1, {}, ""},
    };
    for (const auto& [kind, won, change, text] : cases) {
        receive(GCBattleResultMessage{.battleSmallType = kind, .victoryType = won, .extraInformation = change});
        const auto* result = opened<ASG_jifenzhengbaMianView>();
        ASSERT_TRUE(result);
        EXPECT_EQ(result->pingxing->Text_result->getString(), won ? "Victory!" : "Defeat");
        EXPECT_EQ(result->tisheng->isVisible(), !won) << "advice is for those who need it";
        // A hidden text counts as empty, whatever string it may still hold.
        EXPECT_EQ(result->Text_pingjia->isVisible() ? result->Text_pingjia->getString() : "", text);
    }
}

TEST_F(ContestScreensTest, TheNextStageIsAskedForWhenItsTimeHasCome) {
    open(ASGame_Main{});
    setPhase(Profile_ASG::SCORE_MATCH);
    // Uses up the request made on opening, so that the checks below see only new ones.
    EXPECT_TRUE(sent(CG_CONTEND_OPEN_ACT_PANEL{}));
    // The stage stops 60 seconds after setPhase(). After 59 nothing may be asked, although
    // advance(2) runs the screen's timers; one more second reaches the end.
    sleep(59);
    advance(2);
    EXPECT_FALSE(sent(CG_CONTEND_OPEN_ACT_PANEL{}));
    sleep(1);
    advance(2);
    EXPECT_TRUE(sent(CG_CONTEND_OPEN_ACT_PANEL{}));
}

TEST_F(ContestScreensTest, OpponentsAreFoughtOnceAndCanBeChanged) {
    auto* match = open(ASG_JiFenMain{});
    EXPECT_TRUE(sent(CG_CONTEND_ENTER_SCORE_MATCH{}));
    // The places stay hidden until opponents have been received.
    EXPECT_FALSE(match->Node_enemy1->isVisible());
    setCounter(fights, 2);
    meet(true);
    EXPECT_EQ(match->Node_enemy3->Panel_1->Text_name->getString(), "Ada");
    EXPECT_EQ(match->Node_enemy3->Panel_1->Text_note->getString(), "Score 44");
    tap(match->Node_enemy2->Panel_1);
    EXPECT_FALSE(sent(CG_CONTEND_ATTACK_SCORE_MATCH_OPPONENT{2})) << "he is beaten";
    tap(match->Node_enemy3->Panel_1);
    // Opponents are named by their place from 1 to 3, not by an id.
    EXPECT_TRUE(sent(CG_CONTEND_ATTACK_SCORE_MATCH_OPPONENT{3}));

    setCounter(fights, 1);
    advance(0.5f);
    // No counter for changes has been received yet, which counts as none left.
    tap(match->Button_AddRefresh);
    EXPECT_EQ(floatingText(), "You can't have others today.");
    setCounter(DailyCounter::CROSS_CONTEND_SCORE_MATCH_REFRESH_OPPONENT, 2);
    tap(match->Button_AddRefresh);
    EXPECT_TRUE(sent(CG_CONTEND_DUEL_REFRESH_OPPONENT{}));
    meet(false);
    // New opponents have just arrived, but a second tap right after the first must not change them
    // again and cost another turn.
    tapThere(match->Button_AddRefresh);
    EXPECT_FALSE(sent(CG_CONTEND_DUEL_REFRESH_OPPONENT{})) << "a double tap";
}

TEST_F(ContestScreensTest, MoreFightsAreBoughtAtTheDaysPrice) {
    auto* match = open(ASG_JiFenMain{});
    // Opponents are there but neither fights nor purchases have been set, so the tap can offer
    // nothing.
    meet(false);
    tap(match->Node_enemy1->Panel_1);
    EXPECT_EQ(floatingText(), "You can't buy any more today.");
    // With 8 of 10 left, two purchases are made and the third costs 50.
    setCounter(purchases, 8);
    tap(match->Node_enemy1->Panel_1);
    auto* purchase = opened<ASG_buycishu>();
    ASSERT_TRUE(purchase);
    EXPECT_EQ(purchase->Node_price->Text_cost1->getString(), "50") << "the third of the day";
    // With too little gold a question opens in place of the request; it is declined so that the
    // purchase can be tried again.
    tap(purchase->Button_yes);
    EXPECT_FALSE(sent(CG_CONTEND_BUY_CHALLAGE_COUNT{1, 1})) << "without gold";
    tap(opened<Globalyesorno>()->Button_no);
    // Exactly the price, which must be enough.
    setRole(RoleProperty::GOLDOFCHARGE, 50);
    tap(match->Node_enemy1->Panel_1);
    tap(opened<ASG_buycishu>()->Button_yes);
    EXPECT_TRUE(sent(CG_CONTEND_BUY_CHALLAGE_COUNT{1, 1}));
    // Buying must not start the fight that led to it; the player has to tap the opponent again.
    EXPECT_FALSE(sent(CG_CONTEND_ATTACK_SCORE_MATCH_OPPONENT{1}));
}

TEST_F(ContestScreensTest, WhoWaitsForTheScoreMatchIsLetIn) {
    // The review is open before the match begins, and the phase alone has to swap the two.
    open(ASG_JiFenHuigu{});
    setPhase(Profile_ASG::SCORE_MATCH);
    EXPECT_TRUE(isOpen("ASG_JiFenMain"));
    EXPECT_FALSE(isOpen("ASG_JiFenHuigu"));
}

TEST_F(PracticeTest, AnOpponentInTheScoreMatchCanBeFought) {
    enter();
    auto* match = GameTest::open(ASG_JiFenMain{});
    // Opponents and battle aren't handed over by receive() here, so both are awaited, and the
    // practice log is printed if they don't come.
    ASSERT_TRUE(comes([&] { return match->Node_enemy1->isVisible(); })) << practice.log();
    tap(match->Node_enemy1->Panel_1);
    EXPECT_TRUE(comes([] { return isOpen("BattleView"); })) << practice.log();
}
