#include <cmath>
#include <numbers>
#include <vector>

#include "base/theme/Colors.h"
#include "base/theme/Drawings.h"
#include "engine/draw/Brush.h"

namespace drawings {

// The colours of the prize wheels, which take turns around each
static std::vector<ui::Color> coloursOf(int wheel) {
    using namespace colors;
    switch (wheel) {
        case 1: return {lake, paper};
        case 2: return {plum, peach};
        case 3: return {ember, lantern};
        case 4: return {nearNight, steel};
        case 5: return {ink, amber};
        case 6: return {ember, lantern, leaf, lake};
        default: return {plum, rose, lake, peach};
    }
}

Drawn sectors(const PictureName& name) {
    constexpr int count = 8, lamps = 16;
    constexpr float size = 300, rim = 148, face = 136, step = 2 * std::numbers::pi_v<float> / count;
    const auto colours = coloursOf(name.number);
    const auto there = [](float angle, float radius) { return ui::Vec2{radius * std::sin(angle), -radius * std::cos(angle)}; };

    ui::Brush brush({size, size});
    const auto middle = brush.at({size / 2, size / 2});
    brush.body(ui::Path::circle({0, 0}, rim), colors::wood, {.edge = 2});
    for (int sector = 0; sector < count; ++sector) {
        const float from = (sector - 0.5f) * step;
        ui::Path wedge;
        wedge.move({0, 0}).line(there(from, face)).arc({face, face}, 0, false, true, there(from + step, face)).close();
        brush.fill(wedge, colours[sector % colours.size()]);
        brush.stroke(ui::Path().move({0, 0}).line(there(from, face)), 2, colors::wood);
    }
    for (int lamp = 0; lamp < lamps; ++lamp) {
        const ui::Vec2 place = there((lamp + 0.5f) * step / 2, (rim + face) / 2);
        brush.glow(place, 12);
        brush.fill(ui::Path::circle(place, 3.4f), colors::glow);
    }
    return brush.take();
}

}  // namespace drawings
