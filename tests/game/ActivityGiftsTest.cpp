#include "GameTest.h"
#include "Player.h"
#include "TestTables.h"
#include "base/HostConfig.h"
#include "base/ServerSwitches.h"
#include "brimvale/activity/model/ActTabs.h"
#include "brimvale/enum/kActStateType.h"
#include "brimvale/enum/kActType.h"
#include "brimvale/enum/kGameFuncOpenCondition.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "brimvale/enum/kWeiXinShareState.h"
#include "mvc/framework/SignalListener.h"
#include "network/luckyCharm.h"
#include "network/system.h"
#include "profile/DailyCounter.h"
#include "profile/Profile.h"
#include "profile/Profile_Activity.h"

struct ActivityGiftsTest : GameTest, SignalListener {
    Profile_Activity& activities = *l_profile->activity;
    std::vector<kHomeFuncWarnType> warns;

    ActivityGiftsTest() {
        on(g_signal_FuncWarnRefresh, [this](kHomeFuncWarnType kind) { warns.push_back(kind); });
    }
    void switchOn(int func) { receive(GCSystemFuncChangeMessage{.funcIndex = func, .funcOpen = 1}); }
    void count(int counter, int current, int most) { receive(GCDailyDataInfoMessage{{{counter, current, most}}}); }
    void run(int type, std::vector<ActivityTargetState> targets, int state = kActStateType::OPEN, int endTime = 0) {
        receive(GCActivityListMessage{type, {{.id = 1, .actState = state, .targetList = targets}}, {{.actId = 1, .endTime = endTime}}});
    }
};

TEST_F(ActivityGiftsTest, DaysOfBothCheckInsComeInTheirOrder) {
    const auto days = [this](int kind) {
        std::string states;
        for (const int day : {1, 2, 3}) states += std::to_string(activities.getChkinState(day, kind));
        return states;
    };
    EXPECT_EQ(days(0) + days(1), "000000");
    receive(GCDailyRegiestInfoMessage{1, {{.regiestType = 0, .regiestState = 1, .regiestDay = 1}, {.regiestType = 1, .regiestDay = 1}}});
    EXPECT_EQ(days(0) + " " + days(1), "210 203");
    EXPECT_TRUE(activities.getNormalChkinWarn() && activities.getSuperChkinWarn());

    receive(GCDailyRegiestInfoMessage{0, {{.regiestType = 1, .regiestState = 1, .regiestDay = INT32_MAX}, {.regiestType = 7}}});
    EXPECT_TRUE(activities.getNormalChkinWarn() && !activities.getSuperChkinWarn());
    receive(GCDailyRegiestInfoMessage{2, {{.regiestType = 0}}});
    EXPECT_EQ(days(0), "210") << "this is no news of the days";
    EXPECT_EQ(warns, std::vector(3, kHomeFuncWarnType::kSignIn));
    l_profile->clear();
    EXPECT_FALSE(activities.getNormalChkinWarn());
}

TEST_F(ActivityGiftsTest, TheTreasureBowlCallsWhenItIsFullOrThePlayerMayPray) {
    const int now = static_cast<int>(Profile_Role::getClientTimeStamp());
    std::string heard;
    on(g_signal_UpdateMammonInfo, [&](const MammonUpdate& update) {
        heard += std::to_string(update.mammonInfo.curCount) + "/" + std::to_string(update.dailyDataInfo.curCount) + " ";
    });
    receive(GCMammonInfoMessage{.curCount = 6});
    EXPECT_FALSE(activities.isShowJuBaoPenWarn()) << "the bowl isn't known yet";
    receive(GCCdInfoListMessage{.cdInfos = {{Profile_Role::MAMMON, now + 600}}});
    EXPECT_TRUE(activities.isShowJuBaoPenWarn()) << "full";
    const ActTab bowl{.actType = ActTab::BOWL};
    EXPECT_TRUE(bowl.hasReward());

    receive(GCMammonInfoMessage{.curCount = 5});
    count(DailyCounter::MAMMON_COUNT, 2, 6);
    EXPECT_FALSE(activities.isShowJuBaoPenWarn()) << "too early";
    receive(GCCdInfoListMessage{.cdInfos = {{Profile_Role::MAMMON, 0}}});
    EXPECT_TRUE(activities.isShowJuBaoPenWarn());
    EXPECT_FALSE(bowl.hasReward()) << "a prayer gives nothing yet";
    count(DailyCounter::MAMMON_COUNT, 6, 6);
    EXPECT_FALSE(activities.isShowJuBaoPenWarn());
    receive(GCMammonInfoMessage{.curCount = 0});
    EXPECT_EQ(heard, "6/0 5/0 0/6 ");
}

TEST_F(ActivityGiftsTest, TheFundRewardsItsBuyersByLevelAndAllByTheirNumber) {
    const TestTables tables(
        "create table Activity_FoundationActivityTemplateVO as select 1 key, 0 type, 20 condition "
        "union select 2, 0, 30 union select 3, 1, 100");
    setRole(RoleProperty::LEVEL, 25);
    EXPECT_FALSE(activities.isShowSingleFoundationWarn()) << "not bought";
    setRole(RoleProperty::FOUNDATION, 1);
    EXPECT_TRUE(activities.isShowSingleFoundationWarn());
    receive(GCFoundationGetBonusMessage{1});
    EXPECT_FALSE(activities.isShowSingleFoundationWarn());

    receive(GCFoundationServerCountMessage{99});
    EXPECT_FALSE(activities.isShowQuanMinFoundationWarn());
    receive(GCFoundationServerCountMessage{100});
    EXPECT_TRUE(activities.isShowQuanMinFoundationWarn());
    receive(GCFoundationGetBonusListMessage{{3}});
    EXPECT_FALSE(activities.isShowQuanMinFoundationWarn());
    EXPECT_FALSE(activities.hasGetBonus(1)) << "the list is the whole truth";
}

TEST_F(ActivityGiftsTest, TheLuxuryLoginIsSoldFirstAndThenGivesARewardEachDay) {
    using Tiers = std::array<bool, 2>;
    constexpr int type = kActType::LUXURY_LOGIN;
    const int now = static_cast<int>(Profile_Role::getClientTimeStamp());
    const auto tier = [](int id, int state, const char* taken = "") {
        return ActivityTargetState{.targetId = id, .curState = state, .extraInfo = taken};
    };
    EXPECT_FALSE(activities.isLuxurylandingWarn());
    run(type, {tier(9, 0), tier(4, 0)}, kActStateType::OPEN, now + 3 * 86400);
    EXPECT_EQ(activities.getLuxurylandingWarn(), Tiers{});
    warns.clear();
    for (const int seen : {1, 3, 2, 2}) {
        EXPECT_EQ(activities.isLuxurylandingWarn(), seen != 2 || warns.empty());
        activities.closeLuxuryCanBuyWarn(seen);
    }
    EXPECT_EQ(warns, std::vector{kHomeFuncWarnType::kActivity}) << "once, when both have been seen";

    l_profile->clear();
    run(type, {tier(9, 0), tier(4, 1)}, kActStateType::OPEN, now);
    EXPECT_EQ(activities.getLuxurylandingWarn(), Tiers{}) << "the day on which the sale ends has no reward";
    run(type, {tier(9, 0), tier(4, 1, R"({"2": 1})")}, kActStateType::OPEN, now - 2 * 86400);
    EXPECT_EQ(activities.getLuxurylandingWarn(), (Tiers{true, false}));
    EXPECT_EQ(activities.getLuxuryCanBuy(), Tiers{});
    EXPECT_EQ(activities.getLuxurylandingLoginKey(), (std::vector<int64_t>{1, 0}));
    run(type, {tier(9, 0), tier(4, 1, R"({"2": 3})")}, kActStateType::OPEN, now - 2 * 86400);
    EXPECT_FALSE(activities.isLuxurylandingWarn());
    run(type, {tier(9, 1), tier(4, 1)}, kActStateType::OPEN, 0);
    EXPECT_FALSE(activities.isLuxurylandingWarn()) << "long over";
    run(type, {tier(9, 1)}, kActStateType::OPEN, now - 86400);
    EXPECT_FALSE(activities.isLuxurylandingWarn());
}

TEST_F(ActivityGiftsTest, EnoughDrawsOpenTheBoxesOfTheLuckyCharm) {
    const TestTables tables(
        "create table Activity_LuckyCharmActivityCostTemplateVO as select 1 key, 0 bonus_bonusType0 "
        "union select 2, 1 union select 3, 1 union select 4, 1");
    const auto boxes = [this] {
        std::string states;
        for (const auto& box : activities.getLuckyCharmBoxes())
            states += std::to_string(box.id) + ":" + std::to_string(box.gainState) + " ";
        return states;
    };
    count(DailyCounter::LUCKY_CHARM_COUNT, 0, 3);
    receive(GCLuckyCharmInfoMessage{{2}, 700});
    receive(GCLuckyCharmInfoMessage{{2}, 700});
    EXPECT_EQ(boxes(), "2:1 3:3 4:2 ");
    warns.clear();
    advance(0.6f);
    EXPECT_EQ(warns, std::vector{kHomeFuncWarnType::kActivity}) << "once for both";

    EXPECT_FALSE(activities.isShowLuckyCharmRedWarn()) << "switched off";
    switchOn(kSysFuncTypeSwitch::LUCKY_CHARM);
    receive(GCGameFuncListMessage{{{.id = kGameFuncType::ZHAO_CAI_FU, .conditions = {{1, kGameFuncOpenCondition::kDefaultOpen}}}}});
    EXPECT_TRUE(activities.isShowLuckyCharmRedWarn()) << "a box waits";
    receive(GCLuckyCharmInfoMessage{{2, 3}, 700});
    EXPECT_FALSE(activities.isShowLuckyCharmRedWarn());
    count(DailyCounter::LUCKY_CHARM_COUNT, 3, 6);
    EXPECT_TRUE(activities.isShowLuckyCharmRedWarn()) << "draws are left";
}

TEST_F(ActivityGiftsTest, ALuckyCharmHoldsBackNoNewsOfAnActivity) {
    activities.curGainBonusTargetId = 1;
    bool told = false;
    on(g_signal_BuyActItem, [&] { told = true; });
    receive(GCLuckyCharmInfoMessage{});
    receive(GCUpdateActivityMessage{});
    advance(0.6f);
    EXPECT_TRUE(told);
}

TEST_F(ActivityGiftsTest, LanternsAndSharingWaitForThePlayer) {
    activities.updateKongMingList(5);
    receive(GCKongmingLightsMessage{{{.id = 5}, {.id = 6, .status = 1}}});
    EXPECT_TRUE(activities.isKongmingWarn());
    activities.updateKongMingList(5);
    EXPECT_FALSE(activities.isKongmingWarn());
    EXPECT_EQ(activities.getKongMingList().size(), 1);

    const GCWeixinShareListMessage shares{{{.id = 1, .status = kWeiXinShareState::FINISH}}};
    hostConfig.USEDSDK = true;
    WEI_XIN_SHARE_SWITCH = Switch::off;
    receive(shares);
    warns.clear();
    receive(GCWeixinShareUpdateMessage{1, kWeiXinShareState::FINISH});
    EXPECT_TRUE(warns.empty() && activities.getWeiXinShareList().shareList.empty());
    WEI_XIN_SHARE_SWITCH = Switch::on;
    receive(shares);
    EXPECT_TRUE(activities.isShowWeiXinShareRedWarn());
    receive(GCWeixinShareUpdateMessage{1, kWeiXinShareState::GAIN});
    EXPECT_FALSE(activities.isShowWeiXinShareRedWarn());
}

TEST_F(ActivityGiftsTest, TheLotteryCallsForWhatItsStateAllows) {
    const TestTables tables(
        "create table Lottery_LotteryBackTemplateVO as select 1 key, 10 lotteryCount;"
        "create table Lottery_LotteryExchargeTemplateVO as select 1 key, 2 type, 5 costCount");
    setRole(RoleProperty::HAPPY_BI, 25);
    const struct {
        const char* why;
        GCLotteryBaseInfoMessage lottery;
        int questState;
        bool whenOpen, whenStaying;
    } cases[] = {
        {"a ticket", {.currTicket = 1}, 0, true, false},
        {"the login reward", {.loginBonusStatus = 1}, 0, true, false},
        {"a quest", {}, 1, true, true},
        {"draws", {.times = 10}, 0, true, true},
        {"draws, rewarded", {.times = 10, .receivedBackBonusIds = {1}}, 0, false, false},
        {"silver medals", {.currSilverMedal = 5}, 0, true, true},
        {"other medals", {.currGoldMedal = 9, .currSilverMedal = 4, .currBronzeMedal = 9}, 0, false, false},
    };
    EXPECT_FALSE(activities.checkLotteryWarn());
    for (const auto& [why, lottery, questState, whenOpen, whenStaying] : cases) {
        receive(lottery);
        for (const auto& [state, isRed] :
             {std::pair{+kActStateType::SHOW, false}, {+kActStateType::OPEN, whenOpen}, {+kActStateType::STAY, whenStaying}}) {
            run(kActType::LOTTERY_FULI, {{.targetId = 1, .curState = questState}}, state);
            EXPECT_EQ(activities.checkLotteryWarn(), isRed) << why << ", state " << state;
        }
    }
}

TEST_F(ActivityGiftsTest, GoldStandsInForHappyCoinsOnlyWithThePlayersConsent) {
    int draws = 0;
    const auto draw = [&] { ++draws; };
    receive(GCCharacterDetailInfoMessage{{.roleUUID = 5}});
    setRole(RoleProperty::HAPPY_BI, 10);
    setRole(RoleProperty::GOLDOFGIFT, 20);
    activities.happyBiByToken(10, draw);
    EXPECT_EQ(draws, 1);
    activities.happyBiByToken(30, draw);
    EXPECT_EQ(draws, 1) << "asks first";
    activities.setbtnState(true);
    activities.happyBiByToken(30, draw);
    EXPECT_EQ(draws, 2);
    activities.happyBiByToken(31, draw);
    EXPECT_EQ(draws, 2) << "one gold short";
    activities.clear();
    EXPECT_TRUE(activities.getbtnState()) << "only the connection was lost";
    l_profile->clear();
    EXPECT_FALSE(activities.getbtnState()) << "the next player hasn't agreed to it";
}
