/*
 * Draws the land and sky that towns lie in. A Ridge keeps points from left to right; `raised`
 * turns them into an outline, `follow` lays a smooth curve through it, and `draw` and `drawMist`
 * fill what this gives, while `at` answers how high the hill is at some x. The plants, clouds and
 * fires below are mostly drawn at unit size, with the brush moved and scaled to their foot.
 */
#include "base/theme/town/Nature.h"

#include <algorithm>
#include <cmath>
#include <ranges>

#include "base/theme/town/Buildings.h"
#include "base/theme/town/Chance.h"

namespace town {

using ui::faded, ui::light;

// Needs at least one point, and x in rising order. Between two points the height eases in and out:
// from y 300 at x 0 to 260 at x 100, x 25 gives 300 - 40 * 0.156 = 293.75. Outside the points it
// stays level. This meets the drawn curve at the points and halfway between them; elsewhere it is
// only near it.
float Ridge::at(float x) const {
    if (x <= points.front().x) return points.front().y;
    for (size_t i = 1; i < points.size(); ++i) {
        const Vec2 from = points[i - 1], to = points[i];
        if (x > to.x) continue;
        const float way = (x - from.x) / (to.x - from.x);
        return from.y + (to.y - from.y) * way * way * (3 - 2 * way);
    }
    return points.back().y;
}

// The points from left to right, with those of a ridge that leaves the picture. Raised by mist, which begins at the left end.
std::vector<Vec2> Ridge::raised(float height) const {
    std::vector<Vec2> line;
    if (points.front().x <= 0) line.push_back({-beyond, points.front().y});
    // The first two points stay, the third rises by half and the rest fully: a height of 50 gives
    // 0, 0, 25, 50, 50. A ridge of fewer than four points never reaches the full height.
    for (size_t i = 0; i < points.size(); ++i)
        line.push_back({points[i].x, points[i].y - height * std::clamp((static_cast<float>(i) - 1) / 2, 0.f, 1.f)});
    if (points.back().x >= 960) line.push_back({960 + beyond, line.back().y});
    return line;
}

// The path must already stand at the line's first point, as the first curve goes from there to
// itself. Control points halfway across, level with their own ends, keep the curve flat at each
// point, so neighbours join without a kink.
static void follow(Path& path, const auto& line) {
    Vec2 from = *line.begin();
    for (const Vec2 to : line) {
        const float middle = (from.x + to.x) / 2;
        path.curve({middle, from.y}, {middle, to.y}, to);
        from = to;
    }
}

void Ridge::draw(Brush& brush, const ui::Paint& paint) const {
    constexpr float ground = 560;
    const std::vector<Vec2> line = raised(0);
    Path path;
    path.move({line.front().x, ground}).line(line.front());
    follow(path, line);
    brush.fill(path.line({line.back().x, ground}).close(), paint);
}

// The outline many times, each a little higher: a soft upper edge that follows the hill.
void Ridge::drawMist(Brush& brush, float height, Color color) const {
    constexpr int layers = 20;
    constexpr float strength = 0.083f;  // 80 % at the foot
    // A negative height lowers the line, by 2 from the fourth point on, so that no gap shows
    // between the mist and the ridge drawn over its foot.
    const std::vector<Vec2> foot = raised(-2);
    for (int i = 1; i <= layers; ++i) {
        // Near the foot all the bands overlap, while halfway up about ten are left, which together
        // cover some 58 %. Changing the number of layers alone would therefore change how dense
        // the mist is.
        const std::vector<Vec2> top = raised(height * static_cast<float>(i) / layers);
        Path band;
        band.move(top.front());
        follow(band, top);
        band.line(foot.back());
        follow(band, std::views::reverse(foot));
        brush.fill(band.close(), faded(color, strength));
    }
}

void drawPine(Brush& brush, Vec2 foot, float h, Color color, Color edge) {
    static constexpr struct {
        float at, half, tip;
    } tiers[] = {{0.08f, 0.25f, 0.46f}, {0.28f, 0.205f, 0.66f}, {0.47f, 0.155f, 0.84f}, {0.64f, 0.105f, 1}};
    const auto there = brush.at(foot, h);
    brush.fill(Path::box({-0.025f, -0.14f, 0.05f, 0.16f}), color);
    for (const auto& [at, w, tip] : tiers) {
        brush.fill(Path()
                       .move({0, -tip})
                       .curve({w * 0.38f, -at - 0.1f}, {w, -at})
                       .curve({w * 0.5f, -at - 0.012f}, {w * 0.34f, -at + 0.022f})
                       .curve({0, -at - 0.02f}, {-w * 0.34f, -at + 0.022f})
                       .curve({-w * 0.5f, -at - 0.012f}, {-w, -at})
                       .curve({-w * 0.38f, -at - 0.1f}, {0, -tip})
                       .close(),
                   color);
        if (edge.a > 0)
            brush.stroke(Path().move({w * 0.2f, -at - 0.12f}).curve({w * 0.5f, -at - 0.05f}, {w * 0.95f, -at - 0.6f / h}), 0.9f / h,
                         faded(edge, 0.5f));
    }
}

void drawCypress(Brush& brush, Vec2 foot, float height, Color color) {
    const auto there = brush.at(foot, height);
    brush.fill("M-.11,.05 C-.2,-.45 -.05,-.8 0,-1 C.05,-.8 .2,-.45 .11,.05Z", color);
}

void drawTree(Brush& brush, Vec2 foot, float radius, Color color) {
    const auto there = brush.at(foot, radius);
    brush.fill(Path::box({-0.09f, -0.8f, 0.18f, 0.9f}), ui::dark(color));
    brush.fill(Path::circle({-0.5f, -0.95f}, 0.55f).add(Path::circle({0.5f, -1}, 0.5f)).add(Path::circle({0, -1.35f}, 0.72f)), color);
    brush.fill(Path::circle({0.16f, -1.42f}, 0.5f), light(color, 0.06f));
}

void drawGrass(Brush& brush, Vec2 foot, float height, float lean, Color color) {
    brush.fill(Path()
                   .move({foot.x - 1.6f, foot.y})
                   .curve({foot.x, foot.y - height * 0.6f}, {foot.x + lean, foot.y - height})
                   .curve({foot.x + 1.4f, foot.y - height * 0.5f}, {foot.x + 1.8f, foot.y})
                   .close(),
               color);
}

void drawWisp(Brush& brush, Vec2 middle, float half, float thick, Color color) {
    const auto there = brush.placed({half, 0, 0, thick, middle.x, middle.y});
    brush.fill("M-1,0 Q-.3,-2 0,-.8 Q.4,-2.4 1,0 Q.3,.9 0,.5 Q-.4,1 -1,0Z", color);
}

void drawCloud(Brush& brush, Vec2 foot, float scale, Color color) {
    static constexpr Vec2 puffs[] = {{-46, 13}, {44, 12}, {-24, 21}, {22, 19}, {0, 29}};  // where, and how large
    const auto there = brush.at(foot, scale);
    for (const auto [x, r] : puffs) {
        // The darker circle is a little smaller and shifted left and down, which leaves a light
        // rim at the upper right. The box after the loop closes the gaps at the foot.
        brush.fill(Path::circle({x, -r / 2}, r), light(color, 0.5f));
        brush.fill(Path::circle({x - 2.5f, -r / 2 + 2}, r - 0.6f), color);
    }
    brush.fill(Path::box({-60, -9, 118, 12}, 6), color);
}

void drawFire(Brush& brush, Vec2 foot, float radius) {
    const auto there = brush.at(foot, radius);
    brush.glow({0, -1}, 5, rgb(0xFF8F3F), 0.7f);
    brush.fill("M-1,0 C-1.5,-1.5 -.3,-1.6 -.2,-3 C.9,-2.2 1.5,-1 1,0Z", rgb(0xF07F3A));
    brush.fill("M-.6,0 C-.8,-1 0,-1 .1,-1.9 C.7,-1.2 .9,-.6 .6,0Z", hot);
}

void drawStars(Brush& brush, int count, ui::Rect where, unsigned seed) {
    Chance chance(seed);
    for (int i = 0; i < count; ++i) {
        // Braces fix the order, x before y, which arguments of a plain call would not. The order
        // of the four draws for a star decides what sky a seed gives.
        const Vec2 at{chance.between(where.x, where.maxX()), chance.between(where.y, where.maxY())};
        const float radius = chance.between(0.5f, 1.1f);
        brush.fill(Path::circle(at, radius), faded(rgb(0xFFF1D0), chance.between(0.2f, 0.7f)));
    }
}

}  // namespace town
