#pragma once

#include <vector>

#include "engine/widget/ScrollView.h"

namespace ui {

class TableViewCell : public Node {
public:
    int getIdx() const { return index; }

private:
    friend class TableView;
    int index = 0;
};

// What a table asks for and tells. All may be absent; indexes count from 0.
struct TableViewHandlers {
    std::function<int()> kNumberOfCellsInTableView;
    std::function<Size(int index)> kTableCellSizeForIndex;
    std::function<Ref<TableViewCell>(int index)> kTableCellAtIndex;  // one from dequeueCell, or a new one
    Callback kTableViewScroll;
    std::function<void(TableViewCell&)> kTableCellTouched, kTableCellHighLight, kTableCellUnhighLight, kTableCellWillRecycle;
};

// A list, from the top down or from left to right, that has cells only for what is in sight. One that goes out of sight leaves
// the scene and waits to be used again.
class TableView : public ScrollView {
public:
    TableView(Size size, Direction direction, TableViewHandlers handlers);

    void reloadData();                            // asks for everything anew and returns to the start
    void reloadInPlace();                         // keeps what is at the top, or at the left
    void resizeCells();                           // asks only for the sizes anew; the cells move
    TableViewCell* cellAtIndex(int index) const;  // null when it is out of sight
    Ref<TableViewCell> dequeueCell();             // a free cell, or null

    Vec2 minContainerOffset() const { return getEnd() * -1; }
    Vec2 maxContainerOffset() const { return {}; }

    void setContentSize(Size size) override;
    void touched(const Touch& touch) override;

protected:
    float getBegin(int index) const;  // of a cell, along the list; also of the one after the last
    void onScrolled() override;

private:
    void measure();
    void arrange();
    void load();
    void unloadAll();
    void unload(size_t at);
    void loadCell(int index);
    void place(TableViewCell& cell) const;
    void highlight(TableViewCell* cell);
    TableViewCell* cellUnder(Vec2 screenPoint) const;
    bool down() const { return getDirection() != horizontal; }

    TableViewHandlers handlers;
    std::vector<float> begins{0};  // one more than cells
    std::vector<Ref<TableViewCell>> loaded, spare;
    Ref<TableViewCell> highlighted;
    bool busy = false;  // with the cells: what a handler asks for then comes a frame later
};

}  // namespace ui
