#include "base/effect/EffectManager.h"

#include "engine/draw/Pictures.h"
#include "engine/platform/Log.h"

using namespace ui;

void EffectManager::init(std::string name, bool battle) {
    _name = std::move(name);
    sheet = battle ? "image/battle/effect/" + _name + "/" + _name : "image/ui/effect/" + _name;
    addSheet();
}

void EffectManager::addSheet() const { pictures().addSheet(sheet + ".plist", sheet + ".pvr.ccz", Pictures::Stay::whileUsed); }

PicturePtr EffectManager::frame(int number, const std::string& sub) const {
    return pictures().find(formatText("%s/%04d.png", {sub.empty() ? _name : _name + "/" + sub, number}));
}

ActionPtr EffectManager::getAnimation(int start, int count, const std::string& sub, float delayPerUnit) const {
    addSheet();  // it may have gone since the last time
    std::vector<PicturePtr> frames;
    for (int number = start; number < start + count; ++number) frames.push_back(frame(number, sub));
    return playFrames(std::move(frames), delayPerUnit);
}

EffectManager::Played EffectManager::play(int start, int count, bool once, Callback onDone, float delayPerUnit,
                                          const std::string& sub) const {
    ActionPtr animation = getAnimation(start, count, sub, delayPerUnit);
    const Ref<Node> node(new Node);
    Sprite* sprite = node->addChild(new Sprite(frame(start, sub)));
    const auto end = [sprite, onDone = std::move(onDone)] {
        const Ref<Node> parent(sprite->getParent());
        sprite->removeFromParent();
        if (!onDone) return;
        parent->removeFromParent();
        onDone();
    };
    sprite->run(once ? sequence(std::move(animation), call(end)) : forever(std::move(animation)));
    return {node, sprite};
}
