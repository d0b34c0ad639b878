#include <algorithm>

#include "base/theme/Drawings.h"
#include "base/theme/Moods.h"
#include "base/theme/town/Nature.h"

using namespace town;
using ui::faded, ui::mix, ui::Paint;

namespace drawings {

static constexpr float width = 960, height = 540;
static constexpr float density = 1;  // they are soft

static Drawn asGround(Brush& brush) {
    Drawn drawn = brush.take();
    drawn.ground = ui::Ground::dark;
    return drawn;
}

Drawn landscape(const PictureName& name) {
    const Mood& mood = moodOf(name);
    const auto chance = [&](int place) { return static_cast<float>(name.seed >> (place * 5) & 31) / 31; };  // belongs to the name
    const Vec2 moon{width * (0.25f + 0.5f * chance(0)), 150};

    Brush brush({width, height}, density);
    brush.fill(Path::box({0, 0, width, height}), Paint::line({0, 0}, {0, 0.62f}, {{0, mood.top}, {0.5f, mood.middle}, {1, mood.foot}}));
    drawStars(brush, 40, {0, 4, width, 120}, name.seed);
    brush.glow(moon, 260, rgb(0xFFA866), 0.45f);
    brush.fill(Path::circle(moon, 54), mood.light);
    for (int i = 0; i < 4; ++i)
        drawWisp(brush, {width * chance(i + 1), 120.f + 30 * i}, 120 + 70 * chance(i), 4, faded(rgb(0xFFD3A6), 0.3f));

    const float lift = 30 * chance(2);
    const Ridge far{{-10, 270}, {130, 232 - lift}, {310, 266}, {480, 220 + lift}, {700, 262}, {980, 236}};
    const Ridge middle{{-10, 320}, {170, 286 + lift}, {360, 312}, {560, 290}, {760, 322 - lift}, {980, 296}};
    const Ridge near{{-10, 372}, {300, 350}, {640, 366}, {980, 346}};
    far.draw(brush, mood.far);
    middle.drawMist(brush, 50, mix(mood.foot, mood.far, 0.3f));
    middle.draw(brush, mix(mood.far, mood.near, 0.4f));
    for (const float x : {40.f, 70.f, 106.f, 850.f, 884.f, 926.f})
        drawPine(brush, {x, near.at(x) + 4}, 60 + 40 * chance(static_cast<int>(x) % 6), mix(mood.far, mood.near, 0.65f));
    near.drawMist(brush, 50, mix(mood.foot, mood.far, 0.5f));
    near.draw(brush, Paint(mix(mood.far, mood.near, 0.7f), mood.near));
    return asGround(brush);
}

Drawn sand(const PictureName&) {
    Brush brush({8, 240}, density);
    brush.fill(Path::box({0, 6, 8, 240}), Paint(rgb(0xD39A94), rgb(0x77578A)));
    brush.fill(Path::box({0, 4, 8, 4}), rgb(0x4F3B72));
    return asGround(brush);
}

}  // namespace drawings
