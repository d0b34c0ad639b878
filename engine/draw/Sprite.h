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
    void setLook(Look look);

protected:
    void draw(Canvas& canvas) const override;

private:
    PicturePtr picture;
    Look look = Look::normal;
};

// Shows one picture after another on a sprite; `forever` repeats it.
ActionPtr playFrames(std::vector<PicturePtr> frames, float secondsPerFrame);

}  // namespace ui
