/*
 * Draws the five landmarks by which districts are told apart from afar. drawLandmark looks up the
 * painter in a table by the district's number and passes on `near`, from which the tones of walls
 * and roofs are taken, and `isLit`, which switches windows, flags, ribbons and goods between their
 * bright and dull looks. The painters share small helpers for ribbons, stalls and tents. They work
 * from back to front round an origin at the foot, so heights are negative.
 */
#include "base/theme/town/Landmarks.h"

#include <cmath>
#include <numbers>

namespace town {

using ui::Cap, ui::dark, ui::faded, ui::light, ui::mix;

// Cut like a swallow's tail: the notch rises by half the width. With a width of 14 and a length of
// 25 the corners hang at 25 and the notch at 18. The length has to exceed half the width, or the
// notch would climb above the top edge.
static void drawRibbon(Brush& brush, Vec2 top, float width, float length, Color color) {
    const float tail = width / 2;
    brush.fill(Path()
                   .move({top.x - width / 2, top.y})
                   .line({top.x + width / 2, top.y})
                   .line({top.x + width / 2, top.y + length})
                   .line({top.x, top.y + length - tail})
                   .line({top.x - width / 2, top.y + length})
                   .close(),
               color);
}

static void drawKeep(Brush& brush, float near, bool isLit) {
    constexpr Color tiles = rgb(0x3F3170);
    // Unlit, the flag is handed over with an alpha of 0, so that one call of drawTower serves both
    // states.
    const Color flag = isLit ? colors::ember : Color{0, 0, 0, 0};
    const Tones tones = tonesAt(near, tiles);
    // The towers come first, so that the wall and roof below cover the feet of the ones behind
    // them; the middle tower even starts 18 above the ground.
    drawTower(brush, {-33, 0, 15, 62}, near, tiles, isLit);
    drawTower(brush, {.x = 34, .ground = 0, .width = 17, .height = 54, .windows = 1}, near, tiles, isLit);
    drawTower(brush, {.x = 6, .ground = -18, .width = 22, .height = 86, .roof = 42, .flag = flag}, near, tiles, isLit);

    brush.body("M-40,8 V-34 H42 V8Z", tones.wall, {.cut = -16, .lean = 0, .edge = 0.8f, .light = 0.35f});
    brush.body(roof(-42, 44, -34, 25, 4, 0.62f), tones.roof, {.cut = -14, .lean = -6, .edge = 1, .light = 0.5f});
    brush.body("M-13,8 V-38 L1,-62 L15,-38 V8Z", light(tones.wall, 0.05f), {.cut = -5, .lean = 0, .edge = 0.8f});
    brush.stroke("M-17,-34 Q-8,-44 1,-65 Q10,-44 19,-34", 4, tones.roof);
    brush.stroke("M1,-67 Q10,-46 20,-35", 0.8f, light(tones.roof, 0.5f));
    drawWindow(brush, {1, 7}, 13, 25, {isLit, true});
    brush.fill(Path::circle({1, -33}, 5), isLit ? glass : faded(colors::ink, 0.45f));
    for (const float x : {-33.f, -23.5f, 24.5f, 34.f}) drawWindow(brush, {x, -9}, 4.6f, 12, {isLit, true});
    if (isLit)
        for (const float x : {-18.f, 20.f}) drawRibbon(brush, {x, -30}, 6, 19, colors::ember);
}

static void drawRing(Brush& brush, float near, bool isLit) {
    const Color wall = tonesAt(near).wall;
    // The second number of each pair is no y: less 14 it is handed on as a size, 26 for the outer
    // flags and 36 for the inner ones. All four start at y -30 and are drawn before the rim, which
    // then hides their lower ends.
    for (const Vec2 pole : {Vec2{-42, 40}, {-25, 50}, {25, 50}, {42, 40}})
        drawFlag(brush, {pole.x, -30}, pole.y - 14, 15, isLit ? colors::ember : colors::dusk);
    brush.fill(Path::ellipse({0, -38}, 50, 10), dark(wall, 0.35f));
    if (isLit) {
        brush.fill(Path::ellipse({0, -36.5f}, 44, 7), faded(rgb(0xFFB45A), 0.95f));
        brush.fill(Path::ellipse({0, -35}, 33, 4.4f), faded(rgb(0xFFE7AE), 0.8f));
    }
    brush.body("M-52,-37 Q0,-17 52,-37 L49,2 Q0,17 -49,2Z", wall, {.cut = -20, .edge = 1, .shadow = 0.24f, .light = 0.35f});
    brush.stroke("M-52,-37 Q0,-17 52,-37", 2.6f, light(wall));
    brush.stroke("M-50,-18 Q0,1 50,-18", 1.8f, dark(wall, 0.25f));
    for (int i = -4; i <= 4; ++i) {  // arches, narrower towards the sides
        // Evenly spaced angles become places on a round wall seen from the front, so the gaps
        // shrink outwards: x is 0, 13.6, 26.3, 37 and 45. The divisor is the sine for i = 4 (4 /
        // 4.6 * 1.25 = 1.087), which puts the last arch at exactly 45; change it along with the
        // 4.6 or the 1.25.
        const float angle = static_cast<float>(i) / 4.6f, x = 45 * std::sin(angle * 1.25f) / std::sin(1.087f);
        // The cosine also lifts the outer arches along the wall's curve: `down` falls from 9 in
        // the middle to 3.5 at the sides, and the width from 8.6 to 5.2.
        const float width = 8 * std::cos(angle * 1.1f) + 0.6f, down = 9 * std::cos(angle * 1.35f);
        drawWindow(brush, {x, down - 23}, width * 0.7f, 9.5f, {isLit, true});
        // The lower row leaves out its middle arch, as the gate drawn after the loop stands there.
        if (i != 0) drawWindow(brush, {x, down - 1.5f}, width, 14, {isLit, true});
    }
    brush.body("M-11,14 V-10 Q0,-21 11,-10 V14Z", light(wall, 0.12f), {.cut = -4, .lean = 0});
    drawWindow(brush, {0, 13}, 13, 20, {isLit, true});
}

static void drawHall(Brush& brush, float near, bool isLit) {
    const Tones tones = tonesAt(near, rgb(0x2F4A78));
    brush.body("M-50,6 V-24 H50 V6Z", tones.wall, {.cut = -18, .lean = 0, .edge = 0.8f});
    brush.body(roof(-52, 52, -23, 42, 5, 0.7f), tones.roof, {.cut = -16, .lean = -8, .edge = 1.1f, .light = 0.5f});
    for (const float x : {-34.f, 34.f}) {
        // Lives for one turn of the loop, so the second gable is moved from the middle again and
        // not from the first one.
        const auto there = brush.at({x, 0});
        brush.fill("M-8,-24 L0,-44 L8,-24Z", tones.wall);
        brush.stroke("M-10,-22 Q-4,-31 0,-47 Q4,-31 10,-22", 3, tones.roof);
        drawWindow(brush, {0, -26}, 4.5f, 7.5f, {isLit, true});
    }
    brush.fill("M-17,6 V-30 L0,-66 L17,-30 V6Z", light(tones.wall, 0.06f));
    brush.stroke("M-22,-25 Q-9,-41 0,-70 Q9,-41 22,-25", 4.6f, tones.roof);
    brush.stroke("M.6,-72.6 Q10,-42 23.5,-26", 0.9f, light(tones.roof, 0.55f));
    brush.stroke("M-4,-76 L0,-69 L4,-76", 2.4f, tones.roof);
    if (isLit) {
        // The ribbon's notch lies at -46 + 25 - 7 = -28, so the diamond, which ends at -30, just
        // fits above it.
        drawRibbon(brush, {0, -46}, 14, 25, colors::lake);
        brush.fill("M0,-42 L3.6,-36 L0,-30 L-3.6,-36Z", colors::paper);
    }
    drawWindow(brush, {0, 6}, 13, 20, {isLit, true});
    for (const float x : {-43.f, -34.f, -25.f, 25.f, 34.f, 43.f}) drawWindow(brush, {x, -3}, 5, 10.5f, {isLit});
}

static void drawStall(Brush& brush, float x, float width, Color color, int first, float near, bool isLit) {
    constexpr Color goods[] = {colors::ember, colors::leaf, colors::lantern, colors::plum};
    const float left = x - width / 2 + 1.5f, inside = width - 3;
    brush.fill(Path::box({left, -15, inside, 21}), isLit ? rgb(0xFFCB73) : dark(tonesAt(near).wall, 0.4f));
    if (isLit) {
        brush.fill(Path::box({left, -3, inside, 9}), colors::wood);
        // Adding 4 keeps the index from going below 0, since % keeps the sign of a negative number
        // in C++. With `first` 0 the five goods are 2, 3, 0, 1, 2; it has to be at least -2.
        for (int i = -2; i <= 2; ++i)
            brush.fill(Path::circle({x + static_cast<float>(i) * width * 0.19f, -4}, 2.5f), goods[(i + first + 4) % 4]);
    }
    drawAwning(brush, {x, -23}, width, 11, 6, color, isLit);
}

static void drawMarket(Brush& brush, float near, bool isLit) {
    constexpr Color tiles = rgb(0x7A3E55), red = rgb(0xC8473C);
    const Tones tones = tonesAt(near, tiles);
    brush.body("M-30,0 V-36 H30 V0Z", tones.wall, {.cut = -12, .lean = 0, .edge = 0.8f});
    brush.body(roof(-32, 32, -36, 24, 4, 0.5f), tones.roof, {.cut = -12, .lean = -5, .edge = 1, .light = 0.5f});
    drawTower(brush, {.x = 0, .ground = -40, .width = 11, .height = 22, .roof = 17, .windows = 1}, near, tiles, isLit);
    for (const float x : {-20.f, -7.f, 7.f, 20.f}) drawWindow(brush, {x, -22}, 6, 10, {isLit, true});
    // The stalls stand before the hall and leave gaps of 1: they reach from -57 to -31, -30 to 0,
    // 1 to 31 and 32 to 58. Counting `first` up makes each row of goods start with another colour.
    drawStall(brush, -44, 26, colors::amber, 0, near, isLit);
    drawStall(brush, -15, 30, red, 1, near, isLit);
    drawStall(brush, 16, 30, colors::amber, 2, near, isLit);
    drawStall(brush, 45, 26, colors::lake, 3, near, isLit);
}

static void drawTent(Brush& brush, float x, float width, float height, Color color, bool isLit) {
    constexpr int stripes = 6;
    const auto there = brush.at({x, 0});
    const float eaves = -height * 0.46f;
    for (int i = 0; i < stripes; ++i) {
        // The stripes run from -1 to 1 across the tent. The 3 here is half of `stripes`, as is the
        // limit in `i > 2`, which leaves the right half brighter; all three have to change
        // together.
        const float a = -1 + static_cast<float>(i) / 3, b = a + 1.f / 3;
        const Color stripe = isLit ? (i % 2 ? colors::paper : color) : i % 2 ? colors::dusk : colors::night;
        brush.fill(Path()
                       .move({0, -height - 6})
                       .curve({a * width / 4, -height * 0.62f}, {a * width / 2, eaves})
                       .line({b * width / 2, eaves})
                       .curve({b * width / 4, -height * 0.62f}, {0, -height - 6})
                       .close(),
                   dark(stripe, i > 2 ? 0.1f : 0.3f));
        // The walls take 0.47 of the width to each side where the roof takes 0.5, so the eaves jut
        // out a little: at a width of 44 by 1.3. The height 6 - eaves brings their foot to y 6.
        brush.fill(Path::box({a * width * 0.47f, eaves, (b - a) * width * 0.47f, 6 - eaves}),
                   dark(isLit ? mix(stripe, rgb(0xFFB35A), 0.35f) : stripe, i > 2 ? 0.12f : 0.28f));
    }
    brush.fill(Path().move({-5, 6}).line({0, -height * 0.42f}).line({5, 6}).close(), isLit ? hot : colors::ink);
    drawFlag(brush, {0, -height - 6}, 9, 9, isLit ? colors::lantern : colors::dusk);
}

static void drawFair(Brush& brush, float near, bool isLit) {
    constexpr Vec2 hub{22, -44};
    constexpr float radius = 31, full = 2 * std::numbers::pi_v<float>;
    constexpr Color lamps[] = {rgb(0xFFB545), rgb(0xF07F4A), rgb(0xFFD27A)};
    const Color steel = mix(tonesAt(near).wall, colors::ink, 0.3f);
    // The legs start at `hub`, but repeat its numbers as text; whoever moves the wheel has to
    // change both.
    brush.stroke("M22,-44 L8,2 M22,-44 L36,2", 2.6f, steel);
    brush.stroke(Path::circle(hub, radius), 2.2f, steel);
    brush.stroke(Path::circle(hub, radius - 6), 1, steel);
    for (int i = 0; i < 10; ++i) {
        const float angle = static_cast<float>(i) * full / 10 + 0.2f;
        const Vec2 end = hub + Vec2{std::cos(angle), std::sin(angle)} * radius;
        brush.stroke(Path().move(hub).line(end), 1.1f, steel);
        drawLantern(brush, {end.x, end.y - 1}, 3.6f, lamps[i % 3], isLit);
    }
    // The tents come after the wheel and so stand before its legs.
    drawTent(brush, -32, 44, 46, colors::plum, isLit);
    drawTent(brush, 2, 30, 30, rgb(0xC8473C), isLit);
}

void drawLandmark(Brush& brush, District district, float near, bool isLit) {
    // The order has to be that of District, whose value is the index.
    static constexpr void (*draw[])(Brush&, float, bool) = {drawKeep, drawRing, drawHall, drawMarket, drawFair};
    draw[static_cast<size_t>(district)](brush, near, isLit);
}

}  // namespace town
