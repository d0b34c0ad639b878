/*
 * Paints single pieces of decoration onto a brush, from fixed outlines and the caller's positions
 * and colours. Many shift the brush with at and keep the result in a local, so that the shift
 * lasts until the local ends and the outlines can use small coordinates of their own. Within a
 * piece, later strokes cover earlier ones. Books, jars and weapons take sizes, distances or
 * colours from a Chance started with the shelf's seed, and the shared board goes on last.
 */
#include "base/theme/rooms/Furniture.h"

#include "base/theme/town/Buildings.h"
#include "base/theme/town/Chance.h"
#include "base/theme/town/Nature.h"

namespace rooms {

using ui::dark, ui::faded, ui::mix;

// The notch at the foot rises by 0.4 of wide, 16 for a width of 40, so drop has to be larger than
// that to keep it below the top edge.
void drawBanner(Brush& brush, Vec2 top, float wide, float drop, Color cloth) {
    const float left = top.x - wide / 2, right = top.x + wide / 2, end = top.y + drop;
    brush.body(
        Path().move({left, top.y}).line({right, top.y}).line({right, end}).line({top.x, end - wide * 0.4f}).line({left, end}).close(),
        dark(cloth, 0.28f), {.cut = top.x - wide * 0.1f, .lean = 0, .shadow = 0.2f, .light = 0.25f});
    const auto sign = brush.at({top.x, top.y + drop * 0.42f}, wide * 0.24f);
    brush.fill("M0,-1.5 L1,0 L0,1.5 L-1,0Z", faded(colors::lantern, 0.7f));
}

void drawTorch(Brush& brush, Vec2 at) {
    brush.glow(at, 90, rgb(0xFF8F3F), 0.4f);
    const auto there = brush.at(at);
    town::drawFire(brush, {0, 6}, 9);
    brush.fill("M-8,8 H8 L3,34 H-3Z", colors::ink);
}

void drawArms(Brush& brush, Vec2 at, Color accent) {
    const auto there = brush.at(at);
    for (const float side : {-1.f, 1.f}) {
        brush.stroke(Path().move({-26 * side, 70}).line({22 * side, -52}), 3.4f, dark(colors::wood, 0.4f));
        // The shaft runs 48 across on 122 up, a slant of about 21.5 degrees, so a turn of 21 lines
        // the blade up with it. The turn ends with each round of the loop.
        const auto tip = brush.at({22 * side, -52}, 1, 21 * side);
        brush.fill("M-5,2 L0,-18 L5,2Z", dark(colors::steel, 0.35f));
    }
    brush.body("M-22,-26 Q0,-34 22,-26 V3 C22,20 10,27 0,33 C-10,27 -22,20 -22,3Z", dark(accent, 0.3f), {.cut = -4});
    brush.fill("M0,-13 L9,0 L0,13 L-9,0Z", faded(colors::lantern, 0.75f));
}

void drawHearth(Brush& brush, Vec2 foot) {
    const auto there = brush.at(foot);
    brush.glow({0, -40}, 250, rgb(0xFF8F3F), 0.36f);
    brush.body("M-86,0 V-120 L-52,-176 V-444 H52 V-176 L86,-120 V0Z", rgb(0x4A4068),
               {.cut = -20, .lean = 0, .shadow = 0.26f, .light = 0.25f});
    brush.fill("M-56,0 V-62 C-56,-102 56,-102 56,-62 V0Z", rgb(0x241B3C));
    town::drawFire(brush, {0, -8}, 26);
}

void drawLamps(Brush& brush, float y, int count) {
    // Needs a count of at least 1, as the width is divided by it.
    const float apart = width / static_cast<float>(count);
    Path string = Path().move({0, y});
    // The control point lies 34 down, so the string itself sags half of that, 17, where the lamps
    // hang. Stopping 1 short of the width keeps a rounding error in x from adding another bow.
    for (float x = 0; x < width - 1; x += apart) string.curve({x + apart / 2, y + 34}, {x + apart, y});
    brush.stroke(string, 1.6f, faded(colors::ink, 0.8f));
    for (float x = apart / 2; x < width; x += apart) town::drawLantern(brush, {x, y + 17}, 6);
}

// Strips hang from y 0 in pairs 80 wide, and the last pair may run past the width. In the middle
// of a strip the lower edge reaches top + 63.
void drawCanopy(Brush& brush, float top, Color accent) {
    constexpr float strip = 40;
    for (float x = 0; x < width; x += 2 * strip) {
        const auto hang = [&](float left) {
            return Path()
                .move({left, 0})
                .line({left + strip, 0})
                .line({left + strip, top + 52})
                .curve({left + strip / 2, top + 74}, {left, top + 52})
                .close();
        };
        brush.fill(hang(x), dark(colors::paper, 0.42f));
        brush.fill(hang(x + strip), dark(accent, 0.42f));
    }
}

void drawAnvil(Brush& brush, Vec2 foot) {
    const auto there = brush.at(foot);
    brush.fill(Path::ellipse({0, 2}, 46, 8), faded(colors::ink, 0.4f));
    brush.body("M-20,0 V-30 H20 V0Z", dark(colors::wood, 0.5f), {.cut = -6, .lean = 0});
    brush.body("M-50,-56 H30 V-44 Q12,-42 14,-30 H-14 Q-12,-42 -22,-44 Q-42,-46 -50,-56Z", dark(colors::steel, 0.55f),
               {.cut = -10, .lean = 0});
}

// The arch is a half circle that springs from top + half, so the height must be at least half the
// width. What stands inside has fixed sizes: the slab, 136 wide, sticks out of a narrower niche.
void drawNiche(Brush& brush, const Opening& niche) {
    const float half = niche.width / 2, top = niche.sill - niche.height;
    const Path hollow = Path()
                            .move({niche.x - half, niche.sill})
                            .line({niche.x - half, top + half})
                            .arc({half, half}, 0, false, true, {niche.x + half, top + half})
                            .line({niche.x + half, niche.sill});
    brush.fill(Path(hollow).close(), rgb(0x1B1836));
    const auto there = brush.at({niche.x, niche.sill});
    brush.body("M-62,0 V-46 H62 V0Z", rgb(0x4A4470), {.cut = -20, .lean = 0, .light = 0.2f});
    brush.body("M-68,-44 V-58 H68 V-44Z", rgb(0x57507E), {.cut = -20, .lean = 0, .light = 0.25f});
    brush.glow({0, -84}, 80, rgb(0xFF9F50), 0.4f);
    brush.fill("M-4,-58 V-74 H4 V-58Z", colors::paper);
    brush.fill("M-3.4,-77 Q-4,-84 0,-91 Q4,-84 3.4,-77 Q0,-74 -3.4,-77Z", town::hot);
}

// The upper edge lies at the shelf's y, where books and jars stand, and the wood goes 7 down from
// there.
static void drawBoard(Brush& brush, const Shelf& shelf) {
    brush.fill(Path::box({shelf.left, shelf.y, shelf.right - shelf.left, 7}, 1), dark(colors::wood, 0.55f));
    brush.fill(Path::box({shelf.left, shelf.y, shelf.right - shelf.left, 1.4f}), faded(colors::glow, 0.2f));
}

static Color anyColor(town::Chance& chance) {
    static constexpr Color things[] = {colors::ember, colors::lake, colors::plum, colors::leaf, colors::amber, colors::wood};
    // A share of 1 would give 6, one past the list; the remainder below turns it into 0.
    const auto which = static_cast<size_t>(chance.share() * std::size(things));
    return dark(mix(things[which % std::size(things)], rgb(0x5A3F66), 0.4f), 0.33f);
}

void drawBooks(Brush& brush, const Shelf& shelf) {
    town::Chance chance(shelf.seed);
    // A book up to 15 wide that begins before right - 20 ends at least 5 before the board does.
    for (float x = shelf.left + 10; x < shelf.right - 20;) {
        const float wide = chance.between(8, 15), high = chance.between(36, 58);
        const Color cover = anyColor(chance);
        if (chance.share() > 0.09f)
            brush.body(Path::box({x, shelf.y - high, wide, high}, 1), cover, {.cut = x + wide * 0.35f, .lean = 0, .edge = 0.8f});
        x += wide + 1;
    }
    drawBoard(brush, shelf);
}

void drawJars(Brush& brush, const Shelf& shelf) {
    town::Chance chance(shelf.seed);
    // Here x is the middle of a jar. Steps of 34 or more exceed two radii of 15, so neighbours
    // don't touch.
    for (float x = shelf.left + 26; x < shelf.right - 16; x += chance.between(34, 48)) {
        const float r = chance.between(9, 15);
        const Path jar =
            Path::box({x - r, shelf.y - 2.1f * r, 2 * r, 2.1f * r}, r * 0.6f).add(Path::box({x - r * 0.5f, shelf.y - 2.9f * r, r, r}));
        brush.body(jar, anyColor(chance), {.cut = x - 2, .lean = 0, .edge = 1});
    }
    drawBoard(brush, shelf);
}

void drawWeapons(Brush& brush, const Shelf& rack) {
    static constexpr const char* blades[] = {"M-4,14 L4,14 L3,84 L0,92 L-3,84Z",
                                             "M-3,14 H3 V92 H-3Z M-20,62 Q0,50 20,62 L16,84 Q0,76 -16,84Z",
                                             "M-3,14 H3 V92 H-3Z M-16,64 H16 V84 H-16Z"};
    town::Chance chance(rack.seed);
    for (float x = rack.left + 24; x < rack.right - 10; x += chance.between(34, 46)) {
        const auto there = brush.at({x, rack.y});
        const auto which = static_cast<size_t>(chance.share() * std::size(blades)) % std::size(blades);
        brush.body(blades[which], dark(mix(colors::steel, rgb(0x5A4A70), 0.5f), 0.3f), {.cut = 0, .lean = 0, .edge = 0.8f});
        brush.fill("M-9,10 H9 V15 H-9Z M-2.5,0 H2.5 V12 H-2.5Z", dark(colors::lantern, 0.5f));
    }
    // Comes last, so that the board crosses the grips, which reach from 0 to 12, and seems to hold
    // them.
    drawBoard(brush, rack);
}

}  // namespace rooms
