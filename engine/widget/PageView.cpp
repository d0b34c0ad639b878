#include "engine/widget/PageView.h"

#include <algorithm>
#include <cmath>

namespace ui {

static constexpr float turnTime = 0.3f;
static constexpr float swipe = 300;    // points a second that turn a page
static constexpr float far = 1 / 3.f;  // of a page, that does so too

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
        center(*item, {x, 0, size.width, size.height});
        x += size.width;
    }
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
    if (width <= 0) return;
    const float moved = getScrolled().x / width - static_cast<float>(page);
    const int step = std::abs(speed.x) > swipe ? (speed.x > 0 ? 1 : -1) : std::abs(moved) > far ? (moved > 0 ? 1 : -1) : 0;
    scrollToPage(std::clamp(page + step, 0, std::max(0, getPageCount() - 1)));
}

}  // namespace ui
