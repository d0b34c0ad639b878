#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/scene/Geometry.h"

namespace ui {

// One page of pixels on the graphics card, shared by the pictures that lie on it.
class Texture;

// Distances from a picture's edges that keep their size when it is stretched.
struct Insets {
    float left = 0, right = 0, top = 0, bottom = 0;
    bool any() const { return left > 0 || right > 0 || top > 0 || bottom > 0; }
};

// A part of a texture, ready to draw. Sheets and files hand out the same kind; whoever holds one keeps its texture.
struct Picture {
    std::shared_ptr<Texture> texture;
    Rect part;             // its place in the texture, from 0 to 1, from the top left
    bool rotated = false;  // stored a quarter turn clockwise
    Size size;             // in points
    Insets slice;
};
using PicturePtr = std::shared_ptr<const Picture>;

enum class Look : uint8_t { normal, grey, lightGrey, wipe };  // how the pixels of a picture are shown

// What the nodes draw on: a list of quads in screen points, in order, that the renderer then plays.
// It stays as it is while nothing changes, so a still picture is not made anew.
class Canvas {
public:
    struct Place {
        Affine toScreen;
        uint8_t alpha = 255, alphaForChildren = 255;
    };
    Place place;  // of the node that is drawing

    struct Vertex {
        float x, y, u, v;
        Color color;
    };
    struct Batch {
        std::shared_ptr<Texture> texture;  // null: plain colours only
        Look look;
        Rect clip;              // in screen points
        uint32_t first, count;  // vertices, four to a quad
    };
    static constexpr uint32_t longestBatch = 65536;  // as many vertices as 16 bits can count
    static constexpr Rect plainColor{-1, -1, 0, 0};  // the part of a texture that stands for no texture

    void clear(Size screen);
    void picture(const PicturePtr& picture, const Rect& where, Color tint = {}, Look look = Look::normal);  // whole, stretched
    void nineSlice(const PicturePtr& picture, const Rect& where, Color tint = {}, Look look = Look::normal);
    void fill(const Rect& where, Color color);
    bool pushClip(const Rect& where);  // false: nothing of it can be seen, and there is nothing to pop
    void popClip();

    const std::vector<Vertex>& getVertices() const { return vertices; }
    const std::vector<Batch>& getBatches() const { return batches; }

private:
    void quad(const std::shared_ptr<Texture>& texture, const Rect& where, const Rect& part, bool rotated, Color tint, Look look);
    Batch& batchFor(const std::shared_ptr<Texture>& texture, Look look);
    std::vector<Vertex> vertices;
    std::vector<Batch> batches;
    std::vector<Rect> clips;
};

}  // namespace ui
