#include "PracticeTest.h"
#include "RankRow.ui.h"
#include "TigerMainView.ui.h"
#include "TigerlRank.ui.h"
#include "profile/Profile_Tiger.h"

namespace {

struct TigerWays : PracticeTest {};

TEST_F(TigerWays, TheBossIsChargedAndTheRankingKnows) {
    enter();
    auto* pass = GameTest::open(TigerMainView{});
    ASSERT_TRUE(comes([&] { return l_profile->tiger->getBossInfo().curHp > 0; })) << practice.log();
    const int health = l_profile->tiger->getBossInfo().curHp;
    press(pass->Boost_[0]->Button_up);
    ASSERT_TRUE(comes([&] { return pass->Boost_[0]->Text_name->getString() == "Drums 1/10"; })) << practice.log();

    press(pass->Button_charge);
    fightOut();
    EXPECT_LT(l_profile->tiger->getBossInfo().curHp, health);
    EXPECT_TRUE(comes([&] { return pass->Text_charges->getString() == "4"; }));

    press(pass->Button_rank);
    auto* ranks = opened<TigerlRank>();
    ASSERT_TRUE(ranks);
    EXPECT_TRUE(comes([&] { return !cells<RankRow>(ranks).empty(); })) << practice.log();
}

}  // namespace
