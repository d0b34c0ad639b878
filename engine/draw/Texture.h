#pragma once

#include <memory>
#include <vector>

#include "engine/draw/Bitmap.h"
#include "engine/draw/Canvas.h"

namespace ui {

// A canvas, and where its points lie in the picture that is made of it: x and y count there from -1 to 1.
struct Drawing {
    Canvas canvas;
    Size points;  // of the whole canvas
    Matrix projection;
};

// Pixels that the graphics card gets when they are first drawn, and again where they have changed.
// Without a window nothing is uploaded, and everything else works the same.
class Texture {
public:
    enum class Beyond : uint8_t { edge, repeats };  // what lies beside the picture; one that repeats has powers of two for its sides
    explicit Texture(Bitmap content, Beyond beyond = Beyond::edge);
    Texture(int width, int height);                   // nothing lies on it yet; it takes memory as it is filled from the top
    Texture(int width, int height, Drawing drawing);  // the card draws it, once, instead of getting pixels
    ~Texture();
    Texture(const Texture&) = delete;
    Texture& operator=(const Texture&) = delete;

    void write(int x, int y, const Bitmap& part);
    bool repeats() const { return beyond == Beyond::repeats; }
    bool isOnCard() const { return changedFrom == changedTo; }
    int width() const { return content.width; }
    int height() const { return content.height; }

private:
    friend class Renderer;
    Bitmap content;  // of a drawing only the size
    const std::unique_ptr<const Drawing> drawing;
    const Beyond beyond = Beyond::edge;
    int filled = 0;                      // rows, from the top
    int changedFrom = 0, changedTo = 0;  // the rows that the card doesn't have yet
    unsigned handle = 0;                 // its name on the card
    // Where the renderer that gave the handle finds it again when the texture is gone. Expired: the card has forgotten it.
    std::weak_ptr<std::vector<unsigned>> unused;
};

}  // namespace ui
