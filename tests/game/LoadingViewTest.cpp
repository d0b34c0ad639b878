#include "GameTest.h"
#include "Player.h"
#include "base/Services.h"
#include "brimvale/global/model/Payment.h"
#include "brimvale/homemain/model/LoadingView.h"
#include "brimvale/language/Lang.h"
#include "engine/scene/Director.h"
#include "engine/widget/Widget.h"
#include "mvc/framework/SignalListener.h"
#include "network/chat.h"
#include "network/shop.h"
#include "network/system.h"
#include "profile/RoleProperty.h"

namespace {

// A scene with a button that counts its taps.
class LoadingViewTest : public testing::Test {
protected:
    LoadingViewTest() { showScene(); }
    ~LoadingViewTest() override { ui::director().end(); }

    void showScene() {
        ui::Ref<ui::Scene> scene(new ui::Scene);
        auto* button = scene->addChild(new ui::Widget);
        button->setContentSize({100, 100});
        button->setTouchEnabled(true);
        button->onTouch([this](const ui::Touch& touch) { taps += touch.phase == ui::Touch::ended; });
        ui::director().replaceScene(scene);
        ui::director().frame(0);
    }
    bool canTap() {
        const int before = taps;
        ui::director().press({10, 10});
        ui::director().touches.release({10, 10});
        return taps > before;
    }
    static void wait(float seconds) {
        for (; seconds > 0; seconds -= 0.1f) ui::director().frame(0.1f);
    }

    LoadingView loading;
    int taps = 0;
};

TEST_F(LoadingViewTest, OneRemovalEndsAnyNumberOfWaits) {
    loading.removeLoading();
    EXPECT_TRUE(canTap());
    loading.addLoading(60);
    loading.addLoading();
    EXPECT_FALSE(canTap());
    loading.removeLoading();
    EXPECT_TRUE(canTap());
}

TEST_F(LoadingViewTest, EndsByItselfAfterTheLongestWait) {
    loading.addLoading(3);
    loading.addLoading(1);
    wait(2);
    EXPECT_FALSE(canTap());
    wait(1.5f);
    EXPECT_TRUE(canTap());
    loading.addLoading(1);
    wait(0.5f);
    EXPECT_FALSE(canTap());
    wait(1);
    EXPECT_TRUE(canTap());
}

// The login and the game scene have the layers on which messages float.
class SilentServer : public GameTest, protected SignalListener {};

TEST_F(SilentServer, ThePlayerHearsThatNobodyAnswers) {
    l_loadingView->addLoading(1);
    advance(0.5f);
    EXPECT_EQ(floatingText(), "");
    advance(0.7f);
    EXPECT_EQ(floatingText(), l_lang->getText("LoadingView0"));
}

// What he has asked for may still be done: who repeats a purchase would pay twice.
TEST_F(SilentServer, NothingIsAskedForAgainBeforeTheServerHasAnswered) {
    const CG_MALL_SHOP_BUY_ITEM bread{10010, 5};
    send(bread);
    EXPECT_TRUE(sent(bread));
    receive(GCPingMessage{});
    receive(GCSystemNoticeMessage{});
    for (const float wait : {2, 21}) {
        advance(wait);
        send(bread);
        EXPECT_FALSE(sent(bread));
        EXPECT_EQ(floatingText(), "We still wait for an answer");
    }
    receive(GCFailedMsgMessage{});
    send(bread);
    EXPECT_TRUE(sent(bread));
}

TEST_F(LoadingViewTest, ShowsAgainOnANewScene) {
    loading.addLoading();
    showScene();
    EXPECT_TRUE(canTap());
    loading.addLoading();
    EXPECT_FALSE(canTap());
}

}  // namespace
