#include "brimvale/scene/Scenery.h"

#include <algorithm>
#include <cmath>
#include <ctime>

#include "base/util/TimeUtil.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Director.h"

const char* Scenery::timeOfDay() {
    const int hour = TimeUtil::localTime(std::time(nullptr)).tm_hour;
    return hour < 5 || hour >= 21 ? "night" : hour < 8 ? "dawn" : hour < 18 ? "morning" : "dusk";
}

Scenery::Scenery(const std::string& timeOfDay) {
    const ui::Size screen = ui::director().screen.size();
    setContentSize(screen);
    auto* hills = addChild(new ui::Sprite("image/ui/scenery/" + timeOfDay + "_background.png"));
    const ui::Size size = hills->getContentSize();
    hills->setScale(std::max(screen.width / size.width, screen.height / size.height));
    hills->setAnchorPoint({0.5f, 0});  // of a wide screen the sky is cut off
    hills->setPosition(screen.width / 2, 0);

    const bool dark = timeOfDay == "night" || timeOfDay == "dusk";
    for (int number = 0; number < (dark ? 9 : 5); ++number) dark ? addLantern(number) : addMist(number);
}

// A number from 0 to 1 for each of those that are alike, spread evenly.
static float spread(int number, float step) { return std::fmod(number * step, 1.f); }

// The farther away, the smaller, fainter and slower.
void Scenery::addLantern(int number) {
    const ui::Size screen = getContentSize();
    const float near = 0.25f + 0.75f * spread(number, 0.38f), top = screen.height + 60;
    const float x = screen.width * std::fmod(0.13f + number * 0.618f, 1.f), y = top * spread(number, 0.29f);
    auto* lantern = addChild(new ui::Sprite("image/ui/scenery/lantern.png"));
    lantern->setScale(0.7f * near);
    lantern->setOpacity(static_cast<int>(120 + 120 * near));
    lantern->run(ui::eachFrame([=, age = 0.f](float seconds) mutable {
        age += seconds;
        lantern->setPosition(x + 14 * near * std::sin(0.4f * age + number), std::fmod(y + 60 + 16 * near * age, top + 60) - 60);
    }));
}

void Scenery::addMist(int number) {
    constexpr float width = 700;
    const ui::Size screen = getContentSize();
    const float way = screen.width + width, x = way * spread(number, 0.618f), y = screen.height * (0.18f + 0.5f * spread(number, 0.38f));
    auto* mist = addChild(new ui::Sprite("image/ui/scenery/mist.png"));
    mist->run(ui::eachFrame([=, age = 0.f](float seconds) mutable {
        age += seconds;
        mist->setPosition(std::fmod(x + (4 + 3 * number) * age, way) - width / 2, y);
    }));
}
