#include "ASGroupon_Rank.ui.h"
#include "ActSBkfjs.ui.h"
#include "BabelJNMJ.ui.h"
#include "CounsellorListNone.ui.h"
#include "CwarKingRank.ui.h"
#include "GlobalTab.ui.h"
#include "Globalbuycishu.ui.h"
#include "Kh_main.ui.h"
#include "Player.h"
#include "PlayerRankView.ui.h"
#include "PracticeTest.h"
#include "Price.ui.h"
#include "RankRow.ui.h"
#include "Rewards.ui.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "mvc/instance/command/Command.h"
#include "network/kingcraft.h"
#include "network/rankHall.h"
#include "network/team.h"
#include "network/tower.h"
#include "profile/Profile_Babel.h"
#include "profile/Profile_Breach.h"
#include "profile/Profile_Character.h"
#include "profile/Profile_KingHall.h"

namespace {

struct RankScreensTest : GameTest {
    static RankRowControl* row(ui::Node* screen, int place) { return cells<RankRow>(screen).at(place); }
    static void turnTo(ui::Node* screen, int page) { press(cells<GlobalTab>(screen).at(page - 1)->Button_1); }
};

TEST_F(RankScreensTest, ARankingHasItsPagesAndWhatTheyEarn) {
    setSwitches({kSysFuncTypeSwitch::KING_CRAFT});
    setOpenFuncs({kGameFuncType::kKing});
    auto* ranking = open(KingRankView{});
    EXPECT_TRUE(sent(CG_KINGCRAFT_OPEN_PANEL{}));
    EXPECT_TRUE(sent(CG_KINGCRAFT_RANK_LIST{1}));
    const GCKingcraftRankListMessage lists{.crossRankList = {{.charId = 7, .rank = 1, .rankValue = 90, .name = "Nell"}},
                                           .localRankList = {{.charId = 8, .rank = 1, .rankValue = 30, .name = "Hob"}}};
    receive(GCKingcraftOpenPanelMessage{.localServerRank = 12, .crossServerRank = 340});
    receive(lists);
    EXPECT_EQ(row(ranking, 0)->Text_name->getString(), "Hob");
    EXPECT_EQ(ranking->Text_own->getString(), "12");
    EXPECT_FALSE(row(ranking, 0)->Row_rewards->isVisible());

    turnTo(ranking, 2);
    EXPECT_TRUE(sent(CG_KINGCRAFT_RANK_LIST{2}));
    receive(lists);
    EXPECT_EQ(row(ranking, 0)->Text_value1->getString(), "90");
    EXPECT_EQ(ranking->Text_own->getString(), "340");
    EXPECT_TRUE(row(ranking, 0)->Row_rewards->isVisible());
}

TEST_F(RankScreensTest, PlayersAreRankedByLevelAndByPower) {
    auto* ranking = open(PlayerRankView{});
    EXPECT_TRUE(sent(CG_PLAYER_RANK{1}));
    receive(GCPlayerRankMessage{1, {.rank = 4}, {{.rank = 1, .character = {.name = "Nell"}, .value = 80}}});
    EXPECT_EQ(row(ranking, 0)->Text_value1->getString(), "80");
    EXPECT_EQ(ranking->Text_own->getString(), "4");
    turnTo(ranking, 2);
    EXPECT_TRUE(sent(CG_PLAYER_RANK{2}));
    receive(GCPlayerRankMessage{2, {}, {}});
    EXPECT_TRUE(ranking->Node_none->isVisible());
}

TEST_F(RankScreensTest, TeamsEarnTitlesAndRewards) {
    setRole(RoleProperty::CROSS_TEAM_HONOR, 25000);
    auto* ranking = open(ASGroupon_Rank{1});
    EXPECT_TRUE(sent(CG_REQUEST_CROSS_TEAM_RANK{0}));
    receive(GCCrossTeamRankListMessage{
        0, 2, {{.name = "Nell", .icon = 61001, .crossTeamHonor = 40000}, {.name = "Me", .icon = 61001, .crossTeamHonor = 25000}}});
    receive(GCCrossTeamRankListMessage{1, 9, {}});
    EXPECT_EQ(row(ranking, 0)->Text_note->getString(), "Six boots, one step");
    EXPECT_EQ(row(ranking, 1)->Text_note->getString(), "One heart");
    EXPECT_EQ(ranking->Text_own->getString(), "2");
    EXPECT_EQ(ranking->Text_ownTitle->getString(), "One heart");
    turnTo(ranking, 2);
    EXPECT_EQ(cells<TeamTitleRow>(ranking).at(1)->Text_name->getString(), "One heart");
    turnTo(ranking, 3);
    EXPECT_FALSE(cells<RankBand>(ranking).empty());
}

TEST_F(RankScreensTest, MoreRewardsOfTeamsCostMoreAndMore) {
    const auto tellLeft = [&](int left) {
        receive(GCDailyDataInfoMessage{{{DailyCounter::BREACH_BONUS_TIMES, left, 5}, {DailyCounter::GBR_BONUS_BUY_TIMES, 5, 5}}});
    };
    setRole(RoleProperty::GOLDOFGIFT, 120);
    tellLeft(4);
    l_profile->breach->createBreachBuyTimes();
    auto* purchase = opened<BreachBuyTimes>();
    EXPECT_EQ(purchase->Node_price->Text_cost1->getString(), "50");
    press(purchase->Button_yes);
    EXPECT_TRUE(sent(CG_BUY_TEAM_BONUS_TIMES{1, 1}));
    tellLeft(0);
    l_profile->breach->createBreachBuyTimes();
    EXPECT_TRUE(isOpen("GlobalVipCount"));
    Profile_Babel::GBRBuyBonusTimes();
    press(opened<GBRBuyTimes>()->Button_yes);
    EXPECT_TRUE(sent(CG_BUY_TEAM_BONUS_TIMES{2, 1}));
}

TEST_F(RankScreensTest, ASpyTellsWhatHeHasSeen) {
    receive(GCTowerLevelInfoMessage{.spys = {0, 3}});
    receive(GCTowerLevelInfoMessage{.spys = {0, 4}});
    auto* report = opened<BabelJNMJ>();
    EXPECT_EQ(report->Text_choice->getString(), "He was behind door 2.");
    EXPECT_EQ(report->Text_report->getString(), "A merchant. He has the good candles.");
    press(report->Btn_close);
    EXPECT_FALSE(isOpen("BabelJNMJ"));
}

// Whatever is guessed, its ranking opens and fills.
TEST_F(PracticeTest, EachGuessLeadsToItsRanking) {
    enter();
    auto* hall = GameTest::open(Kh_main{});
    ASSERT_TRUE(comes([&] { return !cells<Kh_mainCell1>(hall).empty(); })) << practice.log();
    const auto sees = [&](int guess, const char* module) {
        auto panel = l_profile->kinghall->getKingPanelInfo();
        panel.rankGuessType = guess;
        l_framework->messageHandout(GC_OPEN_RANK_GUESS_PANEL, &panel);
        advance(0.1f);
        tap(cells<Kh_mainCell1>(hall).at(0)->Button_rank);
        EXPECT_TRUE(comes([&] { return isOpen(module) && !cells<RankRow>(l_command->getModuleByName(module)).empty(); }))
            << module << practice.log();
        l_command->destoryModule(module);
    };
    sees(1, BreachRank::module);
    sees(2, AssaultRank::module);
    sees(4, KingRankView::module);
    sees(5, BabelRankView::module);
    sees(6, HolyanimalsRankView::module);
    sees(7, ASGroupon_Rank::module);
    sees(8, AdvancedImageRankView::module);

    send(CG_WORLD_KING_BONUS{});
    EXPECT_TRUE(comes([&] { return isOpen("CwarKingRank") && cells<RankRow>(opened<CwarKingRank>()).size() > 2; })) << practice.log();
}

TEST_F(PracticeTest, TheRaceLeadsToTheBestPlayers) {
    enter();
    tap(GameTest::open(ActSBkfjs{})->Button_1);
    ASSERT_TRUE(isOpen("PlayerRankView")) << floatingText();
    EXPECT_TRUE(comes([] { return !cells<RankRow>(opened<PlayerRankView>()).empty(); })) << practice.log();
}

TEST_F(PracticeTest, MoreRewardsOfTeamsCostWhatTheDialogSays) {
    enter();
    const auto& role = *l_profile->role;
    const int64_t gold = role.getGold();
    const int rewards = role.getBreachBonuseCount();
    l_profile->breach->createBreachBuyTimes();
    auto* purchase = opened<BreachBuyTimes>();
    const int price = std::stoi(purchase->Node_price->Text_cost1->getString());
    tap(purchase->Button_yes);
    EXPECT_TRUE(comes([&] { return role.getBreachBonuseCount() == rewards + 1 && role.getGold() == gold - price; })) << practice.log();
}

}  // namespace
