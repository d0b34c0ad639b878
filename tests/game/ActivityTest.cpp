#include "GameTest.h"
#include "Item.tables.h"
#include "TestTables.h"
#include "base/Services.h"
#include "brimvale/enum/kActGainStateType.h"
#include "brimvale/enum/kActStateType.h"
#include "brimvale/enum/kActType.h"
#include "brimvale/enum/kConstantsNumberType.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "mvc/framework/SignalListener.h"
#include "network/activity.h"
#include "network/item.h"
#include "network/system.h"
#include "profile/Profile.h"
#include "profile/Profile_Activity.h"
#include "profile/Profile_Common.h"

struct ActivityTest : GameTest, kActGainStateType {
    Profile_Activity& activities = *l_profile->activity;
    SignalListener listener;
    std::string signals;

    ActivityTest() {
        listener.on(g_signal_FuncWarnRefresh, [this](kHomeFuncWarnType kind) { signals += warn(kind); });
        listener.on(g_signal_UpdateActivity, [this](auto& update) { signals += "update" + std::to_string(update.actId) + " "; });
        listener.on(g_signal_BuyActItem, [this] { signals += "bought "; });
    }
    std::string heard() { return std::exchange(signals, ""); }
    static std::string warn(kHomeFuncWarnType kind) { return "warn" + std::to_string(static_cast<int>(kind)) + " "; }

    // One activity of this type, with a target for each state. Its condition 4 requires 5.
    void run(int type, int id, std::vector<ActivityTargetState> targets, int state = kActStateType::OPEN) {
        ActivityTemplateEntry activity{.actId = id, .actName = "Harvest"};
        for (const auto& target : targets)
            activity.targetMsgInfo.push_back({.targetId = target.targetId, .targetKey = {4}, .targetValue = {5}});
        receive(GCActivityListMessage{type, {{.id = id, .actState = state, .targetList = targets}}, {activity}});
    }
    void startFestival(std::vector<IntKeyValue> activitiesInIt, int status = 1) {
        receive(GCSystemFuncChangeMessage{.funcIndex = kSysFuncTypeSwitch::FESTIVAL_ACTIVITY, .funcOpen = 1});
        receive(GCFestivalInfoMessage{.status = status, .icon = 70, .quality = 6, .name = 1, .highIcon = 71, .childs = activitiesInIt});
    }
};

static ActivityTargetState target(int id, int state, int condition = 5) { return {id, state, {{4, condition}}}; }

TEST_F(ActivityTest, WhatCanBeTakenComesFirst) {
    run(kActType::TIME_BUY, 7, {target(1, GAIN), target(2, FINISH, 3), target(3, FINISH), target(4, UNFINISH)});
    std::string order;
    for (const auto& target : activities.getGmActInfoById(7)->targetMsgInfo) order += std::to_string(target.targetId);
    EXPECT_EQ(order, "3241");

    receive(GCUpdateActivityMessage{kActType::TIME_BUY, {{.id = 7, .targetList = {target(2, FINISH), target(3, GAIN)}}, {.id = 8}}});
    EXPECT_EQ(activities.getGmActInfoById(7)->targetMsgInfo[0].targetId, 2);
}

TEST_F(ActivityTest, ABurstOfChangesIsToldOnce) {
    const int type = kActType::TIME_BUY;
    for (int i = 0; i < 3; ++i) receive(GCActivityStateMessage{type, kActStateType::OPEN});
    for (int i = 0; i < 3; ++i) EXPECT_TRUE(sent(CG_ACTIVITY_INFO{type}));
    EXPECT_EQ(heard(), "");
    advance(1.1f);
    EXPECT_EQ(heard(), warn(kHomeFuncWarnType::kActivity));

    run(kActType::SEVEN_DAY, 7, {target(1, UNFINISH)});
    const GCUpdateActivityMessage update{kActType::SEVEN_DAY, {{.id = 7, .targetList = {target(1, FINISH)}}}};
    const std::string warns = warn(kHomeFuncWarnType::kActivity) + warn(kHomeFuncWarnType::KLottery) + warn(kHomeFuncWarnType::kSevenDay);
    receive(update);
    receive(update);
    advance(0.6f);
    EXPECT_EQ(heard(), "update7 update7 " + warns);
    activities.curGainBonusTargetId = 1;
    receive(update);
    advance(0.6f);
    EXPECT_EQ(heard(), warns + "bought ");
}

TEST_F(ActivityTest, TheHubShowsWhatTheServerHasMadeUp) {
    run(kActType::SEVEN_DAY, 1, {});
    run(kActType::ARENA_MULT_BONUS, 2, {});
    run(kActType::FUNC_JOIN_COUNT, 3, {{1, UNFINISH, {{49, 0}}}});
    run(kActType::LUXURY_LOGIN, 4, {}, kActStateType::DUMMY);
    receive(GCActivityListMessage{kActType::TIME_BUY, {}, {{.actId = 5}}});
    std::string panels;
    for (const auto& tag : activities.getGMActTagList()) panels += std::to_string(tag.actId) + tag.subPanel + " ";
    EXPECT_EQ(panels, "3ActSBkfjs 2ActSBJJC ");

    EXPECT_TRUE(activities.checkGMActRedWarn(kActType::ARENA_MULT_BONUS)) << "it runs";
    receive(GCActivityStateMessage{kActType::ARENA_MULT_BONUS, kActStateType::DUMMY});
    EXPECT_FALSE(activities.checkGMActRedWarn(kActType::ARENA_MULT_BONUS));
    EXPECT_EQ(activities.getGmActInfoById(2), nullptr);
    EXPECT_TRUE(activities.getActivityMsgInfoByType(kActType::ARENA_MULT_BONUS));

    EXPECT_EQ(activities.getHuLaoActState(), kActStateType::DUMMY);
    run(kActType::WORLD_BOSS, 6, {}, kActStateType::STAY);
    EXPECT_EQ(activities.getHuLaoActState(), kActStateType::STAY);
}

TEST_F(ActivityTest, WhetherThePanelsCountDown) {
    const std::pair<const char*, bool> cases[] = {
        {"", true}, {"no JSON", true}, {R"({"1": 0})", false}, {R"({"1": "0"})", false}, {R"({"1": 1})", true}};
    for (const auto& [extraInfo, countsDown] : cases)
        EXPECT_EQ(GmActInfo(0, {}, {.extraInfo = extraInfo}).isCountDown, countsDown) << extraInfo;
}

TEST_F(ActivityTest, RedDotsOfTheFestivalAreItsOwn) {
    startFestival({{kActType::DAILY_REGIEST, 7}});
    EXPECT_TRUE(activities.getFestivalActDetailInfo().empty()) << "the activity itself is still to come";
    run(kActType::DAILY_REGIEST, 7, {target(1, FINISH, 4)});
    EXPECT_FALSE(activities.isShowFestivalActRedWarn()) << "a condition falls short";
    run(kActType::DAILY_REGIEST, 7, {target(1, FINISH)});
    EXPECT_TRUE(activities.isShowGmLoginGiftWarn(7, true));
    EXPECT_FALSE(activities.isShowGmLoginGiftWarn(7));
    EXPECT_TRUE(activities.isShowFestivalActRedWarn());
    EXPECT_FALSE(activities.isShowFestivalActRedWarn(8));

    l_profile->clear();
    EXPECT_FALSE(activities.checkIsFestivalAct(7));
}

TEST_F(ActivityTest, TopUpsThatMayStillEarnARewardAreToldOnce) {
    struct Case {
        int most, made, taken;
        bool isRed, isRedWhenSeen;
    };
    for (const auto& [most, made, taken, isRed, isRedWhenSeen] :
         {Case{3, 2, 1, true, true}, {3, 1, 1, true, false}, {2, 2, 2, false, false}}) {
        run(kActType::SINGLE_CHARGE_WEAL, 7, {{1, UNFINISH, {{40, most}, {44, made}, {45, taken}}}});
        l_profile->common->ACT_MAIN_VIEW_OPENED = false;
        EXPECT_EQ(activities.isShowSingleChargeWealWarn(), isRed) << made;
        l_profile->common->ACT_MAIN_VIEW_OPENED = true;
        EXPECT_EQ(activities.isShowSingleChargeWealWarn(7), isRedWhenSeen) << made;
    }
}

TEST_F(ActivityTest, AnExchangeWaitsUntilItsPriceIsThere) {
    startFestival({{kActType::FESTIVAL_CONVERT, 7}});
    receive(GCActivityListMessage{
        kActType::FESTIVAL_CONVERT,
        {{.id = 7, .actState = kActStateType::OPEN, .targetList = {target(1, FINISH)}}},
        {{.actId = 7, .targetMsgInfo = {{.targetId = 1, .allCostInfo = {{.bonusType = 2, .bonusId = 305, .bonusCount = 2}}}}}}});
    const auto own = [this](int count) {
        receive(GCBagUpdateMessage{1, 50, {{.uuid = "a", .bagId = 1, .templateId = 305, .count = count}}});
    };
    own(1);
    EXPECT_FALSE(activities.isShowFestivalActRedWarn());
    own(2);
    EXPECT_TRUE(activities.isShowFestivalActRedWarn());
}

TEST_F(ActivityTest, AFestivalDressesTwoItems) {
    const TestTables tables(
        "create table Item_ItemTemplateVO as select 7 key, 10 iconId, 3 quality union select 8, 11, 3 union select 9, 12, 3");
    const auto icons = [] {
        std::string icons;
        for (const int item : {7, 8, 9}) icons += std::to_string(item_ItemTemplateVO.getIconId(item)) + " ";
        return icons;
    };
    startFestival({});
    EXPECT_EQ(icons(), "10 11 12 ") << "the server has not told which";
    std::vector<int> constants(kConstantsNumberType::FESTIVAL_HIGH_ITEM + 1);
    constants[kConstantsNumberType::FESTIVAL_ITEM] = 7;
    constants[kConstantsNumberType::FESTIVAL_HIGH_ITEM] = 8;
    receive(GCSysConstMessage{.intConstants = constants});
    EXPECT_EQ(icons(), "70 71 12 ");
    EXPECT_EQ(item_ItemTemplateVO.getQuality(7), 6);

    startFestival({}, 2);
    EXPECT_TRUE(activities.checkFestivalActIsOver());
    EXPECT_FALSE(activities.checkFestivalActIsOpen());
    EXPECT_EQ(icons(), "10 11 12 ");
}
