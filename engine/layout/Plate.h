#pragma once

#include <functional>
#include <vector>

#include "engine/widget/ImageView.h"

namespace ui {

// A picture that is always a little larger than the first thing that lies on it, such as a plate behind a name. What else lies there,
// such as a ribbon at its edge, finds its place again whenever it grows.
class Plate : public ImageView {
public:
    explicit Plate(Vec2 m) : margin(m) {}
    void onGrown(std::function<void()> placeAnew) { others.push_back(std::move(placeAnew)); }

protected:
    void childChanged(Node& child) override {
        if (getChildren().empty() || getChildren().front().get() != &child) return;
        const Rect inner = child.getBoundingBox();
        setContentSize({inner.width + 2 * margin.x, inner.height + 2 * margin.y});
        child.setPosition(child.getPosition() + margin - Vec2{inner.x, inner.y});
        for (const auto& placeAnew : others) placeAnew();
    }

private:
    const Vec2 margin;
    std::vector<std::function<void()>> others;
};

}  // namespace ui
