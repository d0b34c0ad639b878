/*
 * Fills the panel's whole content rectangle with its background colour, and draws nothing while
 * the alpha is 0, as at the start.
 */
#include "engine/widget/Panel.h"

#include "engine/draw/Canvas.h"

namespace ui {

Panel::Panel(Size size) {
    setDefaultAnchor({});
    setContentSize(size);
}

void Panel::setBackgroundColor(Color color) {
    background = color;
    changed();
}

void Panel::draw(Canvas& canvas) const {
    const Size size = getContentSize();
    if (background.a > 0) canvas.fill({0, 0, size.width, size.height}, background);
}

}  // namespace ui
