#pragma once

#include <memory>
#include <vector>

#include "base/widget/TableViewExt.h"
#include "engine/layout/Box.h"

// A long list with two cells side by side. Only the rows in sight exist, so hundreds of weapons cost no more than ten:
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
        const int rows = static_cast<int>(entries->size() + 1) / 2;
        if (table) return table->reArrangeCell(rows);
        if (rows == 0) return;

        const auto buildRow = [entries = entries, build](int index) {
            auto* row = new ui::Box(ui::Box::grid, gap, 2);
            for (size_t i = 2 * index; i < entries->size() && i < 2 * index + 2u; ++i) row->addChild(build((*entries)[i]));
            return row;
        };
        const ui::Size size = holder->getContentSize();
        const float height = ui::Ref<ui::Node>(buildRow(0))->getContentSize().height;
        table = holder->addChild(new TableViewExt({.size = size,
                                                   .direction = ui::ScrollView::vertical,
                                                   .createFunc = buildRow,
                                                   .refreshFunc = [](ui::Node*, int) {},
                                                   .cellNum = rows,
                                                   .cellSize = {size.width, height + gap}}));
    }
    void jumpToTop() {
        if (table) table->jumpToTop();
    }

private:
    static constexpr float gap = 8;
    std::shared_ptr<std::vector<Entry>> entries = std::make_shared<std::vector<Entry>>();
    ui::Weak<TableViewExt> table;
};
