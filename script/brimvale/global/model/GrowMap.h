#pragma once

#include <algorithm>

#include "engine/scene/Director.h"

// What stands on a map grows with the screen, about its middle.
inline void growMap(ui::Node& places) {
    const auto middle = [&] {
        const ui::Rect box = places.getBoundingBox();
        return ui::Vec2{box.x + box.width / 2, box.y + box.height / 2};
    };
    const ui::Size screen = ui::director().screen.size();
    const ui::Vec2 before = middle();
    places.setScale(std::max(1.f, std::min(screen.width / 960, screen.height / 540)));
    places.setPosition(places.getPosition() + before - middle());
}
