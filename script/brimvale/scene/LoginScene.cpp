#include "brimvale/scene/LoginScene.h"

#include <algorithm>
#include <cmath>

#include "AnnounceMain.ui.h"
#include "Login.ui.h"
#include "base/HostConfig.h"
#include "base/Services.h"
#include "brimvale/scene/GameScene.h"
#include "engine/draw/Sprite.h"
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
    const ui::Size screen = getContentSize();
    auto* background = addChild(new ui::Sprite("image/ui/login/night_background.png"), behind);
    const ui::Size size = background->getContentSize();
    background->setScale(std::max(screen.width / size.width, screen.height / size.height));
    background->setAnchorPoint({0.5f, 0});  // of a wide screen the sky is cut off
    background->setPosition(screen.width / 2, 0);

    for (int number = 0; number < 9; ++number) addLantern(number);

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

// The farther away, the smaller, fainter and slower.
void LoginScene::addLantern(int number) {
    const ui::Size screen = getContentSize();
    const float near = 0.25f + 0.75f * std::fmod(number * 0.38f, 1.f), top = screen.height + 60;
    const float x = screen.width * std::fmod(0.13f + number * 0.618f, 1.f), y = top * std::fmod(number * 0.29f, 1.f);
    auto* lantern = addChild(new ui::Sprite("image/ui/login/lantern.png"), behind);
    lantern->setScale(0.7f * near);
    lantern->setOpacity(static_cast<int>(120 + 120 * near));
    lantern->run(ui::eachFrame([=, age = 0.f](float seconds) mutable {
        age += seconds;
        lantern->setPosition(x + 14 * near * std::sin(0.4f * age + number), std::fmod(y + 60 + 16 * near * age, top + 60) - 60);
    }));
}
