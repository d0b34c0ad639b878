/*
 * Moves pieces of one quality between a list of spare ones and a list of chosen ones, one piece a
 * click. Each move changes the picks and then redraws both lists and the total from them. The
 * opener learns the result through its callback, and only when the yes button is clicked.
 */
#include <algorithm>
#include <ranges>

#include "Item.ui.h"
#include "SixDoorItemShowUpInsideSelect.ui.h"
#include "base/TagEnum.h"
#include "engine/widget/ListView.h"

class SixDoorItemShowUpInsideSelectLogic : public SixDoorItemShowUpInsideSelectBase {
    using Icons = std::map<int, ItemControl*>;  // by the treasure
    Icons canEatCostItemViews, selectCostItemViews;
    // Refers into arg, so the choice starts with the picks that the opener passed in.
    Picks& picks = arg.selectCostItem;

    void updateView() override { showLists(); }
    void showLists() {
        Picks free;
        for (const TreasureEntry& kind : l_profile->cangbaoge->getSixdoorInfoByQuality(arg.quality))
            if (const int count = available(kind.templateid); count > 0) free[kind.templateid] = count;
        fill(*view->ListView_2, canEatCostItemViews, free, 1);
        fill(*view->ListView_1, selectCostItemViews, picks, -1);
        view->Text_Piece_SelectedNumber->setString(formatText("%d/%d", {sumOf(picks), arg.needcount}));
    }
    // Spare pieces less those already picked: 5 spare and 2 picked leave 3.
    int available(int kind) const {
        const auto picked = picks.find(kind);
        return static_cast<int>(l_profile->cangbaoge->getSpareFragments(kind, arg.templateid)) -
               (picked == picks.end() ? 0 : picked->second);
    }

    // An icon stays as long as its kind is there: a finger may be holding it.
    void fill(ui::ListView& list, Icons& icons, const Picks& counts, int delta) {
        // Both maps are sorted by treasure, so equal key sequences mean equal kinds. One kind more
        // or less rebuilds the whole list; a mere change of count updates the icons in place.
        if (!std::ranges::equal(icons | std::views::keys, counts | std::views::keys)) {
            list.removeAllItems();
            icons.clear();
        }
        for (const auto& [kind, count] : counts) {
            ItemControl*& icon = icons[kind];
            if (!icon) {
                icon = list.pushBackCustomItem(create(Item{}));
                icon->itemimg->setLongClickEnabled(true);
            }
            icon->update(
                {.type = TagEnum::ITEM, .id = Profile_CangBaoGe::getSourceId(kind), .count = count, .callback = [this, kind = kind, delta] {
                     selectCostItemListView(kind, delta);
                 }});
        }
    }
    void selectCostItemListView(int kind, int delta) {
        // Limits adding only: it stops at the needed total or when the kind has run out. Taking
        // back is possible at any total.
        if (delta > 0 && (sumOf(picks) >= arg.needcount || available(kind) <= 0)) return;
        // A kind that falls to 0 is erased, so that its icon leaves the chosen list.
        if ((picks[kind] += delta) <= 0) picks.erase(kind);
        showLists();
    }

    void onButton_yesClick() override {
        // Both are copied first, because arg need not outlive close().
        const auto done = arg.callback;
        const auto chosen = picks;
        close();
        if (done) done(chosen);
    }
};
LOGIC(SixDoorItemShowUpInsideSelect)
