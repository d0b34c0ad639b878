#include "base/theme/Drawings.h"
#include "base/theme/Painter.h"
#include "base/theme/Palette.h"
#include "engine/text/Font.h"

namespace drawings {

static ui::Bitmap letter(char character, float size, float outline, ui::Color color) {
    const auto pixels64 = [](float points) { return static_cast<int>(points * paint::screenDensity() * 64); };
    const auto& [face, index, advance] = ui::Font::get({}).letter(static_cast<unsigned char>(character));
    if (!face) return {};
    ui::Bitmap bitmap = face->draw(index, pixels64(size), pixels64(outline)).bitmap;
    for (ui::Color& pixel : bitmap.pixels) pixel = ui::multiplied({color.r, color.g, color.b, pixel.a});
    return bitmap;
}

Drawn digits(const PictureName&) {
    constexpr float width = 30, height = 36;
    constexpr std::string_view glyphs = "0123456789-.";
    paint::Painter painter({width * glyphs.size(), height});
    ui::Vec2 center{width / 2, height / 2};
    for (const char glyph : glyphs) {
        center.y = glyph == '.' ? 29 : height / 2;  // the point lies at the feet of the digits
        painter.draw(letter(glyph, 38, 2, palette::ink), center);
        painter.draw(letter(glyph, 38, 0, palette::gold), center);
        center.x += width;
    }
    return painter.take();
}

}  // namespace drawings
