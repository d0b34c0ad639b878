#include "brimvale/battle/model/ARModel.h"

#include "base/effect/EffectManager.h"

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
