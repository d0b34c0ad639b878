/*
 * Draws what stands in the town of each district: banners, a yard with two fighters, a canal,
 * stalls or a carousel. drawSight chooses by district and passes on the picture's width; sights at
 * the right are placed back from it, so they keep their distance from that side on wider screens.
 * Each helper moves the brush to its own origin for as long as its `there` lives. Within a sight,
 * what is farther away is drawn first.
 */
#include "base/theme/town/Sights.h"

#include <array>
#include <cmath>
#include <numbers>

#include "base/theme/people/Person.h"
#include "base/theme/town/Nature.h"

namespace town {

using ui::dark, ui::faded, ui::light, ui::Paint;

static void drawStall(Brush& brush, float x, Color color) {
    constexpr Color goods[] = {colors::ember, colors::leaf, colors::lantern, colors::plum};
    const auto there = brush.at({x, 0});
    brush.fill(Path::ellipse({0, 496}, 30, 6), faded(colors::ink, 0.3f));
    brush.fill(Path::box({-20, 470, 40, 26}), rgb(0xFFCB73));
    brush.fill(Path::box({-20, 484, 40, 13}), colors::wood);
    for (int i = 0; i < 4; ++i) brush.fill(Path::circle({-13 + static_cast<float>(i) * 9, 483}, 4.4f), goods[i]);
    drawAwning(brush, {0, 456}, 46, 16, 6, color, true);
}
static void drawStalls(Brush& brush, float width) {
    drawStall(brush, 60, colors::lake);
    drawStall(brush, width - 92, rgb(0xC8473C));
}

static void drawBanner(Brush& brush, float x, float ground, float top) {
    const auto there = brush.at({x, top});
    // `ground` and `top` are both heights in the picture, but the brush now starts at `top`, so
    // the pole is as long as their difference: 500 - 404 = 96. The cloth hangs down 60 and needs
    // at least that much.
    brush.stroke(Path().move({0, ground - top}).line({0, 0}).line({20, 0}), 2.4f, colors::ink);
    brush.fill("M2,2 H20 V60 L11,51 L2,60Z", colors::ember);
    brush.fill(Path::star({11, 24}, 6, 0.5f), colors::lantern);
}

static void drawBoat(Brush& brush, Vec2 water) {
    const auto there = brush.at(water);
    brush.fill("M-24,-6 H24 L17,5 H-17Z", rgb(0x7A4A3E));
    brush.fill("M-24,-6 H24 L23,-3 H-23Z", light(colors::wood));
    brush.stroke("M0,-6 V-26", 1.8f, colors::ink);
    drawLantern(brush, {0, -24}, 4);
}

static void drawCanal(Brush& brush, float width) {
    const float left = -400, right = width + 400, middle = width / 2;
    // Both edges bend alike, so the water is 20 deep throughout. A single control point pulls the
    // curve only half its way: the upper edge rises from 318 to 311 in the middle. The ends lie
    // 400 outside the picture.
    brush.fill(Path().move({left, 318}).curve({middle, 304}, {right, 318}).line({right, 338}).curve({middle, 324}, {left, 338}).close(),
               Paint(rgb(0x7FB0C0), rgb(0x3F7C98)));
    // Naming the type in the first entry is enough; the other lists take it from there.
    for (const auto [x, y, length] : {std::array{30.f, 325.f, 40.f}, {250, 321, 60}, {420, 318, 30}, {700, 320, 50}, {880, 324, 36}})
        brush.stroke(Path().move({x, y}).line({x + length, y}), 1.6f, faded(rgb(0xFFE0B0), 0.6f));
    drawBoat(brush, {204, 326});
    drawBoat(brush, {572, 322});
}

// --- Where one practises: sand, a rope, two who mean it ---

static void drawBrazier(Brush& brush, Vec2 foot) {
    const auto there = brush.at(foot, 1.15f);
    brush.fill(Path::ellipse({0, 0}, 17, 4), faded(colors::ink, 0.3f));
    brush.stroke("M-9,0 L0,-26 L9,0", 2.6f, colors::ink);
    drawFire(brush, {0, -31}, 8.5f);
    // Comes after the fire, so that the bowl's rim at -33 hides the foot of the flames at -31.
    brush.fill("M-13,-33 H13 Q11,-21 0,-21 Q-11,-21 -13,-33Z", dark(colors::wood, 0.5f));
    brush.stroke("M-13,-33 H13", 2, light(colors::ember));
}

static void drawFighter(Brush& brush, int number, Vec2 foot, bool facesLeft, people::Pose pose) {
    brush.fill(Path::ellipse(foot, 26, 5), faded(colors::ink, 0.3f));
    // A negative scale across mirrors the figure about its foot. The shadow is drawn before this,
    // as its place is given in the yard's coordinates.
    const auto there = brush.placed({facesLeft ? -0.84f : 0.84f, 0, 0, 0.84f, foot.x, foot.y});
    people::draw(brush, people::person({number, facesLeft ? 1 : 2, 4, !facesLeft}), pose);
}

static void drawYard(Brush& brush, float right) {
    constexpr Vec2 radii{128, 30};
    const auto there = brush.at({right - 160, 470});
    // Twelve posts, 30 degrees apart, on a flat ellipse. As y grows downwards, 0 to 6 run from the
    // right through the front at (0, 30) to the left, and 6 to 12 return through the back at (0,
    // -30).
    const auto post = [&](int i) {
        const float angle = static_cast<float>(i) * std::numbers::pi_v<float> / 6;
        return Vec2{radii.x * std::cos(angle), radii.y * std::sin(angle)};
    };
    const auto fence = [&](int from, int to) {
        for (int i = from; i <= to; ++i) {
            const Vec2 a = post(i), b = post(i + 1);
            // The last post of a run gets no rope, since the next would lie outside the run. The
            // rope's control point is 8 lower than its ends, so it sags by 4.
            if (i < to)
                brush.stroke(Path().move({a.x, a.y - 20}).curve({(a.x + b.x) / 2, (a.y + b.y) / 2 - 12}, {b.x, b.y - 20}), 2.2f,
                             light(colors::wood, 0.45f));
            brush.stroke(Path().move({a.x, a.y + 2}).line({a.x, a.y - 25}), 4.4f, dark(colors::wood, 0.35f));
            brush.fill(Path::circle({a.x, a.y - 26}, 2.9f), colors::ember);
        }
    };
    brush.fill(Path::ellipse({0, 5}, radii.x + 12, radii.y + 9), dark(rgb(0xA86A5C), 0.45f));
    brush.fill(Path::ellipse({0, 0}, radii.x + 10, radii.y + 8), rgb(0xC98A6A));
    brush.fill(Path::ellipse({0, 0}, radii.x - 6, radii.y - 4), rgb(0xE3AC7E));
    drawBrazier(brush, {-66, -32});
    drawBrazier(brush, {66, -32});
    // The rear half goes before the fighters and the front half after them, which puts them inside
    // the ropes. The posts at 0 and 6 belong to both runs and are simply painted twice.
    fence(6, 12);
    drawFighter(brush, 61007, {46, 5}, true, people::Pose::guard);
    drawFighter(brush, 61016, {-44, 5}, false, people::Pose::strike);
    brush.fill(Path::star({2, -44}, 13, 0.35f, 7), rgb(0xFFF3CF));
    fence(0, 6);
}

// --- A carousel: it turns as long as there is gingerbread ---

static void drawPole(Brush& brush, float x, float from, float width) {
    // `from` is the lower end; the pole goes up from it to -118, where the roof, drawn last, hides
    // its top.
    brush.fill(Path::box({x - width / 2, -118, width, from + 118}), colors::lantern);
    brush.fill(Path::box({x + width * 0.1f, -118, width * 0.4f, from + 118}), hot);
}

static void drawRide(Brush& brush, int kind, int coat, Color cloth, Vec2 at, float size) {
    const auto there = brush.at(at, size);
    people::drawMount(brush, kind, coat, cloth);
}

static void drawRoof(Brush& brush) {
    constexpr int stripes = 12;
    // The front half of the roof's edge, for a way from -1 at the left to 1 at the right. Equal
    // steps of angle make the stripes narrower towards the sides: 32 wide beside the middle, but 4
    // at the ends. The middle hangs at -97, the ends at -112.
    const auto rim = [](float way) {
        const float angle = way * std::numbers::pi_v<float> / 2;
        return Vec2{124 * std::sin(angle), -112 + 15 * std::cos(angle)};
    };
    for (int i = 0; i < stripes; ++i) {
        const Vec2 a = rim(-1 + static_cast<float>(i) / 6), b = rim(-1 + static_cast<float>(i + 1) / 6);
        const float shade = i < 3 ? 0.3f : i < 5 ? 0.14f : 0;
        // Lies below the straight line from the tip to the edge, so the roof sinks in like a tent.
        // Neighbouring stripes bend over the same knee and therefore meet without a gap.
        const auto knee = [](Vec2 end) { return Vec2{end.x * 0.42f, -136 + (end.y + 112) * 0.4f}; };
        brush.fill(Path().move({0, -172}).curve(knee(a), a).line(b).curve(knee(b), {0, -172}).close(),
                   dark(i % 2 ? colors::paper : colors::plum, shade));
        // The hanging edge swaps the two colours, so it stands out against the stripe above it.
        brush.fill(Path().move(a).line(b).line({b.x, b.y + 9}).curve({(a.x + b.x) / 2, (a.y + b.y) / 2 + 19}, {a.x, a.y + 9}).close(),
                   dark(i % 2 ? colors::plum : colors::paper, i < 3 ? 0.3f : 0.08f));
    }
    // One lamp more than there are stripes, for both ends. A loop of its own, because the next
    // stripe would otherwise cover half of each lamp.
    for (int i = 0; i <= stripes; ++i) {
        const Vec2 lamp = rim(-1 + static_cast<float>(i) / 6);
        brush.glow({lamp.x, lamp.y + 2}, 8, rgb(0xFF8F3F), 0.8f);
        brush.fill(Path::circle({lamp.x, lamp.y + 1}, 2.1f), hot);
    }
    drawFlag(brush, {0, -170}, 14, 19, colors::lantern);
}

static void drawCarousel(Brush& brush, float right) {
    const auto there = brush.at({right - 152, 492}, 0.92f);
    brush.glow({0, -56}, 190, rgb(0xFF8F3F), 0.5f, 130);
    brush.fill(Path::ellipse({0, 9}, 128, 17), faded(colors::ink, 0.35f));
    brush.fill(Path::ellipse({0, 5}, 118, 15).add(Path::box({-118, -3, 236, 8})), dark(colors::plum, 0.2f));
    brush.fill(Path::ellipse({0, -3}, 118, 15), rgb(0xD99A78));
    brush.fill(Path::ellipse({0, -4}, 111, 12), rgb(0xF0BC8C));
    brush.body("M-17,-5 V-112 H17 V-5Z", rgb(0xFFD27A), {.cut = -6, .lean = 0});
    for (const float x : {-13.f, 5.f}) brush.fill(Path::box({x, -100, 8, 88}, 4), dark(colors::plum, 0.05f));
    // An array holds one type, so the kind travels as a float and is cast back below. These two
    // are smaller and stand higher up, which makes them the far side; they come before the nearer
    // three.
    for (const auto [x, y, kind] : {std::array{-42.f, -17.f, 3.f}, {46, -21, 0}}) {
        drawPole(brush, x, y - 3, 2.4f);
        drawRide(brush, static_cast<int>(kind), 1, colors::lake, {x, y}, 0.34f);
    }
    constexpr Color cloths[] = {colors::ember, colors::lantern, colors::lake};
    constexpr Vec2 places[] = {{-80, -8}, {0, 1}, {78, -12}};
    for (int i = 0; i < 3; ++i) {
        // The pole ends 22 above the mount's foot and is drawn first, so that the mount can cover
        // its lower end.
        drawPole(brush, places[i].x, places[i].y - 22, 3);
        drawRide(brush, i, i == 1, cloths[i], places[i], 0.52f);
    }
    drawRoof(brush);
}

// Has to agree with the choice in drawSight. The yard's ground takes the space from width - 300 to
// width - 20, and the carousel's shadow that from width - 270 to width - 34.
bool hasLargeSight(District district) { return district == District::fights || district == District::events; }

void drawSight(Brush& brush, District district, float width) {
    switch (district) {
        case District::heroes:
            // These three are farther off: they end at y 284 and keep their places at any width.
            // Of the two in front, only the right one moves with it.
            for (const float x : {14.f, 192.f, 744.f}) drawBanner(brush, x, 284, 182);
            drawBanner(brush, 66, 500, 404);
            drawBanner(brush, width - 88, 500, 404);
            return;
        case District::fights: return drawYard(brush, width);
        case District::guild: return drawCanal(brush, width);
        case District::market: return drawStalls(brush, width);
        case District::events: return drawCarousel(brush, width);
    }
}

}  // namespace town
