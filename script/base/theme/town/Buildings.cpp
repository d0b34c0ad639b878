/*
 * Turns a few measures into the houses, towers and small parts of a town, painted from back to
 * front. Distance is handled in one place, which blends wall and roof colors towards the mist
 * before a building is painted. Towers and houses are then put together from the same roof outline
 * and window, and a tower may carry a flag. Houses draw their variety from a seeded sequence, so
 * the order in which numbers are taken from it is part of how each one looks.
 */
#include "base/theme/town/Buildings.h"

#include <algorithm>
#include <cmath>

#include "base/theme/town/Chance.h"

namespace town {

using ui::Cap, ui::dark, ui::faded, ui::light, ui::mix;

// `near` is expected from 0 to 1. At 1 the roof has exactly its own color (0.15 + 0.85); at 0 it
// keeps 15 percent of it, so that far roofs still differ a little.
Tones tonesAt(float near, Color roof) { return {mix(rgb(0xB98398), rgb(0x51447C), near), mix(rgb(0xA2738E), roof, 0.15f + 0.85f * near)}; }

void drawWindow(Brush& brush, Vec2 sill, float width, float height, const Window& how) {
    // This is the size of the upper corners: at half the width the two curves meet in the middle
    // and form an arch, at 0.12 they only soften the corners.
    const float round = width * (how.isArched ? 0.5f : 0.12f), left = sill.x - width / 2, right = sill.x + width / 2, top = sill.y - height;
    const Path opening = Path()
                             .move({left, sill.y})
                             .line({left, top + round})
                             .curve({left, top}, {left + round, top})
                             .line({right - round, top})
                             .curve({right, top}, {right, top + round})
                             .line({right, sill.y})
                             .close();
    // A dark window is just a shaded hole; `how.color`, the bright lower part and the bars are for
    // lit ones.
    if (!how.isLit) return brush.fill(opening, faded(colors::ink, 0.45f));
    brush.fill(opening, how.color);
    brush.fill(Path::box({left, sill.y - height * 0.4f, width, height * 0.4f}), faded(hot, 0.75f));
    // Bars would fill a window this narrow. A tower 14 wide has windows of 3.36 and gets none.
    if (width <= 3.4f) return;
    const float bar = top + height * 0.48f;
    const Path cross = Path().move({sill.x, sill.y}).line({sill.x, top}).move({left, bar}).line({right, bar});
    brush.stroke(cross, std::max(0.5f, width * 0.11f), faded(rgb(0x7A3F3A), 0.8f), Cap::flat);
}

Path roof(float left, float right, float eaves, float height, float over, float ridge) {
    // Even with `ridge` 0 the top stays 4 percent of the width wide. For a width of 100, a ridge
    // of 0.5 gives a flat top of 54. `eaves` is a y, so the top is at `eaves - height`, and the
    // control points close to the eaves make the slopes hollow.
    const float middle = (left + right) / 2, width = right - left, half = width * (ridge / 2 + 0.02f);
    return Path()
        .move({left - over, eaves + 1.2f})
        .curve({left + width * 0.1f, eaves - height * 0.14f}, {middle - half, eaves - height})
        .line({middle + half, eaves - height})
        .curve({right - width * 0.1f, eaves - height * 0.14f}, {right + over, eaves + 1.2f})
        .close();
}

static Path wall(float left, float right, float top, float ground) { return Path::box({left, top, right - left, ground - top}); }

void drawFlag(Brush& brush, Vec2 foot, float pole, float length, Color color) {
    const float top = foot.y - pole;
    brush.stroke(Path().move(foot).line({foot.x, top}), std::max(0.8f, length * 0.075f), colors::ink);
    brush.fill(Path()
                   .move({foot.x, top})
                   .curve({foot.x + length * 0.5f, top - length * 0.15f}, {foot.x + length, top + length * 0.17f})
                   .curve({foot.x + length * 0.55f, top + length * 0.33f}, {foot.x, top + length * 0.48f})
                   .close(),
               color);
}

void drawTower(Brush& brush, const Tower& t, float near, Color roofColor, bool isLit) {
    const Tones tones = tonesAt(near, roofColor);
    const float w = t.width, top = t.ground - t.height, high = t.roof > 0 ? t.roof : w * 1.7f;
    // The walls narrow to 92 percent at the top and go 6 points below the ground, so that no gap
    // shows at the foot.
    const Path body = Path()
                          .move({t.x - w / 2, t.ground + 6})
                          .line({t.x - w * 0.46f, top})
                          .line({t.x + w * 0.46f, top})
                          .line({t.x + w / 2, t.ground + 6})
                          .close();
    brush.body(body, tones.wall, {.cut = t.x - w * 0.12f, .lean = 0, .edge = 0.7f, .light = 0.35f});
    brush.fill(Path::box({t.x - w * 0.58f, top - 1.5f, w * 1.16f, 3.5f}), dark(tones.wall, 0.18f));
    brush.body(roof(t.x - w * 0.56f, t.x + w * 0.56f, top - 1, high, w * 0.1f), tones.roof,
               {.cut = t.x - w * 0.1f, .lean = 0, .edge = 0.8f, .light = 0.5f});
    // Sills are spaced by the width, not the height: at 20 wide they lie 15 and 36 below the top.
    // Nothing stops them at the ground, so the count has to suit the height.
    for (int i = 0; i < t.windows; ++i)
        drawWindow(brush, {t.x + w * 0.06f, top + w * (0.75f + 1.05f * static_cast<float>(i))}, w * 0.24f, w * 0.46f, {isLit, true});
    // A flag without alpha means none. Its foot is 1 point below the tip of the roof, so the pole
    // does not float.
    if (t.flag.a > 0) drawFlag(brush, {t.x, top - high}, w * 0.9f, w * 0.95f, t.flag);
}

void drawAwning(Brush& brush, Vec2 middle, float width, float drop, int stripes, Color color, bool isLit) {
    const Color between = isLit ? colors::paper : colors::night, own = isLit ? color : colors::dusk;
    for (int i = 0; i < stripes; ++i) {
        // a and b are the stripe's edges on a scale from -1 to 1: with 6 stripes the first goes
        // from -1 to -0.67. The factors 0.42 and 0.56 spread the cloth, so a width of 64 is about
        // 54 at the top and 72 at the bottom.
        const float a = -1 + 2 * static_cast<float>(i) / static_cast<float>(stripes), b = a + 2 / static_cast<float>(stripes);
        const float low = middle.y + drop, from = middle.x + a * width * 0.56f, to = middle.x + b * width * 0.56f;
        brush.fill(Path()
                       .move({middle.x + a * width * 0.42f, middle.y})
                       .line({middle.x + b * width * 0.42f, middle.y})
                       .line({to, low})
                       .curve({(from + to) / 2, low + drop * 0.33f}, {from, low})
                       .close(),
                   i % 2 ? between : own);
    }
}

void drawLantern(Brush& brush, Vec2 top, float radius, Color color, bool isLit) {
    const auto there = brush.at(top, radius);
    // Both outlines are in units of the radius and hang down from 0, so one copy serves every
    // size. A lantern of radius 10 has paper 22 points long.
    static const Path paper("M-.62,0 C-1.15,.7 -1.15,1.5 -.62,2.2 L.62,2.2 C1.15,1.5 1.15,.7 .62,0Z");
    static const Path ribs("M-.28,0 C-.5,.7 -.5,1.5 -.28,2.2 M.28,0 C.5,.7 .5,1.5 .28,2.2");
    if (isLit) brush.glow({0, 1.1f}, 4.2f, rgb(0xFF8F3F), 0.55f);
    brush.fill(paper, isLit ? color : colors::dusk);
    if (isLit) {
        // The cut keeps the bright mist within the paper, and it must end before the wooden rims,
        // which stick out above and below.
        const auto inside = brush.cut(paper);
        brush.mist({0, 1.25f}, {1.1f, 1.2f}, rgb(0xFFF3C9), 1);
    }
    if (radius > 3) brush.stroke(ribs, 0.07f, faded(dark(color, 0.25f), 0.5f));
    const Color wood = dark(colors::wood);
    brush.fill(Path::box({-0.7f, -0.18f, 1.4f, 0.3f}, 0.1f), wood);
    brush.fill(Path::box({-0.7f, 2.08f, 1.4f, 0.28f}, 0.1f), wood);
}

void drawHouse(Brush& brush, const House& h, float lit) {
    static constexpr Color roofs[] = {rgb(0x463368), rgb(0x5A3562), rgb(0x3D3A73), rgb(0x6B3B5C), rgb(0x34447A)};
    // The numbers are taken in a fixed order: roof height, kind of roof, then one for each window.
    // Another one taken in between would change every later choice, and so the look of every
    // house.
    Chance chance(h.seed);
    const Tones tones = tonesAt(h.near, roofs[h.seed % std::size(roofs)]);
    const Color tiles = mix(tones.roof, tones.wall, 0.25f);
    const float w = h.width, left = h.x - w / 2, right = h.x + w / 2, top = h.ground - h.height, high = w * chance.between(0.62f, 0.9f);
    brush.body(wall(left, right, top, h.ground + 8), tones.wall,
               {.cut = h.x - w * 0.18f, .lean = 0, .edge = 0.5f, .shadow = 0.2f, .light = 0.25f});
    if (chance.share() < 0.5f) {  // its gable faces us
        const float eaves = top + 1.5f, knee = top - high * 0.2f;
        // The gable's peak stays a little below that of the roof, so the thick stroke covers its
        // slanting edges.
        brush.fill(Path().move({left, top}).line({h.x, top - high * 0.92f}).line({right, top}).close(), tones.wall);
        brush.stroke(Path()
                         .move({h.x - w * 0.6f, eaves})
                         .curve({h.x - w * 0.36f, knee}, {h.x, top - high})
                         .curve({h.x + w * 0.36f, knee}, {h.x + w * 0.6f, eaves}),
                     std::max(1.6f, w * 0.13f), tiles);
    } else {
        brush.body(roof(left, right, top, high * 0.8f, w * 0.1f, 0.5f), tiles,
                   {.cut = h.x - w * 0.2f, .lean = -2, .edge = 0.7f, .shadow = 0.25f, .light = 0.4f});
    }
    const float pane = w * 0.2f;
    // One floor for each 0.55 of the width, and at least one: a house 30 wide and 40 high has 40 /
    // 16.5, so 2 floors and 4 windows.
    const int floors = std::max(1, static_cast<int>(h.height / (w * 0.55f)));
    for (int i = 0; i < 2 * floors; ++i) {
        const Vec2 sill{h.x + (i % 2 ? 0.21f : -0.21f) * w, top + w * (0.44f + 0.5f * static_cast<float>(i / 2))};
        // Each window takes its number whether it ends up lit or not, so with a larger `lit` the
        // lit windows stay lit and others join them. The numbers stay below 1: a `lit` of 1 lights
        // all, 0 none.
        if (chance.share() < lit)
            drawWindow(brush, sill, pane, pane * 1.4f, {true, true, rgb(0xF6B765)});
        else
            brush.fill(Path::box({sill.x - pane / 2, sill.y - pane * 1.4f, pane, pane * 1.4f}), dark(tones.wall, 0.2f));
    }
}

}  // namespace town
