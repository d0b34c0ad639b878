#include "base/theme/Colors.h"
#include "base/theme/Drawings.h"
#include "base/theme/town/Nature.h"
#include "engine/draw/Brush.h"

using ui::Brush, ui::dark, ui::light, ui::mix, ui::Path, ui::rgb, ui::Vec2;

namespace drawings {

static Path rhomb(float wide, float high) { return Path().move({0, -high}).line({wide, 0}).line({0, high}).line({-wide, 0}).close(); }

// The number tells what waits there: nothing, something to find, luck, a shop, a short cut, somebody.
Drawn block(const PictureName& name) {
    constexpr float wide = 31, high = 16, thick = 8;
    constexpr ui::Color kinds[] = {rgb(0xA88AA0), rgb(0xE3AE62), colors::plum, colors::amber, colors::leaf, colors::lake};
    const ui::Color kind = kinds[static_cast<size_t>(name.number) % std::size(kinds)];
    const bool isGoal = name.has("goal"), isLit = isGoal || name.has("lit");
    const ui::Color color = isLit ? kind : mix(kind, rgb(0x6C5C94), 0.5f);

    Brush brush({68, 46});
    const auto middle = brush.at({34, 18});
    for (const float side : {-1.f, 1.f})
        brush.fill(Path().move({side * wide, 0}).line({0, high}).line({0, high + thick}).line({side * wide, thick}).close(),
                   dark(color, side < 0 ? 0.42f : 0.18f));
    brush.fill(rhomb(wide, high), light(color, isLit ? 0.25f : 0.05f));
    brush.fill(rhomb(wide * 0.78f, high * 0.78f), color);
    if (isGoal) brush.stroke(rhomb(wide, high), 3, colors::lantern);
    return brush.take();
}

// The grass that the round of blocks encloses, with a few trees.
Drawn garden(const PictureName&) {
    Brush brush({516, 274});
    brush.fill(Path().move({225, 0}).line({516, 154}).line({291, 274}).line({0, 120}).close(), rgb(0x5E5A8E));
    for (const auto& [foot, radius] :
         {std::pair{Vec2{214, 60}, 13.f}, {{150, 128}, 16}, {{122, 142}, 12}, {{372, 140}, 17}, {{404, 160}, 12}, {{300, 250}, 13}})
        town::drawTree(brush, foot, radius, rgb(0x4A4480));
    return brush.take();
}

}  // namespace drawings
