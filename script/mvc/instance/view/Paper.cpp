/*
 * Fits the paper under a list to its rows. fitPaper first sets the height of a dialog's list,
 * then, for a list in a node named Rows on an image view, chooses between the whole sheet and a
 * shorter paper. Both steps read where the rows lie, so the rows must have their places before the
 * call, and it has to be repeated when they change.
 */
#include "mvc/instance/view/Paper.h"

#include <algorithm>
#include <utility>
#include <vector>

#include "engine/layout/Box.h"
#include "engine/widget/ImageView.h"
#include "engine/widget/ListView.h"

// The sheet keeps its size, since all that lies on it has its place there. A shorter one is shown instead.
static ui::ImageView& paperOn(ui::ImageView& sheet) {
    constexpr int tag = 900103;
    if (ui::Node* known = sheet.getChildByTag(tag)) return *static_cast<ui::ImageView*>(known);
    return *sheet.addChild(new ui::ImageView("image/ui/common/panel.png"), -1, tag);
}

static float footOf(const ui::ListView& list, const ui::ImageView& sheet) {
    if (list.getItems().empty()) return 0;
    return sheet.convertFromScreen(list.getItems().back()->convertToScreen({})).y;
}

// How high the layout lets a list of a dialog become.
static float roomOf(ui::ListView& list) {
    // Keeps each list's height from its first call, before fitDialog changes it. Without this a
    // list that was once shortened could not grow again. Entries of lists that are gone are
    // dropped first.
    static std::vector<std::pair<ui::Weak<ui::ListView>, float>> rooms;
    std::erase_if(rooms, [](const auto& room) { return !room.first; });
    const auto known = std::ranges::find_if(rooms, [&](const auto& room) { return room.first.get() == &list; });
    if (known != rooms.end()) return known->second;
    return rooms.emplace_back(&list, list.getContentSize().height).second;
}

// A dialog's paper is as large as what lies on it.
static void fitDialog(ui::ListView& list) {
    constexpr float roomWhenEmpty = 220;  // there somebody says how something gets there
    const ui::Node* column = list.getParent();
    if (!dynamic_cast<const ui::Box*>(column) || !column->getParent() || !column->getParent()->isNamed("Sheet")) return;
    if (list.getDirection() == ui::ScrollView::horizontal) return;
    const auto& rows = list.getItems();
    const float length = rows.empty() ? roomWhenEmpty : rows.front()->getBoundingBox().maxY() - rows.back()->getBoundingBox().y;
    list.setContentSize({list.getContentSize().width, std::min(roomOf(list), length)});
}

void fitPaper(ui::ListView& list) {
    fitDialog(list);
    const ui::Node* rows = list.getParent();
    auto* sheet = rows && rows->isNamed("Rows") ? dynamic_cast<ui::ImageView*>(rows->getParent()) : nullptr;
    if (!sheet) return;
    constexpr float margin = 16, worthIt = 0.8f;
    const ui::Size whole = sheet->getContentSize();
    const float foot = footOf(list, *sheet) - margin, height = whole.height - foot;
    auto& paper = paperOn(*sheet);
    const bool isFree = std::ranges::none_of(sheet->getChildren(), [&](const auto& other) {
        return other.get() != rows && other.get() != &paper && other->isVisible() && other->getBoundingBox().y < foot;
    });
    // With a sheet 1000 high and the last row ending at 316, foot is 300 and height 700; that is
    // below 800, so the short paper is shown, its middle at 650. At 216 the height is 800 and the
    // sheet stays.
    const bool isShort = isFree && !list.getItems().empty() && height < worthIt * whole.height;
    sheet->loadTexture(isShort ? "image/ui/common/none.png" : "image/ui/common/sheet.png");
    paper.setVisible(isShort);
    paper.setContentSize({whole.width, height});
    paper.setPosition(whole.width / 2, whole.height - height / 2);
}
