#include "Globalyesorno.ui.h"
#include "PracticeTest.h"
#include "QuestRow.ui.h"
#include "VipMainView.ui.h"
#include "base/Services.h"
#include "brimvale/homemain/model/House.h"
#include "engine/widget/ListView.h"
#include "mvc/instance/command/Command.h"
#include "profile/Profile.h"
#include "profile/Profile_Role.h"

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
    EXPECT_TRUE(comes([&] { return role.getGold() == gold + 7480 && role.getVip() == 9; })) << practice.log();
    EXPECT_EQ(screen->Text_vip->getString(), "VIP 9");
    EXPECT_TRUE(comes([] { return isOpen("GlobalBonus"); }));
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

}  // namespace
