#include "brimvale/scene/GameScene.h"

#include "NoticeTicker.ui.h"
#include "base/Services.h"
#include "mvc/instance/Sound/SoundEnum.h"
#include "mvc/instance/Sound/SoundManager.h"
#include "mvc/instance/command/Command.h"

void GameScene::build() {
    l_command->createModule("HomeMainView");
    constexpr float belowTop = 122;
    auto* ticker = ModuleControl::create(NoticeTicker::module);
    ticker->init();
    const ui::Size screen = getContentSize(), size = ticker->getContentSize();
    ticker->setPosition((screen.width - size.width) / 2, screen.height - belowTop - size.height);
    getChildByTag(TagEnum::topTag)->addChild(ticker);
}

// Also after a battle, which has music of its own.
void GameScene::onEnter() {
    LayeredScene::onEnter();
    l_soundMananegr->playBackgroundMusic(SoundEnum::GAME_SCENE, true);
}
