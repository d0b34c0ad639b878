/*
 * Covers what the client does around payments: cards and the subscription, the pay page, and
 * receipts that must reach the server. ReceiptTest takes the place of the store, so a purchase is
 * answered at once and its receipt goes out; isSent then looks for that message. A receipt waits
 * until an answer strikes it off, and a finished login sends the waiting ones again.
 */
#include "GameTest.h"
#include "TestServer.h"
#include "base/Services.h"
#include "network/MessageService.h"
#include "network/login.h"
#include "network/payment.h"
#include "network/system.h"
#include "profile/Profile.h"
#include "profile/Profile_Recharge.h"
#include "sdk/SdkManager.h"

struct RechargeTest : GameTest {
    const Profile_Recharge& recharge = *l_profile->recharge;
};

TEST_F(RechargeTest, MonthCardsAndTheSubscription) {
    receive(GCMonthCardStatusListMessage{{{.cardId = 1, .endTime = 10}, {.cardId = 2, .endTime = 20}}});
    receive(GCMonthCardStatusMessage{{.cardId = 2, .endTime = 30}});
    EXPECT_EQ(recharge.get25MonthCardState()->endTime, 10);
    EXPECT_EQ(recharge.get50MonthCardState()->endTime, 30);

    // The dot needs a status of 1 with gain still false: dark before any info, lit at first, dark
    // again once gain is true.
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
    receive(GCRequestWebPayUrlMessage{"https://pay.example.com/2"});
    EXPECT_EQ(openedLinks, std::vector<std::string>{"https://pay.example.com/1"}) << "one at a time";
    // After four seconds a page may open again. The second link is not made up for, so the total
    // is two.
    advance(4);
    receive(GCRequestWebPayUrlMessage{"https://pay.example.com/3"});
    EXPECT_EQ(openedLinks.size(), 2u);
}

// A phone's store that has sold something
struct ReceiptTest : RechargeTest, SdkManager {
    // Puts this object in the place of l_sdk as soon as it is built. The destructor must put the
    // former one back, or the pointer would outlive its object.
    SdkManager* const usual = std::exchange(l_sdk, this);
    ~ReceiptTest() override { l_sdk = usual; }
    void charge(const Purchase& order, std::function<void(const PurchaseResult&)> done) override {
        for (int answer = 0; answer < answers; ++answer) done({true, "bill of " + order.orderID, "seal"});
    }
    int answers = 1;
    void buy(const std::string& order) { l_profile->recharge->charge({.orderID = order}); }
    testing::AssertionResult isSent(const std::string& order) {
        return sent(
            CG_PLATFORM_RECIEPT_VERIFY{l_sdk->getChargePlatform(), "bill of " + order, R"({"sign":"seal","orderId":")" + order + "\"}"});
    }
    void loginAgain() {
        // Forgetting first makes isSent see only what this login sends.
        server->forget();
        receive(GCLoginNoticFinishedMessage{});
    }
};

TEST_F(ReceiptTest, AReceiptGoesOnlyWithItsOwnAnswer) {
    buy("a");
    buy("b");
    buy("c");
    receive(GCPlatformRecieptVerifyResultMessage{.fullData = "bill of a"});
    // The repeated answer names a again and must not strike off b.
    receive(GCPlatformRecieptVerifyResultMessage{.fullData = "bill of a"});
    loginAgain();
    EXPECT_TRUE(isSent("b"));
    EXPECT_TRUE(isSent("c"));
    EXPECT_FALSE(isSent("a"));

    l_profile->connectionEnded();
    loginAgain();
    receive(GCPlatformRecieptVerifyResultMessage{});  // of a server that doesn't say which
    loginAgain();
    EXPECT_FALSE(isSent("b"));
    EXPECT_TRUE(isSent("c"));

    receive(GCFailedMsgMessage{});  // c is refused for now
    buy("d");
    // An answer without a name goes to the first receipt that has none yet: b earlier, and now d,
    // since c was refused. So c still waits for the next login.
    receive(GCPlatformRecieptVerifyResultMessage{});
    loginAgain();
    EXPECT_TRUE(isSent("c"));
}

// The server doesn't say which of them an answer is for.
TEST_F(ReceiptTest, AReceiptThatMayHaveBeenRefusedIsSentAgain) {
    buy("a");
    buy("b");
    receive(GCPlatformRecieptVerifyResultMessage{});
    receive(GCFailedMsgMessage{});  // b, or something else
    buy("c");
    // May be for b or for c, depending on what the failure meant, so b is kept and sent again.
    receive(GCPlatformRecieptVerifyResultMessage{});
    l_profile->connectionEnded();
    loginAgain();
    EXPECT_FALSE(isSent("a"));
    EXPECT_TRUE(isSent("b"));
    receive(GCPlatformRecieptVerifyResultMessage{});
    receive(GCPlatformRecieptVerifyResultMessage{});
    loginAgain();
    EXPECT_FALSE(isSent("b") || isSent("c"));
}

TEST_F(ReceiptTest, AStoreMayRepeatItself) {
    // The store calls done twice for one order. isSent takes the message it finds out of the
    // record, so the second check would notice a duplicate.
    answers = 2;
    buy("a");
    EXPECT_TRUE(isSent("a"));
    EXPECT_FALSE(isSent("a"));
}

TEST_F(ReceiptTest, WhatIsPaidWithoutAConnectionIsSentOnce) {
    l_messageService->disconnect();
    buy("a");
    l_messageService->reconnect();
    advance(0.1f);
    receive(GCLoginNoticFinishedMessage{});
    EXPECT_TRUE(isSent("a"));
    EXPECT_FALSE(isSent("a"));
}

TEST_F(RechargeTest, EachVipLevelTakesMoreExperience) {
    EXPECT_GT(Profile_Recharge::getVipNextExp(3), Profile_Recharge::getVipNextExp(2));
    // A level as high as 99 gives 0, so the rise ends somewhere.
    EXPECT_EQ(Profile_Recharge::getVipNextExp(99), 0);
}
