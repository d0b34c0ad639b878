#include "base/widget/TableViewExt.h"

#include <algorithm>
#include <stdexcept>

TableViewExt::TableViewExt(TableViewExtOptions o)
    : TableView(o.size, o.direction,
                {.kNumberOfCellsInTableView = [this] { return options.cellNum; },
                 .kTableCellSizeForIndex = [this](int index) { return sizeOf(index); },
                 .kTableCellAtIndex = [this](int index) { return makeCell(index); },
                 .kTableViewScroll = o.scrollFunc,
                 .kTableCellTouched = o.touchFunc}),
      options(std::move(o)) {
    if (!options.createFunc) throw std::invalid_argument("createFunc is nil");
    if (!options.refreshFunc) throw std::invalid_argument("refreshFunc is nil");
    reloadData();
}

static constexpr int resizeTag = 900103;  // of the table's action

// Cells

ui::Size TableViewExt::sizeOf(int index) const {
    if (const auto changed = sizes.find(index); changed != sizes.end()) return changed->second;
    return options.cellSizeFunc ? options.cellSizeFunc(index) : options.cellSize;
}

ui::Ref<ui::TableViewCell> TableViewExt::makeCell(int index) {
    ui::Ref<ui::TableViewCell> cell = dequeueCell();
    if (!cell) cell = new ui::TableViewCell;
    if (!options.useCacheItem) cell->removeAllChildren();
    cell->removeChildByTag(menuTag);
    if (!cell->getChildByTag(itemTag)) cell->addChild(options.createFunc(index), 1000, itemTag);
    cell->setContentSize(sizeOf(index));
    placeItem(*cell);
    if (menus.contains(index)) addMenu(*cell, index);
    options.refreshFunc(cell->getChildByTag(itemTag), index);
    return cell;
}

void TableViewExt::placeItem(ui::TableViewCell& cell) const {
    ui::Node* item = cell.getChildByTag(itemTag);
    if (getDirection() == horizontal) return;  // it stands where createFunc has put it
    const ui::Size size = cell.getContentSize();
    const float side = options.cellCenter ? 0.5f : 0;
    item->setAnchorPoint({side, 1});
    item->setPosition(size.width * side, size.height);
}

void TableViewExt::reloadCell(int index) {
    if (ui::TableViewCell* cell = cellAtIndex(index)) options.refreshFunc(cell->getChildByTag(itemTag), index);
}

void TableViewExt::resetCellNum(int count, bool keepOffset, bool arrange) {
    options.cellNum = count;
    if (arrange) return reloadInPlace();
    const ui::Vec2 offset = getContentOffset();
    reloadData();
    if (keepOffset) setContentOffset(offset);
}

void TableViewExt::resetListByNumChange(int count) { resetCellNum(count, false, count == options.cellNum); }

// Places

void TableViewExt::jumpToIndex(int position) {
    constexpr int nearEnd = 46;  // of 50, the stages of the longest map: from there on one sees the end, if the cell shows there
    if (options.cellNum <= 0) return;
    position = std::clamp(position, 1, options.cellNum);
    const bool atEnd = position >= nearEnd && getBegin(position) > getEnd().x;
    setContentOffset({atEnd ? -getEnd().x : -getBegin(position - 1), 0});
}

void TableViewExt::reloadAndForcus(int position) {
    reloadInPlace();
    if (options.cellNum <= 0) return;
    const int index = std::clamp(position, 1, options.cellNum) - 1;
    const float middle = (getBegin(index) + getBegin(index + 1)) / 2;
    setContentOffsetInDuration({getContentSize().width / 2 - middle, 0}, 0.3f);
}

// Second-level menus

void TableViewExt::addMenu(ui::TableViewCell& cell, int index) const {
    ui::Node* menu = cell.addChild(options.secendMenuFunc(index), 999, menuTag);
    menu->setAnchorPoint({0.5f, 0});
    menu->setPosition(cell.getContentSize().width / 2, 0);
}

void TableViewExt::setCellSize(int index, ui::Size size) {
    sizes[index] = size;
    resizeCells();
    ui::TableViewCell* cell = cellAtIndex(index);
    if (!cell) return;
    cell->setContentSize(size);
    placeItem(*cell);
}

void TableViewExt::openSecondLevelMenu(int index, ui::Size size) {
    setCellSize(index, size);
    if (index + 1 == options.cellNum) jumpToBottom();
}

class TableViewExt::Resize : public ui::Tween {
public:
    Resize(float seconds, int i, ui::Size f, ui::Size t) : Tween(seconds), index(i), from(f), to(t) {}
    void show(ui::Node& node, float share) override {
        static_cast<TableViewExt&>(node).setCellSize(index, {from.width, from.height + (to.height - from.height) * share});
    }
    const std::shared_ptr<bool> alive = std::make_shared<bool>();  // until the action ends, or is stopped

private:
    int index;
    ui::Size from, to;
};

void TableViewExt::openSecondLevelMenuWithAnimation(int index, ui::Size size) {
    if (!resizing.expired()) return;
    const bool opens = size.height > sizeOf(index).height && options.secendMenuFunc;
    auto resize = std::make_unique<Resize>(1 / 6.f, index, sizeOf(index), size);
    resizing = resize->alive;
    const auto end = [=, this] {
        menus.erase(index);
        if (opens) menus.insert(index);
        reloadInPlace();
    };
    run(ui::sequence(std::move(resize), ui::call(end)), resizeTag);
}

void TableViewExt::onExit() {
    TableView::onExit();
    stopActionsByTag(resizeTag);  // no other table could open a menu while this one waits
}
