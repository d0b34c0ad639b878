#include "AlertTxt.ui.h"
#include "BattleResult.ui.h"
#include "BattleView.ui.h"
#include "GlobalTab.ui.h"
#include "Globalyesorno.ui.h"
#include "Menofwar.tables.h"
#include "Plainsman_LevelInfo.ui.h"
#include "Plainsman_recordList.ui.h"
#include "Plainsmanduanweibianhua.ui.h"
#include "Plainsmanjiangli.ui.h"
#include "Plainsmanrank.ui.h"
#include "PlainsmantainView.ui.h"
#include "PracticeTest.h"
#include "QuestRow.ui.h"
#include "RankRow.ui.h"
#include "base/util/TimeUtil.h"
#include "network/battle.h"
#include "profile/Profile_Battle.h"
#include "profile/Profile_Luanshi.h"

namespace {

struct LadderTest : GameTest {
    PlainsmantainViewControl* const ladder = open(PlainsmantainView{});

    static LuanshiMapEntry enemy(int track, int place) {
        return {track, place, {.charId = 5, .name = "Nell", .firstAtk = 900, .icon = 61001, .quality = 3, .heroTemplateIds = {61001}}, 25};
    }
    void tell(int score, int hp = 3, int repulses = 0) {
        receive(GCLuanshiStatusMessage{.status = 1, .hp = hp});
        receive(GCLuanshiPanelMessage{
            .status = 1, .score = score, .hp = hp, .useRepulseCount = repulses, .selfMap = {enemy(1, 2), enemy(7, 0)}, .battleCount = 3});
    }
};

TEST_F(LadderTest, EnemiesStandInTheirPlacesAndCanBeAttacked) {
    EXPECT_TRUE(sent(CG_LUANSHI_OPEN_PANEL{}));
    tell(100);
    for (int city = 0; city < 9; ++city) EXPECT_EQ(ladder->City_[city]->Node_on->isVisible(), city == 5);
    press(ladder->City_[0]->Image_city1);
    EXPECT_FALSE(isOpen("Plainsman_LevelInfo")) << "nobody is there";
    press(ladder->City_[5]->Image_city1);
    press(opened<Plainsman_LevelInfo>()->Btn_start);
    EXPECT_TRUE(sent(CG_LUANSHI_BATTLE{1, 2}));
    EXPECT_FALSE(isOpen("Plainsman_LevelInfo"));
}

TEST_F(LadderTest, AFallenCityCanDoNothingMore) {
    tell(100, 0, 2);
    press(ladder->City_[5]->Image_city1);
    press(ladder->Button_yijianhusong);
    EXPECT_EQ(floatingText(), l_lang->getText("PlainsmanenemyCityLogic0"));
    EXPECT_FALSE(sent(CG_LUANSHI_REFRESH{}));
    press(ladder->Button_6_Copy_Copy_Copy);
    EXPECT_EQ(floatingText(), l_lang->getText("PlainsmantainViewLogic0")) << "that comes first";

    tell(100, 1, 1);
    press(ladder->Button_6_Copy_Copy_Copy);
    press(opened<Globalyesorno>()->Button_yes);
    EXPECT_TRUE(sent(CG_LUANSHI_REPULSE{}));
}

TEST_F(LadderTest, ANewTierIsToldOnlyWhenItWasReachedHere) {
    l_profile->luanshi->setLocalScore(5000);
    tell(299);
    EXPECT_FALSE(isOpen("Plainsmanduanweibianhua")) << "it was reached elsewhere";
    tell(300);
    auto* change = opened<Plainsmanduanweibianhua>();
    ASSERT_TRUE(change);
    EXPECT_EQ(change->ProjectNode_2->Text_200->getString(), "Nuisance");
    tap(change->Panel_2);
    EXPECT_FALSE(isOpen("Plainsmanduanweibianhua"));
}

TEST_F(LadderTest, ALostFightStrikesTheCityBeforeItsNewStateIsAskedFor) {
    EXPECT_TRUE(sent(CG_LUANSHI_OPEN_PANEL{}));
    tell(100);
    l_profile->luanshi->setAttackHero(true);
    l_profile->luanshi->setBattleStatus(true);
    ladder->update();
    advance(1.1f);
    EXPECT_FALSE(sent(CG_LUANSHI_OPEN_PANEL{}));
    advance(1);
    EXPECT_TRUE(sent(CG_LUANSHI_OPEN_PANEL{}));
    EXPECT_FALSE(l_profile->luanshi->getAtkHeroStatus());
}

TEST_F(LadderTest, WhoFightsWhileTheLadderEndsLeavesItAfterwards) {
    tell(100);
    receive(GCBattleVsInfoMessage{});
    advance(0.1f);
    ASSERT_TRUE(isOpen("BattleView"));
    receive(GCLuanshiStatusMessage{});
    EXPECT_TRUE(isOpen("PlainsmantainView"));
    Profile_Battle::destoryModule();
    advance(0.2f);
    EXPECT_FALSE(isOpen("PlainsmantainView"));
}

TEST_F(LadderTest, WhoHasComeDuringAFightIsSeenAtOnce) {
    tell(100);
    receive(GCBattleVsInfoMessage{});
    advance(0.1f);
    auto next = enemy(1, 2);
    next.luanshiPlayer.name = "Frida";
    receive(GCLuanshiPanelMessage{.status = 1, .score = 120, .hp = 3, .selfMap = {next}});
    Profile_Battle::destoryModule();
    advance(0.2f);
    EXPECT_EQ(ladder->City_[5]->Text_43->getString(), "Frida");
}

// A server may tell only when it is asked, which is a second after a fight.
TEST_F(LadderTest, WhoHasLeftHisPlaceCantBeAttacked) {
    tell(100);
    press(ladder->City_[5]->Image_city1);
    tell(120);
    EXPECT_TRUE(isOpen("Plainsman_LevelInfo"));
    auto next = enemy(1, 2);
    next.luanshiPlayer.charId = 6;
    receive(GCLuanshiPanelMessage{.status = 1, .score = 120, .hp = 3, .selfMap = {next}});
    EXPECT_FALSE(isOpen("Plainsman_LevelInfo"));
}

TEST_F(LadderTest, AllThatIsDueIsTakenTogether) {
    tell(600);
    auto* rewards = open(Plainsmanjiangli{});
    press(rewards->Button_2);
    EXPECT_TRUE(sent(CG_LUANSHI_OPEN_BONUS{1, {1, 2}}));
    receive(GCLuanshiOpenBonusSucceedMessage{1, {1, 2}});
    EXPECT_TRUE(cells<QuestRow>(rewards).at(2)->Img_taken->isVisible()) << "what is taken stands last";
    press(rewards->Button_2);
    EXPECT_EQ(floatingText(), l_lang->getText("PlainsmanjiangliLogic0"));

    press(rewards->Button_quanfu);
    press(rewards->Button_2);
    EXPECT_TRUE(sent(CG_LUANSHI_OPEN_BONUS{2, {2, 3}})) << "nobody has to reach the first tier";
}

TEST_F(LadderTest, TheEndIsShownWhileItIsToCome) {
    const auto isShownWith = [&](int64_t seconds) {
        receive(GCLuanshiStatusMessage{.status = 1, .endTime = (TimeUtil::getNowTimeStamp() + seconds) * 1000, .hp = 3});
        advance(0.6f);
        return ladder->Node_end->isVisible();
    };
    EXPECT_TRUE(isShownWith(100));
    EXPECT_FALSE(isShownWith(-100));
}

TEST_F(LadderTest, TheLogTellsWhoAttackedAndWhoWon) {
    auto* log = open(Plainsman_recordList{});
    receive(GCLuanshiBattleLogMessage{
        .score = 90, .addLogCount = 2, .changeScoreCount = -5, .battleLog = {{"Nell", 300, true, 0, 95}, {"Bob", 0, false, 5, 90}}});
    const auto fights = cells<Plainsman_recordListcell>(log);
    EXPECT_EQ(fights.at(0)->name_txt2->getString(), "You lost to Nell (Nuisance).");
    EXPECT_EQ(fights.at(1)->name_txt2->getString(), "Bob (Newcomer) attacked, and you held your ground.");
    EXPECT_EQ(log->Text_2->getString(), "Fights: 2. You lost a score of 5. Your score: 90");
}

struct LadderWays : PracticeTest {};

TEST_F(LadderWays, AFightIsWonAndRewarded) {
    enter();
    auto* ladder = GameTest::open(PlainsmantainView{});
    ASSERT_TRUE(comes([&] { return ladder->City_[0]->Node_on->isVisible(); })) << practice.log();
    press(ladder->City_[0]->Image_city1);
    press(opened<Plainsman_LevelInfo>()->Btn_start);
    ASSERT_TRUE(comes([] { return isOpen("BattleView"); })) << practice.log();
    press(opened<BattleView>()->Btn_skip);
    ASSERT_TRUE(comes([] { return isOpen("BattleResult"); }));
    advance(0.5f);
    press(opened<BattleResult>()->Btn_ok);
    ASSERT_TRUE(comes([&] { return ladder->Text_jifennum->getString() == "20"; })) << practice.log();

    auto* rewards = GameTest::open(Plainsmanjiangli{});
    practice.obey("cut GC_LUANSHI_OPEN_BONUS_SUCCEED");
    press(cells<QuestRow>(rewards).at(0)->Button_get);
    ASSERT_TRUE(comes([] { return isOpen("Globalyesorno"); })) << practice.log();
    tap(opened<Globalyesorno>()->Button_yes);
    ASSERT_TRUE(comes(isInGame)) << practice.log();
    EXPECT_TRUE(comes([] { return l_profile->luanshi->getDailyBonus() == std::vector{1}; })) << practice.log();
    auto* ranks = GameTest::open(Plainsmanrank{});
    press(cells<GlobalTab>(ranks).at(1)->Button_1);
    EXPECT_TRUE(comes([&] { return cells<RankRow>(ranks).size() > 2; }));
}

}  // namespace
