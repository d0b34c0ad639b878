#pragma once

#include <algorithm>
#include <cmath>
#include <vector>

#include "engine/draw/Bitmap.h"
#include "engine/draw/Colors.h"
#include "engine/draw/Pictures.h"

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
        return (dx > 0 && dy > 0 ? length({dx, dy}) : std::max(dx, dy)) - radius;
    }
    Box grown(float by) const { return {x - by, y - by, width + 2 * by, height + 2 * by, std::max(0.f, radius + by)}; }
    Box moved(float right, float down) const { return {x + right, y + down, width, height, radius}; }
};

struct Circle {
    Vec2 center;
    float radius;
    float operator()(Vec2 p) const { return length({p.x - center.x, p.y - center.y}) - radius; }
};

// A round pen drawn through some points.
struct Stroke {
    std::vector<Vec2> points;
    float width;
    float operator()(Vec2 p) const;
};

// A closed shape with straight sides.
struct Polygon {
    std::vector<Vec2> corners;
    float operator()(Vec2 p) const;
};

// The line along a shape's edge, on its inner side.
template <class Shape>
auto outline(const Shape& shape, float width) {
    return [=](Vec2 p) { return std::abs(shape(p) + width / 2) - width / 2; };
}

// One colour, or two that change from the picture's top to its bottom.
struct Fill {
    Color top, bottom;
    Fill(Color color) : top(color), bottom(color) {}
    Fill(Color t, Color b) : top(t), bottom(b) {}
};

using ui::mix, ui::faded;
inline Color lighter(Color color, float share) { return mix(color, {255, 255, 255, color.a}, share); }
inline Color darker(Color color, float share) { return mix(color, {0, 0, 0, color.a}, share); }

using ui::screenDensity;

class Painter {
public:
    explicit Painter(ui::Size size, float pixelsPerPoint = screenDensity());

    // `blur`: the width in points over which the edge fades, as a shadow's does.
    template <class Shape>
    void draw(const Shape& shape, const Fill& fill, float blur = 0) {
        const float step = 1 / density, edge = std::max(blur, step);
        for (int y = 0; y < bitmap.height; ++y) {
            const Color color = mix(fill.top, fill.bottom, (y + 0.5f) / bitmap.height);
            for (int x = 0; x < bitmap.width;) {
                const float distance = shape(Vec2{(x + 0.5f) * step, (y + 0.5f) * step}), covered = 0.5f - distance / edge;
                // The edge is at least that far away, so the next pixels are like this one.
                const int alike = std::min(bitmap.width - x, std::max(1, static_cast<int>((std::abs(distance) - edge / 2) * density)));
                if (covered > 0) cover(&bitmap.at(x, y), alike, ui::multiplied(faded(color, std::min(covered, 1.f))));
                x += alike;
            }
        }
    }
    void draw(const ui::Bitmap& other, Vec2 center);  // pixel for pixel

    ui::Pictures::Drawn take(ui::Insets slice = {}) { return {std::move(bitmap), density, slice}; }

private:
    static void cover(Color* under, int count, Color color);  // a multiplied one
    const float density;
    ui::Bitmap bitmap;
};

}  // namespace paint
