/*
 * Measures points against strokes and polygons and blends colours into a bitmap. The draw template
 * in the header asks a shape for its signed distance and hands runs of pixels to cover, which lays
 * a premultiplied colour over what is there; the bitmap overload does so pixel by pixel.
 */
#include "base/theme/Painter.h"

namespace paint {

static float distanceToLine(Vec2 p, Vec2 from, Vec2 to) {
    const Vec2 line{to.x - from.x, to.y - from.y}, way{p.x - from.x, p.y - from.y};
    // Clamped to 0..1, so that beyond an end the distance is that to the end point. The lower
    // bound of 1e-6 keeps two equal points from dividing by zero.
    const float along = std::clamp((way.x * line.x + way.y * line.y) / std::max(1e-6f, line.x * line.x + line.y * line.y), 0.f, 1.f);
    return length({way.x - line.x * along, way.y - line.y * along});
}

float Stroke::operator()(Vec2 p) const {
    float nearest = 1e9f;
    // With fewer than two points nothing is measured, and the stroke stays too far away to be
    // painted.
    for (size_t at = 1; at < points.size(); ++at) nearest = std::min(nearest, distanceToLine(p, points[at - 1], points[at]));
    return nearest - width / 2;
}

float Polygon::operator()(Vec2 p) const {
    float nearest = 1e9f;
    bool inside = false;
    for (size_t at = 0; at < corners.size(); ++at) {
        const Vec2 a = corners[at], b = corners[(at + 1) % corners.size()];
        nearest = std::min(nearest, distanceToLine(p, a, b));
        // A ray to the right changes sides at each edge it crosses. The first test also skips
        // level edges, whose height would divide by zero.
        if ((a.y > p.y) != (b.y > p.y) && p.x < (b.x - a.x) * (p.y - a.y) / (b.y - a.y) + a.x) inside = !inside;
    }
    return inside ? -nearest : nearest;
}

Painter::Painter(ui::Size size, float pixelsPerPoint)
    : density(pixelsPerPoint),
      bitmap(static_cast<int>(std::ceil(size.width * pixelsPerPoint)), static_cast<int>(std::ceil(size.height * pixelsPerPoint))) {}

void Painter::cover(Color* under, int count, Color color) {
    // The 127 rounds to the nearest: 128 at alpha 128 over 255 gives 128 + 127 = 255.
    const auto one = [&](int over, int beneath) { return static_cast<uint8_t>(over + (beneath * (255 - color.a) + 127) / 255); };
    for (Color* p = under; p != under + count; ++p) *p = {one(color.r, p->r), one(color.g, p->g), one(color.b, p->b), one(color.a, p->a)};
}

void Painter::draw(const ui::Bitmap& other, Vec2 center) {
    const int left = static_cast<int>(std::lround(center.x * density - other.width / 2.f));
    const int top = static_cast<int>(std::lround(center.y * density - other.height / 2.f));
    for (int y = std::max(0, -top); y < other.height && y + top < bitmap.height; ++y)
        for (int x = std::max(0, -left); x < other.width && x + left < bitmap.width; ++x)
            cover(&bitmap.at(x + left, y + top), 1, other.at(x, y));
}

}  // namespace paint
