/*
 * Feeds server messages about the board events to the client and checks what the profiles make of
 * them: scores and pools, free turns, cards, ranks and rewards. Several profiles hear the same
 * message and each has to keep just its own part, so many tests send one meant for another game as
 * well. Some tests also check that clear() removes what belonged to the player before. Where rules
 * come from tables, the test brings its own small ones, so the numbers don't depend on the game's
 * data.
 */
#include "GameTest.h"
#include "TestTables.h"
#include "base/Services.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "mvc/framework/SignalListener.h"
#include "network/player.h"
#include "profile/DailyCounter.h"
#include "profile/Profile.h"
#include "profile/Profile_Bagua.h"
#include "profile/Profile_Fuguoqiangbing.h"
#include "profile/Profile_Zhuanpan.h"
#include "profile/Profile_fjtxAnjinZP.h"

struct BoardEventTest : GameTest, SignalListener, kFuGuoQiangBingType {
    Profile_Fuguoqiangbing& event = *l_profile->fuguoqiangbing;
    Profile_Zhuanpan& wheels = *l_profile->zhuanpan;
    Profile_Bagua& cards = *l_profile->bagua;

    void setStatus(int game, int status) { receive(GCRichActStatusMessage{game, status}); }
    void count(int counter, int left) { receive(GCDailyDataInfoMessage{{{counter, left, 5}}}); }
};

TEST_F(BoardEventTest, ScreensFollowWhatTheWheelsBring) {
    std::string log;
    // Logs the key and its new value, as in "rank4 ". Of a table only the key is written, so "pool
    // " says that it was set, not what it holds.
    const auto note = [&log](const ValueChangeEvent& change) {
        log += change.key + (change.newValue.isTable() ? "" : change.newValue.toText()) + " ";
    };
    auto rank = wheels.bindRankChange(note), score = wheels.bindScoreChange(note);
    const auto pool = wheels.reactiveTable.bindValueChange("pool", note),
               elite = wheels.reactiveTable.bindValueChange("pool.elitePool", note);
    const auto moves = wheels.reactiveTable.bindValueChange("rollInfo.moves", note, false);
    // The second message repeats rank 4 and changes the score from 30 to 31, so only the score is
    // logged again. The score is one value for both games here.
    receive(GCRichBaseInfoMessage{.funcType = MAIN_WHEEL, .currentScore = 30, .rank = 4});
    receive(GCRichBaseInfoMessage{.funcType = DICE_BOARD, .currentScore = 31, .rank = 4});
    EXPECT_EQ(std::exchange(log, ""), "rank4 currentScore30 currentScore31 ");
    // The same pools come twice. The table is reported both times, but elitePool only the first
    // time, as 900 stays 900.
    for (int i = 0; i < 2; ++i) receive(GCRichRouletteInfoMessage{100, 900});
    EXPECT_EQ(std::exchange(log, ""), "pool elitePool900 pool ");
    receive(GCRichRouletteResultMessage{.moves = {1, 2, 3}, .bonuses = {{.bonusCount = 7}}});
    EXPECT_EQ(std::exchange(log, ""), "moves ");
    EXPECT_EQ(wheels.getonRollResult().bonuses[0].bonusCount, 7);
    // The two parts are 100 and 900, so together they must make 1000.
    EXPECT_EQ(wheels.getPool(1) + wheels.getPool(6), 1000);

    l_profile->clear();
    rank = wheels.bindRankChange(note);
    EXPECT_EQ(log, "") << "nothing is left of the player before";
    // Exactly one "rank4 " must follow: the binding made before clear() may not report a second
    // time.
    receive(GCRichBaseInfoMessage{.rank = 4});
    EXPECT_EQ(log, "rank4 ");
}

TEST_F(BoardEventTest, EachWheelKnowsItsOwnRecords) {
    auto& store = *l_profile->fjtxAnjinZP;
    // The rank repeats the number of the game, so each record shows whose message wrote it last.
    // The unary plus makes the names plain ints like 9 and 12, as a braced list in a loop needs
    // one element type.
    for (const int game : {+GOLD_WHEEL, +COLOUR_WHEEL, 9, 12}) receive(GCRichBaseInfoMessage{.funcType = game, .rank = game});
    EXPECT_EQ(store.getRichBaseInfoAJZP().rank, COLOUR_WHEEL);
    EXPECT_EQ(store.getRichBaseInfoCJZP().rank, 9);
    receive(GCRichRouletteInfoMessage{100, 900});
    // The 100 must not turn up in pool 1 of this store, which takes over only the 900.
    EXPECT_EQ(store.getPool(1), 0);
    EXPECT_EQ(store.getPool(2), 900);
    EXPECT_EQ(store.getCaiJinPool(3), 900);
}

TEST_F(BoardEventTest, FreeTurnsCallWhileTheirGameIsOpen) {
    std::string buttons;
    // Reads the state inside the signal, so the status must be stored before the signal goes out.
    on(g_signale_InitTopBtns, [&] { buttons = wheels.isRichOpen() ? "shown" : "hidden"; });
    count(DailyCounter::RICH_ROULETTE_ELITE_FREE_COUNT, 1);
    count(DailyCounter::RICH_CHOOSE_CARD_FREE_COUNT, 1);
    count(DailyCounter::RICH_DISCOVER_FREE_COUNT, 1);
    const auto isLit = [](kHomeFuncWarnType house) { return l_profile->isLit(house); };
    // Free turns are there already, but no game is open, so nothing may call.
    EXPECT_FALSE(isLit(kHomeFuncWarnType::kZhuanpan) || cards.isShowWarn() || event.isShowWarn());
    for (const int game : {MAIN_WHEEL, GOLD_WHEEL, CARD_FLIP, MARKET_PATROL}) setStatus(game, Profile_Fuguoqiangbing::OPEN);
    setStatus(GOLD_WHEEL, Profile_Fuguoqiangbing::CLOSED);
    EXPECT_TRUE(isLit(kHomeFuncWarnType::kZhuanpan)) << "another wheel's end changes nothing";
    EXPECT_TRUE(cards.isShowWarn() && event.isShowWarn());
    EXPECT_EQ(buttons, "shown") << "who hears of a status finds it here";
    // Being over silences the wheel and the cards. The patrol still calls, and the entry to the
    // events stays shown.
    for (const int game : {MAIN_WHEEL, CARD_FLIP, MARKET_PATROL}) setStatus(game, Profile_Fuguoqiangbing::OVER);
    EXPECT_FALSE(isLit(kHomeFuncWarnType::kZhuanpan) || cards.isShowWarn());
    EXPECT_TRUE(event.isShowWarn() && wheels.isRichOpen());
    l_profile->clear();
    EXPECT_FALSE(event.isShowWarn() || wheels.isRichOpen());
}

TEST_F(BoardEventTest, EachWheelTellsOfItsOwnFreeSpins) {
    for (const int game : {MAIN_WHEEL, GOLD_WHEEL}) setStatus(game, Profile_Fuguoqiangbing::OPEN);
    // This counter belongs to the other wheel. The main wheel is open too but must stay dark.
    count(DailyCounter::RICH_ROULETTE_JSELITE_FREE_COUNT, 1);
    EXPECT_FALSE(l_profile->isLit(kHomeFuncWarnType::kZhuanpan));
    EXPECT_TRUE(l_profile->isLit(kHomeFuncWarnType::kFlameWheel));
}

TEST_F(BoardEventTest, TheCardsWonStayUntilOthersAreTurned) {
    // Bonus type 2 stands for a card still face down, so the first message leaves two of three to
    // turn.
    const BonusEntry hidden{.bonusType = 2}, silver{.bonusType = 1, .bonusId = 3, .bonusCount = 5};
    receive(GCRichChooseCardInfoMessage{.status = 1, .bonus = {silver, hidden, hidden}, .buyItems = {{3, 2}}});
    EXPECT_EQ(cards.getBackCardCount(), 2);
    EXPECT_EQ(cards.getCardBonusById(1).bonusCount, 5);
    // Cards count from 1. Numbers 0 and 4 lie outside the three and must give an empty bonus.
    EXPECT_EQ(cards.getCardBonusById(0).bonusCount + cards.getCardBonusById(4).bonusCount, 0);
    // Two checks in one number: item 3 was bought twice and item 4 never, so 2 * 10 + 0 = 20.
    EXPECT_EQ(cards.getBaGuaShopBuyItemCount(3) * 10 + cards.getBaGuaShopBuyItemCount(4), 20);

    receive(GCRichChooseCardInfoMessage{.status = 0, .bonus = {silver}});
    receive(GCRichChooseCardInfoMessage{.status = 1, .bonus = {{}, silver}});
    // This message brings neither cards nor purchases. The cards stay at three, but the purchases
    // of item 3 fall back to 0.
    receive(GCRichChooseCardInfoMessage{.status = 1});
    EXPECT_EQ(cards.getBonuses().size(), 3);
    EXPECT_EQ(cards.getBaGuaShopBuyItemCount(3), 0);
    // The request counts cards from 0, so card 8 goes out as 7.
    cards.requireRevert(8);
    EXPECT_TRUE(sent(CG_CHOOSE_CARD_OPER{2, 7}));
}

TEST_F(BoardEventTest, RanksAndTheirRewards) {
    // For type 2 there are two normal rows, ranks 1 to 3 and 3 to 9, and one elite row. Type 7 has
    // a single row, marked elite. The object needs a name, as a temporary would be gone after this
    // line.
    const TestTables tables(
        "create table Rich_RichRankBonusTemplateVO as select 1 key, 2 richType, 0 elite, 1 min, 3 max "
        "union select 2, 2, 0, 3, 9 union select 3, 2, 1, 1, 1 union select 4, 7, 1, 1, 1");
    bool told = false;
    on(g_signal_OPEN_FUGUOQIANGB_RANK, [&] { told = true; });
    event.openActionRank();
    EXPECT_TRUE(sent(CG_OPEN_RICH_RANK_PANEL{DICE_BOARD}));
    receive(GCRichRankPanelMessage{.eliteScore = 50, .ownRank = {4, 10}, .ranks = {{1, 70}, {2, 50}, {3, 49}}});
    EXPECT_TRUE(told);
    // The elite score is 50: 70 and 50 reach it and 49 doesn't, so the limit itself counts.
    EXPECT_EQ(event.getEliteRankList().size(), 2);

    EXPECT_EQ(event.getBonuseNormalList(MAIN_WHEEL).size(), 2);
    EXPECT_EQ(event.getBonuseEliteList(MAIN_WHEEL).size(), 1);
    EXPECT_EQ(event.getBonusejsEliteList(MAIN_WHEEL).size(), 3);
    EXPECT_EQ(event.getBonuseNormalList(DARK_GOLD_WHEEL).size(), 1) << "it has one ranking for all";
    // Rank 3 lies in both normal rows, so the order of the rows decides.
    EXPECT_EQ(event.getBonuseNormalByRankAndType(MAIN_WHEEL, 3)->max, 3) << "the first that fits";
    EXPECT_FALSE(event.getBonuseNormalByRankAndType(MAIN_WHEEL, 0) || event.getBonuseEliteByRankAndType(LUCKY_BAGS, 1));
}

TEST_F(BoardEventTest, RewardsOfTheDiceBoardAndThePatrolWaitUntilTheyAreTaken) {
    const TestTables tables(
        "create table Rich_RichTravelQuestTemplateVO as select 1 key, 1 neadCount union select 2, 3 union select 3, 5;"
        "create table Rich_RichDiscoverQuestTemplateVO as select 8 key, 0 score union select 9, 100;"
        "create table Rich_RichLuckyBagShopTemplateVO as select 4 key, 5 buyCount union select 6, 1");
    EXPECT_FALSE(event.isMNLMNeedRound() || event.isJsNeedBonus()) << "nothing is known yet";
    // Round 3 reaches the rewards for 1 and 3 rounds. The first is taken, so the second waits
    // until its own message comes, and the one for 5 isn't reached.
    receive(GCRichTravelInfoMessage{.round = 3, .roundBonus = {1}});
    EXPECT_TRUE(event.isMNLMNeedRound());
    receive(GCGetRoundBonusSuccMessage{2});
    EXPECT_FALSE(event.isMNLMNeedRound());

    // 99 reaches only the reward at score 0, which is taken. One point more reaches the one at
    // 100.
    receive(GCRichBaseInfoMessage{.funcType = MARKET_PATROL, .totalGainScore = 99});
    receive(GCRichDiscoverInfoMessage{.scoreBonus = {8}});
    EXPECT_FALSE(event.isJsNeedBonus());
    receive(GCRichBaseInfoMessage{.funcType = MARKET_PATROL, .totalGainScore = 100});
    EXPECT_TRUE(event.isJsNeedBonus());
    receive(GCGetDiscoverScoreBonusSuccMessage{9});
    EXPECT_FALSE(event.isJsNeedBonus());
    l_profile->clear();
    EXPECT_FALSE(event.isJsNeedBonus()) << "the score was another player's";

    receive(GCRichLuckyBagInfoMessage{.buyItems = {{4, 1}, {6, 1}}});
    receive(GCBuyLuckyBagShopSuccMessage{4, 2});
    const auto goods = event.getFuDaiShopList();
    ASSERT_EQ(goods.size(), 2);
    // Item 4 allows 5, less 1 bought before and 2 now, which leaves 2. Item 6 allows 1 and has
    // none left but stays in the list, so 2 * 10 + 0 = 20.
    EXPECT_EQ(goods[0].maxCount * 10 + goods[1].maxCount, 20);
}
