#include "Encounter.ui.h"
#include "GameTest.h"
#include "Globalyesorno.ui.h"
#include "Globalyesornomark.ui.h"
#include "JSMain.ui.h"
#include "MNLM_Round.ui.h"
#include "Player.h"
#include "PracticeTest.h"
#include "QuestRow.ui.h"
#include "RankRow.ui.h"
#include "TownStreet.ui.h"
#include "ZhuanpanRankView.ui.h"
#include "base/ServerSwitches.h"
#include "base/util/TimeUtil.h"
#include "brimvale/homemain/model/LoadingView.h"
#include "engine/draw/Pictures.h"
#include "mvc/instance/command/Command.h"
#include "network/boardEvent.h"
#include "network/login.h"
#include "network/player.h"
#include "network/system.h"
#include "profile/DailyCounter.h"
#include "profile/RoleProperty.h"

namespace {

enum Kind { SHOP = 1, OFFER, HANDS, FIGHT, BOXES };

struct MarketPatrolTest : GameTest {
    using GameTest::cells, GameTest::open;

    static DiscoverEvent meet(int id, int type, std::vector<int> facts = {}, int status = 0) {
        return {.eventId = id,
                .eventStatus = status,
                .eventType = type,
                .eventTempId = 1,
                .eventParam = std::move(facts),
                .finishTime = static_cast<int>(TimeUtil::getNowTimeStamp()) + 3600};
    }
    static std::string namesIn(JSMain::Control* screen) {
        std::string names;
        for (auto* site : cells<TownSite>(screen)) names += site->Text_lit->getString() + "; ";
        return names;
    }
    void answer(const DiscoverEvent& event) {
        receive(GCRichDiscoverEventUpdateMessage{{.eventId = event.eventId,
                                                  .eventStatus = event.eventStatus,
                                                  .eventType = event.eventType,
                                                  .eventTempId = event.eventTempId,
                                                  .eventParam = event.eventParam}});
    }
};

TEST_F(MarketPatrolTest, ThoseWhoWaitStandInTheStreetAndAReadyPatronFirst) {
    auto* screen = open(JSMain{});
    receive(GCRichDiscoverInfoMessage{
        .events = {meet(1, FIGHT), meet(2, OFFER, {0}), meet(3, BOXES), meet(4, OFFER, {1}), meet(5, SHOP, {}, 1), meet(6, 9)}});
    const std::string waiting = "A patron; A thief; A patron; Two boxes; ";
    EXPECT_EQ(namesIn(screen), waiting);
    press(screen->BTN_XunCha1);
    EXPECT_FALSE(sent(CG_START_RICH_DISCOVER{1})) << "it costs gold";
    l_command->destoryModule("Globalyesorno");

    receive(GCDailyDataInfoMessage{{{DailyCounter::RICH_DISCOVER_FREE_COUNT, 2, 5}}});
    press(screen->BTN_XunCha1);
    advance(1.1f);
    EXPECT_TRUE(sent(CG_START_RICH_DISCOVER{1}));
    receive(GCRichDiscoverResultMessage{.score = 7, .bonuses = {{2, 31, 1}}, .events = {meet(7, HANDS)}});
    EXPECT_EQ(namesIn(screen), waiting) << "first what the patrol has brought";
    EXPECT_FALSE(screen->Node_event->isVisible());
    press(opened<JS10Bonus>()->Button_on);
    advance(0.1f);
    EXPECT_TRUE(screen->Node_event->isVisible());
    EXPECT_EQ(namesIn(screen), waiting + "A gambler; ");
    EXPECT_EQ(screen->Text_EvnetName->getString(), "Waiting for you: A gambler");
    answer(meet(1, FIGHT, {}, 1));
    EXPECT_EQ(namesIn(screen), "A patron; A patron; Two boxes; A gambler; ");
}

TEST_F(MarketPatrolTest, ATraderShowsSomethingElse) {
    setRole(RoleProperty::GOLDOFGIFT, 1000);
    auto* shop = open(JSEventShop{meet(1, SHOP)});
    press(shop->Button_Refresh);
    EXPECT_TRUE(sent(CG_RICH_DISCOVER_EVENT_OPERATION{1, 2}));
    auto other = meet(8, SHOP);
    other.eventTempId = 2;
    answer(other);
    EXPECT_EQ(shop->Text_ItemName->getString(), "Fine refining stone");
    tapThere(shop->Button_Refresh);
    EXPECT_FALSE(sent(CG_RICH_DISCOVER_EVENT_OPERATION{8, 2})) << "a double tap";
    receive(GCLoginNoticFinishedMessage{});
    EXPECT_EQ(shop->Text_ItemName->getString(), "Fine refining stone") << "after a lost connection, too";
    answer(meet(3, SHOP, {}, 1));
    EXPECT_TRUE(shop->Button_Buy->isEnabled()) << "that was somebody else";
    press(shop->Button_Buy);
    EXPECT_TRUE(sent(CG_RICH_DISCOVER_EVENT_OPERATION{8, 1}));
    answer(other);
    EXPECT_FALSE(shop->Button_Buy->isEnabled()) << "it was sold, whatever the status says";
    other.eventStatus = 1;
    answer(other);
    EXPECT_FALSE(shop->Button_Buy->isEnabled() || shop->Node_foot->Button_delete->isVisible());
}

// An answer may come late, when the player already thinks about the price of what he sees.
TEST_F(MarketPatrolTest, ATraderSellsWhatThePlayerWasAskedAboutOrNothing) {
    GOLD_COST_CONFIRM = Switch::on;
    setRole(RoleProperty::GOLDOFGIFT, 1000);
    auto* shop = open(JSEventShop{meet(1, SHOP)});
    auto later = meet(1, SHOP);
    later.eventTempId = 2;
    for (const bool isSame : {false, true}) {
        press(shop->Button_Buy);
        answer(later);
        press(opened<Globalyesornomark>()->Button_yes);
        EXPECT_EQ(sent(CG_RICH_DISCOVER_EVENT_OPERATION{1, 1}), isSame);
    }
}

TEST_F(MarketPatrolTest, APatronGivesOnlyAfterATopUp) {
    auto* offer = open(JSEventMoney{meet(1, OFFER, {0})});
    answer(meet(1, OFFER, {1}));
    EXPECT_FALSE(offer->Node_foot->Button_delete->isEnabled());
    press(offer->Button_Buy);
    EXPECT_TRUE(sent(CG_RICH_DISCOVER_EVENT_OPERATION{1, 0}));
    l_command->destoryModule("JSEventMoney");
    open(JSMain{});
    press(open(JSEventMoney{meet(2, OFFER)})->Button_Buy);
    EXPECT_TRUE(isOpen("VipMainView"));
    EXPECT_FALSE(isOpen("JSMain") || isOpen("JSEventMoney"));
}

TEST_F(MarketPatrolTest, HandsShowWhoHasWon) {
    const char* texts[] = {"You win!", "A draw", "You lose"};
    for (int outcome = 0; outcome < 3; ++outcome) {
        auto* game = open(JSEventCaiQuan{meet(1, HANDS)});
        press(game->Image_QuanBg2);
        press(game->Image_QuanBg3);
        EXPECT_TRUE(sent(CG_RICH_DISCOVER_EVENT_OPERATION{1, 2}));
        EXPECT_FALSE(sent(CG_RICH_DISCOVER_EVENT_OPERATION{1, 3})) << "one throw only";
        answer(meet(1, HANDS, {2, outcome}, 1));
        advance(1.1f);
        EXPECT_EQ(game->Text_Title->getString(), texts[outcome]);
        const int other[] = {3, 2, 1};
        EXPECT_EQ(game->Image_girl->getPicture(), ui::pictures().find("image/ui/icon/hand" + std::to_string(other[outcome]) + ".png"));
        l_command->destoryModule("JSEventCaiQuan");
    }
}

TEST_F(MarketPatrolTest, WhatHandsHaveWonIsShownToWhoLeavesAtOnce) {
    press(open(JSEventCaiQuan{meet(1, HANDS)})->Image_QuanBg1);
    receive(GCGainItemPopupMessage{{{2, 31, 1}}});
    advance(0.6f);
    EXPECT_FALSE(isOpen("GlobalBonus")) << "before the hands have shown it";
    l_command->destoryModule("JSEventCaiQuan");
    advance(1);
    EXPECT_TRUE(isOpen("GlobalBonus"));
}

// As after a lost connection: the answer never came, but the list does.
TEST_F(MarketPatrolTest, WhoHasGoneMeanwhileCanNotBeAskedAgain) {
    auto* hands = open(JSEventCaiQuan{meet(1, HANDS)});
    press(hands->Image_QuanBg1);
    receive(GCRichDiscoverInfoMessage{.events = {meet(1, HANDS)}});
    press(hands->Image_QuanBg2);
    EXPECT_TRUE(sent(CG_RICH_DISCOVER_EVENT_OPERATION{1, 2})) << "the first throw was lost";
    receive(GCRichDiscoverInfoMessage{});
    press(hands->Image_QuanBg3);
    EXPECT_FALSE(sent(CG_RICH_DISCOVER_EVENT_OPERATION{1, 3}));
    EXPECT_FALSE(hands->Node_foot->Button_delete->isVisible());
}

TEST_F(MarketPatrolTest, AFightTakesFoodAndBoxesOpenOneByOne) {
    auto* fight = open(JSEventFight{meet(1, FIGHT)});
    setRole(RoleProperty::FOOD, 9);
    press(fight->Button_fight);
    EXPECT_TRUE(isOpen("Globalbuyanduse"));
    l_command->destoryModule("Globalbuyanduse");
    setRole(RoleProperty::FOOD, 10);
    press(fight->Button_fight);
    EXPECT_FALSE(sent(CG_RICH_DISCOVER_EVENT_OPERATION{1, 0})) << "they are still fighting";
    advance(3);
    EXPECT_TRUE(sent(CG_RICH_DISCOVER_EVENT_OPERATION{1, 0}));
    advance(21);
    EXPECT_FALSE(fight->Button_fight->isEnabled()) << "an answer need not come";
    receive(GCFailedMsgMessage{});
    press(fight->Button_fight);
    advance(3);
    EXPECT_TRUE(sent(CG_RICH_DISCOVER_EVENT_OPERATION{1, 0})) << "it was refused";
    answer(meet(1, FIGHT));
    receive(GCFailedMsgMessage{});
    EXPECT_FALSE(fight->Button_fight->isEnabled()) << "that was about something else";
    l_command->destoryModule("JSEventFight");

    auto* boxes = open(JSEventBox{meet(1, BOXES, {1, 0})});
    EXPECT_TRUE(boxes->Image_YLQ1->isVisible());
    EXPECT_FALSE(boxes->Button_Open1->isVisible());
    answer(meet(1, BOXES, {1, 1}, 1));
    EXPECT_TRUE(boxes->Image_YLQ2->isVisible());
}

TEST_F(MarketPatrolTest, WhatHasNoPriceCantBeBoughtButExchanged) {
    auto trader = meet(1, SHOP);
    trader.eventTempId = 987654;
    auto* shop = open(JSEventShop{trader});
    EXPECT_FALSE(shop->Button_Buy->isEnabled());
    EXPECT_TRUE(shop->Button_Refresh->isEnabled());
}

TEST_F(MarketPatrolTest, WhoIsSentAwayIsAskedAboutFirst) {
    auto* boxes = open(JSEventBox{meet(4, BOXES, {0, 0})});
    press(boxes->Node_foot->Button_delete);
    EXPECT_FALSE(sent(CG_RICH_DISCOVER_EVENT_OPERATION{4, -1}));
    press(opened<Globalyesorno>()->Button_yes);
    EXPECT_TRUE(sent(CG_RICH_DISCOVER_EVENT_OPERATION{4, -1}));
    EXPECT_FALSE(isOpen("JSEventBox"));
}

TEST_F(MarketPatrolTest, PointsEarnRewards) {
    auto* list = open(JS_Round{60, {1}});
    advance(0.5f);
    const auto rows = cells<QuestRow>(list);
    EXPECT_EQ(rows.at(0)->Text_what->getString(), "Reach a score of 60.");
    EXPECT_FALSE(rows.at(1)->Button_get->isVisible());
    press(rows.at(0)->Button_get);
    EXPECT_TRUE(sent(CG_GET_DISCOVER_SCORE_BONUS{2}));
    receive(GCRichDiscoverInfoMessage{.scoreBonus = {1, 2}});
    advance(0.5f);
    EXPECT_TRUE(cells<QuestRow>(list).at(0)->Img_taken->isVisible());
}

TEST_F(MarketPatrolTest, TheRankingBeginsWithPlayersOrWithRewards) {
    receive(
        GCRichRankPanelMessage{.funcType = 3, .eliteScore = 50, .ownRank = {.rank = 2, .score = 60}, .ranks = {{.rank = 1, .score = 90}}});
    auto* players = open(JS_Rank{3});
    auto* rewards = open(JS_JiangLiYuLan{3});
    advance(0.5f);
    EXPECT_EQ(cells<RankRow>(players).size(), 1u);
    EXPECT_EQ(cells<RankBand>(rewards).size(), 4u) << "the elite's";
}

// On the practice server
struct MarketPatrolWayTest : PracticeTest {};

TEST_F(MarketPatrolWayTest, ANewPlayerMeetsOneOfEachKindAndSendsOutAPatrol) {
    enter();
    auto* screen = GameTest::open(JSMain{});
    ASSERT_TRUE(comes([&] { return cells<TownSite>(screen).size() == 5; })) << practice.log();
    GameTest::press(cells<TownSite>(screen).at(2)->Img_sign);
    GameTest::press(opened<JSEventCaiQuan>()->Image_QuanBg1);
    ASSERT_TRUE(comes([&] { return cells<TownSite>(screen).size() == 4; })) << practice.log();
    ASSERT_TRUE(comes([] { return isOpen("GlobalBonus"); })) << "what was at stake";
    l_command->destoryModule("GlobalBonus");
    l_command->destoryModule("JSEventCaiQuan");
    advance(0.5f);
    tap(screen->BTN_XunCha1);
    ASSERT_TRUE(comes([] { return isOpen("JS10Bonus"); })) << practice.log();
}

TEST_F(MarketPatrolWayTest, APurchaseWhoseAnswerIsLostIsDone) {
    enter();
    auto* screen = GameTest::open(JSMain{});
    ASSERT_TRUE(comes([&] { return cells<TownSite>(screen).size() == 5; })) << practice.log();
    GameTest::press(cells<TownSite>(screen).at(0)->Img_sign);
    auto* shop = opened<JSEventShop>();
    practice.obey("cut GC_RICH_DISCOVER_EVENT_UPDATE");
    GameTest::press(shop->Button_Buy);
    ASSERT_TRUE(comes([] { return isOpen("Globalyesorno"); })) << practice.log();
    tap(opened<Globalyesorno>()->Button_yes);
    EXPECT_TRUE(comes([&] { return !shop->Button_Buy->isEnabled(); })) << practice.log();
    EXPECT_TRUE(comes([&] { return cells<TownSite>(screen).size() == 4; })) << practice.log();
}

}  // namespace
