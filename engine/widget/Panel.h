#pragma once

#include "engine/widget/Widget.h"

namespace ui {

// Holds other widgets and stands on its bottom left corner. It may have a plain colour, and a click like any widget.
class Panel : public Widget {
public:
    explicit Panel(Size size = {});
    void setBackgroundColor(Color color);

protected:
    void draw(Canvas& canvas) const override;

private:
    Color background{0, 0, 0, 0};
};

}  // namespace ui
