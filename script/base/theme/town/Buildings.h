#pragma once

#include "base/theme/Colors.h"
#include "engine/draw/Brush.h"

// What a town is built of. All of it stands on a ground at y, in points with y down.
namespace town {

using ui::Brush, ui::Color, ui::Path, ui::rgb, ui::Vec2;

inline constexpr Color glass = rgb(0xFFC766), hot = rgb(0xFFF0BE);  // lit windows, and where they are brightest

// Farther things are mixed towards the mist: 0 is far away, 1 near.
struct Tones {
    Color wall, roof;
};
Tones tonesAt(float near, Color roof = rgb(0x5B3A66));

struct Window {
    bool isLit = true, isArched = false;
    Color color = glass;
};
void drawWindow(Brush& brush, Vec2 sill, float width, float height, const Window& how);  // `sill`: the middle of its lower edge

// Steep, and flared at its eaves; `ridge`: its share of the width.
Path roof(float left, float right, float eaves, float height, float over = 2.5f, float ridge = 0);

struct Tower {
    float x, ground, width, height;
    float roof = 0;  // how high it is; 0: as it suits the width
    int windows = 2;
    Color flag{0, 0, 0, 0};
};
void drawTower(Brush& brush, const Tower& tower, float near, Color roofColor, bool isLit);

void drawAwning(Brush& brush, Vec2 middle, float width, float drop, int stripes, Color color, bool isLit);
void drawFlag(Brush& brush, Vec2 foot, float pole, float length, Color color);
void drawLantern(Brush& brush, Vec2 top, float radius, Color color = rgb(0xFFB545), bool isLit = true);

// One of many houses in a row: its seed chooses its shape and which windows are lit.
struct House {
    float x, ground, width, height;
    float near;
    unsigned seed;
};
void drawHouse(Brush& brush, const House& house, float lit);  // `lit`: the share of its windows

}  // namespace town
