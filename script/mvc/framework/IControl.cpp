#include "mvc/framework/IControl.h"

ui::Size IControl::getContentSize() const {
    const ui::Size own = Panel::getContentSize();
    if (own.width > 0 || own.height > 0 || getChildren().empty()) return own;
    return getChildren().front()->getContentSize();
}

ui::Rect IControl::getListRoom() const {
    const ui::Rect box = getBoundingBox();
    const ui::Size size = getContentSize();
    return {box.x + (box.width - size.width) / 2, box.y + (box.height - size.height) / 2, size.width, size.height};
}
