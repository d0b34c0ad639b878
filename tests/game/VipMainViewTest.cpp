#include "Globalyesorno.ui.h"
#include "Player.h"
#include "PracticeTest.h"
#include "QuestRow.ui.h"
#include "VipMainView.ui.h"
#include "base/Services.h"
#include "base/util/TimeUtil.h"
#include "brimvale/homemain/model/House.h"
#include "brimvale/vip/model/VipPresents.h"
#include "engine/widget/ListView.h"
#include "mvc/instance/command/Command.h"
#include "network/payment.h"
#include "profile/Profile.h"
#include "profile/Profile_Role.h"
#include "profile/RoleProperty.h"

namespace {

// Scrolls until the widget is in the middle of its list.
void bring(ui::ListView* list, const ui::Node* widget) {
    const float middle = list->convertToScreen({0, list->getContentSize().height / 2}).y;
    list->setContentOffset(list->getContentOffset() + ui::Vec2{0, middle - widget->convertToScreen({}).y});
}

TEST_F(PracticeTest, BoughtGoldRaisesTheVipLevel) {
    enter();
    const auto& role = *l_profile->role;
    const int64_t gold = role.getGold();
    auto* screen = GameTest::open(VipMainView{});
    EXPECT_EQ(screen->Text_vip->getString(), "VIP 8");
    auto* purse = cells<VipOffer>(screen).at(5);
    EXPECT_EQ(purse->Btn_buy->getString(), "USD 99.99");
    bring(screen->ListView_1, purse->Btn_buy);
    tap(purse->Btn_buy);
    ASSERT_TRUE(comes([&] { return role.getGold() != gold; })) << practice.log();
    press(cells<VipOffer>(screen).at(5)->Btn_buy);
    EXPECT_TRUE(comes([&] { return role.getGold() == gold + 7480 && role.getVip() == 9; })) << practice.log();
    EXPECT_EQ(screen->Text_vip->getString(), "VIP 9");
    EXPECT_TRUE(comes([] { return isOpen("GlobalBonus"); }));
    EXPECT_EQ(role.getGold(), gold + 7480) << "a double tap pays once";
}

// Whatever lights the house can be taken behind it.
TEST_F(PracticeTest, WhatVipLevelsAndCardsBringIsTakenOnTheirScreen) {
    enter();
    const House& house = *houseOf("VipMainView");
    EXPECT_TRUE(house.hasNews());
    auto* screen = GameTest::open(VipMainView{});
    const auto waiting = [screen] {
        std::vector<QuestRow::Control*> rows = cells<QuestRow>(screen);
        std::erase_if(rows, [](auto* row) { return !row->Button_get->isVisible(); });
        return rows;
    };
    for (size_t left = waiting().size(); left > 0; --left) {
        press(waiting().front()->Button_get);
        ASSERT_TRUE(comes([&] { return waiting().size() == left - 1; })) << practice.log();
        ASSERT_TRUE(comes([] { return isOpen("GlobalBonus"); })) << practice.log();
        l_command->destoryModule("GlobalBonus");
    }
    EXPECT_FALSE(house.hasNews());

    const size_t bundles = cells<VipBundle>(screen).size();
    bring(screen->ListView_1, cells<VipBundle>(screen).at(0)->Btn_buy);
    press(cells<VipBundle>(screen).at(0)->Btn_buy);
    if (isOpen("Globalyesorno")) press(opened<Globalyesorno>()->Button_yes);
    EXPECT_TRUE(comes([&] { return cells<VipBundle>(screen).size() == bundles - 1; })) << practice.log();
}

TEST_F(GameTest, VipLevelsPromiseOnlyWhatThePlayerLacks) {
    const struct {
        int level;
        std::vector<int> functions;
        const char* promise;
    } cases[] = {
        {0, {}, "VIP 1 brings: 2000 silver every day"},
        {1, {57}, "VIP 2 brings: 4000 silver every day"},
        {3, {7, 11, 22, 57, 61}, "VIP 5 brings: A bonfire for the guild"},
        {5, {60}, "VIP 6 brings: More a day in the mall"},
        {12, {}, "You have all that VIP levels can bring."},
    };
    for (const auto& [level, functions, promise] : cases) {
        setRole(RoleProperty::VIP_LEVEL, level);
        setOpenFuncs(functions);
        const auto* screen = open(VipMainView{});
        EXPECT_EQ(screen->Text_right->getString(), promise);
        EXPECT_EQ(screen->Text_exp->getString().ends_with(" to VIP " + std::to_string(level + 1)), level < 12);
        l_command->destoryModule("VipMainView");
    }
}

TEST_F(GameTest, AMonthCardThatIsOverBringsNothing) {
    const int now = static_cast<int>(TimeUtil::getNowTimeStamp());
    const auto isListed = [&](int end, bool isTaken) {
        receive(GCMonthCardStatusListMessage{{{.chargeId = 11, .cardId = 1, .endTime = end, .todayStatus = isTaken}}});
        return std::ranges::count(listVipPresents(), "Pilgrim's card, today's gold", &QuestRow::text) == 1;
    };
    EXPECT_TRUE(isListed(now + 10, true));
    EXPECT_FALSE(isListed(now, true));
    EXPECT_TRUE(isListed(now, false)) << "the last day's is still there";
}

}  // namespace
