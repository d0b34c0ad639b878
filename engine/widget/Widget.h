#pragma once

#include <functional>
#include <optional>

#include "engine/scene/Node.h"

namespace ui {

// A node that can take touches. It stands on its centre; containers stand on their bottom left corner.
class Widget : public Node {
public:
    Widget() { setDefaultAnchor({0.5f, 0.5f}); }

    virtual void setTouchEnabled(bool t) { touchEnabled = t; }
    bool isTouchEnabled() const { return touchEnabled; }
    void setSwallowTouches(bool s) { swallow = s; }

    // Every phase of every touch. A new listener replaces the old one. For taps, see bindEventCallBack.
    using TouchListener = std::function<void(const Touch&)>;
    void onTouch(TouchListener listener) { touchListener = std::move(listener); }

    // Whether holding it calls the handler that bindEventCallBack binds, before or later, every `interval` seconds.
    void setLongClickEnabled(bool isopen, float interval = 0.1f) { longClick = isopen ? std::optional(interval) : std::nullopt; }
    std::optional<float> getLongClickInterval() const { return longClick; }

    Rect getListRoom() const override { return getBoundingBox(); }
    bool takesTouch() const override { return touchEnabled; }
    bool swallowsTouch() const override { return swallow; }
    void touched(const Touch& touch) override {
        const auto listener = touchListener;  // it may replace itself
        if (listener) listener(touch);
    }

private:
    TouchListener touchListener;
    std::optional<float> longClick;
    bool touchEnabled = false, swallow = true;
};

}  // namespace ui
