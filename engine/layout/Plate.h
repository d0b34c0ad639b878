#pragma once

#include "engine/widget/ImageView.h"

namespace ui {

// A picture that is always a little larger than the one thing that lies on it, such as a plate behind a name.
class Plate : public ImageView {
public:
    explicit Plate(Vec2 m) : margin(m) {}

protected:
    void childChanged(Node& child) override {
        if (child.getParent() != this) return;
        const Rect inner = child.getBoundingBox();
        setContentSize({inner.width + 2 * margin.x, inner.height + 2 * margin.y});
        child.setPosition(child.getPosition() + margin - Vec2{inner.x, inner.y});
    }

private:
    const Vec2 margin;
};

}  // namespace ui
