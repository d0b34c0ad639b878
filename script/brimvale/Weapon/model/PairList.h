#pragma once

#include <memory>
#include <vector>

#include "base/widget/TableViewExt.h"
#include "engine/layout/Box.h"
#include "mvc/instance/command/ListLoader.h"

// A long list with two cells side by side, or more on a wider screen. Only the rows in sight exist, so hundreds of weapons cost no more
// than ten:
//
//     PairList<BagItem> list;
//     list.show(view->ListView_1, weapons, [](const BagItem& weapon) { return create(WeaponCell{weapon}); });
//
// Shown again, it stays where it was scrolled.
template <class Entry>
class PairList {
public:
    template <class Build>
    void show(ui::Node* holder, std::vector<Entry> list, Build build) {
        *entries = std::move(list);
        if (table) return table->reArrangeCell(rows());
        if (entries->empty()) return;

        const ui::Size size = holder->getContentSize(), cell = ui::Ref<ui::Node>(build(entries->front()))->getContentSize();
        columns = columnsIn(*holder, cell.width + gap, 2);
        const float width = columns * (cell.width + gap) - gap;
        const auto buildRow = [entries = entries, build, columns = columns, width, height = cell.height](int index) {
            auto* row = new ui::Box(ui::Box::grid, gap, columns);
            row->setContentSize({width, height});  // also when it isn't full
            for (size_t i = columns * index; i < entries->size() && i < columns * (index + 1u); ++i) row->addChild(build((*entries)[i]));
            return row;
        };
        table = holder->addChild(new TableViewExt({.size = size,
                                                   .direction = ui::ScrollView::vertical,
                                                   .createFunc = buildRow,
                                                   .refreshFunc = [](ui::Node*, int) {},
                                                   .cellNum = rows(),
                                                   .cellSize = {size.width, cell.height + gap},
                                                   .cellCenter = true}));
    }
    void jumpToTop() {
        if (table) table->jumpToTop();
    }

private:
    static constexpr float gap = 8;
    int rows() const { return (static_cast<int>(entries->size()) + columns - 1) / columns; }

    int columns = 2;
    std::shared_ptr<std::vector<Entry>> entries = std::make_shared<std::vector<Entry>>();
    ui::Weak<TableViewExt> table;
};
