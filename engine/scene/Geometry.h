#pragma once

#include <array>
#include <cstdint>

// Points, with x to the right and y up. The origin of a node is its bottom left corner.
namespace ui {

struct Vec2 {
    float x = 0, y = 0;
    friend Vec2 operator+(Vec2 a, Vec2 b) { return {a.x + b.x, a.y + b.y}; }
    friend Vec2 operator-(Vec2 a, Vec2 b) { return {a.x - b.x, a.y - b.y}; }
    friend Vec2 operator*(Vec2 a, float k) { return {a.x * k, a.y * k}; }
    friend bool operator==(const Vec2&, const Vec2&) = default;
    float length() const;
};

struct Size {
    float width = 0, height = 0;
    friend bool operator==(const Size&, const Size&) = default;
};

struct Rect {
    float x = 0, y = 0, width = 0, height = 0;
    float maxX() const { return x + width; }
    float maxY() const { return y + height; }
    bool empty() const { return width <= 0 || height <= 0; }
    bool contains(Vec2 p) const { return p.x >= x && p.x < maxX() && p.y >= y && p.y < maxY(); }
    Rect intersect(const Rect& other) const;
    friend bool operator==(const Rect&, const Rect&) = default;
};

struct Color {
    uint8_t r = 255, g = 255, b = 255, a = 255;
    friend bool operator==(const Color&, const Color&) = default;
};

// x' = a x + c y + tx, y' = b x + d y + ty
struct Affine {
    float a = 1, b = 0, c = 0, d = 1, tx = 0, ty = 0;
    Vec2 apply(Vec2 p) const { return {a * p.x + c * p.y + tx, b * p.x + d * p.y + ty}; }
    Affine inverse() const;
    Rect bounds(const Rect& r) const;  // the upright box around the transformed rectangle
};
Affine operator*(const Affine& outer, const Affine& inner);  // first inner, then outer

// In space, where z comes towards the viewer: four columns, as the graphics card reads them.
struct Matrix {
    std::array<float, 16> columns{1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1};
    static Matrix move(float x, float y, float z);
    static Matrix tilt(float degrees);  // about the x axis; the top comes forward
};
Matrix operator*(const Matrix& outer, const Matrix& inner);

}  // namespace ui
