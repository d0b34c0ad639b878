#pragma once

#include <algorithm>
#include <cmath>
#include <initializer_list>
#include <vector>

#include "engine/draw/Bitmap.h"

// Paints shapes with smooth edges. A shape is anything that tells how far a point lies outside its edge (negative:
// inside); places are in points from the top left.
namespace paint {

using ui::Color;
using ui::Vec2;

inline float length(Vec2 v) { return std::sqrt(v.x * v.x + v.y * v.y); }

struct Box {
    float x, y, width, height, radius = 0;
    float operator()(Vec2 p) const {
        const float dx = std::abs(p.x - x - width / 2) - width / 2 + radius, dy = std::abs(p.y - y - height / 2) - height / 2 + radius;
        return length({std::max(dx, 0.f), std::max(dy, 0.f)}) + std::min(std::max(dx, dy), 0.f) - radius;
    }
    Box grown(float by) const { return {x - by, y - by, width + 2 * by, height + 2 * by, std::max(0.f, radius + by)}; }
};

struct Circle {
    Vec2 center;
    float radius;
    float operator()(Vec2 p) const { return length({p.x - center.x, p.y - center.y}) - radius; }
};

// A pen drawn through some points.
struct Stroke {
    std::vector<Vec2> points;
    float width;
    float operator()(Vec2 p) const {
        float nearest = 1e9f;
        for (size_t at = 1; at < points.size(); ++at) {
            const Vec2 from = points[at - 1], to = points[at], line{to.x - from.x, to.y - from.y}, way{p.x - from.x, p.y - from.y};
            const float along = std::clamp((way.x * line.x + way.y * line.y) / std::max(1e-6f, line.x * line.x + line.y * line.y), 0.f, 1.f);
            nearest = std::min(nearest, length({way.x - line.x * along, way.y - line.y * along}));
        }
        return nearest - width / 2;
    }
};

// The line along a shape's edge, on its inner side.
template <class Shape>
auto outline(Shape shape, float width) {
    return [=](Vec2 p) { return std::abs(shape(p) + width / 2) - width / 2; };
}

// A colour that changes from the top of the picture to its bottom.
struct Fill {
    Color top, bottom;
    Fill(Color color) : top(color), bottom(color) {}
    Fill(Color t, Color b) : top(t), bottom(b) {}
};

inline Color mix(Color a, Color b, float share) {
    const auto one = [&](uint8_t from, uint8_t to) { return static_cast<uint8_t>(std::lround(from + (to - from) * share)); };
    return {one(a.r, b.r), one(a.g, b.g), one(a.b, b.b), one(a.a, b.a)};
}
inline Color faded(Color color, float share) { return {color.r, color.g, color.b, static_cast<uint8_t>(color.a * share)}; }

class Painter {
public:
    Painter(ui::Size size, float pixelsPerPoint);

    // `blur`: the width in points over which the edge fades, as a shadow's does.
    template <class Shape>
    void draw(const Shape& shape, const Fill& fill, float blur = 0) {
        const float edge = std::max(blur, 1 / density);
        for (int y = 0; y < bitmap.height; ++y) {
            const Color color = mix(fill.top, fill.bottom, (y + 0.5f) / bitmap.height);
            for (int x = 0; x < bitmap.width; ++x) {
                const float covered = 0.5f - shape(Vec2{(x + 0.5f) / density, (y + 0.5f) / density}) / edge;
                if (covered > 0) cover(bitmap.at(x, y), color, std::min(covered, 1.f));
            }
        }
    }
    void draw(const ui::Bitmap& other, Vec2 at);

    ui::Size size() const { return {bitmap.width / density, bitmap.height / density}; }

    ui::Bitmap bitmap;
    const float density;

private:
    static void cover(Color& under, Color color, float share);
};

}  // namespace paint
