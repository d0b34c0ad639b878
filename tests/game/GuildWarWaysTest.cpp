#include "AllianceBattle.ui.h"
#include "AllianceBattleCity.ui.h"
#include "AllianceBattleMain.ui.h"
#include "AllianceBattleSelect.ui.h"
#include "AllianceBattleSet.ui.h"
#include "AllianceBattleSign.ui.h"
#include "AllianceBattleView.ui.h"
#include "BattleResult.ui.h"
#include "BattleView.ui.h"
#include "Globalyesorno.ui.h"
#include "Person.ui.h"
#include "PracticeTest.h"
#include "brimvale/alliance/model/GuildEntrance.h"
#include "brimvale/homemain/model/LoadingView.h"
#include "profile/Profile_Alliance.h"
#include "profile/Profile_AllianceBattle.h"

namespace {

using War = Profile_AllianceBattle;

// A war as its players go through it, also with the connection lost where it hurts most.
struct GuildWarWays : PracticeTest {
    War& war = *l_profile->allianceBattle;

    // Until it is open and can be tapped
    template <class T>
    typename T::Control* opens() {
        comes([] { return isOpen(T::module) && !l_loadingView->isLoading(); });
        comes([] { return false; }, 1);
        return opened<T>();
    }
    void waitFor(War::kAllianceBattleState phase) {
        for (int step = 0; step < 24 && war.getAlliaceBattleState() != phase; ++step) {
            practice.pass(10);
            comes([&] { return war.getAlliaceBattleState() == phase; }, 2);
        }
        ASSERT_EQ(war.getAlliaceBattleState(), phase) << practice.log();
        GuildEntrance::enterWar();
    }
    void comeBack() {
        ASSERT_TRUE(opens<Globalyesorno>()) << practice.log();
        tap(opened<Globalyesorno>()->Button_yes);
        ASSERT_TRUE(comes(isInGame)) << practice.log();
        comes([] { return false; }, 1);
    }
    void attackTheFirst(AllianceBattleSetControl* gate) { tap(cells<AllianceBattleSetCard>(gate).at(0)->Panel_1); }
};

TEST_F(GuildWarWays, AGuildSignsUpPostsGuardsAndStormsAGate) {
    enter();
    GameTest::open("AllianceMainView");
    ASSERT_TRUE(comes([] { return !l_profile->alliance->getGuildMemberList().empty(); }));
    waitFor(War::kApply);
    ASSERT_TRUE(opens<AllianceBattleSign>()) << practice.log();
    tap(opened<AllianceBattleSign>()->Button_sign);
    tap(opened<Globalyesorno>()->Button_yes);
    EXPECT_TRUE(comes([this] { return !war.allianceBattleWarn(); }));

    waitFor(War::kReady);
    EXPECT_FALSE(isOpen("AllianceBattleSign"));
    ASSERT_TRUE(opens<AllianceBattleView>()) << practice.log();
    tap(opened<AllianceBattleView>()->Panel_3);
    ASSERT_TRUE(opens<AllianceBattleSelect>());
    tap(opened<AllianceBattleSelect>()->Btn_OneKey);
    EXPECT_TRUE(comes([this] { return war.getGateInfoByType(War::kFore).defencers.size() == 8; })) << practice.log();

    waitFor(War::kBattle);
    ASSERT_TRUE(opens<AllianceBattleCity>()) << practice.log();
    practice.obey("cut GC_VIEW_GUILD_WAR_DETAIL");
    tap(opened<AllianceBattleCity>()->Node_City2->Image_city2);
    comeBack();
    auto* gates = opened<AllianceBattleMain>();
    ASSERT_TRUE(gates);
    ASSERT_TRUE(comes([&] { return gates->Panel_3->isTouchEnabled(); })) << "they are asked for again";
    tap(gates->Panel_3);
    auto* gate = opens<AllianceBattleSet>();
    ASSERT_TRUE(gate);

    const int attacks = war.guildWarSelfInfo.attackTimes;
    practice.obey("cut GC_BATTLE_VS_INFO");
    attackTheFirst(gate);
    comeBack();
    EXPECT_EQ(war.guildWarSelfInfo.attackTimes, attacks - 1);
    attackTheFirst(gate);
    ASSERT_TRUE(opens<BattleView>()) << practice.log();
    tap(opened<BattleView>()->Btn_skip);
    ASSERT_TRUE(opens<BattleResult>()) << practice.log();
    tap(opened<BattleResult>()->Btn_ok);
    ASSERT_TRUE(comes([&] { return gate->isShown(); }));
    EXPECT_GT(war.guildWarSelfInfo.dailyScore, 0);
}

}  // namespace
