#include "AnnounceMain.ui.h"
#include "GameTest.h"
#include "base/HostConfig.h"
#include "base/Services.h"
#include "brimvale/scene/LoginScene.h"
#include "engine/platform/Settings.h"
#include "engine/scene/Director.h"
#include "mvc/instance/command/Command.h"

namespace {

class Announce : public GameTest {
protected:
    static bool hasAgreed() { return settings().boolean("readperssion"); }
};

TEST_F(Announce, AgreeingIsRecordedAndToldToTheOpenerOnce) {
    int told = 0;
    tap(open(AnnounceMain{[&] { ++told; }})->Button_11);
    EXPECT_TRUE(hasAgreed());
    EXPECT_EQ(told, 1);
    EXPECT_FALSE(isOpen("AnnounceMain"));

    tap(open(AnnounceMain{})->Button_11);  // it asks again, and this time nobody waits for the answer
    EXPECT_EQ(told, 1);
    EXPECT_FALSE(isOpen("AnnounceMain"));
}

TEST_F(Announce, LinksOpenThePagesAndChangeNothing) {
    auto* announce = open(AnnounceMain{});
    hostConfig.SDKCONFIG.privacy = "https://studio.example/privacy";
    tap(announce->Text_41_Copy_Copy);
    tap(announce->Text_41_Copy_Copy_Copy);
    ASSERT_EQ(openedLinks.size(), 2u);
    EXPECT_TRUE(openedLinks[0].starts_with("https://")) << openedLinks[0];
    EXPECT_EQ(openedLinks[1], "https://studio.example/privacy");
    EXPECT_TRUE(announce->Text_page->getString().ends_with(openedLinks[1])) << "where there is no browser";
    EXPECT_TRUE(isOpen("AnnounceMain"));
    EXPECT_FALSE(hasAgreed());
}

TEST_F(Announce, RefusingLeavesTheGame) {
    tap(open(AnnounceMain{})->Button_11_Copy);
    EXPECT_TRUE(hasQuit);
    EXPECT_FALSE(hasAgreed());
}

TEST_F(Announce, TheLoginSceneAsksUntilThePlayerHasAgreed) {
    const auto showLogin = [] {
        ui::director().replaceScene(new LoginScene);
        advance(0.1f);
    };
    showLogin();
    auto* announce = dynamic_cast<AnnounceMain::Control*>(l_command->getModuleByName("AnnounceMain"));
    ASSERT_TRUE(announce);
    tap(announce->Button_11);
    EXPECT_EQ(settings().text("isreadprivacy"), "true");  // the connection waits for this one
    showLogin();
    EXPECT_FALSE(isOpen("AnnounceMain"));
}

}  // namespace
