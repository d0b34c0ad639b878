#pragma once

#include <string_view>
#include <vector>

#include "engine/draw/Canvas.h"
#include "engine/scene/Node.h"

namespace ui {

// Shows a picture in its own size, and stands on its centre.
class Sprite : public Node {
public:
    explicit Sprite(PicturePtr picture = nullptr);
    explicit Sprite(std::string_view name);

    void setPicture(PicturePtr picture);
    void setPicture(std::string_view name);
    const PicturePtr& getPicture() const { return picture; }
    void setLook(Look look) override;

    // Hides the sprite and, in the last second before `seconds` have passed, wipes it in from left to right. The edge
    // is soft over a part of the width (0 to 1).
    void wipeIn(float seconds, float edge);

protected:
    void draw(Canvas& canvas) const override;

private:
    PicturePtr picture;
    Look look = Look::normal;
    double wipeEnd = 0;  // on the director's clock
    float wipeEdge = 0;
};

// Shows one picture after another on a sprite; `forever` repeats it.
ActionPtr playFrames(std::vector<PicturePtr> frames, float secondsPerFrame);

}  // namespace ui
