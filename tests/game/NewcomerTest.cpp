#include "AnnounceMain.ui.h"
#include "CreateMain.ui.h"
#include "Login.ui.h"
#include "PracticeTest.h"
#include "base/GlobalConfig.h"
#include "base/Services.h"
#include "brimvale/homemain/model/LoadingView.h"
#include "brimvale/scene/LoginScene.h"
#include "engine/scene/Director.h"
#include "engine/text/TextField.h"
#include "mvc/instance/command/Command.h"
#include "profile/Profile.h"
#include "profile/Profile_Login.h"
#include "profile/Profile_Role.h"

// Plays through the screens, from the first start into the game.
class NewcomerTest : public PracticeTest {
protected:
    NewcomerTest() {
        stopListening();  // this player creates the role by hand
        l_profile->login->forgetAccount();
    }

    template <class Screen>
    typename Screen::Control* screen() {
        EXPECT_TRUE(comes([] { return isOpen(Screen::module) && !l_loadingView->isLoading(); })) << Screen::module;
        return dynamic_cast<typename Screen::Control*>(l_command->getModuleByName(Screen::module));
    }

    void start() {
        l_profile->clear();
        l_global->server.serverIp = practice.host;
        l_global->server.port = practice.port;
        ui::director().replaceScene(new LoginScene);
        advance(0.1f);
    }

    void login() {
        auto* login = screen<Login>();
        login->TextField_account->setString("newcomer");
        login->TextField_password->setString("secret");
        tap(login->Button_play);
    }

    static bool isAtHome() { return ui::director().runningScene()->getName().text() == "GameScene"; }
};

TEST_F(NewcomerTest, CreatesARoleAndFindsItAgain) {
    start();
    tap(screen<AnnounceMain>()->Button_11);
    login();
    auto* create = screen<CreateMain>();
    tap(create->Button_dice);
    EXPECT_TRUE(comes([&] { return !create->TextField_name->getString().empty(); }));
    const std::string name = create->TextField_name->getString();
    tap(create->Button_begin);
    EXPECT_TRUE(comes(isAtHome)) << practice.log();

    l_messageService->disconnect();
    start();
    login();
    EXPECT_TRUE(comes(isAtHome)) << practice.log();
    EXPECT_EQ(l_profile->role->getName(), name);
}
