#include "mvc/framework/IControl.h"

#include <algorithm>

ui::Size IControl::getContentSize() const {
    const ui::Size own = Panel::getContentSize();
    if (own.width > 0 || own.height > 0 || getChildren().empty()) return own;
    return getChildren().front()->getContentSize();
}

ui::Rect IControl::getListRoom() const {
    const ui::Rect room = ui::Node::getListRoom(), box = getBoundingBox();
    const ui::Vec2 anchor = getAnchorPoint();
    if (std::min(anchor.x, anchor.y) > 0 && std::max(anchor.x, anchor.y) < 1) return room;
    return {box.x + (box.width - room.width) / 2, box.y + (box.height - room.height) / 2, room.width, room.height};
}
