#pragma once

#include <memory>
#include <vector>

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
    bool isOnCard() const { return changedFrom == changedTo; }
    int width() const { return content.width; }
    int height() const { return content.height; }

private:
    friend class Renderer;
    Bitmap content;
    int changedFrom = 0, changedTo = 0;  // the rows that the card doesn't have yet
    unsigned handle = 0;                 // its name on the card
    // Where the renderer that gave the handle finds it again when the texture is gone. Expired: the card has forgotten it.
    std::weak_ptr<std::vector<unsigned>> unused;
};

}  // namespace ui
