/*
 * Does the arithmetic for placing nodes: boxes, flat transforms and their inverses, and matrices
 * in space. Products apply the right operand first, so a chain of parents is built by multiplying
 * from the left.
 */
#include "engine/scene/Geometry.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace ui {

float Vec2::length() const { return std::hypot(x, y); }

Rect Rect::intersect(const Rect& o) const {
    const float left = std::max(x, o.x), bottom = std::max(y, o.y);
    // Boxes that don't meet give a width or height of 0, never a negative one.
    return {left, bottom, std::max(0.f, std::min(maxX(), o.maxX()) - left), std::max(0.f, std::min(maxY(), o.maxY()) - bottom)};
}

Affine Affine::inverse() const {
    const float det = a * d - b * c;
    if (det == 0) return {0, 0, 0, 0, 0, 0};
    const float k = 1 / det;
    // Scale 2 with tx 10 has det 4, so the inverse has scale 0.5 and tx -5: 14 goes back to 2.
    return {d * k, -b * k, -c * k, a * k, (c * ty - d * tx) * k, (b * tx - a * ty) * k};
}

Rect Affine::bounds(const Rect& r) const {
    // Turning can make any corner the outermost, so all four are measured.
    const Vec2 p[] = {apply({r.x, r.y}), apply({r.maxX(), r.y}), apply({r.x, r.maxY()}), apply({r.maxX(), r.maxY()})};
    const auto [left, right] = std::minmax({p[0].x, p[1].x, p[2].x, p[3].x});
    const auto [bottom, top] = std::minmax({p[0].y, p[1].y, p[2].y, p[3].y});
    return {left, bottom, right - left, top - bottom};
}

Affine operator*(const Affine& o, const Affine& i) {
    return {o.a * i.a + o.c * i.b, o.b * i.a + o.d * i.b,          o.a * i.c + o.c * i.d,
            o.b * i.c + o.d * i.d, o.a * i.tx + o.c * i.ty + o.tx, o.b * i.tx + o.d * i.ty + o.ty};
}

Matrix Matrix::move(float x, float y, float z) { return {{1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, x, y, z, 1}}; }

Matrix Matrix::tilt(float degrees) {
    const float angle = degrees * std::numbers::pi_v<float> / 180, c = std::cos(angle), s = std::sin(angle);
    return {{1, 0, 0, 0, 0, c, s, 0, 0, -s, c, 0, 0, 0, 0, 1}};
}

Matrix operator*(const Matrix& outer, const Matrix& inner) {
    // The sums need zeros to start from; a default Matrix would be the identity.
    Matrix both{{}};
    for (int column = 0; column < 4; ++column)
        for (int row = 0; row < 4; ++row)
            for (int i = 0; i < 4; ++i) both.columns[column * 4 + row] += outer.columns[i * 4 + row] * inner.columns[column * 4 + i];
    return both;
}

}  // namespace ui
