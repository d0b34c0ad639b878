#include "brimvale/global/model/HeroView.h"

#include <cmath>

#include "Hero.tables.h"
#include "engine/draw/Sprite.h"
#include "engine/platform/Log.h"

HeroView::HeroView(int hero) : HeroView(hero_HeroTemplateVO.getRideModelId(hero), hero_HeroTemplateVO.getBattleBodyId(hero)) {}

HeroView::HeroView(int horseId, int battleBodyId) {
    figure = addChild(new ui::Node);
    setCascadeOpacity(true);
    figure->setCascadeOpacity(true);
    auto* rider = figure->addChild(new ui::Sprite(formatText("image/hero/battle/rider%d.png", {battleBodyId})));
    rider->setPosition(10, 138);
    auto* mount = figure->addChild(new ui::Sprite(formatText("image/hero/battle/mount%d.png", {horseId})));
    mount->setPosition(0, 76);
    stand();
}

void HeroView::stand() {
    figure->stopAllActions();
    figure->run(ui::eachFrame([this, age = 0.f](float seconds) mutable {
        age += seconds;
        figure->setScale(1, 1 + 0.015f * std::sin(3 * age));
    }));
}
