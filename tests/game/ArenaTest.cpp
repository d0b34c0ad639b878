#include "ArenaMain.ui.h"
#include "GameTest.h"
#include "Player.h"
#include "TestTables.h"
#include "base/Services.h"
#include "brimvale/arena/model/ArenaModel.h"
#include "brimvale/homemain/model/LoadingView.h"
#include "engine/widget/ListView.h"
#include "mvc/framework/Session.h"
#include "profile/Profile.h"
#include "profile/Profile_Arena.h"

struct ArenaTest : GameTest {
    ArenaTest() {
        session.isServerDataSyncDone = true;
        arena = open(ArenaMain{});
    }
    // The player at this rank, and others at those
    void meet(int rank, std::vector<int> ranks) {
        GCArenaInfoMessage info{.selfRankInfo = {.rank = rank, .historyMaxRank = rank}};
        for (const int other : ranks) info.challengeList.push_back({.name = "Nell", .rank = other, .masterTempId = 61002});
        receive(info);
        advance(0.5f);
    }
    std::string shown() const {
        std::string ranks;
        for (const ui::Node* card : arena->neikuang2->getItems())
            ranks += static_cast<const ArenaMainPlayerControl*>(card)->Txt_Rank->getString() + " ";
        return ranks;
    }
    void challenge(size_t place) {
        arena->neikuang2->jumpToLeft();
        tap(static_cast<ArenaMainPlayerControl*>(arena->neikuang2->getItems()[place])->Panel_Hero);
    }
    ArenaMainControl* arena;
};

TEST_F(ArenaTest, ShowsThoseWhomThePlayerMayChallenge) {
    EXPECT_TRUE(sent(CG_ARENA_INFO{}));
    meet(25, {30, 2, 25, 1, 3, 4, 10, 11});
    EXPECT_EQ(shown(), "1 2 3 11 25 30 ");
    EXPECT_EQ(arena->Text_NoRank->getString(), "25");
    EXPECT_EQ(l_profile->arena->rank, 25);
    meet(20, {20, 4, 10});
    EXPECT_EQ(shown(), "4 10 20 ");
    meet(1, {});
    EXPECT_EQ(shown(), "");
}

TEST_F(ArenaTest, AChallengeTakesEnergyAndIsSentOnce) {
    meet(25, {1, 11, 25});
    setRole(RoleProperty::TOKEN, 1);
    challenge(1);
    EXPECT_EQ(floatingText(), "You don't have enough energy.");
    setRole(RoleProperty::TOKEN, 2);
    challenge(0);
    EXPECT_EQ(floatingText(), "The best ten take challenges from the first twenty only.");
    challenge(2);
    challenge(1);
    l_loadingView->removeLoading();
    challenge(1);
    EXPECT_TRUE(sent(CG_CHALLENGE_BATTLE{25, 11}));
    EXPECT_FALSE(sent(CG_CHALLENGE_BATTLE{25, 11}));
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
