#include "FairHead.ui.h"
#include "GameTest.h"
#include "GlobalCount.ui.h"
#include "Globalyesorno.ui.h"
#include "Item.ui.h"
#include "MNLM_Block.ui.h"
#include "MNLM_Round.ui.h"
#include "MNLM_Shop.ui.h"
#include "MNLM_dice.ui.h"
#include "MuniuliumatMainView.ui.h"
#include "Player.h"
#include "PracticeTest.h"
#include "Price.ui.h"
#include "QuestRow.ui.h"
#include "base/util/TimeUtil.h"
#include "brimvale/Rich/model/BoardGame.h"
#include "brimvale/Rich/model/DiceBoard.h"
#include "brimvale/homemain/model/LoadingView.h"
#include "engine/widget/ImageView.h"
#include "mvc/instance/command/Command.h"
#include "network/boardEvent.h"
#include "network/player.h"
#include "profile/EndOfLogin.h"
#include "profile/Profile_Fuguoqiangbing.h"
#include "profile/RoleProperty.h"

namespace {

constexpr int game = kFuGuoQiangBingType::DICE_BOARD;

DiceBoard* boardOf(MuniuliumatMainView::Control* screen) { return dynamic_cast<DiceBoard*>(screen->Node_1->getChildren().front().get()); }

struct DiceBoardTest : GameTest {
    using GameTest::open;

    void count(int free, int paid) {
        receive(
            GCDailyDataInfoMessage{{{DailyCounter::RICH_TRAVEL_FREE_COUNT, free, 5}, {DailyCounter::RICH_TRAVEL_GOLD_COUNT, paid, 99}}});
    }
    MuniuliumatMainView::Control* openAt(int place) {
        auto* screen = open(MuniuliumatMainView{});
        receive(GCRichTravelInfoMessage{.diceCount = 2, .pos = place, .round = 4, .shopItems = {{101, 3, 2}}});
        return screen;
    }
};

TEST_F(DiceBoardTest, ThePieceWalksAsFarAsTheServerSays) {
    const struct {
        int from;
        std::vector<int> moves;
        int to;
    } throws[] = {{0, {3}, 3}, {34, {3}, 1}, {33, {3}, 0}, {10, {2, -2}, 10}, {28, {2, 8}, 2}, {1, {1, -4}, 34}, {5, {}, 5}};
    for (const auto& [from, moves, to] : throws) {
        auto* screen = openAt(from);
        receive(GCRichTravelResultMessage{.travelType = 1, .moves = moves});
        EXPECT_FALSE(screen->Button_1ci->isEnabled());
        advance(2.1f);
        EXPECT_EQ(boardOf(screen)->getPlace(), from) << "the die still lies there";
        advance(12);
        EXPECT_EQ(boardOf(screen)->getPlace(), to) << "from " << from;
        EXPECT_TRUE(screen->Button_1ci->isEnabled());
        l_command->destoryModule("MuniuliumatMainView");
    }
}

TEST_F(DiceBoardTest, EachThrowIsShownAndTheServerKnowsThePlace) {
    auto* screen = openAt(0);
    receive(GCRichTravelResultMessage{.travelType = 2, .moves = {1, 2, 3, 4, 5, 6, 1, 2, 3, 4}, .bonuses = {{2, 31, 5}}});
    receive(GCRichTravelInfoMessage{.pos = 31});
    receive(GCRichTravelResultMessage{.travelType = 3, .moves = {4}, .events = {2, 3}, .bonuses = {{2, 31, 5}, {2, 32, 5}}});
    advance(13);
    EXPECT_EQ(boardOf(screen)->getPlace(), 0);
    advance(0.5f);
    EXPECT_EQ(boardOf(screen)->getPlace(), 31);
    EXPECT_FALSE(screen->Button_1ci->isEnabled()) << "the next one waits";
    advance(6);
    EXPECT_EQ(boardOf(screen)->getPlace(), 35);
    EXPECT_FALSE(isOpen("MNLM_Event")) << "what the first has brought is still being read";
    l_command->destoryModule("Fgjiangli");
    advance(0.5f);
    EXPECT_TRUE(isOpen("MNLM_Event"));
}

TEST_F(DiceBoardTest, ThePieceGoesOnFromWhereItStands) {
    auto* screen = openAt(5);
    const auto throwOne = [&](int face) {
        receive(GCRichTravelResultMessage{.travelType = 1, .moves = {face}});
        advance(14);
        return boardOf(screen)->getPlace();
    };
    EXPECT_EQ(throwOne(3), 8);
    receive(GCRichTravelInfoMessage{.pos = 8});  // between two throws, as after a purchase
    EXPECT_EQ(throwOne(4), 12);
}

TEST_F(DiceBoardTest, ThrowsAreFreeFirstAndThenCostMore) {
    EXPECT_EQ(BoardGame::priceOfTen(2, 0), 5 * 20 + 3 * 25);
    EXPECT_EQ(BoardGame::priceOfTen(0, 3), 2 * 20 + 5 * 25 + 3 * 30);
    EXPECT_EQ(BoardGame::priceOfTen(12, 0), 0);

    auto* screen = openAt(0);
    setRole(RoleProperty::GOLDOFGIFT, 24);
    count(1, 5);
    press(screen->Button_1ci);
    EXPECT_TRUE(sent(CG_START_RICH_TRAVEL{1, 1}));
    receive(GCRichTravelResultMessage{.travelType = 1, .moves = {1}});
    advance(5);
    count(0, 5);
    EXPECT_TRUE(screen->Text_NeedNum_1->isVisible());
    press(screen->Button_1ci);
    EXPECT_FALSE(sent(CG_START_RICH_TRAVEL{1, 1})) << "it costs 25";
    EXPECT_TRUE(isOpen("Globalyesorno"));
}

TEST_F(DiceBoardTest, APlayerChoosesTheFaceOfHisDie) {
    auto* screen = openAt(0);
    press(screen->Button_10);
    press(opened<MNLM_dice>()->Dice4);
    EXPECT_TRUE(sent(CG_START_RICH_TRAVEL{3, 4}));
    EXPECT_FALSE(isOpen("MNLM_dice"));
    press(boardOf(screen)->getBlock(17));
    EXPECT_EQ(opened<MNLM_Block>()->Text_name->getString(), "Back stairs");
}

TEST_F(DiceBoardTest, TheBoardEndsWithItsTime) {
    auto* screen = open(MuniuliumatMainView{});
    const int now = static_cast<int>(TimeUtil::getNowTimeStamp());
    receive(GCRichBaseInfoMessage{.funcType = game, .currentScore = 30, .rank = 4, .bonusTime = now + 100000});
    receive(GCRichBaseInfoMessage{.funcType = game + 1, .currentScore = 99, .bonusTime = 1});
    EXPECT_EQ(screen->Head->Text_score->getString(), "30") << "another game's points";
    EXPECT_TRUE(isOpen("MuniuliumatMainView"));
    receive(GCRichBaseInfoMessage{.funcType = game, .bonusTime = 1});
    advance(0.5f);
    EXPECT_FALSE(isOpen("MuniuliumatMainView"));
}

TEST_F(DiceBoardTest, RewardsForRoundsStayInTheirPlacesWhenTaken) {
    auto* list = open(MNLM_Round{3, {1}});
    advance(0.5f);
    const auto rows = [&] { return cells<QuestRow>(list); };
    EXPECT_EQ(rows().front()->Text_what->getString(), "Three rounds");
    EXPECT_FALSE(rows().at(1)->Button_get->isVisible());
    press(rows().front()->Button_get);
    EXPECT_TRUE(sent(CG_GET_ROUND_BONUS{2}));
    receive(GCGetRoundBonusSuccMessage{2});
    advance(0.5f);
    EXPECT_EQ(rows().front()->Text_what->getString(), "Three rounds");
    EXPECT_TRUE(rows().front()->Img_taken->isVisible());
}

TEST_F(DiceBoardTest, WhatIsSoldOutComesLast) {
    setRole(RoleProperty::GOLDOFGIFT, 1000);
    auto* shop = open(MNLM_Shop{1, {{201, 2, 0}, {101, 3, 2}, {102, 1, 1}}});
    const auto left = [&] {
        advance(0.5f);
        std::string all;
        for (auto* row : cells<MNLM_ShopItem>(shop)) all += row->Text_helpItem->getString() + (row->Button_buy->isEnabled() ? ", " : ". ");
        return all;
    };
    EXPECT_EQ(left(), "1 left, 2 left, 0 left. ");
    receive(GCBuyLuckyBagShopSuccMessage{101, 1});
    EXPECT_EQ(left(), "1 left, 2 left, 0 left. ") << "another shop";
    receive(GCBuyRichTravelShopResultMessage{101, 1});
    EXPECT_EQ(left(), "2 left, 0 left. 0 left. ");
    receive(GCRichTravelInfoMessage{.shopItems = {{101, 3, 0}}});
    EXPECT_EQ(left(), "2 left, 0 left. 0 left. ") << "it counts by itself";
    emit(g_signal_GC_LOGIN_NOTIC_FINISHED);
    receive(GCRichTravelInfoMessage{.shopItems = {{101, 3, 2}}});
    EXPECT_EQ(left(), "1 left, ") << "an answer may have been lost with the connection";
}

TEST_F(DiceBoardTest, GoodsWithoutAPriceCantBeBought) {
    for (const int kind : {1, 2}) {
        auto* shop = open(MNLM_Shop{kind, {{987654, 3, 0}}});
        EXPECT_FALSE(cells<MNLM_ShopItem>(shop).at(0)->Button_buy->isEnabled());
    }
}

TEST_F(DiceBoardTest, PointsOfTheBagsBuyNoMoreThanTheyCan) {
    receive(GCRichBaseInfoMessage{.funcType = kFuGuoQiangBingType::LUCKY_BAGS, .currentScore = 70});
    auto* ask = open(ShopBuyConfirmView{2, 2, 20, 0, 30});
    press(ask->Node_count->Button_add10);
    press(ask->Button_yes);
    EXPECT_TRUE(sent(CG_BUY_LUCKY_BAG_SHOP{2, 2}));
}

// On the practice server
struct DiceBoardWayTest : PracticeTest {};

TEST_F(DiceBoardWayTest, ANewPlayerThrowsAndWalksToWhereTheServerSaysHeIs) {
    enter();
    auto* screen = GameTest::open(MuniuliumatMainView{});
    int place = -1;
    on(GC_RICH_TRAVEL_INFO, [&](auto& info) { place = info.pos; });
    ASSERT_TRUE(comes([&] { return place == 0; })) << practice.log();
    for (int i = 0; i < 5; ++i) {
        ASSERT_TRUE(comes([] { return !l_loadingView->isLoading(); }));
        tap(screen->Button_1ci);
        ASSERT_TRUE(comes([&] { return !screen->Button_1ci->isEnabled(); })) << practice.log();
        ASSERT_TRUE(comes([&] { return screen->Button_1ci->isEnabled(); }));
        EXPECT_EQ(boardOf(screen)->getPlace(), place);
        close("MNLM_Event");
        close("Fgjiangli");
        advance(0.5f);
    }

    const int before = place;
    practice.obey("cut GC_RICH_TRAVEL_RESULT");
    tap(screen->Button_10);
    advance(0.5f);
    tap(opened<MNLM_dice>()->Dice3);  // whom he meets there sends him on or back by two at most
    ASSERT_TRUE(comes([] { return isOpen("Globalyesorno"); })) << practice.log();
    tap(opened<Globalyesorno>()->Button_yes);
    EXPECT_TRUE(comes([&] { return place != before && boardOf(screen)->getPlace() == place; })) << "nobody has told how it got there";
}

}  // namespace
