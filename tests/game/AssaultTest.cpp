#include "GameTest.h"
#include "Player.h"
#include "base/Services.h"
#include "brimvale/enum/kBattleSmallType.h"
#include "brimvale/enum/kGameFuncOpenCondition.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "mvc/framework/SignalListener.h"
#include "network/battle.h"
#include "network/item.h"
#include "network/system.h"
#include "profile/Profile.h"
#include "profile/Profile_Assault.h"
#include "profile/Profile_AssaultExt.h"
#include "profile/Profile_Character.h"

struct AssaultTest : GameTest, SignalListener {
    Profile_Assault& charge = *l_profile->assault;
    Profile_AssaultExt& engagement = *l_profile->assaultext;

    void openModes() {
        GCGameFuncListMessage list;
        for (const int id : {kGameFuncType::kAssault, kGameFuncType::kXiangFan})
            list.funcs.push_back({.id = id, .conditions = {{1, kGameFuncOpenCondition::kDefaultOpen}}});
        receive(list);
        for (const int mode : {kSysFuncTypeSwitch::ASSAULT, kSysFuncTypeSwitch::XIANGFANGZHIZHAN})
            receive(GCSystemFuncChangeMessage{.funcIndex = mode, .funcOpen = 1});
    }
};

TEST_F(AssaultTest, AChapterOpensWhenAllBeforeIsPassed) {
    EXPECT_TRUE(charge.isChapterOpen(1));
    receive(GCChongfengxianzhenPanelMessage{
        .totalStarsCount = 12, .stageInfo = {{101, true, 3}, {102, true, 0}, {201, false, 0}, {99, true, 0}}, .starRewardId = {2}});
    EXPECT_TRUE(charge.isChapterOpen(2));
    EXPECT_FALSE(charge.isChapterOpen(3));
    EXPECT_FALSE(charge.isChapterOpen(4)) << "nothing is known of chapter 3";
    EXPECT_EQ(charge.getMaxCanAtkChapter(), 102);
    EXPECT_EQ(charge.getLevelParticularsByChapter(1).at(2).templateId, 102);
    EXPECT_EQ(charge.getJiangLiList(), (std::vector{1, 3, 4, 5, 6, 2}));

    EXPECT_FALSE(charge.allWarnForZhengZhan()) << "the mode is closed";
    openModes();
    EXPECT_TRUE(charge.setStarRewarWarn());
    receive(GCChongfengxianzhenPanelMessage{.totalStarsCount = 12, .starRewardId = {2, 1}});
    EXPECT_FALSE(charge.allWarnForZhengZhan());
}

TEST_F(AssaultTest, TheWorkshopMakesItemsOfPieces) {
    openModes();
    receive(GCChongfengxianzhenCountBagInfoMessage{{{1, 6}, {8, 1}}});
    EXPECT_FALSE(charge.setWorkFangWarn());
    receive(GCChongfengxianzhenCountBagInfoMessage{{{1, 6}, {8, 2}}});
    EXPECT_TRUE(charge.setWorkFangWarn());
    EXPECT_TRUE(charge.setWorkButtonWarn(1));
    EXPECT_FALSE(charge.setWorkButtonWarn(99));

    receive(GCChongfengxianzhenReturnDonateInfoMessage{{{.chipId = 8, .receivedUUID = 5}}});
    EXPECT_FALSE(charge.setfriendWarn()) << "nothing can be given any more today";
    receive(GCDailyDataInfoMessage{{{DailyCounter::CHONGFENG_DONATE_TIMES, 1, 5}}});
    EXPECT_TRUE(charge.setfriendWarn());

    receive(GCChongfengxianzhenUsefulItemsMessage{{{1, 101}, {2, 102}}});
    receive(GCChongfengxianzhenUsefulItemsMessage{{{2, 0}}});
    EXPECT_EQ(charge.getChooseItemList(), (std::map<int, int>{{1, 101}, {2, 0}}));
}

TEST_F(AssaultTest, ARunRemembersHealthAndDefenders) {
    const BattleSide player{.battleUnits = {{.hpMax = 2000000000}, {.hpMax = 2000000000}}}, enemy{.battleUnits = {{.hpMax = 70}}};
    receive(GCChongfengxianzhenCurrentPositionMessage{.index = 2, .extraInfo = R"({"battleType": 3})"});
    EXPECT_EQ(charge.getPlayerPos().position * 10 + charge.getPlayerPos().battleType, 33);
    receive(GCBattleVsInfoMessage{.battleType = kBattleSmallType::kAssault, .attackerAndDefender = {player, enemy}});
    EXPECT_EQ(charge.getTotalHp(3).player, 4000000000);
    EXPECT_EQ(charge.getEncounterCurHps(3).enemy, 70);
    EXPECT_EQ(charge.getEncounterCurHps(4).enemy, 100) << "in percent, as long as nobody has seen it";
    charge.setEncounterCurHps({5, 6}, {0});
    receive(GCBattleVsInfoMessage{.battleType = kBattleSmallType::PVP_ARENA, .attackerAndDefender = {player, enemy}});
    EXPECT_EQ(charge.getEncounterCurHps(3).player, 11);
    EXPECT_EQ(charge.getTotalHp(3).enemy, 70);

    charge.setNowCurrentLevel(101);
    charge.setNPCLifeState(2, true);
    charge.setNPCLifeState(4, true);
    EXPECT_TRUE(charge.getIsKillAllDef());
    charge.setNPCLifeState(1, true);
    EXPECT_FALSE(charge.getIsKillAllDef());

    charge.setisGameScene(true);
    charge.initMigicBuyCount({{{2, 31}, 1}});
    receive(GCGainItemPopupMessage{{{2, 31, 4}}});
    receive(GCGainItemPopupMessage{{{2, 32, 4}}});
    EXPECT_EQ(charge.getMigicBuyCount(), (Profile_Assault::BuyCounts{{{2, 31}, 5}}));

    charge.ASSAULTBATTLETYPE = Profile_Assault::xiangfan;
    charge.clearBattleInfo();
    EXPECT_EQ(charge.getEncounterCurHps(3).player, 100);
    charge.accordQuit();
    EXPECT_TRUE(sent(CG_QUIT_XIANGFAN_DECISIVE_ENGAGEMENT{}));
    l_profile->clear();
    charge.accordQuit();
    EXPECT_TRUE(sent(CG_CHONGFENGXIANZHEN_CHALLENGE_QUIT{}));
}

TEST_F(AssaultTest, MoreChallengesBecomeDearer) {
    receive(GCDailyDataInfoMessage{{{DailyCounter::CHONG_FENG_BUY_CHALLENGE_TIMES, 9, 10}}});
    EXPECT_EQ(charge.getBuyAtkCost(0, false), 0);
    EXPECT_EQ(charge.getBuyAtkCost(2, false), 150);
    EXPECT_EQ(charge.getBuyAtkCost(2, true), 100);
}

TEST_F(AssaultTest, RoadblocksArePassedAtDifficulties) {
    std::vector<int> told;
    for (const auto signal : {g_signal_UPDATE_DIFFICULT, g_signal_UPDATE_XINGFAN_PANEL_INFO})
        on(signal, [&](auto& progress) { told.push_back(progress.passId); });
    receive(GCOpenXiangfanDecisiveEngagementMessage{1, {{101, 1}, {302, 2}, {401, 0}}, 9});
    receive(GCOpenXiangfanDecisiveEngagementMessage{2, {{501, 1}}, 9});
    EXPECT_EQ(told, (std::vector{302, 302, 501})) << "first the difficulty is another, then the progress";
    EXPECT_TRUE(engagement.getDifficultInfoByDifficult(302));
    EXPECT_FALSE(engagement.getDifficultInfoByDifficult(101));
    EXPECT_FALSE(engagement.getNowDifficultIsShowLightView(401));

    EXPECT_EQ(engagement.getPlanById(1, 102, 2).nowplan, 3);
    receive(GCAchievementXiangfanMessage{{102}, {}});
    EXPECT_EQ(engagement.getPlanById(1, 102, 2).nowplan, 7);
    receive(GCPassXiangfanHistoryMessage{{101, 201}});
    EXPECT_EQ(engagement.getPlanById(2, 201, 5).nowplan, 2);

    EXPECT_FALSE(engagement.redDot()) << "the mode is closed";
    openModes();
    EXPECT_TRUE(engagement.redDot());
}

TEST_F(AssaultTest, TheEngagementIsAskedForOnce) {
    int calls = 0;
    engagement.requestmsg([&] { calls += 100; });
    EXPECT_FALSE(sent(CG_ACHIEVEMENT_XIANGFAN{})) << "the mode is closed";
    openModes();
    engagement.requestmsg([&] { ++calls; });
    EXPECT_TRUE(sent(CG_ACHIEVEMENT_XIANGFAN{}));
    engagement.requestmsg();
    EXPECT_FALSE(sent(CG_ACHIEVEMENT_XIANGFAN{}));
    receive(GCAchievementXiangfanMessage{});
    receive(GCAchievementXiangfanMessage{});
    EXPECT_EQ(calls, 1) << "only the newest waits";
    engagement.requestmsg([&] { ++calls; });
    EXPECT_EQ(calls, 2);
}
