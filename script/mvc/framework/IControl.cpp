#include "mvc/framework/IControl.h"

ui::Size IControl::getContentSize() const {
    const ui::Size own = Panel::getContentSize();
    if (own.width > 0 || own.height > 0 || getChildren().empty()) return own;
    return getChildren().front()->getContentSize();
}

ui::Rect IControl::getListRoom() const {
    const ui::Size size = getContentSize();
    return {getPosition().x - size.width / 2, getPosition().y - size.height / 2, size.width, size.height};
}
