#include "brimvale/scene/EveningValley.h"

#include <algorithm>
#include <cmath>

#include "base/theme/town/Chance.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Director.h"

static constexpr int lanterns = 32;

EveningValley::EveningValley() : sky{ui::director().screen.size()} {
    constexpr float lowered = 139;  // one looks from higher up than at home
    setContentSize(sky.screen);
    const town::Valley valley{{sky.screen, lowered}, 1};
    addChild(new ui::Sprite(valley.picture()))->setAnchorPoint({0, 0});
    for (int number = 0; number < lanterns; ++number) addLantern(number);
}

// Their stream goes round the moon and ends before it reaches the title. `way` is 0 at the roofs and 1 at its end.
static ui::Vec2 streamAt(float way) {
    constexpr ui::Vec2 roofs{700, 430}, right{1010, 380}, high{960, 90}, end{470, 20};
    const float left = 1 - way;
    return roofs * (left * left * left) + right * (3 * left * left * way) + high * (3 * left * way * way) + end * (way * way * way);
}

// The higher, the nearer and the farther from each other.
void EveningValley::addLantern(int number) {
    constexpr float secondsUp = 90;
    town::Chance chance(static_cast<unsigned>(number) + 5);
    const float begin = std::fmod(static_cast<float>(number) * 0.618f, 1.f), large = chance.between(0.45f, 1.1f);
    const ui::Vec2 aside{chance.between(-1.6f, 1.6f), chance.between(-1.6f, 1.6f)};
    auto* lantern = addChild(new ui::Sprite("image/ui/town/lantern.png"));
    lantern->run(ui::eachFrame([=, this, age = 0.f](float seconds) mutable {
        age += seconds;
        const float way = std::fmod(begin + age / secondsUp, 1.f);
        const ui::Vec2 drift{aside.x * (10 + 44 * way), aside.y * (10 + 30 * way)};
        lantern->setPosition(sky(streamAt(way) + drift));
        lantern->setScale((0.15f + 0.85f * way * large) * sky.scale());
        lantern->setOpacity(static_cast<int>(255 * std::min({1.f, way * 12, (1 - way) * 8})));
    }));
}
