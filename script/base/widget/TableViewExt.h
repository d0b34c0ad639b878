#pragma once

#include <map>
#include <set>

#include "engine/widget/TableView.h"

// Fills the item of a cell: a function of the item, by its own type, and the index.
class RefreshFunc {
public:
    RefreshFunc() = default;
    template <class Function>
    RefreshFunc(Function function) : RefreshFunc(std::function(std::move(function))) {}
    template <class Item>
    RefreshFunc(std::function<void(Item*, int)> function)
        : call([=](ui::Node* item, int index) { function(static_cast<Item*>(item), index); }) {}
    void operator()(ui::Node* item, int index) const { call(item, index); }
    explicit operator bool() const { return static_cast<bool>(call); }

private:
    std::function<void(ui::Node*, int)> call;
};

// All indexes count from 0.
struct TableViewExtOptions {
    ui::Size size;
    ui::ScrollView::Direction direction = ui::ScrollView::horizontal;
    std::function<ui::Node*(int index)> createFunc;  // makes the item of a cell
    RefreshFunc refreshFunc;                         // fills it: [](WeaponCellControl* item, int index) { ... }
    int cellNum = 0;
    ui::Size cellSize;
    std::function<ui::Size(int index)> cellSizeFunc;  // for cells of different sizes
    std::function<void(ui::TableViewCell& cell)> touchFunc;
    ui::Callback scrollFunc;
    bool cellCenter = false;                             // items narrower than a vertical list stand in its middle
    bool useCacheItem = false;                           // an item that has gone out of sight is filled again instead of made anew
    std::function<ui::Node*(int index)> secendMenuFunc;  // makes what opens beneath an item
};

// A long list or grid made from two functions: one makes an item, one fills it. Only what is in sight exists.
class TableViewExt : public ui::TableView {
public:
    static constexpr int itemTag = 100, menuTag = 101;  // of a cell's children

    explicit TableViewExt(TableViewExtOptions options);

    int getCellNum() const { return options.cellNum; }
    ui::Size getViewSize() const { return getContentSize(); }
    float getMaxOffset() const { return getContentSize().width - getBegin(options.cellNum); }  // where a horizontal list ends
    void resetListByNumChange(int count);                                // the same count: stays where it is; another: returns to the start
    void resetCellNum(int count, bool keepOffset, bool arrange = true);  // `arrange`: keeps the same cells in view
    void reArrangeCell(int count) { resetCellNum(count, true); }
    void reloadCell(int index);

    // Positions count from 1, and only horizontal lists have them.
    void jumpToIndex(int position = 1);
    void reloadAndForcus(int position);  // scrolls until the cell is in the middle

    // Gives the cell another size; those beneath move. The animated form also opens the menu, or closes it when the cell shrinks.
    void openSecondLevelMenu(int index, ui::Size size);
    void openSecondLevelMenuWithAnimation(int index, ui::Size size);

protected:
    void onExit() override;

private:
    class Resize;
    ui::Size sizeOf(int index) const;
    ui::Ref<ui::TableViewCell> makeCell(int index);
    void placeItem(ui::TableViewCell& cell) const;
    void addMenu(ui::TableViewCell& cell, int index) const;
    void setCellSize(int index, ui::Size size);

    TableViewExtOptions options;
    std::map<int, ui::Size> sizes;               // that menus have changed
    std::set<int> menus;                         // the cells whose menu is open
    inline static std::weak_ptr<bool> resizing;  // exists while a cell changes its size, in any table
};
