#include "engine/widget/Glide.h"

#include <algorithm>
#include <cmath>

namespace ui {

static constexpr float friction = 3, spring = 14;      // a second
static constexpr float slowest = 15, nearest = 0.25f;  // below these it rests

bool Glide::advance(float seconds, float end, bool bounce) {
    const float edge = std::clamp(at, 0.f, end);
    if (at == edge) {
        const float slower = std::exp(-friction * seconds);
        at += speed * (1 - slower) / friction;
        speed *= slower;
        if (!bounce) at = std::clamp(at, 0.f, end);
        const bool outside = at < 0 || at > end;
        return outside || (std::abs(speed) > slowest && (bounce || (at > 0 && at < end)));
    }
    // A critically damped spring: the quickest way back without swinging over.
    const float off = at - edge, pull = speed + spring * off, fade = std::exp(-spring * seconds);
    at = edge + (off + pull * seconds) * fade;
    speed = (speed - spring * pull * seconds) * fade;
    if (std::abs(at - edge) > nearest || std::abs(speed) > slowest) return true;
    at = edge;
    speed = 0;
    return false;
}

}  // namespace ui
