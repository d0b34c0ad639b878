#include <algorithm>
#include <array>
#include <numeric>

#include "base/theme/Drawings.h"
#include "base/theme/town/Chance.h"
#include "base/theme/town/Nature.h"

using namespace town;
using ui::faded, ui::mix, ui::Paint;

namespace drawings {

static constexpr float density = 1;  // they are soft, and seen in perspective

// Grass in the last light, with a tuft here and there.
Drawn meadow(const PictureName& name) {
    constexpr float size = 512;
    Brush brush({size, size}, density);
    brush.fill(Path::box({0, 0, size, size}), rgb(0x8C8296));
    Chance chance(name.seed);
    const auto everywhere = [&](Vec2 middle, const auto& draw) {  // what leaves one side comes in at the other
        for (const float x : {middle.x - size, middle.x, middle.x + size})
            for (const float y : {middle.y - size, middle.y, middle.y + size}) draw(Vec2{x, y});
    };
    for (int i = 0; i < 9; ++i) {
        const float radius = chance.between(70, 150);
        const Color color = i % 2 ? rgb(0x9B8A98) : rgb(0x7B7A96);
        everywhere({chance.between(0, size), chance.between(0, size)}, [&](Vec2 there) {
            brush.mist(there, {radius, radius * 0.8f}, color, 0.5f);
        });
    }
    for (int i = 0; i < 14; ++i) {
        const float length = chance.between(7, 13);
        everywhere({chance.between(0, size), chance.between(0, size)}, [&](Vec2 there) {
            const auto tuft = brush.at(there, length);
            brush.stroke("M-.4,-.8 L0,0 L0,-1.1 M0,0 L.5,-.7", 0.2f, faded(rgb(0x4F5478), 0.4f));
        });
    }
    return brush.take();
}

static constexpr float stripWidth = 1024, stripHeight = 640, foot = stripHeight - 40;  // the foot of the hills is the horizon

// Hills that go on in themselves. Points count from the horizon up.
static void drawHills(Brush& brush, std::initializer_list<Vec2> points, Color color) {
    std::vector<Vec2> line(points);
    line.push_back({stripWidth, line.front().y});
    Path path;
    path.move({0, foot}).line({0, foot - line.front().y});
    for (size_t i = 1; i < line.size(); ++i) {
        const Vec2 from{line[i - 1].x, foot - line[i - 1].y}, to{line[i].x, foot - line[i].y};
        const float middle = (from.x + to.x) / 2;
        path.curve({middle, from.y}, {middle, to.y}, to);
    }
    brush.fill(path.line({stripWidth, foot}).close(), Paint(color, mix(color, colors::mist, 0.45f)));
}

Drawn sky(const PictureName& name) {
    constexpr Color haze = rgb(0xE9A184);
    Brush brush({stripWidth, stripHeight}, density);
    brush.fill(
        Path::box({0, 0, stripWidth, foot}),
        Paint::line({0, 0}, {0, 1}, {{0, rgb(0x23234B)}, {0.4f, rgb(0x3B3768)}, {0.7f, rgb(0x75568A)}, {0.88f, rgb(0xC67C86)}, {1, haze}}));
    brush.fill(Path::box({0, foot, stripWidth, stripHeight - foot}), Paint(haze, faded(haze, 0)));
    drawStars(brush, 60, {10, 180, stripWidth - 20, 220}, name.seed);
    for (const auto [x, up, half] : {std::array{180.f, 150.f, 130.f}, {560, 190, 170}, {860, 128, 110}})
        drawWisp(brush, {x, foot - up}, half, 4, faded(rgb(0xFFD3B4), 0.3f));
    drawHills(brush, {{0, 62}, {150, 96}, {330, 58}, {520, 104}, {720, 60}, {880, 88}}, rgb(0xA9708C));
    drawHills(brush, {{0, 30}, {210, 52}, {420, 26}, {640, 48}, {850, 24}}, rgb(0x7F587F));
    Chance chance(name.seed);
    for (float x = 30; x < stripWidth - 30; x += chance.between(26, 170))
        drawPine(brush, {x, foot + 2}, chance.between(34, 66), rgb(0x5B4A76));
    return brush.take();
}

}  // namespace drawings
