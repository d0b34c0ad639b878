// Two tabs of the events that a desktop never has: what friends are shown, and the partner bank.
#include "ActCMBMain.ui.h"
#include "ActGMMain.ui.h"
#include "ActMain.ui.h"
#include "GameTest.h"
#include "base/GlobalConfig.h"
#include "base/HostConfig.h"
#include "base/ServerSwitches.h"
#include "base/Services.h"
#include "brimvale/enum/kWeiXinShareState.h"
#include "network/quest.h"
#include "profile/Profile.h"
#include "sdk/SdkManager.h"
#include "tests/LocalServer.h"

namespace {

struct EventPartnersTest : GameTest {
    Platform platform() const override { return Platform::iOS; }
    // Finds the tab by its shown title and calls its click handler directly, so no touch position
    // is involved. A missing title is a non-fatal failure, and the test goes on with the tab shown
    // before.
    static void choose(ActMainControl* hub, const std::string& name) {
        for (auto* tab : cells<Actbtntreasure>(hub))
            if (tab->Text_3->getString() == name) return tab->logic->onButton_1Click();
        ADD_FAILURE() << "there is no tab " << name;
    }
};

// Takes the place of l_sdk for as long as it lives and puts the usual one back at the end. The
// callback runs inside share(), so the outcome is known as soon as the press returns.
struct Friends : SdkManager {
    SdkManager* const usual = std::exchange(l_sdk, this);
    ~Friends() override { l_sdk = usual; }
    bool like = false;
    std::string seen;
    void share(const std::string& picture, std::function<void(bool)> callback) override { seen = picture, callback(like); }
};

TEST_F(EventPartnersTest, WhatFriendsAreShownIsRewarded) {
    using State = kWeiXinShareState;
    Friends friends;
    hostConfig.USEDSDK = true;
    WEI_XIN_SHARE_SWITCH = Switch::on;
    // The cells are sorted by state, not by id: 3 (FINISH) can be collected and comes first, then
    // 2 (UNSHARE), then 1 (GAIN).
    receive(GCWeixinShareListMessage{
        .shareList = {{.id = 1, .status = State::GAIN}, {.id = 2, .status = State::UNSHARE}, {.id = 3, .status = State::FINISH}}});
    auto* hub = GameTest::open(ActMain{});
    choose(hub, "Share and win");
    const auto shares = cells<ActShareCell>(hub);
    ASSERT_EQ(shares.size(), 3);
    EXPECT_TRUE(shares[2]->Image_yilingqu->isVisible()) << "what was taken comes last";
    press(shares[0]->Button_get);
    EXPECT_TRUE(sent(CG_GET_WEIXIN_SHARE_BONUS{3}));
    receive(GCWeixinShareUpdateMessage{3, State::GAIN});
    EXPECT_TRUE(shares[0]->Image_yilingqu->isVisible());

    press(shares[1]->Button_get);
    EXPECT_EQ(friends.seen, "cached_res/image/weixin/2");
    EXPECT_EQ(floatingText(), "It could not be shared.");
    // Only a share that succeeded may be reported to the server; the same button works again after
    // a refusal.
    EXPECT_FALSE(sent(CG_WEIXIN_SHARE{2}));
    friends.like = true;
    press(shares[1]->Button_get);
    EXPECT_TRUE(sent(CG_WEIXIN_SHARE{2}));
    // These globals outlive the test, so they are put back for the tests after it.
    hostConfig.USEDSDK = false;
    WEI_XIN_SHARE_SWITCH = {};
}

TEST_F(EventPartnersTest, TheBankNamesItsButtonAndItsPage) {
    LocalServer bank([] { advance(1 / 60.f); });
    bank.listen();
    // Reads byte by byte up to the end of the query, whose 7 is the serverId set below, and then
    // replies with the exact length.
    const auto answer = [&](const std::string& text) {
        bank.accept();
        std::string asked;
        while (!asked.ends_with("roleid=0&serverurl=7")) asked += bank.read(1);
        bank.write("HTTP/1.1 200 OK\r\nConnection: close\r\nContent-Length: " + std::to_string(text.size()) + "\r\n\r\n" + text);
        bank.hangUp();
    };
    l_global->server.serverId = 7;
    CMB_ACTION = Switch::on;
    CMB_URL_STATE = CMB_URL1 = "http://127.0.0.1:" + std::to_string(bank.port);
    CMB_URL2 = "https://bank.example/";
    auto* hub = GameTest::open(ActMain{});
    // The first colon splits the reply. "later" before it disables the button, and further colons
    // belong to the title. Without a colon the title is "Have a look".
    const std::tuple<const char*, const char*, bool> cases[] = {
        {"later:Come back: soon", "Come back: soon", false}, {"no colon", "Have a look", true}, {":Your card", "Your card", true}};
    for (const auto& [state, title, canBeTapped] : cases) {
        // Going to another tab first makes the card's panel open anew and ask the bank again.
        choose(hub, "Treasure bowl");
        choose(hub, "Credit card");
        const auto* button = cells<ActCMBMain>(hub).at(0)->Button_1;
        answer(state);
        advance(0.2f);
        bank.waitUntil([&] { return button->getString() == title; });
        EXPECT_EQ(button->isEnabled(), canBeTapped) << state;
    }
    // Relies on the last case leaving the button enabled.
    press(cells<ActCMBMain>(hub).at(0)->Button_1);
    answer("page?role=1");
    auto* page = opened<ActCMBwebMain>();
    EXPECT_TRUE(bank.waitUntil([&] { return page->Text_message->getString() != "The bank hasn't answered yet."; }));
    // The reply is appended to CMB_URL2.
    EXPECT_EQ(page->Text_message->getString(), "This machine doesn't support https://bank.example/page?role=1");
    CMB_ACTION = {};
    CMB_URL_STATE = CMB_URL1 = CMB_URL2 = "";
}

}  // namespace
