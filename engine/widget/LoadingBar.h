#pragma once

#include "engine/widget/ImageView.h"

namespace ui {

// An image of which only the left part shows, as far as the percentage says.
class LoadingBar : public ImageView {
public:
    explicit LoadingBar(std::string_view name = {}) : ImageView(name) {}
    void setPercent(float percent);  // what lies outside 0 to 100, as after a division by zero, counts as the nearest end
    float getPercent() const { return percent; }

protected:
    void draw(Canvas& canvas) const override;

private:
    float percent = 100;
};

}  // namespace ui
