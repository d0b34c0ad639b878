#include "brimvale/battle/model/ARModel.h"

#include "base/effect/EffectManager.h"
#include "engine/draw/Pictures.h"
#include "engine/platform/Log.h"
#include "engine/scene/Director.h"
#include "engine/widget/Panel.h"

static void play(
    const char* effect, int frames, ui::Node* parent, ui::Vec2 position, float scale, ui::Callback onEnd = [] {}) {
    auto* node = parent->addChild(EffectManager(effect).play(1, frames, true, std::move(onEnd)).node);
    node->setPosition(position);
    node->setScale(scale);
}

void ARModel::playShamFighting(ui::Node* parent, ui::Vec2 position, std::function<void()> onEnd, float scale) {
    play("44", 12, parent, position, scale);
    play("45", 12, parent, position + ui::Vec2{170, 10}, scale, std::move(onEnd));
    parent->after(0.5f, [=] { play("43", 7, parent, position + ui::Vec2{70, 0}, scale); });
}

void ARModel::addBattleStart(ui::Node* node, float speed) {
    ui::pictures().addSheet("image/battle/battleStart.plist", "image/battle/battleStart.pvr.ccz", ui::Pictures::Stay::whileUsed);
    std::vector<ui::PicturePtr> frames;
    for (int number = 1; number <= 13; ++number) frames.push_back(ui::pictures().find(formatText("battleStart/00%02d.png", {number})));

    const ui::Screen& screen = ui::director().screen;
    auto* veil = new ui::Panel({screen.width, screen.height + 100});
    veil->setAnchorPoint({0.5f, 0.5f});
    veil->setPosition(node->convertFromScreen(screen.center()));
    veil->setBackgroundColor({1, 1, 1, 128});
    veil->setTouchEnabled(true);
    auto* sign = veil->addChild(new ui::Sprite);
    sign->setPosition(screen.width / 2, screen.height / 2 + 120);
    const float seconds = 0.1f / speed;
    veil->run(ui::sequence(ui::delay(frames.size() * seconds), ui::removeSelf()));
    sign->run(ui::playFrames(std::move(frames), seconds));
    node->addChild(veil);
}
