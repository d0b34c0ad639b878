/*
 * Keeps the running sum of the cell sizes in `begins` and from it finds which cells the window
 * meets. Each scroll step runs load(), which moves cells out of sight to `spare` and then asks the
 * handler for those that are missing, so that it can take them from there by dequeueCell. While
 * `busy` is set, load() does nothing and reloads and resizes are put off, because a handler called
 * from there could otherwise change `loaded` in the middle of a loop.
 */
#include "engine/widget/TableView.h"

#include <algorithm>

#include "engine/platform/Log.h"

namespace ui {

TableView::TableView(Size size, Direction direction, TableViewHandlers h) : ScrollView(size), handlers(std::move(h)) {
    setDirection(direction);
}

static void tell(const std::function<void(TableViewCell&)>& handler, TableViewCell* cell) {
    if (handler && cell) guarded([&] { handler(*cell); });
}

// Loading

void TableView::reloadData() {
    if (busy) return after(0, [this] { reloadData(); });
    stopScrolling();
    unloadAll();
    measure();
    down() ? jumpToTop() : jumpToLeft();
    // The jump loads cells only if it moves something; a table already at its start needs this
    // call.
    load();
}

void TableView::reloadInPlace() {
    if (busy) return after(0, [this] { reloadInPlace(); });
    unloadAll();
    measure();
    load();
}

void TableView::resizeCells() {
    if (busy) return after(0, [this] { resizeCells(); });
    measure();
    arrange();
}

void TableView::setContentSize(Size size) {
    ScrollView::setContentSize(size);
    // The cells of a vertical list hang from the top of the container, whose height may just have
    // changed.
    arrange();
}

void TableView::measure() {
    int count = 0;
    if (handlers.kNumberOfCellsInTableView) guarded([&] { count = handlers.kNumberOfCellsInTableView(); });
    begins.assign(1, 0);
    for (int i = 0; i < count; ++i) {
        Size size;
        if (handlers.kTableCellSizeForIndex) guarded([&] { size = handlers.kTableCellSizeForIndex(i); });
        // Sizes of 40 and 60 give 0, 40, 100. A negative size counts as 0, which keeps the sums in
        // the order that the binary searches need.
        begins.push_back(begins.back() + std::max(0.f, down() ? size.height : size.width));
    }
    setInnerContainerSize(down() ? Size{0, begins.back()} : Size{begins.back(), 0});
}

void TableView::arrange() {
    for (const auto& cell : loaded) place(*cell);
    load();
}

void TableView::place(TableViewCell& cell) const {
    // The position is the cell's lower edge. In a container of 150, a first cell of 40 stands at
    // 110, so a list shorter than the view starts at the top.
    cell.setPosition(down() ? Vec2{0, getInnerContainerSize().height - getBegin(cell.index + 1)} : Vec2{getBegin(cell.index), 0});
}

float TableView::getBegin(int index) const { return begins[std::min(static_cast<size_t>(index), begins.size() - 1)]; }

void TableView::onScrolled() {
    load();
    if (handlers.kTableViewScroll) handlers.kTableViewScroll();
}

void TableView::load() {
    if (busy || begins.size() < 2) return;
    busy = true;
    const Size size = getContentSize();
    const float from = down() ? getScrolled().y : getScrolled().x, to = from + (down() ? size.height : size.width);
    const auto indexAt = [&](auto place) { return static_cast<int>(place - begins.begin()); };
    const int count = static_cast<int>(begins.size()) - 1;
    // With begins 0, 40, 100, 150 and a window from 40 to 100, `first` is 1 and `end` is 2: cells
    // that merely touch the window stay out. Beyond the start the search gives -1, hence the max.
    const int first = std::max(0, indexAt(std::ranges::upper_bound(begins, from)) - 1);
    const int end = std::min(count, indexAt(std::ranges::lower_bound(begins, to)));
    // Backwards, because unload() erases from the list.
    for (size_t i = loaded.size(); i-- > 0;)
        if (loaded[i]->index < first || loaded[i]->index >= end) unload(i);
    for (int i = first; i < end; ++i)
        if (!cellAtIndex(i)) loadCell(i);
    busy = false;
}

void TableView::unloadAll() {
    busy = true;
    while (!loaded.empty()) unload(loaded.size() - 1);
    busy = false;
}

void TableView::unload(size_t at) {
    // Holds the cell while it leaves the list and its parent. Both handlers run before that, so
    // they still find it in its place.
    const Ref<TableViewCell> cell = loaded[at];
    if (highlighted.get() == cell.get()) highlight(nullptr);
    tell(handlers.kTableCellWillRecycle, cell.get());
    loaded.erase(loaded.begin() + static_cast<ptrdiff_t>(at));
    cell->removeFromParent();
    spare.push_back(cell);
}

void TableView::loadCell(int index) {
    Ref<TableViewCell> cell;
    if (handlers.kTableCellAtIndex) guarded([&] { cell = handlers.kTableCellAtIndex(index); });
    // Leaves a gap; the next load() asks for this index again.
    if (!cell) return;
    cell->index = index;
    loaded.push_back(cell);
    place(*cell);
    getInnerContainer()->addChild(cell);
}

TableViewCell* TableView::cellAtIndex(int index) const {
    const auto found = std::ranges::find(loaded, index, [](const auto& cell) { return cell->index; });
    return found == loaded.end() ? nullptr : found->get();
}

Ref<TableViewCell> TableView::dequeueCell() {
    if (spare.empty()) return nullptr;
    const Ref<TableViewCell> cell = spare.back();
    spare.pop_back();
    return cell;
}

// The finger

TableViewCell* TableView::cellUnder(Vec2 screenPoint) const {
    const Vec2 point = getInnerContainer()->convertFromScreen(screenPoint);
    const float at = down() ? getInnerContainerSize().height - point.y : point.x;
    // A point before the first cell gives -1 and one past the last gives the cell count; no cell
    // has such an index, so the result is null.
    return cellAtIndex(static_cast<int>(std::ranges::upper_bound(begins, at) - begins.begin()) - 1);
}

void TableView::highlight(TableViewCell* cell) {
    const Ref<TableViewCell> before = std::exchange(highlighted, cell);
    tell(handlers.kTableCellUnhighLight, before.get());
    tell(handlers.kTableCellHighLight, cell);
}

void TableView::touched(const Touch& touch) {
    const Keep self(this);
    // Asked before the base class handles the touch, since that stops the motion and clears the
    // speed.
    const bool stops = touch.phase == Touch::began && keepsTouch();
    ScrollView::touched(touch);
    if (touch.phase == Touch::began) return highlight(stops ? nullptr : cellUnder(touch.position));
    if (touch.phase == Touch::moved && touch.isStill()) return;
    // A real move has already cleared the highlight, so a touch that moved has no cell left to
    // report.
    const Ref<TableViewCell> cell = highlighted;
    highlight(nullptr);
    if (touch.isTap()) tell(handlers.kTableCellTouched, cell.get());
}

}  // namespace ui
