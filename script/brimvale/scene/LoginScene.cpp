#include "brimvale/scene/LoginScene.h"

#include "AnnounceMain.ui.h"
#include "Login.ui.h"
#include "base/HostConfig.h"
#include "base/Services.h"
#include "brimvale/scene/GameScene.h"
#include "brimvale/scene/Scenery.h"
#include "engine/platform/Settings.h"
#include "mvc/instance/Sound/SoundEnum.h"
#include "mvc/instance/Sound/SoundManager.h"
#include "mvc/instance/command/Command.h"
#include "mvc/instance/model/signal/Signal.h"
#include "network/login.h"

static constexpr int behind = -1;  // of the layers on which modules open

static void askForConsent() {
    const auto agreed = [] {
        settings().setText("isreadprivacy", "true");
        settings().flush();
    };
    if (settings().text("isreadprivacy") != "true") l_command->createModule(AnnounceMain::module, AnnounceMain{agreed});
}

// Whom the account plays as, if a phone's host has said so, holds for each login. What the player chose holds until he is back here.
static void forgetChosenRole() {
    static const std::string hostsChoice = hostConfig.RECORD_LOGIN_UUID;
    hostConfig.RECORD_LOGIN_UUID = hostsChoice;
}

static void enterGame() {
    l_command->destoryModuleAll();
    ui::director().replaceScene(new GameScene);
}

void LoginScene::build() {
    addChild(new Scenery("night"), behind);
    l_soundMananegr->playBackgroundMusic(SoundEnum::LOGIN_SCENE, true);
    forgetChosenRole();
    login.on(g_signal_GC_LOGIN_NOTIC_FINISHED, [] { enterGame(); });
    login.on(GC_ROLE_LIST, [](const GCRoleListMessage& list) {
        if (list.roleList.size() > 1 && hostConfig.RECORD_LOGIN_UUID.empty())
            l_command->createModule(LoginRoles::module, LoginRoles{list.roleList});
    });
    l_command->createModule(Login::module);
    askForConsent();
}
