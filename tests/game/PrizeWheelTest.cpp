#include "FG_End.ui.h"
#include "FairHead.ui.h"
#include "GameTest.h"
#include "GlobalTab.ui.h"
#include "Player.h"
#include "RankRow.ui.h"
#include "TestTables.h"
#include "ZP_10Bonus.ui.h"
#include "ZhuanpanMain.ui.h"
#include "ZhuanpanRankView.ui.h"
#include "base/TagEnum.h"
#include "base/util/TimeUtil.h"
#include "brimvale/homemain/model/House.h"
#include "mvc/framework/SignalListener.h"
#include "mvc/instance/command/Command.h"
#include "profile/DailyCounter.h"
#include "profile/Profile_Fuguoqiangbing.h"
#include "profile/RoleProperty.h"

struct PrizeWheelTest : GameTest, SignalListener, kFuGuoQiangBingType {
    using GameTest::open;
    PrizeWheelTest() { setRole(RoleProperty::GOLDOFGIFT, 10000); }
    void count(int counter, int now) { receive(GCDailyDataInfoMessage{{{counter, now, 10}}}); }
    void hit(std::vector<int> prizes) { receive(GCRichRouletteResultMessage{.moves = std::move(prizes)}); }
    template <class T>
    static PrizeWheelControl* wheelOf(T* screen, bool second = false) {
        return second ? screen->Node_wheels->Wheel_2 : screen->Node_wheels->Wheel_1;
    }
};

TEST_F(PrizeWheelTest, APointerTurnsToThePrizeAndNothingElseCanBeSpunMeanwhile) {
    auto* screen = open(ZhuanpanMain{});
    EXPECT_TRUE(sent(CG_OPEN_RICH_PANEL{MAIN_WHEEL}));
    auto *left = wheelOf(screen), *right = wheelOf(screen, true);
    count(DailyCounter::RICH_ROULETTE_ELITE_FREE_COUNT, 1);
    tap(right->xingyunButton_1);
    EXPECT_TRUE(sent(CG_START_RICH_ROULETTE{2, 1}));
    hit({15});
    EXPECT_FALSE(left->xingyunButton_1->isEnabled() || right->xingyunButton_2->isEnabled());
    advance(2.9f);
    EXPECT_FALSE(isOpen("GlobalBonus"));
    advance(0.2f);
    EXPECT_TRUE(isOpen("GlobalBonus"));
    EXPECT_FLOAT_EQ(right->Img_pointer->getRotation(), 270);
    EXPECT_FLOAT_EQ(left->Img_pointer->getRotation(), 0);
    advance(0.5f);
    EXPECT_TRUE(left->xingyunButton_1->isEnabled());
    hit({3});
    advance(4);
    EXPECT_FLOAT_EQ(left->Img_pointer->getRotation(), 0) << "nobody asked for this";
}

TEST_F(PrizeWheelTest, TenSpinsShowTheirPrizesTogether) {
    auto* screen = open(ZhuanpanGold{});
    count(DailyCounter::RICH_ROULETTE_JSELITE_FREE_COUNT, 10);
    auto* wheel = wheelOf(screen);
    tap(wheel->xingyunButton_2);
    EXPECT_TRUE(sent(CG_START_RICH_ROULETTE{3, 2})) << "all of them are free";
    hit({18, 19, 20, 19, 20, 19, 20, 19, 20, 23});
    advance(1.3f);
    ASSERT_TRUE(isOpen("ZP_10Bonus"));
    EXPECT_EQ(opened<ZP_10Bonus>()->Panel_bonus->getChildren().size(), 10);
    EXPECT_FALSE(wheel->xingyunButton_2->isEnabled()) << "it still turns";
    advance(1.8f);
    EXPECT_TRUE(wheel->xingyunButton_2->isEnabled());
    EXPECT_FLOAT_EQ(wheel->Img_pointer->getRotation(), 270);
    int free = 0;
    on(g_signal_UPDATE_FREETIME, [&](int left) { free = left; });
    l_command->destoryModule("ZhuanpanGold");
    EXPECT_EQ(free, 10) << "who waits for free spins hears how many are left";
}

TEST_F(PrizeWheelTest, ThePotIsShared) {
    // The first prize of each wheel is its pot, the second gold, and all others are two stones.
    const TestTables tables(
        "create table Rich_RichRouletteItemTemplateVO as "
        "with recursive row(key) as (select 1 union select key + 1 from row where key < 56) "
        "select key, case key % 8 when 1 then 13 when 2 then 1 else 2 end bonusType, "
        "case key % 8 when 1 then case key when 25 then 7 when 33 then 6 else 1 end when 2 then 1 else 31 end bonusId, "
        "2 bonusCount, case key when 17 then 100 else 5 end score from row");
    const BonusEntry stone{2, 31, 2}, most{13, 6, 1}, less{13, 7, 1};
    const auto gold = [](int count) { return BonusEntry{1, 1, count}; };
    const struct {
        const char* why;
        const char* screen;
        int wheel, pot;
        GCRichRouletteResultMessage result;
        std::vector<BonusEntry> prizes;
    } cases[] = {
        {"it grows with each spin, and half of it is won",
         "ZhuanpanMain",
         0,
         3,
         {.moves = {3, 1, 4, 3, 1}},
         {stone, gold(2), stone, stone, gold(3)}},
        {"the great prizes make it grow faster", "ZhuanpanMain", 1, 5, {.moves = {9}}, {gold(7)}},
        {"nobody wins nothing", "ZhuanpanMain", 0, 0, {.moves = {1}}, {gold(1)}},
        {"the server tells what the greatest prize was", "ZhuanpanGold", 0, 7, {.moves = {17}, .bonuses = {{1, 1, 900}}}, {gold(900)}},
        {"gold is a half, too", "ZhuanpanGold", 0, 0, {.moves = {18}}, {gold(5)}},
        {"ten spins keep the sign of the pot", "ZhuanpanGold", 0, 7, {.moves = {19, 19, 17}}, {stone, stone, {13, 1, 5}}},
        {"later wheels have two shares",
         "ZhuanpanAnjin",
         0,
         100,
         {.moves = {26, 25, 26, 25}, .bonuses = {stone, most, stone, less}},
         {stone, gold(71), stone, gold(9)}},
        {"which needn't tell where the pointer stopped", "Zhuanpancolour", 0, 100, {.bonuses = {stone, less}}, {stone, gold(30)}},
        {"a single spin, too", "Zhuanpancolour", 0, 100, {.moves = {25}}, {gold(30)}},
    };
    for (const auto& [why, screen, wheel, pot, result, prizes] : cases) {
        const auto won = WheelGame::of(screen).wheels[wheel].listPrizes(result, pot);
        ASSERT_EQ(won.size(), prizes.size()) << why;
        for (size_t i = 0; i < won.size(); ++i)
            EXPECT_TRUE(won[i].bonusType == prizes[i].bonusType && won[i].bonusId == prizes[i].bonusId &&
                        won[i].bonusCount == prizes[i].bonusCount)
                << why << ", prize " << i << ": " << won[i].bonusCount;
    }
}

TEST_F(PrizeWheelTest, SomeSpinsTakeCoinsBesidesGold) {
    auto* screen = open(ZhuanpanAnjin{});
    auto* wheel = wheelOf(screen, true);
    count(DailyCounter::ANJINZHUANPANJIANGJUN_FREECOUNT, 1);
    tap(wheel->xingyunButton_2);
    EXPECT_EQ(floatingText(), "You need more generals' coins.");
    tap(wheel->xingyunButton_1);
    EXPECT_TRUE(sent(CG_START_RICH_ROULETTE{5, 1})) << "a free one takes none";
    receive(GCLogicOperateFailMessage{});
    setRole(RoleProperty::CURGENERAL_BI, 10);
    tap(wheel->xingyunButton_2);
    EXPECT_TRUE(sent(CG_START_RICH_ROULETTE{5, 2}));
}

TEST_F(PrizeWheelTest, AGameEndsWithItsBestPlayers) {
    auto* screen = open(Zhuanpancolour{});
    const int now = static_cast<int>(TimeUtil::getNowTimeStamp());
    receive(GCRichBaseInfoMessage{.funcType = DARK_GOLD_WHEEL, .currentScore = 7, .bonusTime = now + 1});
    receive(GCRichBaseInfoMessage{.funcType = COLOUR_WHEEL, .currentScore = 30, .rank = 0, .bonusTime = now + 60});
    EXPECT_EQ(screen->Node_wheels->Head->Text_score->getString(), "30") << "the other is for another wheel";
    EXPECT_EQ(screen->Node_wheels->Head->Text_rank->getString(), "None");
    sleep(60);
    advance(1.1f);
    EXPECT_FALSE(isOpen("Zhuanpancolour"));
    EXPECT_TRUE(sent(CG_OPEN_RICH_RANK_PANEL{COLOUR_WHEEL}));
    auto* end = opened<FG_End>();
    receive(GCRichRankPanelMessage{.funcType = COLOUR_WHEEL, .ownRank = {9, 30}, .ranks = {{4, 70}, {5, 50}, {6, 49}, {7, 48}}});
    advance(1);
    EXPECT_EQ(cells<RankRow>(end->List_best).size(), 3);
    tap(end->Btn_Rank);
    EXPECT_TRUE(isOpen("ZhuanpanRankView"));
}

TEST_F(PrizeWheelTest, AHouseStandsWhileItsGameIsThereAndThenTellsWhoWon) {
    const auto setStatus = [this](int game, int status) { receive(GCRichActStatusMessage{game, status}); };
    setStatus(GOLD_WHEEL, Profile_Fuguoqiangbing::OPEN);
    setStatus(CARD_FLIP, Profile_Fuguoqiangbing::OVER);
    EXPECT_TRUE(houseOf("ZhuanpanGold")->isThere() && houseOf("BaguaMain")->isThere());
    EXPECT_FALSE(houseOf("ZhuanpanMain")->isThere()) << "this wheel didn't come";
    for (const auto& [game, screen] : {std::pair(+GOLD_WHEEL, "ZhuanpanGold"), std::pair(+CARD_FLIP, "BaguaMain")}) {
        setStatus(game, Profile_Fuguoqiangbing::OVER);
        GameTest::open(screen);
        receive(GCRichBaseInfoMessage{.funcType = game});
        EXPECT_FALSE(isOpen(screen));
        ASSERT_TRUE(isOpen("FG_End")) << screen;
        EXPECT_EQ(opened<FG_End>()->Row_chips->isVisible(), game == CARD_FLIP);
        setStatus(game, Profile_Fuguoqiangbing::CLOSED);
        EXPECT_FALSE(isOpen("FG_End"));
    }
}

TEST_F(PrizeWheelTest, RankingsHaveTheirOwnPages) {
    receive(GCRichRankPanelMessage{.eliteScore = 50, .ownRank = {3, 49}, .ranks = {{1, 70}, {2, 50}, {3, 49}}});
    const struct {
        int game;
        std::vector<size_t> rows;
        std::vector<const char*> own;
    } cases[] = {{MAIN_WHEEL, {5, 4, 3, 2}, {"3", "Not ranked", "3", "Not ranked"}},
                 {GOLD_WHEEL, {5, 2}, {"3", "3"}},
                 {MARKET_PATROL, {4, 3}, {"3", "Not ranked"}}};
    for (const auto& [game, rows, own] : cases) {
        auto* screen = open(ZhuanpanRankView{game});
        for (size_t page = 0; page < rows.size(); ++page) {
            if (page) tap(cells<GlobalTab>(screen->Tabs).at(page)->Button_1);
            advance(1);
            EXPECT_EQ(cells<RankBand>(screen->ListView_1).size() + cells<RankRow>(screen->ListView_1).size(), rows[page]) << game << page;
            EXPECT_EQ(screen->Text_rank_num->getString(), own[page]) << game << page;
        }
    }
}
