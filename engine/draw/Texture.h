#pragma once

#include <functional>

#include "engine/draw/Bitmap.h"

namespace ui {

// Pixels that the graphics card gets when they are first drawn, and again where they have changed.
// Without a window nothing is uploaded, and everything else works the same.
class Texture {
public:
    explicit Texture(Bitmap content);
    ~Texture();
    Texture(const Texture&) = delete;
    Texture& operator=(const Texture&) = delete;

    void write(int x, int y, const Bitmap& part);
    int width() const { return content.width; }
    int height() const { return content.height; }

private:
    friend class Renderer;
    Bitmap content;
    int changedFrom = 0, changedTo = 0;  // the rows that the card doesn't have yet
    unsigned handle = 0;                 // its name on the card, 0 before the first upload
    std::function<void(unsigned)> free;  // set by the renderer with the handle
};

}  // namespace ui
