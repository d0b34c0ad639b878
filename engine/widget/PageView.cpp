/*
 * Lays pages side by side, one view width apart, and keeps two numbers for them: `page` changes as
 * soon as a turn begins, `shown` when it is over. A released finger and a call from code both end
 * in scrollToPage; finishTurn then tells the listener if the two numbers differ.
 */
#include "engine/widget/PageView.h"

#include <algorithm>
#include <cmath>

namespace ui {

static constexpr float turnTime = 0.3f;
static constexpr float swipe = 300;  // points a second that turn a page

PageView::PageView(Size size) : ListView(size) { setDirection(horizontal); }

void PageView::removeAllPages() {
    stopScrolling();
    removeAllItems();
    page = shown = 0;
}

void PageView::arrange() {
    const Size size = getContentSize();
    setInnerContainerSize({size.width * static_cast<float>(getPageCount()), size.height});
    float x = 0;
    for (Node* item : getItems()) {
        if (item->getContentSize() == Size{}) item->setContentSize(size);
        center(*item, item->getBoundingBox(), {x, 0, size.width, size.height});
        x += size.width;
    }
}

// A page that is put before the one in sight pushes nothing away.
void PageView::contentChanged(Node& item) {
    // Read before the base call, which may add the item. With page 1 of two in sight, a new item
    // at index 0 or 1 lies before `end` and shifts the offset by one width; one at index 2
    // doesn't.
    const int count = getPageCount();
    ListView::contentChanged(item);
    if (getPageCount() <= count) return;
    const auto end = getItems().begin() + std::min(page + 1, count);
    if (std::find(getItems().begin(), end, &item) != end) setContentOffset(getContentOffset() - Vec2{getContentSize().width, 0});
}

void PageView::scrollToPage(int index) {
    if (index < 0 || index >= getPageCount()) return;
    page = index;
    scrollTo({static_cast<float>(index) * getContentSize().width, 0}, turnTime, true, [this] { finishTurn(); });
}

void PageView::finishTurn() {
    if (std::exchange(shown, page) == page) return;
    const auto listener = turned;  // it may replace itself
    if (listener) listener();
}

void PageView::letGo(Vec2 speed) {
    const float width = getContentSize().width;
    if (width <= 0 || getPageCount() == 0) return;
    const float at = getScrolled().x / width;  // in pages
    // At 1.3 pages a speed of 400 leads to page 2, one of -400 to page 1, and a slow release
    // rounds to 1.
    const float next = std::abs(speed.x) < swipe ? std::round(at) : speed.x > 0 ? std::floor(at) + 1 : std::ceil(at) - 1;
    scrollToPage(std::clamp(static_cast<int>(next), 0, getPageCount() - 1));
}

}  // namespace ui
