#include "base/theme/Painter.h"

namespace paint {

Painter::Painter(ui::Size size, float pixelsPerPoint)
    : bitmap(static_cast<int>(std::lround(size.width * pixelsPerPoint)), static_cast<int>(std::lround(size.height * pixelsPerPoint))),
      density(pixelsPerPoint) {}

void Painter::cover(Color& under, Color color, float share) {
    const float above = color.a / 255.f * share, below = under.a / 255.f * (1 - above), alpha = above + below;
    if (alpha <= 0) return;
    const auto one = [&](uint8_t over, uint8_t beneath) { return static_cast<uint8_t>((over * above + beneath * below) / alpha + 0.5f); };
    under = {one(color.r, under.r), one(color.g, under.g), one(color.b, under.b), static_cast<uint8_t>(alpha * 255 + 0.5f)};
}

void Painter::draw(const ui::Bitmap& other, Vec2 at) {
    const int left = static_cast<int>(std::lround(at.x * density)), top = static_cast<int>(std::lround(at.y * density));
    for (int y = std::max(0, -top); y < other.height && y + top < bitmap.height; ++y)
        for (int x = std::max(0, -left); x < other.width && x + left < bitmap.width; ++x) cover(bitmap.at(x + left, y + top), other.at(x, y), 1);
}

}  // namespace paint
