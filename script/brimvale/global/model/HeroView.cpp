#include "brimvale/global/model/HeroView.h"

#include <cmath>
#include <numbers>

#include "Hero.tables.h"
#include "engine/draw/Sprite.h"
#include "engine/platform/Log.h"

HeroView::HeroView(int hero) : HeroView(hero_HeroTemplateVO.getRideModelId(hero), hero_HeroTemplateVO.getBattleBodyId(hero)) {}

HeroView::HeroView(int horseId, int battleBodyId) {
    figure = addChild(new ui::Node);
    setCascadeOpacity(true);
    figure->setCascadeOpacity(true);
    auto* mount = figure->addChild(new ui::Sprite(formatText("image/hero/battle/mount%d.png", {horseId})));
    mount->setPosition(0, 76);
    auto* rider = figure->addChild(new ui::Sprite(formatText("image/hero/battle/rider%d.png", {battleBodyId})));
    rider->setPosition(10, 114);
    stand();
}

void HeroView::move(std::function<void(float age)> pose) {
    figure->stopAllActions();
    figure->setPosition(0, 0);
    figure->setRotation(0);
    figure->setScale(1);
    figure->run(ui::eachFrame([pose = std::move(pose), age = 0.f](float seconds) mutable { pose(age += seconds); }));
}

void HeroView::stand() {
    move([this](float age) { figure->setScale(1, 1 + 0.015f * std::sin(3 * age)); });
}

void HeroView::run() {
    move([this](float age) {
        figure->setPosition(0, 9 * std::abs(std::sin(6.5f * age)));
        figure->setRotation(4 * std::sin(13 * age));
    });
}

void HeroView::atk1() {
    move([this](float age) {
        constexpr float blow = 0.5f;
        if (age >= blow) return stand();
        const float reach = std::sin(std::numbers::pi_v<float> * age / blow);
        figure->setPosition(-40 * reach, 0);
        figure->setRotation(-8 * reach);
    });
}
