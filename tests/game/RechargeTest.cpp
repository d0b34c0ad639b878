#include "GameTest.h"
#include "base/Services.h"
#include "network/payment.h"
#include "profile/Profile.h"
#include "profile/Profile_Recharge.h"

struct RechargeTest : GameTest {
    const Profile_Recharge& recharge = *l_profile->recharge;
};

TEST_F(RechargeTest, MonthCardsAndTheSubscription) {
    receive(GCMonthCardStatusListMessage{{{.cardId = 1, .endTime = 10}, {.cardId = 2, .endTime = 20}}});
    receive(GCMonthCardStatusMessage{{.cardId = 2, .endTime = 30}});
    EXPECT_EQ(recharge.get25MonthCardState()->endTime, 10);
    EXPECT_EQ(recharge.get50MonthCardState()->endTime, 30);

    EXPECT_FALSE(recharge.getDingyueRedDot());
    receive(GCResponseSubscribeInfoMessage{.status = 1});
    EXPECT_TRUE(recharge.getDingyueRedDot());
    receive(GCResponseSubscribeInfoMessage{.status = 1, .gain = true});
    EXPECT_FALSE(recharge.getDingyueRedDot());

    l_profile->clear();
    EXPECT_EQ(recharge.get25MonthCardState(), nullptr);
    EXPECT_FALSE(recharge.getSubscribeInfo());
}

TEST_F(RechargeTest, ADesktopPaysInTheBrowser) {
    receive(GCRequestWebPayUrlMessage{"https://pay.example.com/1"});
    EXPECT_EQ(openedLinks, std::vector<std::string>{"https://pay.example.com/1"});
}

TEST_F(RechargeTest, EachVipLevelTakesMoreExperience) {
    EXPECT_GT(Profile_Recharge::getVipNextExp(3), Profile_Recharge::getVipNextExp(2));
    EXPECT_EQ(Profile_Recharge::getVipNextExp(99), 0);
}
