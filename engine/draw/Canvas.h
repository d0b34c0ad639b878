#pragma once

#include <algorithm>
#include <cstdint>
#include <memory>
#include <vector>

#include "engine/draw/Picture.h"

namespace ui {

enum class Look : uint8_t { normal, grey, lightGrey };  // how the pixels of a picture are shown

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
        friend bool operator==(const Vertex&, const Vertex&) = default;
    };
    struct Batch {
        std::shared_ptr<Texture> texture;  // null: plain colours only
        Look look;
        Rect clip;              // in screen points
        uint32_t first, count;  // vertices, four to a quad
        friend bool operator==(const Batch&, const Batch&) = default;
    };
    static constexpr uint32_t longestBatch = 65536;  // as many vertices as 16 bits can count

    void clear(Size screen);
    void picture(const PicturePtr& picture, const Rect& where, Color tint = {}, Look look = Look::normal);  // whole, stretched
    void nineSlice(const PicturePtr& picture, const Rect& where, Color tint = {}, Look look = Look::normal);
    // A picture's left part, up to `shown` of its width, where its last `edge` fades out (both from 0 to 1).
    void leftPart(const PicturePtr& picture, const Rect& where, float shown, float edge, Color tint = {});
    void fill(const Rect& where, Color color);
    // What is drawn shows only inside, and fades out over the last `foot` above its lower edge. False: nothing of it can be seen,
    // and there is nothing to pop.
    bool pushClip(const Rect& where, float foot = 0);
    void popClip();

    bool isOnLight(const Rect& where) const;  // whether what lies under the middle of what is seen there asks for dark texts

    const std::vector<Vertex>& getVertices() const { return vertices; }
    const std::vector<Batch>& getBatches() const { return batches; }
    bool looksLike(const Canvas& other) const { return vertices == other.vertices && batches == other.batches; }

private:
    struct Clip {
        Rect box;
        float goneAt, wholeAt;  // it fades out from the one height to the other
        float shown(float y) const { return wholeAt > goneAt ? std::clamp((y - goneAt) / (wholeAt - goneAt), 0.f, 1.f) : 1; }
    };
    struct Lying {
        Rect where;
        bool isLight;
    };
    void lay(const Rect& where, Ground ground);
    // Returns the corners from the bottom left, against the clock; null when none of it can be seen.
    Vertex* quad(const Picture& picture, const Rect& part, const Rect& where, Color tint, Look look);
    void dropCovered(const Rect& where, Color color);
    Batch& batchFor(const std::shared_ptr<Texture>& texture, Look look);
    std::vector<Vertex> vertices;
    std::vector<Batch> batches;
    std::vector<Clip> clips;
    std::vector<Lying> grounds;
};

}  // namespace ui
