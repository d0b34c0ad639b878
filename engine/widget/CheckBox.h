#pragma once

#include "engine/widget/ImageView.h"

namespace ui {

// A box that a tap ticks and unticks.
class CheckBox : public ImageView {
public:
    explicit CheckBox(std::string_view box = {}, std::string_view tick = {});
    void loadTextures(std::string_view box, std::string_view tick);  // the tick lies over the box

    void setSelected(bool ticked);
    bool isSelected() const { return selected; }
    void setEnabled(bool enabled);  // one that isn't is dim and takes no touch; setTouchEnabled alone leaves its look
    bool isEnabled() const { return enabled; }

    // Only for taps, not for setSelected, so that one box may set others. It comes before the handler of the tap itself,
    // which finds the new state and may overrule it.
    void onSelected(std::function<void(bool ticked)> listener) { selectedListener = std::move(listener); }
    void touched(const Touch& touch) override;

protected:
    void draw(Canvas& canvas) const override;

private:
    PicturePtr tick;
    std::function<void(bool)> selectedListener;
    bool selected = false, enabled = true;
};

}  // namespace ui
