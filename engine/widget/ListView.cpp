#include "engine/widget/ListView.h"

#include <algorithm>

#include "engine/draw/Canvas.h"

namespace ui {

void ListView::setItemsMargin(float points) {
    margin = points;
    arrange();
}

void ListView::setStripe(PicturePtr picture) {
    stripe = std::move(picture);
    changed();
}

void ListView::drawBehind(Canvas& canvas) const {
    if (!stripe) return;
    for (size_t i = 0; i < items.size(); i += 2)
        if (isInSight(*items[i])) canvas.nineSlice(stripe, items[i]->getBoundingBox());
}

void ListView::setDirection(Direction d) {
    ScrollView::setDirection(d);
    arrange();
}

void ListView::setContentSize(Size size) {
    ScrollView::setContentSize(size);
    arrange();
}

void ListView::jumpToItem(size_t index) {
    if (index >= items.size()) return;
    const Rect box = items[index]->getListRoom();
    const Size size = getContentSize();
    const Vec2 left{box.x, getInnerContainerSize().height - box.maxY()};
    const Vec2 middle = left - Vec2{size.width - box.width, size.height - box.height} * 0.5f;
    scrollTo(getDirection() == horizontal ? Vec2{middle.x, 0} : Vec2{0, middle.y}, 0, false);
}

void ListView::removeAllItems() {
    const Keep self(this);
    resting = true;
    getInnerContainer()->removeAllChildren();
    resting = false;
    arrange();
}

void ListView::contentChanged(Node& item) {
    const auto known = std::ranges::find(items, &item);
    if (item.getParent() != getInnerContainer()) {
        if (known != items.end()) items.erase(known);
    } else if (known == items.end()) {
        items.insert(items.begin() + static_cast<ptrdiff_t>(std::min(std::exchange(place, last), items.size())), &item);
    }
    if (!resting) arrange();
}

void ListView::center(Node& item, const Rect& box, const Rect& in) {
    const Vec2 from{box.x + box.width / 2, box.y + box.height / 2}, to{in.x + in.width / 2, in.y + in.height / 2};
    item.setPosition(item.getPosition() + to - from);
}

void ListView::arrange() {
    const bool down = getDirection() != horizontal;
    float length = items.empty() ? 0 : -margin;
    for (const Node* item : items) {
        const Rect box = item->getListRoom();
        length += (down ? box.height : box.width) + margin;
    }
    setInnerContainerSize(down ? Size{0, length} : Size{length, 0});
    const Size all = getInnerContainerSize();
    float at = 0;
    for (Node* item : items) {
        const Rect box = item->getListRoom();
        if (down)
            center(*item, box, {0, all.height - at - box.height, all.width, box.height});
        else
            center(*item, box, {at, 0, box.width, all.height});
        at += (down ? box.height : box.width) + margin;
    }
}

// What an item draws may reach out of its box as far as the box is large.
bool ListView::isInSight(const Node& item) const {
    const Rect box = item.getBoundingBox();
    const Vec2 offset = getContentOffset();
    const Size size = getContentSize();
    const Rect around{box.x + offset.x - box.width, box.y + offset.y - box.height, box.width * 3, box.height * 3};
    return box.empty() || !around.intersect({0, 0, size.width, size.height}).empty();
}

}  // namespace ui
