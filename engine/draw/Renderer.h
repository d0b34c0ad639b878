#pragma once

#include <array>
#include <memory>
#include <vector>

#include "engine/draw/Bitmap.h"
#include "engine/draw/Canvas.h"

namespace ui {

// Plays a canvas on the graphics card, through OpenGL ES 2. The window's context must be the current one.
// A context that was lost takes its renderer with it: a new one uploads every texture again when it is drawn.
class Renderer {
public:
    Renderer();
    // A part of the target, in pixels from its lower left corner.
    struct View {
        int wide = 0, high = 0, left = 0, bottom = 0;
    };
    void draw(const Canvas& canvas, Size points, const View& view);
    static Bitmap read(const View& view);  // what has been drawn and not yet shown

private:
    unsigned programFor(Look look);
    void play(const Canvas& canvas, Size points, const Matrix& projection, const View& view);
    void makeDrawings(const Canvas& canvas);  // those that lie on it and that the card doesn't have yet
    void make(Texture& texture);
    bool isKnown(const Texture& texture) const;
    void create(Texture& texture);
    void bind(Texture& texture);
    static void upload(Texture& texture);
    std::array<unsigned, 3> programs{};  // by look, 0 until it is needed
    // The handles of textures that are gone.
    std::shared_ptr<std::vector<unsigned>> unused = std::make_shared<std::vector<unsigned>>();
};

}  // namespace ui
