#include "Globalyesorno.ui.h"
#include "PracticeTest.h"
#include "base/GlobalConfig.h"
#include "base/Services.h"
#include "brimvale/guide/model/GuideModel.h"
#include "engine/scene/Director.h"
#include "mvc/framework/Session.h"
#include "mvc/instance/command/Command.h"
#include "profile/Profile.h"
#include "profile/Profile_Login.h"
#include "profile/Profile_Role.h"
#include "tests/LocalServer.h"

namespace {

// The connection fails in all the ways it knows, and the player gets back into the game.
struct ReconnectionTest : PracticeTest {
    ~ReconnectionTest() override { *l_guideModel = {}; }

    static Globalyesorno::Control* question() { return dynamic_cast<Globalyesorno::Control*>(l_command->getModuleByName("Globalyesorno")); }
    static bool isAsked() { return question(); }
    void answerYes() {
        ASSERT_TRUE(comes(isAsked));
        advance(0.5f);
        tap(question()->Button_yes);
    }
};

TEST_F(ReconnectionTest, InEveryStepOfTheLoginAndInTheGame) {
    for (const char* when : {"cut GC_HANDSHAKE", "cut GC_ROLE_LIST", "cut GC_CHARACTER_DETAIL_INFO", "cut GC_BAG_UPDATE",
                             "cut GC_LOGIN_NOTIC_FINISHED", "cut", "noise"}) {
        SCOPED_TRACE(when);
        const bool inGame = !strchr(when, ' ');
        if (inGame) enter();
        practice.obey(when);
        if (!inGame) login();
        answerYes();
        EXPECT_TRUE(comes(isInGame)) << practice.log();
        l_messageService->disconnect();
        l_profile->clear();
    }
}

}  // namespace
