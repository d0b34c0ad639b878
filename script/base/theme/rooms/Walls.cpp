/*
 * Paints the shell of a dim room and the openings in it, keeping nothing between calls. Later
 * paint covers earlier paint, so a room begins with its walls, and the order of its calls decides
 * what hides what. Windows and gates share one arched outline, which both cuts the brush and is
 * filled with the evening sky. The round window works in units of its own radius instead of
 * points.
 */
#include "base/theme/rooms/Walls.h"

#include "base/theme/town/Landmarks.h"
#include "base/theme/town/Nature.h"

namespace rooms {

using ui::Cap, ui::dark, ui::faded, ui::mix, ui::Paint;

static constexpr Color evening = rgb(0xF0A078), frame = rgb(0x3A2844);

void drawWalls(Brush& brush, const Tones& tones) {
    const Paint paint = Paint::line({0, 0}, {0, 1}, {{0, tones.top}, {0.55f, tones.middle}, {1, tones.foot}});
    brush.fill(Path::box({0, 0, width, ground}), paint);
}

// The joints lie 62 points apart at the wall and 110 at the lower edge, so the boards seem to run
// away from us: for i = 4 one goes from x 728 to 920. The dark strip at the end lies on the wall,
// from y 431 to 440, so the walls must be painted before the floor.
void drawFloor(Brush& brush, const Tones& tones) {
    brush.fill(Path::box({0, ground, width, height - ground}), Paint(tones.far, tones.near));
    Path joints;
    for (float i = -12; i <= 12; ++i) joints.move({width / 2 + i * 62, ground}).line({width / 2 + i * 110, height});
    brush.stroke(joints, 1.4f, faded(colors::ink, 0.22f));
    brush.fill(Path::box({0, ground - 9, width, 9}), faded(colors::ink, 0.35f));
}

void drawBeam(Brush& brush, float y, float thick) {
    brush.fill(Path::box({0, y, width, thick}), faded(colors::ink, 0.42f));
    brush.fill(Path::box({0, y, width, 1.5f}), faded(colors::glow, 0.16f));
}

void drawPillar(Brush& brush, float x, float wide, Color accent) {
    const Color stone = mix(rgb(0x46304F), accent, 0.1f);
    // It starts 4 points above the screen so that no upper edge shows; the foot below reaches 2
    // points onto the floor.
    brush.body(Path::box({x - wide / 2, -4, wide, ground + 4}), stone,
               {.cut = x - wide * 0.12f, .lean = 0, .edge = 1.6f, .shadow = 0.3f, .light = 0.2f});
    brush.fill(Path::box({x - wide * 0.62f, ground - 14, wide * 1.24f, 16}, 2), dark(stone, 0.25f));
}

void drawBrace(Brush& brush, float x, Color timber) {
    // The arms come first, so that the post covers the place where they meet.
    for (const float side : {-1.f, 1.f}) brush.stroke(Path().move({x, 190}).curve({x, 100}, {x + side * 110, 78}), 16, timber, Cap::flat);
    brush.body(Path::box({x - 13, -4, 26, ground + 6}), timber, {.cut = x - 3, .lean = 0});
}

// Round at the top.
static Path arch(const Opening& o) {
    // The height must be at least half the width, or the shoulders would sink below the sill. With
    // sill 392, width 118 and height 278 they are at y 173, and the top is at 114.
    const float round = o.width / 2, left = o.x - round, right = o.x + round, shoulder = o.sill - o.height + round;
    return Path()
        .move({left, o.sill})
        .line({left, shoulder})
        .arc({round, round}, 0, false, true, {right, shoulder})
        .line({right, o.sill})
        .close();
}

// The sky, and hills before it.
static void drawEvening(Brush& brush, const Opening& o, Color accent) {
    const auto dim = [&](Color color) { return mix(rgb(0x3A2A4C), color, o.brightness); };
    const Color above = dim(mix(rgb(0x4A4080), accent, 0.2f)), below = dim(mix(evening, accent, 0.12f));
    brush.fill(arch(o), Paint::line({0, 0}, {0, 1}, {{0, above}, {0.6f, mix(above, below, 0.65f)}, {1, below}}));
    // The hills reach past the sides and below the sill, so the caller must have cut the brush to
    // the arch.
    for (const auto& [at, high] : {std::pair(-0.4f, 0.14f), {0.02f, 0.2f}, {0.44f, 0.14f}})
        brush.fill(Path::ellipse({o.x + at * o.width, o.sill + 6}, o.width * 0.42f, o.height * high), dim(rgb(0x6A4A78)));
}

void drawWindow(Brush& brush, const Opening& o, Color accent) {
    const float left = o.x - o.width / 2, right = o.x + o.width / 2;
    {
        // The cut lasts for this block only, since the sill and the light on the floor lie outside
        // the arch.
        const auto inside = brush.cut(arch(o));
        drawEvening(brush, o, accent);
        Path bars = Path().move({o.x, o.sill}).line({o.x, o.sill - o.height});
        for (const float at : {0.36f, 0.68f}) bars.move({left, o.sill - o.height * at}).line({right, o.sill - o.height * at});
        brush.stroke(bars, 3, frame);
    }
    brush.fill(Path::box({left - 6, o.sill, o.width + 12, 7}, 2), dark(frame, 0.3f));
    const Path light = Path()
                           .move({o.x - o.width * 0.42f, ground + 6})
                           .line({o.x + o.width * 0.42f, ground + 6})
                           .line({o.x + o.width * 0.3f, height})
                           .line({o.x - o.width * 0.9f, height});
    brush.fill(Path(light).close(), faded(evening, 0.13f));
}

void drawGate(Brush& brush, const Opening& o, Color accent) {
    const auto inside = brush.cut(arch(o));
    drawEvening(brush, o, accent);
    town::drawFlag(brush, {o.x - o.width * 0.22f, o.sill - o.height * 0.12f}, 60, 34, accent);
    town::drawFlag(brush, {o.x + o.width * 0.24f, o.sill - o.height * 0.14f}, 60, 34, colors::lake);
}

void drawRoundWindow(Brush& brush, Vec2 middle, float radius) {
    brush.glow(middle, radius * 2.3f, rgb(0xFF9F60), 0.25f);
    // From here on 1 means the radius: at 130 points, a stroke of 0.04 is 5.2 wide.
    const auto there = brush.at(middle, radius);
    {
        const auto pane = brush.cut(Path::circle({0, 0}, 1));
        brush.fill(Path::box({-1, -1, 2, 2}), Paint(rgb(0x3A3768), rgb(0xB07080)));
        brush.fill(Path::circle({0.42f, -0.3f}, 0.27f), rgb(0xE8C9A0));
        const auto hill = brush.at({-0.08f, 0.82f}, 0.009f);
        town::drawLandmark(brush, town::District::heroes, 0.5f, true);
    }
    brush.stroke(Path().move({0, -1}).line({0, 1}).move({-1, 0}).line({1, 0}), 0.04f, frame);
    // Half of the ring's width lies outside the pane, so the pane's cut has to end before it.
    brush.stroke(Path::circle({0, 0}, 1), 0.09f, frame);
}

}  // namespace rooms
