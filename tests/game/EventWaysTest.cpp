// The ways that a player goes through the events, against the practice server: from the hub to the reward, also when the connection breaks
// off before the answer.
#include "Act7daysPay.ui.h"
#include "ActGMMain.ui.h"
#include "ActMain.ui.h"
#include "ActSLogin.ui.h"
#include "Actscence.ui.h"
#include "ArenaMain.ui.h"
#include "BagSelectOnePopup.ui.h"
#include "BattleResult.ui.h"
#include "BattleView.ui.h"
#include "Dinnerscence.ui.h"
#include "FundMainCell.ui.h"
#include "GiftCodeMain.ui.h"
#include "GlobalCount.ui.h"
#include "Globalyesorno.ui.h"
#include "PracticeTest.h"
#include "Rewards.ui.h"
#include "Screenshots.h"
#include "ShopBuyActiveView.ui.h"
#include "Sight.h"
#include "ZhaocaifuMain.ui.h"
#include "base/Services.h"
#include "brimvale/homemain/model/LoadingView.h"
#include "mvc/instance/command/Command.h"
#include "network/activity.h"
#include "network/payment.h"
#include "profile/Profile.h"
#include "profile/Profile_Login.h"
#include "profile/Profile_Recharge.h"
#include "profile/Profile_Role.h"

namespace {

struct EventWays : PracticeTest, testing::WithParamInterface<ui::Size> {
    EventWays() : PracticeTest(GetParam()) {}
};

TEST_P(EventWays, EveryTabCanBeReadAndTapped) {
    enter();
    showScene();
    auto* hub = GameTest::open(ActMain{});
    const size_t count = cells<Actbtntreasure>(hub).size();
    // Without this an empty hub would pass, as the loop would have nothing to look at.
    EXPECT_GT(count, 15) << practice.log();
    for (size_t place = 0; place < count; ++place) {
        // The tabs are fetched anew in each round and the name is copied before the click, so
        // nothing depends on cells that the click may replace.
        auto* tab = cells<Actbtntreasure>(hub).at(place);
        const std::string name = tab->Text_3->getString();
        tab->logic->onButton_1Click();
        settle();
        for (const std::string& fault : findFaults()) ADD_FAILURE() << name << ": " << fault;
    }
}
// Names each run by its screen, such as 960x540. The sizes are cut to whole numbers because gtest
// takes no decimal point in a test name.
INSTANTIATE_TEST_SUITE_P(, EventWays, testing::Values(ui::Size{960, 540}, ui::Size{1136, 640}, ui::Size{960, 720}), [](const auto& info) {
    return std::to_string(static_cast<int>(info.param.width)) + "x" + std::to_string(static_cast<int>(info.param.height));
});

// Steps shared by the tests below. choose() sets hub, and press() searches in it, so a test has to
// choose a tab before it presses anything.
struct EventRules : PracticeTest {
    ActMainControl* hub = nullptr;
    // Opens the hub only when it isn't there, and then renews the pointer. After a logout or a
    // visit to another screen, the old pointer must not be used before this has run.
    void choose(const std::string& name) {
        if (!isOpen("ActMain")) {
            hub = GameTest::open(ActMain{});
            advance(0.5f);
        }
        for (auto* tab : cells<Actbtntreasure>(hub))
            if (tab->Text_3->getString() == name) return tab->logic->onButton_1Click();
        ADD_FAILURE() << "there is no tab " << name;
    }
    // Waits until a button of the shown panel has this title, and taps it.
    template <class Cell, class Member>
    void press(Member button, const std::string& title) {
        // Searches the cells at every call, as an answer may rebuild them. The first cell that
        // fits wins, so once a reward is taken and its button gone, the same call reaches the next
        // one.
        const auto find = [&]() -> ui::Button* {
            for (auto* cell : cells<Cell>(hub))
                if (ui::Button* found = cell->*button; found->isShown() && found->isEnabled() && found->getString() == title) return found;
            return nullptr;
        };
        // The title is part of the condition because one button changes its meaning, such as from
        // "Pray" to "Take". Waiting for the loading view to go keeps the tap from landing on it.
        if (comes([&] { return find() && !l_loadingView->isLoading(); })) return tap(find());
        // FAIL leaves only this method; the calling test goes on.
        FAIL() << "nothing to " << title << practice.log();
    }
    // Closes the bonus window it has waited for, so that the next call can't mistake this reward
    // for a new one.
    bool wins() {
        if (!comes([] { return isOpen("GlobalBonus"); })) return false;
        SignalListener::close("GlobalBonus");
        advance(0.5f);
        return true;
    }
    // The server has done what it was asked, and the player is back before he hears of it.
    void comeBack() {
        // Needs a "cut" order given to the practice server before the last tap. The dialog that
        // then appears offers the way back, and its Yes button takes it.
        ASSERT_TRUE(comes([] { return opened<Globalyesorno>(); })) << practice.log();
        tap(opened<Globalyesorno>()->Button_yes);
        ASSERT_TRUE(comes(isInGame)) << practice.log();
        advance(0.5f);
    }
    // Confirms at once, without picking a row.
    static void chooseFirst() {
        ASSERT_TRUE(opened<BagSelectOnePopup>());
        tap(opened<BagSelectOnePopup>()->Button_take);
    }
    // Sends the exchange straight to the server, with no store in between, and closes the bonus it
    // brings so that the events' own rewards can be told apart.
    void topUp() {
        send(CG_CHARGE_EXCHANGE{2, 1});
        ASSERT_TRUE(wins()) << practice.log();
    }
};

TEST_F(EventRules, ATopUpBringsPresentsOfFourEvents) {
    enter();
    topUp();
    for (const char* event : {"Gold for gold", "Every purse counts"}) {
        choose(event);
        press<ActGMMainCell>(&ActGMMainCellControl::Button_get, "Take");
        EXPECT_TRUE(wins()) << event << practice.log();
    }
    choose("Luxury login");
    // The answer is cut, so no bonus window can prove the reward. The mark on the cell after the
    // return does.
    practice.obey("cut GC_UPDATE_ACTIVITY");
    press<ActSLoginItem1>(&ActSLoginItem1Control::Btn_Get, "Take");
    comeBack();
    EXPECT_TRUE(comes([&] { return cells<ActSLoginItem1>(hub).at(0)->Img_get->isVisible(); }));

    choose("Top-up rebate");
    // Kept across the broken connection below, so the panel has to stay the same object until the
    // last check.
    const auto* rebate = cells<Act7daysPay>(hub).at(0);
    press<Act7daysPay>(&Act7daysPayControl::Button_g1, "Choose");
    chooseFirst();
    EXPECT_TRUE(wins()) << practice.log();
    EXPECT_TRUE(comes([&] { return rebate->Image_ylq1->isVisible(); }));
    practice.obey("cut GC_UPDATE_ACTIVITY");
    press<Act7daysPay>(&Act7daysPayControl::Button_g5, "Choose");
    chooseFirst();
    comeBack();
    EXPECT_TRUE(comes([&] { return rebate->Image_ylq5->isVisible(); }));
}

TEST_F(EventRules, SixPrayersFillTheBowl) {
    enter();
    choose("Treasure bowl");
    const auto* bowl = cells<Actscence>(hub).at(0);
    for (int prayer = 1; prayer <= 6; ++prayer) {
        // The third prayer loses its answer but has to count like the others.
        if (prayer == 3) practice.obey("cut GC_MAMMON_INFO");
        press<Actscence>(&ActscenceControl::Button_5, "Pray");
        if (prayer == 3) comeBack();
        // The first text counts down and the second up: after prayer 2 they read 4 and 2, after
        // prayer 6 they read 0 and 6.
        EXPECT_TRUE(comes([&] { return bowl->Text_1_Copy_2_Copy->getString() == std::to_string(6 - prayer); })) << prayer << practice.log();
        EXPECT_EQ(bowl->Text_1_Copy_4_Copy_Copy->getString(), std::to_string(prayer)) << "prayers today";
        constexpr int pause = 300;
        // Passes the same 300 seconds on the server and in the test, so that the two stay in step
        // before the next prayer.
        practice.pass(pause);
        sleep(pause);
    }
    // With six prayers done, the button that said "Pray" says "Take". The last press of the test
    // succeeds only if it has gone back to "Pray".
    press<Actscence>(&ActscenceControl::Button_5, "Take");
    tap(opened<Actreward>()->Button_1);
    EXPECT_TRUE(wins()) << practice.log();
    press<Actscence>(&ActscenceControl::Button_5, "Pray");
}

TEST_F(EventRules, TenDrawsOfTheCharmOpenABox) {
    enter();
    choose("Lucky charm");
    const auto* charm = cells<ZhaocaifuMain>(hub).at(0);
    // Ten draws, from 29 left after the first to 20 after the tenth. The fifth, at 25, loses its
    // answer.
    for (int left = 29; left >= 20; --left) {
        if (left == 25) practice.obey("cut GC_LUCKY_CHARM_INFO");
        press<ZhaocaifuMain>(&ZhaocaifuMainControl::Button_ZC, "Draw");
        if (left == 25) comeBack();
        ASSERT_TRUE(comes([&] { return charm->Text_CiShu->getString() == std::to_string(left); })) << left << practice.log();
        // The lost draw shows no bonus window, so wins() isn't even called for it; it would wait
        // in vain.
        EXPECT_TRUE(left == 25 || wins());
    }
    tap(cells<RewardBox>(hub).at(0)->Img_box);
    EXPECT_TRUE(wins()) << practice.log();
    tap(charm->Button_look);
    EXPECT_TRUE(comes([] { return opened<ZhaocaifuLook>(); }));
    advance(0.5f);
    EXPECT_EQ(cells<ZhaocaifuLookCell>(opened<ZhaocaifuLook>()).size(), 10);
}

TEST_F(EventRules, SeveralUnitsOfAnOfferAreBoughtAtOnce) {
    enter();
    choose("Bargains");
    // The picker starts at one unit and each tap adds another, so buy(4) buys five and buy(1) buys
    // two.
    const auto buy = [this](int more) {
        press<ActGMMainCell>(&ActGMMainCellControl::Button_get, "Buy");
        auto* picker = opened<ShopBuyActiveView>();
        ASSERT_TRUE(picker);
        for (; more > 0; --more) tap(picker->buyCnt->Button_add1);
        tap(picker->btnBuy);
    };
    // Returns a condition for comes(). It looks the cell up at each check because the list may be
    // rebuilt, and keeps only the pointer to the text, which suits literals.
    const auto tells = [this](const char* text) {
        return [=, this] { return cells<ActGMMainCell>(hub).at(0)->Text_time_jindu->getString() == text; };
    };
    const int64_t gold = l_profile->role->getGold();
    buy(4);
    EXPECT_TRUE(wins()) << practice.log();
    EXPECT_TRUE(comes(tells("You have bought 5 of 10"))) << practice.log();
    // Five units at 60 each.
    EXPECT_EQ(l_profile->role->getGold(), gold - 300);
    practice.obey("cut GC_UPDATE_ACTIVITY");
    buy(1);
    comeBack();
    // 5 + 2 = 7: the purchase whose answer was lost counts once, neither dropped nor repeated.
    EXPECT_TRUE(comes(tells("You have bought 7 of 10"))) << practice.log();
}

TEST_F(EventRules, FundFeastAndGiftCodeGiveWhatTheySay) {
    enter();
    choose("Feast");
    press<Dinnerscence>(&DinnerscenceControl::Button_1, "Eat");
    EXPECT_TRUE(wins()) << practice.log();
    // Breaks off when the order number is due. That the button then says "Take" instead of the
    // price shows that the dinner was paid for all the same.
    practice.obey("cut GC_ORDER_ID");
    press<Dinnerscence>(&DinnerscenceControl::Button_2, "USD 0.99");
    comeBack();
    press<Dinnerscence>(&DinnerscenceControl::Button_2, "Take");
    EXPECT_TRUE(wins()) << practice.log();
    choose("Fund");
    practice.obey("cut GC_PROPERTY_CHANGED_NUMBER");
    press<FundMainCell1>(&FundMainCell1Control::Button_goumai, "Buy");
    // This Yes confirms the purchase. The one in comeBack() belongs to a second dialog of the same
    // kind, about the connection.
    tap(opened<Globalyesorno>()->Button_yes);
    comeBack();
    practice.obey("cut GC_FOUNDATION_GET_BONUS");
    press<FundCell1>(&FundCell1Control::Btn_get, "Take");
    comeBack();
    // Counts the rows marked as taken, fetched anew at each call. One mark after the lost answer
    // means that the next "Take" belongs to another row.
    const auto taken = [this] {
        return std::ranges::count_if(cells<FundCell1>(hub), [](auto* cell) { return cell->Image_yiling->isVisible(); });
    };
    EXPECT_TRUE(comes([&] { return taken() == 1; })) << practice.log();
    press<FundCell1>(&FundCell1Control::Btn_get, "Take");
    EXPECT_TRUE(wins()) << practice.log();
    choose("Gift code");
    // Has a blank on each side and must be redeemed all the same.
    cells<GiftCodeMain>(hub).at(0)->Text_code->setString(" welcome ");
    press<GiftCodeMain>(&GiftCodeMainControl::Btn_take, "Redeem");
    EXPECT_TRUE(wins()) << practice.log();
}

// The player leaves the game while the store asks him to pay, and comes back.
TEST_F(EventRules, ADinnerIsPaidForOverALogout) {
    // Keeps the listener instead of calling it, so the payment stays open until the test ends it.
    // It stands in for l_sdk until the test returns.
    struct Store : SdkManager {
        SdkManager* const usual = std::exchange(l_sdk, this);
        int purchases = 0;
        std::function<void(const PurchaseResult&)> end;
        ~Store() override { l_sdk = usual; }
        void charge(const Purchase&, std::function<void(const PurchaseResult&)> listener) override { ++purchases, end = listener; }
    } store;
    enter();
    choose("Feast");
    press<Dinnerscence>(&DinnerscenceControl::Button_2, "USD 0.99");
    ASSERT_TRUE(comes([&] { return store.purchases == 1; })) << practice.log();
    l_profile->login->showLoginScene();
    advance(1);
    // The store reports success while the player is logged out. The receipt has to be kept until
    // he enters again, and only then does isPaying() turn false.
    store.end({true, "bill", "seal"});
    enter();
    ASSERT_TRUE(comes([] { return isOpen("HomeMainView") && !l_profile->recharge->isPaying(); }))
        << "the receipt is checked" << practice.log();
    choose("Feast");
    press<Dinnerscence>(&DinnerscenceControl::Button_2, "Take");
    EXPECT_TRUE(wins()) << practice.log();
    // The dinner was granted from the first payment, without asking the store again.
    EXPECT_EQ(store.purchases, 1);
}

TEST_F(EventRules, WhoFightsInTheArenaIsRewardedWhenHeComesBack) {
    enter();
    choose("Days of the arena");
    press<ActGMMainCell>(&ActGMMainCellControl::Button_get, "Go");
    ASSERT_TRUE(comes([] { return opened<ArenaMain>() && !cells<ArenaMainPlayer>(opened<ArenaMain>()).empty(); })) << practice.log();
    // Going to the arena closes the hub, so the next choose() opens a new one.
    EXPECT_FALSE(isOpen("ActMain"));
    advance(0.5f);
    const auto rivals = cells<ArenaMainPlayer>(opened<ArenaMain>());
    // Needs at least two rivals: with one, the unsigned subtraction wraps round and at() throws.
    tap(rivals.at(rivals.size() - 2)->Panel_Hero);
    ASSERT_TRUE(comes([] { return isOpen("BattleView"); })) << practice.log();
    tap(opened<BattleView>()->Btn_skip);
    ASSERT_TRUE(comes([] { return isOpen("BattleResult"); })) << practice.log();
    advance(0.5f);
    tap(opened<BattleResult>()->Btn_ok);
    advance(0.5f);
    l_command->destoryModule("ArenaMain");
    // wins() only asks whether a bonus window is open, so those of other origin have to go before
    // the event's reward is taken.
    l_command->destoryModule("GlobalBonus");  // what a quest has brought
    choose("Days of the arena");
    l_command->destoryModule("GlobalBonus");  // of a ladder
    press<ActGMMainCell>(&ActGMMainCellControl::Button_get, "Take");
    EXPECT_TRUE(wins()) << practice.log();
}

}  // namespace
