#pragma once

#include <cstdint>
#include <memory>

#include "engine/scene/Geometry.h"

namespace ui {

class Texture;

// Distances from a picture's edges that keep their size when it is stretched.
struct Insets {
    float left = 0, right = 0, top = 0, bottom = 0;
    bool any() const { return left > 0 || right > 0 || top > 0 || bottom > 0; }
};

// What texts stand on: where it is light, they are dark. `none`: what lies beneath shows.
enum class Ground : uint8_t { none, dark, light };

// A part of a texture, ready to draw. Sheets and files hand out the same kind; whoever holds one keeps its texture.
struct Picture {
    std::shared_ptr<Texture> texture;
    Rect part;             // its place in the texture, from 0 to 1, from the top left
    bool rotated = false;  // stored a quarter turn clockwise
    Size size;             // in points
    Insets slice;
    bool opaque = false;  // nothing shows through it
    Ground ground = Ground::none;

    // Where a point of the picture lies in the texture. Both count from 0 to 1, from the top left of what one sees.
    Vec2 inTexture(float x, float y) const {
        if (rotated) return {part.x + (1 - y) * part.width, part.y + x * part.height};
        return {part.x + x * part.width, part.y + y * part.height};
    }
};
using PicturePtr = std::shared_ptr<const Picture>;

// A piece of a picture, in points from its top left. Null when it lies outside.
PicturePtr cut(const Picture& whole, const Rect& points);

}  // namespace ui
