#include "ArenaMain.ui.h"
#include "ArenaRank.ui.h"
#include "BattleResult.ui.h"
#include "BattleView.ui.h"
#include "Globalbuyanduse.ui.h"
#include "Player.h"
#include "PracticeTest.h"
#include "TestTables.h"
#include "base/Services.h"
#include "brimvale/arena/model/ArenaModel.h"
#include "brimvale/global/model/HeroView.h"
#include "brimvale/homemain/model/LoadingView.h"
#include "engine/text/Text.h"
#include "engine/widget/ListView.h"
#include "mvc/instance/command/Command.h"
#include "network/battle.h"
#include "network/item.h"
#include "network/player.h"
#include "network/shop.h"
#include "profile/Profile.h"
#include "profile/Profile_Arena.h"
#include "profile/Profile_Role.h"

struct ArenaTest : GameTest {
    ArenaTest() { arena = open(ArenaMain{}); }
    // The player at this rank, and others at those
    void meet(int rank, std::vector<int> ranks) {
        GCArenaInfoMessage info{.selfRankInfo = {.rank = rank, .historyMaxRank = rank}};
        for (const int other : ranks) info.challengeList.push_back({.name = "Nell", .rank = other, .masterTempId = 61002});
        receive(info);
        advance(0.5f);
    }
    std::string shown() const {
        std::string ranks;
        for (const auto* card : cells<ArenaMainPlayer>(arena)) ranks += card->Txt_Rank->getString() + " ";
        return ranks;
    }
    void challenge(size_t place) {
        arena->neikuang2->jumpToLeft();
        tap(cells<ArenaMainPlayer>(arena).at(place)->Panel_Hero);
    }
    ArenaMainControl* arena;
};

TEST_F(ArenaTest, ShowsThoseWhomThePlayerMayChallenge) {
    EXPECT_TRUE(sent(CG_ARENA_INFO{}));
    meet(25, {30, 2, 25, 1, 3, 4, 10, 11});
    EXPECT_EQ(shown(), "1 2 3 11 25 30 ");
    for (const auto* card : cells<ArenaMainPlayer>(arena))
        EXPECT_EQ(card->Node_light->getChildren().empty(), std::stoi(card->Txt_Rank->getString()) > 10) << "the ten best stand in a light";
    EXPECT_EQ(arena->Text_NoRank->getString(), "25");
    EXPECT_EQ(l_profile->arena->rank, 25);
    meet(20, {20, 4, 10});
    EXPECT_EQ(shown(), "4 10 20 ");
    meet(1, {});
    EXPECT_EQ(shown(), "");
}

TEST_F(ArenaTest, TheRivalsStayWhereThePlayerLooksAtThem) {
    const std::vector<int> ranks{30, 29, 28, 27, 26, 25, 24, 23, 22, 21};
    meet(25, ranks);
    arena->neikuang2->jumpToLeft();
    meet(25, ranks);
    EXPECT_EQ(arena->neikuang2->getContentOffset().x, 0);
    meet(24, ranks);
    EXPECT_LT(arena->neikuang2->getContentOffset().x, 0) << "he has another rank";

    arena->neikuang2->jumpToLeft();
    open(ArenaRank{23});  // beneath it the list takes its time
    meet(23, ranks);
    meet(23, ranks);
    l_command->destoryModule(ArenaRank::module);
    advance(0.5f);
    EXPECT_LT(arena->neikuang2->getContentOffset().x, 0) << "the server has said it twice";
}

TEST_F(ArenaTest, WhoHasGrownSeesItOnHisCard) {
    EXPECT_TRUE(sent(CG_ARENA_INFO{}));
    receive(GCPropertyChangedStringMessage{.properties = {{Profile_Role::FIRST_ATK, "1C8"}}});
    advance(1);
    EXPECT_TRUE(sent(CG_ARENA_INFO{})) << "there may be others whom he can beat now";
    receive(GCPropertyChangedStringMessage{.properties = {{Profile_Role::FIRST_ATK, "1C8"}}});
    advance(1);
    EXPECT_FALSE(sent(CG_ARENA_INFO{})) << "the server may tell it with each answer";
    meet(25, {11, 25});
    const auto* power = cells<ArenaMainPlayer>(arena).at(1)->Node_Power;
    EXPECT_EQ(dynamic_cast<ui::Text&>(*power->getChildren().at(0)).getString(), "456");
}

TEST_F(ArenaTest, AChallengeTakesEnergyAndIsSentOnce) {
    meet(25, {1, 11, 25});
    setRole(RoleProperty::TOKEN, 1);
    challenge(0);
    EXPECT_EQ(floatingText(), "The best ten take challenges from the first twenty only.");
    EXPECT_FALSE(isOpen("Globalbuyanduse")) << "energy wouldn't help";
    challenge(1);
    EXPECT_TRUE(isOpen("Globalbuyanduse"));
    l_command->destoryModule("Globalbuyanduse");
    advance(0.5f);
    setRole(RoleProperty::TOKEN, 2);
    challenge(2);
    challenge(1);
    l_loadingView->removeLoading();
    challenge(1);
    EXPECT_TRUE(sent(CG_CHALLENGE_BATTLE{25, 11}));
    EXPECT_FALSE(sent(CG_CHALLENGE_BATTLE{25, 11}));
    for (const float wait : {2.2f, 8.f}) {
        advance(wait);
        receive(GCDailyDataInfoMessage{});
        challenge(1);
    }
    EXPECT_TRUE(sent(CG_CHALLENGE_BATTLE{25, 11})) << "the first one won't begin any more";
}

TEST_F(ArenaTest, ANewBestRankIsCelebratedOnce) {
    const auto celebrates = [this](int best) {
        receive(GCArenaInfoMessage{.selfRankInfo = {.rank = 2000, .historyMaxRank = best}});
        const bool shown = isOpen("ArenaRecord");
        advance(4);
        EXPECT_FALSE(isOpen("ArenaRecord")) << "it goes by itself";
        return shown;
    };
    EXPECT_FALSE(celebrates(1200)) << "the first that the client hears of";
    EXPECT_FALSE(celebrates(1100)) << "nothing to speak of";
    EXPECT_TRUE(celebrates(1000));
    EXPECT_FALSE(celebrates(1000));

    receive(GCArenaInfoMessage{.selfRankInfo = {.rank = 2000, .historyMaxRank = 900}});
    EXPECT_TRUE(isOpen("ArenaRecord"));
    tap(arena->Btn_shop);
    EXPECT_TRUE(isOpen("CShopMainView")) << "the buttons beneath can be tapped";
    receive(GCBattleVsInfoMessage{});
    EXPECT_FALSE(isOpen("ArenaRecord")) << "it isn't seen again after the next fight";
}

TEST_F(ArenaTest, AFigureStrikesOnceAndStandsAgain) {
    auto* figure = arena->addChild(new HeroView(61001));
    const auto place = [&] { return figure->getChildren().front()->getPosition().x; };
    figure->run();
    advance(0.1f);
    figure->atk1();
    advance(0.2f);
    EXPECT_LT(place(), -20);
    advance(0.5f);
    EXPECT_EQ(place(), 0);
}

TEST_F(ArenaTest, LeadsToItsShopOnceTheRankIsKnown) {
    open(ArenaMain{.isAutoClose = true});
    EXPECT_FALSE(isOpen("CShopMainView"));
    receive(GCArenaInfoMessage{});
    EXPECT_TRUE(isOpen("CShopMainView"));
    EXPECT_FALSE(isOpen("ArenaMain"));
}

TEST_F(ArenaTest, TheBestAreListedInOrder) {
    auto* rank = open(ArenaRank{25});
    EXPECT_TRUE(sent(CG_TOP_RANK_LIST{}));
    receive(GCTopRankListMessage{.challengeList = {{.name = "Odo", .rank = 2}, {.name = "Nell", .rank = 1, .guildName = "Larks"}}});
    std::string listed;
    for (const auto* row : cells<ArenaRankCell1>(rank))
        listed += row->Text_xm->getString() + " of " + row->Text_lm_juti->getString() + ", ";
    EXPECT_EQ(listed, "Nell of Larks, Odo of no guild, ");
    EXPECT_EQ(rank->Text_mubiao_juti->getString(), "20");
}

TEST_F(ArenaTest, EnergyIsTakenAndBought) {
    constexpr int coffee = 2, goods = 10090;
    auto* panel = open(Globalbuyanduse{});
    EXPECT_FALSE(panel->btn_use1->isEnabled());
    receive(GCItemUpdateMessage{{.bagId = 1, .index = 3, .templateId = coffee, .count = 4}});
    EXPECT_FALSE(panel->btn_use2->isEnabled());
    advance(0.5f);
    tap(panel->btn_use1);
    EXPECT_TRUE(sent(CG_USE_ITEM{1, 3, 0}));
    EXPECT_EQ(panel->Text_cishu->getString(), "5");
    setRole(RoleProperty::GOLDOFGIFT, 1000);
    tap(panel->btn_goumai);
    EXPECT_TRUE(sent(CG_MALL_SHOP_BUY_ITEM{goods, 1}));
    receive(GCMallShopItemUpdateMessage{{{goods, 5}}});
    EXPECT_FALSE(panel->btn_goumai->isEnabled());
}

TEST_F(ArenaTest, RanksHaveTheirWorth) {
    const TestTables tables(R"(
        create table Arena_ArenaRankBonusTemplateVO (key, lowerRank, upperRank, bonusList_bonusCount0);
        insert into Arena_ArenaRankBonusTemplateVO values (1, 1, 1, 300), (2, 2, 10, 200), (3, 10, 50, 100);
        create table Arena_ArenaMaxRankBonusTemplateVO (key, lowerRank, upperRank, bonusList_bonusCount0);
        insert into Arena_ArenaMaxRankBonusTemplateVO values (1, 1, 999, 1), (2, 999, 2000, 5))");
    EXPECT_EQ(ArenaModel::get12RwdCntByRank(10), 200) << "the first row that has the rank";
    EXPECT_EQ(ArenaModel::get12RwdCntByRank(51), 0);
    for (const auto& [rank, target] : std::map<int, int>{{0, 1000}, {1, 1}, {2, 1}, {50, 10}, {51, 1000}})
        EXPECT_EQ(ArenaModel::getTargetRank(rank), target) << rank;
    EXPECT_EQ(ArenaModel::getGoldCnt(998, 1005), 1 + 5 + 5) << "the last row that has the rank, and nothing beyond 1000";
    EXPECT_EQ(ArenaModel::getGoldCnt(7, 7), 0);
}

TEST_F(PracticeTest, WhoWinsInTheArenaTakesTheRank) {
    enter();
    auto* arena = GameTest::open(ArenaMain{});
    const auto hasRank = [&](const char* rank) { return [=] { return arena->Text_NoRank->getString() == rank; }; };
    ASSERT_TRUE(comes(hasRank("2000")));
    advance(0.5f);
    const auto cards = cells<ArenaMainPlayer>(arena);
    tap(cards.at(cards.size() - 2)->Panel_Hero);
    ASSERT_TRUE(comes([] { return isOpen("BattleView"); }));
    tap(opened<BattleView>()->Btn_skip);
    ASSERT_TRUE(comes([] { return isOpen("BattleResult"); }));
    advance(0.5f);
    tap(opened<BattleResult>()->Btn_ok);
    EXPECT_TRUE(comes(hasRank("1900")));
    EXPECT_FALSE(isOpen("BattleResult"));
}
