#include "GameTest.h"
#include "Player.h"
#include "base/Services.h"
#include "brimvale/enum/kGameFuncOpenCondition.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "mvc/framework/SignalListener.h"
#include "network/system.h"
#include "profile/Profile.h"
#include "profile/Profile_Camp.h"
#include "profile/Profile_Character.h"
#include "profile/Profile_Crusade.h"
#include "profile/Profile_DailyRaid.h"
#include "profile/Profile_Dnew.h"
#include "profile/Profile_Famous.h"
#include "profile/Profile_GetPass.h"
#include "profile/Profile_Kingdom.h"

// The smaller modes in which the player fights against the game.
struct RaidModesTest : GameTest, SignalListener {
    void openMode(int function, int systemSwitch) {
        receive(GCGameFuncListMessage{{{.id = function, .conditions = {{1, kGameFuncOpenCondition::kDefaultOpen}}}}});
        receive(GCSystemFuncChangeMessage{.funcIndex = systemSwitch, .funcOpen = 1});
    }
};

TEST_F(RaidModesTest, ARunThroughThePeerlessStages) {
    const auto& run = *l_profile->kingdom;
    std::vector<bool> renewals;
    on(g_signal_ON_DATE_UPDATE_KINGDOM_VIEW, [&](const KingdomUpdate& update) { renewals.push_back(update.renew); });
    EXPECT_EQ(run.getToFightLevel(), 1);

    receive(GCAttackKingdomSuccessMessage{.star = 2, .maxRaidId = 1, .curStar = 2, .useableStar = 2, .status = Profile_Kingdom::CHOICE});
    receive(GCAttackKingdomSuccessMessage{.star = 3, .maxRaidId = 1});
    EXPECT_EQ(run.getRaidStar(1), 3);
    EXPECT_EQ(run.getInfo().curRaids.size(), 1);
    receive(GCAllKingdomPropsMessage{5, {{101, 1}}});
    receive(GCKingdomFinishBonusMessage{.showPrice = 100, .realPrice = 50});
    EXPECT_EQ(run.getInfo().useableStar, 5);
    EXPECT_EQ(run.getInfo().realPrice, 50);
    receive(GCKingdomInfoMessage{.maxRaidId = 7, .maxUninterrCount = 9});
    EXPECT_EQ(run.getToFightLevel(), 8);
    EXPECT_EQ(run.getRaidStar(1), 0) << "another run";
    EXPECT_EQ(renewals, (std::vector{false, false, false, false, true}));

    int won = 0;
    on(g_signal_GC_START_THREE_KINGDOM_SWEEP,
       [&](const GCStartThreeKingdomSweepMessage& sweep) { won = static_cast<int>(sweep.bonus.size()); });
    receive(GCStartThreeKingdomSweepMessage{{{}, {}}});
    EXPECT_EQ(won, 2);
}

TEST_F(RaidModesTest, FamousGeneralsHaveABoxForEachChapter) {
    const auto& famous = *l_profile->famous;
    const auto chapter = [](int id, int fourth, int boxBonusStatus) -> FamousChapterState {
        return {
            .id = id, .passState = fourth, .boxBonusStatus = boxBonusStatus, .raids = {{1001, 2}, {1002, 2}, {1003, 2}, {1004, fourth}}};
    };
    receive(GCFamousRaidDataMessage{{chapter(1, 2, 1), chapter(2, 1, 0), chapter(4, 1, 0)}});
    EXPECT_EQ(famous.getBPassLevel(), 3);
    EXPECT_EQ(famous.getChaptersLenth(), 2);
    EXPECT_EQ(famous.getSPassLevel(), 4);
    EXPECT_EQ(famous.checkChapterGiftState(1), PassBox::TAKEN);
    EXPECT_EQ(famous.checkChapterGiftState(2), PassBox::LOCKED);
    EXPECT_EQ(famous.checkChapterGiftState(3), PassBox::LOCKED);
    EXPECT_FALSE(famous.checkHasBonusAll());
    receive(GCFamousChapterInfoMessage{chapter(2, 2, 0)});
    EXPECT_EQ(famous.checkChapterGiftState(2), PassBox::READY);
    EXPECT_TRUE(famous.checkHasBonusAll());
    receive(GCFamousRaidInfoMessage{{1004, 1}});
    EXPECT_EQ(famous.getSubChapterStateDataById(1, 1004)->status, 1);
    EXPECT_FALSE(famous.getSubChapterStateDataById(3, 1004));

    l_profile->clear();
    EXPECT_FALSE(famous.checkHasBonusAll());
    receive(GCDailyDataInfoMessage{{{DailyCounter::FAMOUS_ATTACK_COUNT, 1, 5}}});
    EXPECT_TRUE(famous.checkHasBonusAll()) << "there are fights left";

    EXPECT_EQ(famous.getPreChapterDataById(2, 2003), 2002);
    EXPECT_EQ(famous.getPreChapterDataById(2, 1003), 0);
    EXPECT_EQ(famous.getBossRaidInfo(3), 3);
    EXPECT_EQ(famous.getBossRaidInfo(99), 0);
    for (const auto& gift : famous.getNormalGifts(1001)) EXPECT_GT(gift.type, 0);
}

TEST_F(RaidModesTest, DailyRaidsFollowTheLevel) {
    const auto& raids = *l_profile->dailyRaid;
    setRole(Profile_Role::LEVEL, 25);
    EXPECT_EQ(raids.getLimitDailyList(), (std::vector{1, 2}));
    EXPECT_EQ(raids.getDailyRaidRewardList().at(1).maxCount, 15000);
    setRole(Profile_Role::LEVEL, 41);
    EXPECT_EQ(raids.getLimitDailyList(), (std::vector{1, 2, 3, 4}));
    EXPECT_EQ(raids.getDailyRaidRewardList().at(1).baseCount, 15000);
    setRole(Profile_Role::LEVEL, 1000);
    EXPECT_TRUE(raids.getDailyRaidRewardList().empty()) << "no reward is for such heroes";
}

TEST_F(RaidModesTest, ARaidOfTheWeekdayWaitsUntilItIsWon) {
    const auto& raids = *l_profile->dnew;
    setRole(Profile_Role::LEVEL, 20);
    EXPECT_FALSE(raids.isShowDailyRaidWarn());
    receive(GCDailyNewRaidStateMessage{{1, 4, 99}, {4}});
    EXPECT_TRUE(raids.isShowDailyRaidWarn());
    receive(GCDailyNewRaidStateMessage{{1, 4, 99}, {4, 1}});
    EXPECT_FALSE(raids.isShowDailyRaidWarn()) << "there is no raid 99";
    setRole(Profile_Role::LEVEL, 19);
    receive(GCDailyNewRaidStateMessage{{1}, {}});
    EXPECT_FALSE(raids.isShowDailyRaidWarn()) << "the player is too weak";
}

TEST_F(RaidModesTest, TheCampIsLeftThroughItsLastRow) {
    const auto& camp = *l_profile->camp;
    EXPECT_FALSE(camp.checkHasWard());
    EXPECT_EQ(camp.getMaxPassPointTemplateId(), -1);

    using Point = Profile_Camp::CampPointEntry;
    const auto panel = [&](std::vector<Point> points) { receive(GCOpenCampPanelMessage{7, 600, 3, points}); };
    panel({{.pointTemplateId = 7301, .status = 3}, {.pointTemplateId = 7101, .status = 1}, {.pointTemplateId = 7402, .status = 1}});
    EXPECT_FALSE(camp.checkCanPassCurBigLev());
    EXPECT_EQ(camp.getMaxPassPointTemplateId(), 7402);
    EXPECT_EQ(camp.getMaxVerticalId(), 4);
    panel({{.pointTemplateId = 7403, .status = 3}});
    EXPECT_TRUE(camp.checkCanPassCurBigLev());
    EXPECT_FALSE(camp.getCampLevelInfoById(7101)) << "it is gone";
    for (const auto& [index, point] : {std::pair{1, 7101}, {3, 7103}, {4, 7201}, {12, 7403}})
        EXPECT_EQ(camp.getPointTemplateIdByIndex(index), point);

    EXPECT_TRUE(camp.checkHasWard());
    receive(GCReceiveCheckPointBonusMessage{-1});
    EXPECT_FALSE(camp.checkHasWard());

    openMode(kGameFuncType::kCamp, kSysFuncTypeSwitch::CAMP);
    EXPECT_FALSE(camp.checkIsShowFastPath());
    receive(GCDailyDataInfoMessage{{{DailyCounter::CAMP_RESET_TIMES, 1, 1}}});
    EXPECT_TRUE(camp.checkIsShowFastPath());
    EXPECT_EQ(camp.getDropGroupItemListInfo(1001).size(), 3);
}

TEST_F(RaidModesTest, TheCrusadeRewardsAllStarsTogether) {
    const auto& crusade = *l_profile->crusade;
    EXPECT_EQ(crusade.getStarJiangLiList(), (std::vector{1, 2, 3, 4, 5, 6}));
    const auto panel = [&](std::vector<int> received) {
        receive(GCCrusadePanelMessage{{{1, 12, {1, 0}, {{101, 3}}}, {2, 8, {0}, {{201, 2}}}}, received});
    };
    panel({2});
    EXPECT_TRUE(crusade.setStarRewarWarn());
    EXPECT_FALSE(crusade.allWarnForCrusade()) << "the crusade is closed";
    openMode(kGameFuncType::kZhengTaoSiFang, kSysFuncTypeSwitch::ZHENG_TAO_SIFANG);
    EXPECT_TRUE(crusade.allWarnForCrusade());
    panel({2, 1});
    EXPECT_FALSE(crusade.allWarnForCrusade());
    EXPECT_EQ(crusade.getStarJiangLiList(), (std::vector{3, 4, 5, 6, 2, 1}));
    EXPECT_EQ(crusade.getStarNumByNpcId(201), 2);
    EXPECT_EQ(crusade.getStarNumByNpcId(999), 0);
    EXPECT_EQ(crusade.getBoxBonusStateByChapter(1), (std::vector{1, 0}));
    EXPECT_TRUE(crusade.getBoxBonusStateByChapter(99).empty());
    receive(GCDailyDataInfoMessage{{{DailyCounter::CURSADE_FIGHT_TIMES, 2, 5}}});
    EXPECT_TRUE(crusade.allWarnForCrusade());
}

TEST_F(RaidModesTest, OvercomingTellsOfOneChapterAtATime) {
    const auto& overcoming = *l_profile->getPass;
    receive(GCOvercomeChapterInfoMessage{{{.chapterId = 1, .openState = 1}, {.chapterId = 2, .passBoxState = 1}}});
    EXPECT_TRUE(overcoming.checkGatPassBtnWarnIsShow());
    EXPECT_FALSE(overcoming.checkChapterBtnWarnByChapter(1));
    EXPECT_EQ(overcoming.getChapterInfoByCharpterId(3).chapterId, 3);

    receive(GCOvercomeRaidsInfoMessage{1, {{{1, 2}}, {}}});
    EXPECT_EQ(overcoming.getRaidInfoByRaidId(101)->drawedStarBonus.size(), 2);
    receive(GCOvercomeRaidsInfoMessage{2, {10, {{1}}}});
    EXPECT_EQ(overcoming.getAllRaidInfos().size(), 8) << "there are no more stages than that";
    EXPECT_FALSE(overcoming.getRaidInfoByRaidId(101));
}
