#include "brimvale/scene/Lanterns.h"

#include <algorithm>
#include <cmath>
#include <vector>

#include "base/theme/town/Chance.h"
#include "engine/draw/Sprite.h"

static ui::Vec2 streamAt(const ui::Vec2 (&way)[4], float share) {
    const float left = 1 - share;
    return way[0] * (left * left * left) + way[1] * (3 * left * left * share) + way[2] * (3 * left * share * share) +
           way[3] * (share * share * share);
}

// The higher, the nearer and the farther from each other.
std::function<void(float age)> Lanterns::addTo(ui::Node& sky, const town::Stage& stage) const {
    std::vector<ui::Sprite*> lanterns;
    for (int i = 0; i < count; ++i) lanterns.push_back(sky.addChild(new ui::Sprite("image/ui/town/lantern.png")));
    const auto rise = [lanterns, stage, stream = *this](float age) {
        for (size_t number = 0; number < lanterns.size(); ++number) {
            town::Chance chance(static_cast<unsigned>(number) + 5);
            const float size = chance.between(0.45f, 1.1f) * (stream.largest - stream.smallest);
            const ui::Vec2 aside{chance.between(-1.6f, 1.6f), chance.between(-1.6f, 1.6f)};
            const float up = std::fmod(static_cast<float>(number) * 0.618f + age / stream.secondsUp, 1.f);
            const ui::Vec2 drift{aside.x * (10 + 44 * up), aside.y * (10 + 30 * up)};
            lanterns[number]->setPosition(stage(streamAt(stream.way, up) + drift));
            const float nearness = std::min({1.f, up * 12, (1 - up) * 8});  // bright paper that only fades looks grey
            lanterns[number]->setScale((stream.smallest + up * size) * nearness * stage.scale());
        }
    };
    rise(0);
    return rise;
}
