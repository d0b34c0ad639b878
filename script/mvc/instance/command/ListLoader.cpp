#include "mvc/instance/command/ListLoader.h"

#include <algorithm>
#include <cmath>
#include <vector>

#include "base/Services.h"
#include "engine/layout/Box.h"
#include "engine/layout/Layout.h"
#include "engine/scene/Director.h"
#include "engine/widget/ListView.h"
#include "mvc/instance/command/Command.h"
#include "mvc/instance/view/Paper.h"

static constexpr int loadingTag = 900102;  // of the list's action
static constexpr float hiddenPause = 5;    // seconds between two items of a list that other modules cover
static constexpr float columnGap = 10;

// Where lists were scrolled to when their filling began. Another filling may begin before that one ends.
static std::vector<std::pair<ui::Weak<ui::ListView>, ui::Vec2>> places;

// The inner container counts from the bottom, where the list grows. The place counts from the top left.
static ui::Vec2 topLeftOffset(const ui::ListView& list) { return {0, list.getContentSize().height - list.getInnerContainerSize().height}; }

static void rememberPlace(ui::ListView& list) {
    std::erase_if(places, [](const auto& place) { return !place.first; });
    const auto known = std::ranges::find_if(places, [&](const auto& place) { return place.first.get() == &list; });
    if (known == places.end()) places.emplace_back(&list, list.getContentOffset() - topLeftOffset(list));
}

static void returnToPlace(ui::ListView& list) {
    const auto known = std::ranges::find_if(places, [&](const auto& place) { return place.first.get() == &list; });
    if (known == places.end()) return;
    list.setContentOffset(topLeftOffset(list) + known->second);
    places.erase(known);
}

namespace {

class Loading : public std::enable_shared_from_this<Loading> {
public:
    Loading(ui::ListView& l, int c, std::function<ui::Node*(int)> b, ListLoading h)
        : list(l), count(c), build(std::move(b)), how(std::move(h)), columns(how.columns) {}

    void start() {
        buildUpTo(1);
        buildUpTo(isSeen() && !how.slow ? count : screenful());
        goOn();
    }

private:
    bool isSeen() const { return l_command->isTopModule(&list); }

    void add(ui::Node* item) {
        if (how.columns == 1) return (void)list.pushBackCustomItem(item);
        if (!row || std::ssize(row->getChildren()) == columns) {
            const ui::Rect cell = item->getBoundingBox();
            columns = columnsIn(list, cell.width + columnGap, how.columns);
            row = list.pushBackCustomItem(new ui::Box(ui::Box::grid, columnGap, columns));
            row->setContentSize(
                {static_cast<float>(columns) * (cell.width + columnGap) - columnGap, cell.height});  // also when it isn't full
        }
        row->addChild(item);
    }

    int screenful() const {
        if (list.getItems().empty()) return count;
        const ui::Rect item = list.getItems().front()->getBoundingBox();
        const ui::Size view = list.getContentSize();
        const float items =
            std::ceil(list.getDirection() == ui::ScrollView::horizontal ? view.width / item.width : view.height / item.height);
        return std::min(static_cast<int>(items) * columns, count);
    }

    ui::Node* buildOne() {
        if (how.columns > 1) return build(next);
        const ui::RowsFor rows(list);
        return build(next);
    }

    void buildUpTo(int end) {
        for (; next < end; ++next) {
            ui::Node* item = buildOne();
            if (!item) continue;
            add(item);
            if (how.onItem) how.onItem(item, next);
        }
        lastTime = ui::director().clock();
    }

    void goOn() {
        const auto addLater = [self = shared_from_this()] { self->addMore(); };
        if (next < count) return list.after(0, addLater, loadingTag);
        returnToPlace(list);
        fitPaper(list);
        if (how.onDone) how.onDone();
    }

    void addMore() {
        if (isSeen())
            buildUpTo(how.slow ? next + 1 : count);
        else if (ui::director().clock() - lastTime >= hiddenPause)
            buildUpTo(next + 1);
        goOn();
    }

    ui::ListView& list;
    const int count;
    const std::function<ui::Node*(int)> build;
    const ListLoading how;
    int columns;
    int next = 0;
    ui::Box* row = nullptr;  // of several columns
    double lastTime = 0;
};

}  // namespace

int columnsIn(const ui::Node& list, float step, int usual) {
    constexpr float usualWidth = 960;
    const int more = static_cast<int>(std::max(0.f, ui::director().screen.width - usualWidth) / step);
    const int room = static_cast<int>((list.getContentSize().width + columnGap) / step);
    return std::max(usual, std::min(usual + more, room));
}

void loadList(ui::ListView* list, int count, std::function<ui::Node*(int)> build, ListLoading how) {
    list->stopActionsByTag(loadingTag);
    rememberPlace(*list);
    list->removeAllItems();
    if (count == 0) return fitPaper(*list);
    std::make_shared<Loading>(*list, count, std::move(build), std::move(how))->start();
}
