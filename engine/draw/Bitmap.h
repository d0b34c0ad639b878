#pragma once

#include <cstddef>
#include <vector>

#include "engine/scene/Geometry.h"

namespace ui {

// Pixels in memory, from the top left. Colours are multiplied by their alpha; what goes beyond it is light, added to what lies beneath.
struct Bitmap {
    int width = 0, height = 0;
    std::vector<Color> pixels;

    Bitmap() = default;
    Bitmap(int w, int h, Color fill = {0, 0, 0, 0}) : width(w), height(h), pixels(static_cast<size_t>(w) * h, fill) {}
    Color& at(int x, int y) { return pixels[static_cast<size_t>(y) * width + x]; }
    const Color& at(int x, int y) const { return pixels[static_cast<size_t>(y) * width + x]; }
    bool empty() const { return pixels.empty(); }
};

}  // namespace ui
