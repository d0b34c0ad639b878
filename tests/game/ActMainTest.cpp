#include "Act7daysPay.ui.h"
#include "ActGMMain.ui.h"
#include "ActMain.ui.h"
#include "ActSBkfjs.ui.h"
#include "ActSLogin.ui.h"
#include "Actscence.ui.h"
#include "BagSelectOnePopup.ui.h"
#include "Dinnerscence.ui.h"
#include "FundMainCell.ui.h"
#include "GameTest.h"
#include "GlobalCount.ui.h"
#include "Globalyesorno.ui.h"
#include "Globalyesornomark.ui.h"
#include "Player.h"
#include "ShopBuyActiveView.ui.h"
#include "base/ServerSwitches.h"
#include "base/util/TimeUtil.h"
#include "brimvale/activity/model/ActLadder.h"
#include "brimvale/activity/model/ActTabs.h"
#include "brimvale/enum/kActGainStateType.h"
#include "brimvale/enum/kActStateType.h"
#include "brimvale/enum/kActType.h"
#include "brimvale/enum/kConstantsNumberType.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "engine/widget/ListView.h"
#include "mvc/instance/Sound/SoundManager.h"
#include "mvc/instance/command/Command.h"
#include "network/payment.h"
#include "profile/EndOfLogin.h"
#include "profile/Profile_Activity.h"
#include "profile/Profile_Character.h"
#include "sdk/SdkManager.h"

namespace {

using Gain = kActGainStateType;

struct ActMainTest : GameTest {
    ActMainControl* hub = nullptr;

    struct Goal {
        ActivityTargetInfo target;
        ActivityTargetState state;
    };
    static void add(GCActivityListMessage& list, int id, const std::string& name, const std::vector<Goal>& goals, int startTime = 1) {
        ActivityTemplateEntry event{
            .actId = id, .actName = name, .startTime = startTime, .endTime = static_cast<int>(TimeUtil::getNowTimeStamp()) + 90};
        ActivityStateEntry state{.id = id, .actState = kActStateType::OPEN};
        for (const auto& [target, reached] : goals) {
            event.targetMsgInfo.push_back(target);
            state.targetList.push_back(reached);
        }
        list.activityTempList.push_back(event);
        list.activityList.push_back(state);
    }
    void run(int type, const std::vector<Goal>& goals, int id = 7) {
        GCActivityListMessage list{.activityType = type};
        add(list, id, "Harvest", goals);
        receive(list);
    }
    static Goal goal(int id, int state, std::vector<int> keys = {7}, std::vector<int> values = {5},
                     std::vector<ActivityCondition> have = {}) {
        return {{.targetId = id, .targetKey = keys, .targetValue = values, .targetBonusList = {{1, 3, 100}}}, {id, state, have}};
    }

    std::vector<ActbtntreasureControl*> tabs() const { return cells<Actbtntreasure>(hub->ListView_zuoceliebiao); }
    std::string tabNames() const {
        std::string names;
        for (auto* tab : tabs()) names += tab->Text_3->getString() + (tab->Image_choose->isVisible() ? "! " : " ");
        return names;
    }
    void choose(const std::string& name) {
        for (auto* tab : tabs())
            if (tab->Text_3->getString() == name) return tab->logic->onButton_1Click();
        ADD_FAILURE() << "there is no tab " << name;
    }
    void openHub(const std::string& tab = "Harvest") {
        hub = GameTest::open(ActMain{});
        choose(tab);
    }
    std::vector<ActGMMainCellControl*> goals() const { return cells<ActGMMainCell>(hub); }
};

TEST_F(ActMainTest, AnEventThatEndsTakesNoOtherTabAlong) {
    const auto listEvents = [this](const std::vector<std::string>& names) {
        GCActivityListMessage list{.activityType = kActType::DAILY_REGIEST};
        for (const std::string& name : names) add(list, name[0], name, {});
        receive(list);
        emit(g_signal_FuncWarnRefresh, kHomeFuncWarnType::kActivity);
    };
    listEvents({"Apples", "Bread", "Cider"});
    openHub("Bread");
    EXPECT_EQ(tabNames(), "Treasure bowl Feast Fund Gift code Apples Bread! Cider ");
    listEvents({"Apples", "Cider"});
    EXPECT_EQ(tabNames(), "Treasure bowl Feast Fund Gift code Apples Cider ");
    choose("Cider");
    EXPECT_EQ(tabNames(), "Treasure bowl Feast Fund Gift code Apples Cider! ");
}

TEST_F(ActMainTest, TabsWithNewsComeFirstAndTheRebateBehindThem) {
    LOCAL_CHECKDOT_SWITCH = true;
    setSwitches({kSysFuncTypeSwitch::TIANTIAN_GM_FANLI});
    receive(GCActivityListMessage{kActType::TIANTIAN_FANLI, {{.id = 1}}, {{.actId = 1}}});
    hub = GameTest::open(ActMain{});
    EXPECT_EQ(tabNames(), "Top-up rebate! Treasure bowl Feast Fund Gift code ");
    run(kActType::DAILY_REGIEST, {goal(1, Gain::FINISH, {7}, {5}, {{7, 5}})});
    emit(g_signal_FuncWarnRefresh, kHomeFuncWarnType::kActivity);
    EXPECT_EQ(tabNames(), "Harvest Top-up rebate! Treasure bowl Feast Fund Gift code ");
    run(kActType::DAILY_REGIEST, {goal(1, Gain::GAIN, {7}, {5}, {{7, 5}})});
    emit(g_signal_FuncWarnRefresh, kHomeFuncWarnType::kActivity);
    EXPECT_EQ(tabNames(), "Harvest Top-up rebate! Treasure bowl Feast Fund Gift code ") << "no tab jumps away from the finger";
    LOCAL_CHECKDOT_SWITCH = false;
}

TEST_F(ActMainTest, OpensWhereARewardWaits) {
    run(kActType::DAILY_REGIEST, {goal(1, Gain::FINISH, {7}, {5}, {{7, 5}})});
    hub = GameTest::open(ActMain{});
    EXPECT_EQ(tabNames(), "Treasure bowl Feast Fund Gift code Harvest! ");
}

TEST_F(ActMainTest, WhatIsOnlyWorthALookPromisesNothingAndIsSeenOnce) {
    LOCAL_CHECKDOT_SWITCH = true;
    setSwitches({kSysFuncTypeSwitch::OPEN_SERVER_RACE});
    run(kActType::OPEN_SERVER_RACE, {goal(1, 0)});
    run(kActType::SINGLE_CHARGE_WEAL, {goal(1, 0, {40}, {3}, {{40, 3}})});
    run(kActType::LUXURY_LOGIN, {goal(1, 0), goal(2, 0)});
    EXPECT_FALSE(l_profile->isLit(kHomeFuncWarnType::kActivity));
    const auto countRed = [] { return std::ranges::count_if(ActTabs::list(), &ActTab::isRed); };
    EXPECT_EQ(countRed(), 3);
    openHub(l_lang->getText("ActMainLogic4"));  // behind the top-ups, with which the hub opens
    EXPECT_EQ(countRed(), 1) << "the luxury login";
}

TEST_F(ActMainTest, EachTargetHasTheButtonThatBringsThePlayerOn) {
    const std::string take = "Take", topUp = "Top up", done = "done", off = " (off)";
    const struct {
        int type;
        Goal goal;
        std::string button;
    } cases[] = {
        {kActType::DAILY_REGIEST, goal(1, Gain::UNFINISH), take + off},
        {kActType::DAILY_REGIEST, goal(1, Gain::FINISH), take},
        {kActType::FUNC_JOIN_COUNT, goal(1, Gain::UNFINISH), "Go"},
        {kActType::FUNC_JOIN_COUNT, goal(1, Gain::FINISH, {4, 7}, {30, 5}, {{4, 25}}), take + off},
        {kActType::FUNC_JOIN_COUNT, goal(1, Gain::FINISH, {4, 7}, {30, 5}), take + off},  // the server says nothing of the level
        {kActType::FUNC_JOIN_COUNT, goal(1, Gain::GAIN), done},
        {kActType::ACCUMULATED_CHARGE, goal(1, Gain::UNFINISH), topUp},
        {kActType::SINGLE_CHARGE_WEAL, goal(1, 0, {40, 44}, {2, 3}, {{40, 3}, {44, 1}}), take},
        {kActType::SINGLE_CHARGE_WEAL, goal(1, 0, {40, 44}, {2, 3}, {{40, 3}, {44, 1}, {45, 1}}), topUp},
        {kActType::SINGLE_CHARGE_WEAL, goal(1, 0, {40, 44}, {2, 3}, {{40, 3}, {44, 3}, {45, 3}}), done},
        {kActType::TIME_BUY, goal(1, 0, {27}, {5}, {{27, 4}}), take},  // it has no price
        {kActType::TIME_BUY, goal(1, 0, {27}, {5}, {{27, 5}}), done},
        {kActType::TIME_BUY, goal(1, 0, {7, 4}, {5}), take},  // fewer values than keys
    };
    for (const auto& [type, goal, button] : cases) {
        showScene();
        l_profile->clear();
        run(type, {goal});
        openHub();
        const auto* cell = goals().at(0);
        const auto* shown = cell->Button_get;
        EXPECT_EQ(shown->isVisible()                  ? shown->getString() + (shown->isEnabled() ? "" : off)
                  : cell->Image_yilingqu->isVisible() ? done
                                                      : "",
                  button)
            << type << " " << goal.state.curState;
    }
}

TEST_F(ActMainTest, TodaysGiftStandsFirst) {
    std::vector<Goal> days;
    for (int day = 1; day <= 7; ++day)
        days.push_back(goal(day, day < 5 ? Gain::GAIN : day == 5 ? Gain::FINISH : Gain::UNFINISH, {7}, {day}, {{7, 5}}));
    run(kActType::DAILY_REGIEST, days);
    openHub();
    std::string shown;
    for (const auto* day : goals()) shown += day->Text_day->getString();
    EXPECT_EQ(shown, "5671234");
}

TEST_F(ActMainTest, AfterARefusalAllRowsFollowTheServerAgain) {
    const auto offer = [](int id, int bought) { return goal(id, 0, {27}, {5}, {{27, bought}}); };
    run(kActType::TIME_BUY, {offer(1, 0), offer(2, 0)});
    openHub();
    const auto update = [&](int first, int second) {
        receive(GCUpdateActivityMessage{
            kActType::TIME_BUY,
            {{.id = 7, .actState = kActStateType::OPEN, .targetList = {offer(1, first).state, offer(2, second).state}}}});
        advance(0.6f);
        std::string shown;
        for (auto* cell : goals()) shown += cell->Text_time_jindu->getString().substr(16) + ", ";
        return shown;
    };
    press(goals().at(0)->Button_get);
    EXPECT_TRUE(sent(CG_GAIN_ACTIVITY_BONUS{7, 1, ""}));
    EXPECT_EQ(update(1, 1), "1 of 5, 0 of 5, ") << "only the one that was bought";
    press(goals().at(0)->Button_get);
    receive(GCFailedMsgMessage{});
    EXPECT_EQ(update(2, 3), "2 of 5, 3 of 5, ");
    press(goals().at(0)->Button_get);
    choose("Feast");
    EXPECT_FALSE(l_profile->activity->curGainBonusTargetId);
}

TEST_F(ActMainTest, SeveralUnitsAreAskedAboutTogetherAndAChoiceComesAfterThePrice) {
    GOLD_COST_CONFIRM = Switch::on;
    l_soundMananegr->setIsShowConstConfirm(true);
    setRole(RoleProperty::GOLDOFGIFT, 1000);
    Goal offer = goal(1, 0, {27}, {10}, {{27, 3}}), box = goal(2, 0, {27}, {1});
    offer.target.allCostInfo = box.target.allCostInfo = {{1, 1, 60}};
    box.target.targetBonusList = {{7, 3, 1}};
    run(kActType::TIME_BUY, {offer, box});
    openHub();
    press(goals().at(0)->Button_get);
    auto* many = opened<ShopBuyActiveView>();
    press(many->buyCnt->Button_add10);
    EXPECT_EQ(many->buyCnt->Text_num->getString(), "7");
    press(many->btnBuy);
    EXPECT_EQ(opened<Globalyesornomark>()->Text_1->getString(), "Spend 420 gold?");
    l_command->destoryModule("ActMain");
    press(opened<Globalyesornomark>()->Button_yes);
    EXPECT_TRUE(sent(CG_GAIN_ACTIVITY_BONUS{7, 1, "{2:7}"}));

    openHub();
    EXPECT_FALSE(goals().at(0)->Text_choice->isVisible());
    EXPECT_TRUE(goals().at(1)->Text_choice->isVisible()) << "he doesn't get all that he sees";
    press(goals().at(1)->Button_get);
    EXPECT_FALSE(opened<BagSelectOnePopup>());
    press(opened<Globalyesornomark>()->Button_yes);
    auto* choice = opened<BagSelectOnePopup>();
    ASSERT_TRUE(choice);
    press(choice->Button_take);
    EXPECT_TRUE(sent(CG_GAIN_ACTIVITY_BONUS{7, 2, R"({"1":0})"}));
}

TEST_F(ActMainTest, LaddersSayFromWhereAStepCounts) {
    std::vector<ActivityTargetInfo> targets;
    for (const int value : {21, 10, 20, 21}) targets.push_back({.targetKey = {39, 49, 7}, .targetValue = {1, value, 99}});
    std::string steps;
    for (const ActStep& step : makeLadder(targets)) steps += step.describe() + ", ";
    EXPECT_EQ(steps, "Fights no. 10 in the arena, Fights no. 11-20 in the arena, Fights no. 21 in the arena, Fights no. 21 in the arena, ");
}

TEST_F(ActMainTest, TheBowlIsPrayedAtWhileThatIsAllowed) {
    auto* bowl = [this] {
        hub = GameTest::open(ActMain{});
        return cells<Actscence>(hub).at(0);
    }();
    const int now = static_cast<int>(TimeUtil::getNowTimeStamp());
    const auto show = [&](int count, int prayers, int next) {
        receive(GCDailyDataInfoMessage{{{DailyCounter::MAMMON_COUNT, prayers, 12}}});
        receive(GCCdInfoListMessage{0, {{Profile_Role::MAMMON, next}}});
        receive(GCMammonInfoMessage{count, {{1, 3, 8000}}});
        return bowl->Button_5->getString() + (bowl->Button_5->isEnabled() ? "" : " (off)") +
               (bowl->Row_cooldown->isVisible() ? " " + bowl->Text_1_Copy_4_Copy->getString() : "");
    };
    EXPECT_EQ(show(1, 1, 0), "Pray");
    EXPECT_EQ(show(1, 12, 0), "Pray (off)");
    EXPECT_EQ(show(6, 12, now + 75), "Take");
    EXPECT_EQ(show(2, 2, now + 75), "Pray (off) 00:01:15");
    sleep(76);
    advance(0.1f);
    EXPECT_TRUE(bowl->Button_5->isEnabled());

    const auto effects = [&] { return bowl->Image_4->getChildren().size(); };
    press(bowl->Button_5);
    receive(GCFailedMsgMessage{});
    show(2, 2, 0);
    EXPECT_EQ(effects(), 0) << "it was refused";
    press(bowl->Button_5);
    show(3, 3, 0);
    EXPECT_EQ(effects(), 1);
}

TEST_F(ActMainTest, TheFundIsSoldFromAVipLevelOnAndPaysForLevelsReached) {
    std::vector<int> constants(kConstantsNumberType::FOUNDATION_VIP + 1);
    constants[kConstantsNumberType::FOUNDATION_COST] = 1000;
    constants[kConstantsNumberType::FOUNDATION_VIP] = 3;
    receive(GCSysConstMessage{.intConstants = constants});
    setRole(RoleProperty::LEVEL, 30);
    setRole(RoleProperty::GOLDOFGIFT, 1000);
    setRole(RoleProperty::VIP_LEVEL, 2);
    openHub("Fund");
    auto* fund = cells<FundMainCell1>(hub).at(0);
    const auto ready = [&] {
        std::string all;
        for (auto* cell : cells<FundCell1>(fund)) all += cell->Image_yiling->isVisible() ? 'x' : cell->Btn_get->isEnabled() ? '!' : '.';
        return all;
    };
    EXPECT_FALSE(fund->Button_goumai->isEnabled());
    EXPECT_TRUE(fund->Image_103->isVisible());
    setRole(RoleProperty::VIP_LEVEL, 3);
    EXPECT_FALSE(fund->Image_103->isVisible());
    press(fund->Button_goumai);
    press(opened<Globalyesorno>()->Button_yes);
    EXPECT_TRUE(sent(CG_BUY_FOUNDATION{}));
    EXPECT_EQ(ready(), ".......");
    setRole(RoleProperty::FOUNDATION, 1);
    EXPECT_FALSE(fund->Button_goumai->isEnabled());
    EXPECT_EQ(ready(), "!!.....");
    receive(GCFoundationGetBonusMessage{101});
    EXPECT_EQ(ready(), "!.....x") << "what was taken comes last";
}

TEST_F(ActMainTest, TheRebateCountsDaysFromItsBeginning) {
    setSwitches({kSysFuncTypeSwitch::TIANTIAN_GM_FANLI});
    const auto show = [this](int secondsAgo, std::vector<int> states) {
        GCActivityListMessage list{
            kActType::TIANTIAN_FANLI, {{.id = 7}}, {{.actId = 7, .startTime = static_cast<int>(TimeUtil::getNowTimeStamp()) - secondsAgo}}};
        for (const int state : states)
            list.activityList[0].targetList.push_back({static_cast<int>(list.activityList[0].targetList.size()) + 1, state});
        showScene();
        receive(list);
        openHub("Top-up rebate");
        const auto* panel = cells<Act7daysPay>(hub).at(0);
        return std::string(panel->Button_pay->isVisible()   ? "pay "
                           : panel->Button_g1->isVisible()  ? "choose "
                           : panel->Image_ylq1->isVisible() ? "taken "
                                                            : "- ") +
               (!panel->Button_g5->isVisible()  ? "-"
                : panel->Button_g5->isEnabled() ? "extra"
                                                : "extra later");
    };
    EXPECT_EQ(show(86400, {1, 0, 0, 0, 0, 0, 0, 0}), "choose extra later");
    EXPECT_EQ(show(86401, {1, 0, 0, 0, 0, 0, 0, 1}), "pay extra");
    EXPECT_EQ(show(7 * 86400 + 1, {2, 2, 2, 2, 2, 2, 2, 1}), "choose -") << "the eighth day has the extra one";
    EXPECT_EQ(show(86400, {2, 0, 0}), "taken -");
    EXPECT_EQ(show(30 * 86400, {2, 0, 0, 0, 0, 0, 0, 2}), "- -");
}

struct LuxuryTest : ActMainTest {
    // Three days after the sale
    void show(int64_t taken) {
        GCActivityListMessage list{.activityType = kActType::LUXURY_LOGIN};
        add(list, 7, "Harvest",
            {{{.targetId = 2, .targetKey = {40}, .targetValue = {980}}, {2, 0}},
             {{.targetId = 1, .targetKey = {40}, .targetValue = {300}}, {1, 1, {}, "{\"2\": " + std::to_string(taken) + "}"}}});
        list.activityTempList[0].endTime = static_cast<int>(TimeUtil::getNowTimeStamp()) - 3 * 86400;
        receive(list);
    }
    std::string days() const {
        std::string all;
        for (auto* day : cells<ActSLoginItem1>(hub))
            all += day->Btn_Get->isVisible() ? '!' : day->Img_get->isVisible() ? 'x' : day->Panel_1->isVisible() ? '-' : '.';
        return all;
    }
};

TEST_F(LuxuryTest, OnlyTodaysPresentCanBeTaken) {
    show(0b001);
    openHub();
    EXPECT_EQ(days(), "x-!...........");
    auto* today = cells<ActSLoginItem1>(hub).at(2);
    press(today->Btn_Get);
    EXPECT_TRUE(sent(CG_GAIN_ACTIVITY_BONUS{7, 1, ""}));
    receive(GCFailedMsgMessage{});
    press(cells<ActSLoginItem1>(hub).at(2)->Btn_Get);
    EXPECT_TRUE(sent(CG_GAIN_ACTIVITY_BONUS{7, 1, ""})) << "a refusal frees it";
    receive(GCUpdateActivityMessage{kActType::LUXURY_LOGIN, {{.id = 7, .actState = 2, .targetList = {{1, 1, {}, "{\"2\": 5}"}, {2, 0}}}}});
    EXPECT_EQ(days(), "x-x...........");
}

// A store whose purchases end when the test says so
struct PhoneStore : SdkManager {
    std::vector<Purchase> purchases;
    std::function<void(const PurchaseResult&)> end;
    void charge(const Purchase& purchase, std::function<void(const PurchaseResult&)> listener) override {
        purchases.push_back(purchase);
        end = listener;
    }
    int getChargePlatform() override { return 4; }
};

struct DinnerTest : ActMainTest {
    PhoneStore store;
    SdkManager* const usual = std::exchange(l_sdk, &store);
    ~DinnerTest() override { l_sdk = usual; }

    DinnerscenceControl* sitDown() {
        setSwitches({kSysFuncTypeSwitch::LUXURY_DINNER});
        openHub("Feast");
        return cells<Dinnerscence>(hub).at(0);
    }
    void answerOrder(const std::string& extra = R"({"extra": "Dinner|21|121"})") { receive(GCOrderIdMessage{"order 1", "", extra}); }
};

TEST_F(DinnerTest, IsBoughtOnceAndOnlyWhenTheServerHasSaidThatItCan) {
    auto* dinner = sitDown();
    EXPECT_FALSE(dinner->Button_2->isEnabled());
    answerOrder();
    EXPECT_TRUE(store.purchases.empty()) << "somebody else's order";
    receive(GCLuxuryDinnerInfoMessage{});
    press(dinner->Button_2);
    EXPECT_FALSE(dinner->Button_2->isEnabled());
    receive(GCFailedMsgMessage{});
    EXPECT_TRUE(dinner->Button_2->isEnabled()) << "it was refused";
    press(dinner->Button_2);
    answerOrder("no JSON");
    EXPECT_TRUE(store.purchases.empty());
    press(dinner->Button_2);
    answerOrder(R"({"extra": "60 gold|1|101"})");
    EXPECT_TRUE(store.purchases.empty()) << "of gold that was ordered before";
    answerOrder();
    ASSERT_EQ(store.purchases.size(), 1);
    EXPECT_EQ(store.purchases[0].productId, "brimvale.dinner");
    store.end({});
    EXPECT_FALSE(dinner->Button_2->isEnabled()) << "the server hasn't said yet what that has changed";
    receive(GCLuxuryDinnerInfoMessage{.canClaimed = true});
    EXPECT_EQ(dinner->Button_2->getString(), "Take");
    press(dinner->Button_2);
    EXPECT_TRUE(sent(CG_CLAIM_LUXURY_DINNER_BONUS{}));
}

TEST_F(DinnerTest, IsNotSoldAgainToWhoLooksElsewhereWhileHePays) {
    auto* dinner = sitDown();
    receive(GCLuxuryDinnerInfoMessage{});
    press(dinner->Button_2);
    answerOrder();
    choose("Fund");
    choose("Feast");
    dinner = cells<Dinnerscence>(hub).at(0);
    receive(GCLuxuryDinnerInfoMessage{});
    EXPECT_FALSE(dinner->Button_2->isEnabled());
    store.end({true, "bill", "seal"});
    receive(GCLuxuryDinnerInfoMessage{});
    EXPECT_FALSE(dinner->Button_2->isEnabled()) << "the receipt is being checked";
    receive(GCPlatformRecieptVerifyResultMessage{.fullData = "bill"});
    receive(GCLuxuryDinnerInfoMessage{});
    EXPECT_TRUE(dinner->Button_2->isEnabled());
}

TEST_F(DinnerTest, AReceiptIsSentUntilTheServerHasSeenIt) {
    const auto receipt = CG_PLATFORM_RECIEPT_VERIFY{4, "bill", R"({"sign":"seal","orderId":"order 1"})"};
    auto* dinner = sitDown();
    receive(GCLuxuryDinnerInfoMessage{});
    press(dinner->Button_2);
    answerOrder();
    l_command->destoryModule("ActMain");
    store.end({true, "bill", "seal"});
    EXPECT_TRUE(sent(receipt));
    emit(g_signal_GC_LOGIN_NOTIC_FINISHED);
    EXPECT_TRUE(sent(receipt));
    receive(GCPlatformRecieptVerifyResultMessage{.fullData = "bill"});
    emit(g_signal_GC_LOGIN_NOTIC_FINISHED);
    EXPECT_FALSE(sent(receipt));
}

}  // namespace
