#include <algorithm>

#include "base/theme/Drawings.h"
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

// A time of the evening: the sky from top to bottom, the light in it, and the hills from the farthest to the nearest.
struct Mood {
    std::string_view word;
    Color top, middle, foot, light, far, near;
};

static constexpr Mood moods[] = {
    {"dusk", rgb(0x23234B), rgb(0x75568A), rgb(0xE69C80), rgb(0xFFE7B8), rgb(0xA9708C), rgb(0x3A2F66)},
    {"morning", rgb(0x43386F), rgb(0xC67C96), rgb(0xFFCFA2), rgb(0xFFF0CC), rgb(0xB87A94), rgb(0x4F3C70)},
    {"sunset", rgb(0x33204A), rgb(0xB04E5E), rgb(0xF79A54), rgb(0xFFE9B0), rgb(0x9A4C60), rgb(0x4C2E54)},
    {"night", rgb(0x181838), rgb(0x3B3768), rgb(0x75568A), rgb(0xFFECC6), rgb(0x5A4A80), rgb(0x241F48)},
};

static const Mood& moodOf(const PictureName& name) {
    for (const Mood& mood : moods)
        if (name.has(mood.word)) return mood;
    return moods[name.seed % std::size(moods)];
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
