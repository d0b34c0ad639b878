#include "brimvale/scene/LoginScene.h"

#include <algorithm>
#include <cmath>

#include "AnnounceMain.ui.h"
#include "base/Services.h"
#include "base/theme/Styles.h"
#include "engine/draw/Sprite.h"
#include "engine/platform/Settings.h"
#include "engine/text/Text.h"
#include "mvc/instance/Sound/SoundEnum.h"
#include "mvc/instance/Sound/SoundManager.h"
#include "mvc/instance/command/Command.h"

static constexpr int behind = -1;  // of the layers on which modules open

static void askForConsent() {
    const auto agreed = [] {
        settings().setText("isreadprivacy", "true");
        settings().flush();
    };
    if (settings().text("isreadprivacy") != "true") l_command->createModule(AnnounceMain::module, AnnounceMain{agreed});
}

void LoginScene::build() {
    const ui::Size screen = getContentSize();
    auto* background = addChild(new ui::Sprite("image/ui/login/night_background.png"), behind);
    const ui::Size size = background->getContentSize();
    background->setScale(std::max(screen.width / size.width, screen.height / size.height));
    background->setAnchorPoint({0.5f, 0});  // of a wide screen the sky is cut off
    background->setPosition(screen.width / 2, 0);

    for (int number = 0; number < 9; ++number) addLantern(number);

    auto* title = addChild(new ui::Text("BRIMVALE", 76, textStyle("gold76")->color), behind);
    title->setLetterSpacing(16);
    title->setShadow(true);
    title->setPosition(screen.width / 2, screen.height * 0.53f);

    l_soundMananegr->playBackgroundMusic(SoundEnum::LOGIN_SCENE, true);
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
