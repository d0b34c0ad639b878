#pragma once

#include "engine/scene/Geometry.h"

// The colour of a number 0xRRGGBB, as tables and messages write it.
constexpr ui::Color tocolor(long long number) {
    return {static_cast<uint8_t>(number >> 16), static_cast<uint8_t>(number >> 8), static_cast<uint8_t>(number)};
}

// Grows with a colour's red, then green, then blue: tells light colours from dark ones. Not the inverse of tocolor.
constexpr int colorToNumber(ui::Color color) { return color.r * 65535 + color.g * 255 + color.b; }
