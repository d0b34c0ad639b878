#include "base/theme/Drawings.h"
#include "base/theme/Painter.h"
#include "base/theme/Palette.h"
#include "engine/draw/Brush.h"

using namespace paint;

namespace drawings {

Drawn badge(const PictureName&) {
    const Box body{1, 1, 44, 26, 13};
    Painter painter({46, 28});
    painter.draw(body, faded(palette::night, 0.9f));
    painter.draw(outline(body, 1.5f), palette::edge);
    return painter.take({14, 14, 12, 12});
}

Drawn shadow(const PictureName&) {
    ui::Brush brush({160, 48});
    brush.fill(ui::Path::ellipse({80, 24}, 66, 11), faded(colors::ink, 0.36f));
    return brush.take();
}

Drawn light(const PictureName& name) {
    constexpr int steps = 16;
    const float age = static_cast<float>(name.number % steps) / steps, left = 1 - age;
    Painter painter({192, 192}, 1);
    painter.draw(Circle{{96, 96}, 26 + 30 * age}, Color{255, 214, 130, static_cast<uint8_t>(130 * left)}, 52 + 28 * age);
    painter.draw(Circle{{96, 96}, 16 * left}, Color{255, 248, 224, static_cast<uint8_t>(220 * left)}, 26);
    return painter.take();
}

static float pulse(const PictureName& name) { return 0.8f - 0.2f * std::cos(name.number * 0.7854f); }

Drawn glow(const PictureName& name) {
    Painter painter({160, 160}, 0.5f);
    painter.draw(Circle{{80, 80}, 36}, faded({255, 222, 140}, 0.6f * pulse(name)), 80);
    return painter.take();
}

Drawn aura(const PictureName& name) {
    constexpr Color gold{255, 226, 130}, clear{255, 240, 190, 0};
    const auto ring = [](Vec2 p) { return (length({(p.x - 100) / 92, (p.y - 170) / 30}) - 0.8f) * 30; };
    Painter painter({200, 220}, 0.5f);
    painter.draw(Box{44, 20, 112, 152, 30}, {clear, faded({255, 244, 200}, 0.9f * pulse(name))}, 44);
    painter.draw(ring, faded(gold, 0.45f * pulse(name)), 10);
    painter.draw(outline(ring, 3), faded(gold, pulse(name)), 3);
    return painter.take();
}

Drawn waiting(const PictureName&) {
    constexpr int dots = 10;
    Painter painter({84, 84});
    painter.draw(Circle{{42, 42}, 40}, faded(palette::night, 0.7f), 4);
    for (int dot = 0; dot < dots; ++dot) {
        const float angle = dot * 2 * 3.14159f / dots, share = (dot + 1.f) / dots;
        painter.draw(Circle{{42 + 24 * std::sin(angle), 42 - 24 * std::cos(angle)}, 2 + 2.5f * share}, faded(palette::gold, share));
    }
    return painter.take();
}

Drawn nothing(const PictureName&) { return {ui::Bitmap(4, 4), 1, {}}; }

}  // namespace drawings
