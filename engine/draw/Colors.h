#pragma once

#include "engine/scene/Geometry.h"

// Mixing colours. Light is warm and shadow blue, so that all pictures seem to stand under one sky.
namespace ui {

constexpr Color rgb(uint32_t hex) {
    return {static_cast<uint8_t>(hex >> 16), static_cast<uint8_t>(hex >> 8), static_cast<uint8_t>(hex), 255};
}

constexpr Color mix(Color from, Color to, float share) {
    const int part = static_cast<int>(share * 256 + 0.5f);
    const auto one = [part](int a, int b) { return static_cast<uint8_t>((a * (256 - part) + b * part + 128) >> 8); };
    return {one(from.r, to.r), one(from.g, to.g), one(from.b, to.b), one(from.a, to.a)};
}
constexpr Color dark(Color color, float share = 0.3f) { return mix(color, {0x24, 0x1C, 0x48, color.a}, share); }
constexpr Color light(Color color, float share = 0.3f) { return mix(color, {0xFF, 0xE6, 0xB8, color.a}, share); }
constexpr Color faded(Color color, float share) { return {color.r, color.g, color.b, static_cast<uint8_t>(color.a * share + 0.5f)}; }

// As bitmaps have it.
constexpr Color multiplied(Color c) {
    const auto part = [&](int channel) { return static_cast<uint8_t>((channel * c.a + 127) / 255); };
    return {part(c.r), part(c.g), part(c.b), c.a};
}

}  // namespace ui
