#include "engine/draw/Sprite.h"

#include <algorithm>

#include "engine/draw/Pictures.h"

namespace ui {

Sprite::Sprite(PicturePtr p) {
    setDefaultAnchor({0.5f, 0.5f});
    setPicture(std::move(p));
}

Sprite::Sprite(std::string_view name) : Sprite(pictures().find(name)) {}

void Sprite::setPicture(PicturePtr p) {
    if (picture == p) return;
    picture = std::move(p);
    setContentSize(picture ? picture->size : Size{});
    changed();
}

void Sprite::setPicture(std::string_view name) { setPicture(pictures().find(name)); }

void Sprite::setLook(Look l) {
    if (look == l) return;
    look = l;
    changed();
}

void Sprite::draw(Canvas& canvas) const {
    const Size size = getContentSize();
    canvas.picture(picture, {0, 0, size.width, size.height}, getColor(), look);
}

namespace {

class Frames : public Tween {
public:
    Frames(std::vector<PicturePtr> p, float secondsPerFrame)
        : Tween(secondsPerFrame * static_cast<float>(p.size())), pictures(std::move(p)) {}
    void show(Node& node, float share) override {
        auto* sprite = dynamic_cast<Sprite*>(&node);
        if (!sprite || pictures.empty()) return;
        constexpr float rounding = 1e-4f;  // a frame's time is over when its last tick is
        const auto next = static_cast<size_t>(share * static_cast<float>(pictures.size()) + rounding);
        sprite->setPicture(pictures[std::min(next, pictures.size() - 1)]);
    }

private:
    std::vector<PicturePtr> pictures;
};

}  // namespace

ActionPtr playFrames(std::vector<PicturePtr> frames, float secondsPerFrame) {
    return std::make_unique<Frames>(std::move(frames), secondsPerFrame);
}

}  // namespace ui
