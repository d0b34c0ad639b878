/*
 * A node that draws one picture, and an action that changes that picture over time. Each setter
 * returns early when nothing differs and otherwise reports the change, so that the node is drawn
 * again. A wipe has no action of its own: draw works it out from the director's clock.
 */
#include "engine/draw/Sprite.h"

#include <algorithm>

#include "engine/draw/Pictures.h"
#include "engine/scene/Director.h"

namespace ui {

Sprite::Sprite(PicturePtr p) {
    setDefaultAnchor({0.5f, 0.5f});
    setPicture(std::move(p));
}

Sprite::Sprite(std::string_view name) : Sprite(pictures().find(name)) {}

void Sprite::setPicture(PicturePtr p) {
    if (picture == p) return;
    picture = std::move(p);
    // Without a picture the sprite has no size.
    setContentSize(picture ? picture->size : Size{});
    changed();
}

void Sprite::setPicture(std::string_view name) { setPicture(pictures().find(name)); }

void Sprite::setLook(Look l) {
    if (look == l) return;
    look = l;
    changed();
}

void Sprite::wipeIn(float seconds, float edge) {
    wipeEnd = director().clock() + seconds;
    wipeEdge = edge;
    changed();
}

void Sprite::draw(Canvas& canvas) const {
    const Size size = getContentSize();
    const Rect box{0, 0, size.width, size.height};
    const double left = wipeEnd - director().clock();
    if (left <= 0) return canvas.picture(picture, box, getColor(), look);
    // The share is below 0 until the last second: with 3 seconds, it is -1 after 1 second and 0.5
    // after 2.5.
    canvas.leftPart(picture, box, static_cast<float>(1 - left), wipeEdge, getColor());
    changed();  // the next picture differs too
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
        // With 3 frames, a share of 0.33333 gives 0.99999, which the rounding lifts to frame 1. A
        // share of 1 gives 3, so the last frame is the limit.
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
