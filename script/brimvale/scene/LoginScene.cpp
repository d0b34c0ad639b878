#include "brimvale/scene/LoginScene.h"

#include "AnnounceMain.ui.h"
#include "Login.ui.h"
#include "base/Services.h"
#include "brimvale/scene/Arrival.h"
#include "brimvale/scene/EveningValley.h"
#include "brimvale/scene/GameScene.h"
#include "engine/platform/Settings.h"
#include "mvc/instance/Sound/SoundEnum.h"
#include "mvc/instance/Sound/SoundManager.h"
#include "mvc/instance/command/Command.h"
#include "profile/EndOfLogin.h"

static constexpr int behind = -1;  // of the layers on which modules open

static void askForConsent() {
    const auto agreed = [] {
        settings().setText("isreadprivacy", "true");
        settings().flush();
    };
    if (settings().text("isreadprivacy") != "true") l_command->createModule(AnnounceMain::module, AnnounceMain{agreed});
}

static void enterGame() {
    l_command->destoryModuleAll();
    ui::director().replaceScene(new GameScene);
    ui::director().afterChange(arriveAtHome);
}

void LoginScene::build() {
    addChild(new EveningValley, behind);
    l_soundMananegr->playBackgroundMusic(SoundEnum::LOGIN_SCENE, true);
    login.on(g_signal_GC_LOGIN_NOTIC_FINISHED, [] { enterGame(); });
    l_command->createModule(Login::module);
    askForConsent();
}
