#include "PracticeTest.h"
#include "VipMainView.ui.h"
#include "base/Services.h"
#include "engine/widget/ListView.h"
#include "profile/Profile.h"
#include "profile/Profile_Role.h"

TEST_F(PracticeTest, BoughtGoldRaisesTheVipLevel) {
    enter();
    const auto& role = *l_profile->role;
    const int64_t gold = role.getGold();
    auto* screen = GameTest::open(VipMainView{});
    EXPECT_EQ(screen->Text_vip->getString(), "VIP 8");
    auto* purse = cells<VipOffer>(screen).at(5);
    EXPECT_EQ(purse->Btn_buy->getString(), "USD 99.99");
    screen->ListView_1->jumpToPercentVertical(100);
    tap(purse->Btn_buy);
    EXPECT_TRUE(comes([&] { return role.getGold() == gold + 7480 && role.getVip() == 9; })) << practice.log();
    EXPECT_EQ(screen->Text_vip->getString(), "VIP 9");
    EXPECT_TRUE(comes([] { return isOpen("GlobalBonus"); }));
}
