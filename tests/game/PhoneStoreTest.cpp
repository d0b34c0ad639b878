// What only a phone's player sees: the question for a rating, and the page where a top-up is paid.
#include "GameTest.h"
#include "Globalstar.ui.h"
#include "Player.h"
#include "VIPPCClient.ui.h"
#include "VipMainView.ui.h"
#include "base/HostConfig.h"
#include "base/ServerSwitches.h"
#include "engine/platform/Settings.h"
#include "network/login.h"
#include "network/payment.h"
#include "network/system.h"
#include "profile/RoleProperty.h"
#include "sdk/SdkManager.h"

namespace {

struct PhoneStoreTest : GameTest, SdkManager {
    SdkManager* const usual = std::exchange(l_sdk, this);
    ~PhoneStoreTest() override { l_sdk = usual; }
    Platform platform() const override { return Platform::Android; }

    int visits = 0;
    ui::Node* page = nullptr;
    void showStorePage() override { ++visits; }
    std::string paid;  // all orders
    void charge(const Purchase& order, std::function<void(const PurchaseResult&)>) override {
        paid += order.orderID;
    }  // the player thinks it over
    ui::Node* createWebView(const std::string& address) override {
        EXPECT_EQ(address, "https://pay.example.com/1");
        return page;
    }

    bool isAskedAfter(int logins) {
        for (int login = 0; login < logins; ++login) {
            EXPECT_FALSE(isOpen("Globalstar")) << login;
            receive(GCLoginNoticFinishedMessage{});
        }
        return isOpen("Globalstar");
    }
};

TEST_F(PhoneStoreTest, ARatingIsAskedForAgainUntilThePlayerGivesIt) {
    hostConfig.USEDSDK = true;
    GO_MARKET_SWITCH = Switch::on;
    settings().setText("uname", "anna");
    setRole(RoleProperty::LEVEL, 7);
    receive(GCCharacterDetailInfoMessage{{.roleUUID = 77, .name = "Wren"}, R"({"comment":0})"});

    tap(GameTest::open(Globalstar{})->Btn_later);
    ASSERT_TRUE(isAskedAfter(20));
    tap(opened<Globalstar>()->Btn_later);
    ASSERT_TRUE(isAskedAfter(20));
    EXPECT_EQ(visits, 0);
    tap(opened<Globalstar>()->Btn_rate);
    EXPECT_EQ(visits, 1);
    EXPECT_FALSE(isAskedAfter(25));
}

TEST_F(PhoneStoreTest, ATopUpIsPaidInTheClientOrElseInTheBrowser) {
    page = new ui::Node;
    receive(GCRequestWebPayUrlMessage{"https://pay.example.com/1"});
    ASSERT_TRUE(isOpen("VIPPCClient"));
    EXPECT_EQ(page->getContentSize().width, opened<VIPPCClient>()->Panel_page->getContentSize().width);
    tap(opened<VIPPCClient>()->Btn_close);
    EXPECT_FALSE(isOpen("VIPPCClient"));

    page = nullptr;
    advance(4);
    receive(GCRequestWebPayUrlMessage{"https://pay.example.com/1"});
    tap(opened<VIPPCClient>()->Btn_open);
    EXPECT_EQ(openedLinks, std::vector<std::string>{"https://pay.example.com/1"});
    EXPECT_FALSE(isOpen("VIPPCClient"));
}

TEST_F(PhoneStoreTest, GoldIsPaidInTheStoreOnceItsOrderHasANumber) {
    hostConfig.USEDSDK = true;
    auto* gold = GameTest::open(VipMainView{});
    for (const int offer : {0, 1}) press(cells<VipOffer>(gold).at(offer)->Btn_buy);
    const GCOrderIdMessage order{.orderID = "order 7", .extraInfo = R"({"extra":"60 gold|x|101"})"};
    receive(GCDailyDataInfoMessage{});  // fills the list anew
    receive(GCOrderIdMessage{.orderID = "of a feast", .extraInfo = R"({"extra":"a dinner|x|121"})"});
    EXPECT_EQ(paid, "");
    receive(order);
    EXPECT_EQ(paid, "order 7");
    receive(GCOrderIdMessage{.orderID = "of somebody else", .extraInfo = order.extraInfo});
    EXPECT_EQ(paid, "order 7");

    press(cells<VipOffer>(gold).at(0)->Btn_buy);
    EXPECT_EQ(floatingText(), "We still wait for an answer");
    advance(61);  // and the store never says what has come of it
    press(cells<VipOffer>(gold).at(0)->Btn_buy);
    receive(GCFailedMsgMessage{});  // of something else
    receive(order);
    EXPECT_EQ(paid, "order 7order 7");
}

}  // namespace
