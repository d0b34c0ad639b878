#include "GameTest.h"
#include "Player.h"
#include "brimvale/battle/model/ARModel.h"
#include "brimvale/enum/kBattleSmallType.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "engine/scene/Director.h"
#include "mvc/framework/SignalListener.h"
#include "network/battle.h"
#include "profile/DailyCounter.h"
#include "profile/Profile.h"
#include "profile/Profile_GSWS.h"
#include "profile/Profile_Luanshi.h"
#include "profile/Profile_Match.h"
#include "profile/Profile_MixBattle.h"

// The dan ladder, the ladder of troubled times, the challenge platforms and the melee of guilds
struct LadderTest : GameTest, SignalListener {
    Profile_GSWS& dans = *l_profile->gsws;
    Profile_Luanshi& cities = *l_profile->luanshi;
    Profile_Match& platforms = *l_profile->Match;
    Profile_MixBattle& melee = *l_profile->mixBattle;

    LadderTest() {
        setSwitches({kSysFuncTypeSwitch::GSWS, kSysFuncTypeSwitch::LUAN_SHI, kSysFuncTypeSwitch::LEITAI});
        setOpenFuncs({kGameFuncType::kGSWS, kGameFuncType::kLuanShiYingJie, kGameFuncType::kLeiTai});
    }
};

TEST_F(LadderTest, TheDanLadderIsOpenWhenTheServerSaysSo) {
    EXPECT_FALSE(dans.getGswsActionOpen());
    receive(GCCountryUnparalleledStatusMessage{.status = 1});
    EXPECT_TRUE(dans.getGswsActionOpen());
    receive(GCCountryUnparalleledStatusMessage{.status = 255});
    EXPECT_FALSE(dans.getGswsActionOpen());

    receive(GCCountryUnparalleledRankMessage{0, {{.charId = 1}}});
    receive(GCCountryUnparalleledRankMessage{1, {{.charId = 2}}});
    EXPECT_EQ(dans.getDanRankData().at(0).charId, 1);
    EXPECT_EQ(dans.getKuaRankData().at(0).charId, 2);
}

TEST_F(LadderTest, ThePlatformsRememberWhoHeldThem) {
    const auto look = [this](int stage, const char* name) {
        receive(GCResponseLeitaiInfoMessage{.stageInfo = {.templateId = stage}, .roleInfo = {.name = name, .quality = 4}});
    };
    EXPECT_EQ(platforms.returnLeizhuInfoById(101), nullptr);
    look(101, "Ann");
    look(101, "");
    EXPECT_EQ(platforms.returnLeizhuInfoById(101)->name, "Ann");
    platforms.setEveryLeizhuInfo(101);
    EXPECT_EQ(platforms.returnLeizhuInfoById(101)->name, "");

    receive(GCLeitaiPanelMessage{.extraInfo = R"({"myStage": 102})"});
    receive(GCLeitaiPanelMessage{.extraInfo = "nonsense"});
    EXPECT_EQ(platforms.getLeiTaiId(), 102);
    receive(GCDailyDataInfoMessage{{{DailyCounter::LEI_TAI_CHALLENGE_TIMES, 1, 5}}});
    EXPECT_TRUE(platforms.getRewardTimes());
    setSwitches({});
    EXPECT_FALSE(platforms.getRewardTimes());
}

TEST_F(LadderTest, BoxesOfTroubledTimesCanBeOpenedOnce) {
    receive(GCLuanshiRankMessage{.score = 900});
    EXPECT_EQ(cities.getLuanShiPanelData().score, 0);
    EXPECT_FALSE(cities.rewardWarn()) << "nobody knows yet which are open";
    receive(GCLuanshiPanelMessage{.score = 299, .battleCount = 3, .gotDayBox = {1}});
    EXPECT_FALSE(cities.setDanWarn()) << "the first dan has no box";
    EXPECT_TRUE(cities.setDailyBonusWarn());
    cities.setBonusType1({1, 2});
    EXPECT_EQ(cities.getDailyBonus(), (std::vector{1, 2}));
    EXPECT_FALSE(cities.rewardWarn());
    receive(GCLuanshiBattleLogMessage{.score = 300});
    EXPECT_TRUE(cities.rewardWarn());

    receive(GCLuanshiStatusMessage{.status = 1, .hp = 0});
    EXPECT_TRUE(cities.isFuncOpen());
    EXPECT_FALSE(cities.getLuanShiStatus()) << "the city has fallen";
}

TEST_F(LadderTest, TheLadderHearsOnlyOfItsOwnFights) {
    cities.setEnermyData({.name = "Ben"});
    receive(GCBattleResultMessage{.battleSmallType = kBattleSmallType::PVP_ARENA, .victoryType = 1});
    EXPECT_FALSE(cities.getBattleStasus());
    receive(GCLuanshiPanelMessage{.score = 20});  // may come first
    receive(GCBattleResultMessage{.battleSmallType = kBattleSmallType::kLuanshi, .victoryType = 1});
    EXPECT_TRUE(cities.getBattleStasus() && cities.getBatteResult());
}

TEST_F(LadderTest, ANewPhaseOfTheMeleeHasANewPanel) {
    receive(GCCrossBigRangeBattleStatusMessage{.status = 2});
    EXPECT_TRUE(sent(CG_CROSS_BIG_RANGE_BATTLE_PANEL{}));
    EXPECT_EQ(melee.getPanelData().status, 2);
    receive(GCCrossBigRangeBattleStatusMessage{.status = 0});
    EXPECT_FALSE(sent(CG_CROSS_BIG_RANGE_BATTLE_PANEL{}));
    EXPECT_EQ(melee.getActionStatus(), 0);
}

TEST_F(LadderTest, TheNextPlayerStartsAnew) {
    receive(GCCountryUnparalleledStatusMessage{.status = 1});
    receive(GCCountryUnparalleledPanelMessage{.dan = 2, .groupInfos = {{.charId = 5}}});
    receive(GCLeitaiPanelMessage{.extraInfo = R"({"myStage": 102})"});
    receive(GCLuanshiStatusMessage{.status = 1, .hp = 3});
    receive(GCLuanshiPanelMessage{.score = 900, .battleCount = 3});
    receive(GCCrossBigRangeBattlePanelMessage{.status = 2, .signStatus = 1});
    l_profile->clear();
    EXPECT_FALSE(dans.getGswsActionOpen());
    EXPECT_TRUE(dans.getGroupInfo().empty());
    EXPECT_EQ(platforms.getLeiTaiId(), 0);
    EXPECT_FALSE(cities.isFuncOpen());
    EXPECT_FALSE(cities.rewardWarn());
    EXPECT_EQ(melee.getPanelData().signStatus, 0);
}

TEST_F(LadderTest, AFightIsAnnouncedAndNobodyTapsMeanwhile) {
    auto* node = ui::director().runningScene()->addChild(new ui::Node);
    Profile_GSWS::addBattleStart(node, 2);
    ASSERT_EQ(node->getChildren().size(), 1u);
    EXPECT_TRUE(node->getChildren()[0]->isHit({5, 5}));
    advance(0.6f);
    EXPECT_FALSE(node->getChildren().empty());
    advance(0.2f);
    EXPECT_TRUE(node->getChildren().empty());
}
