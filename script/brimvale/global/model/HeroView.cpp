#include "brimvale/global/model/HeroView.h"

#include <cmath>
#include <numbers>

#include "Hero.tables.h"
#include "engine/draw/Sprite.h"

using people::Figure, people::Pose;

static Figure mounted(int horseId, int battleBodyId) { return {.number = battleBodyId, .mount = std::max(1, horseId)}; }

static Pose blowOf(const Figure& figure) {
    const std::string_view weapon = people::personOf(figure.number).weapon;
    if (weapon == "bow") return Pose::shoot;
    return weapon == "staff" || weapon == "orb" || weapon == "book" || weapon == "fan" ? Pose::raise
           : figure.mount                                                              ? Pose::swing
                                                                                       : Pose::strike;
}

// What makes a hero grey does so to this node.
struct Holder : ui::Node {
    void setLook(ui::Look look) override {
        for (auto& child : getChildren()) child->setLook(look);
    }
};

HeroView::HeroView(int hero) : HeroView(hero_HeroTemplateVO.getRideModelId(hero), hero_HeroTemplateVO.getBattleBodyId(hero)) {}

HeroView::HeroView(int horseId, int battleBodyId) : HeroView(mounted(horseId, battleBodyId)) {}

HeroView::HeroView(const Figure& f) : look(f), blow(blowOf(f)), figure(addChild(new Holder)), body(figure->addChild(new ui::Sprite)) {
    setCascadeOpacity(true);
    figure->setCascadeOpacity(true);
    stand();
}

void HeroView::place(ui::Sprite* sprite, const Figure& shown) const {
    const ui::Rect box = shown.box();
    sprite->setPicture(shown.picture());
    sprite->setScale(-1, 1);
    sprite->setPosition(-(box.x + box.width / 2) * Figure::scale, -(box.y + box.height / 2) * Figure::scale);
}

void HeroView::show(Pose pose) {
    Figure shown = look;
    shown.pose = pose;
    place(body, shown);
}

void HeroView::move(std::function<void(float age)> pose) {
    figure->stopAllActions();
    figure->setPosition(0, 0);
    figure->setRotation(0);
    figure->setScale(1);
    figure->run(ui::eachFrame([pose = std::move(pose), age = 0.f](float seconds) mutable { pose(age += seconds); }));
}

void HeroView::stand() {
    show(look.pose);
    move([this](float age) { figure->setScale(1, 1 + 0.012f * std::sin(3 * age)); });
}

void HeroView::rest() { figure->stopAllActions(); }

void HeroView::run() {
    show(look.mount ? Pose::swing : look.pose);
    move([this](float age) {
        figure->setPosition(0, 9 * std::abs(std::sin(6.5f * age)));
        figure->setRotation(4 * std::sin(13 * age));
    });
}

void HeroView::atk1() {
    show(blow);
    move([this](float age) {
        constexpr float length = 0.5f;
        if (age >= length) return stand();
        figure->setPosition(-40 * std::sin(std::numbers::pi_v<float> * age / length), 0);
    });
}

void HeroView::cheer() {
    show(blow);
    move([this](float age) {
        constexpr float length = 0.9f;
        if (age >= length) return stand();
        figure->setPosition(0, 16 * std::abs(std::sin(2 * std::numbers::pi_v<float> * age / length)));
    });
}

void HeroView::suffer() {
    constexpr float length = 0.4f;
    show(Pose::hurt);
    auto* edge = figure->addChild(new ui::Sprite, -1);
    Figure shown = look;
    shown.pose = Pose::hurt;
    shown.isWhite = true;
    place(edge, shown);
    edge->setPosition(edge->getPosition() + ui::Vec2{-9, 2});
    edge->run(ui::sequence(ui::delay(length / 2), ui::fadeOut(length / 2), ui::removeSelf()));
    move([this](float age) {
        if (age >= length) return stand();
        figure->setPosition(14 * std::sin(std::numbers::pi_v<float> * age / length), 0);
    });
}
