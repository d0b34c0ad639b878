#pragma once

#include <functional>

#include "base/theme/town/Valley.h"
#include "engine/scene/Node.h"

// Paper lanterns that rise over a valley for ever, in one stream: from small and far to large and near.
struct Lanterns {
    ui::Vec2 way[4];  // the stream, as a curve from its beginning to its end
    int count;
    float secondsUp;
    float smallest, largest;

    std::function<void(float age)> addTo(ui::Node& sky, const town::Stage& stage) const;  // returns what moves them
};
