#pragma once

#include <cstddef>
#include <cstdint>
#include <vector>

#include "engine/draw/Bitmap.h"

namespace ui {

// How much of each pixel a letter covers.
struct Coverage {
    int width, height;
    std::vector<uint8_t> pixels;

    Coverage(int w, int h) : width(w), height(h), pixels(static_cast<size_t>(w) * h) {}
    uint8_t* row(int y) { return pixels.data() + static_cast<ptrdiff_t>(y) * width; }
    const uint8_t* row(int y) const { return pixels.data() + static_cast<ptrdiff_t>(y) * width; }

    // What a round pen covers that goes over all of the letter. There must be room for it.
    Coverage traced(float radius) const;
    Bitmap white() const;
};

}  // namespace ui
