#pragma once

#include <functional>
#include <iterator>
#include <memory>

namespace ui {
class ListView;
class Node;
}  // namespace ui

struct ListLoading {
    bool slow = false;                                        // one item a frame even while it can be seen
    int columns = 1;                                          // how many items stand side by side
    std::function<void(ui::Node* item, int index)> onItem{};  // it is in the list
    std::function<void()> onDone{};                           // the last one is
};
// How many cells that are so far apart stand side by side in a list: as many as usual, and more on a wider screen.
int columnsIn(const ui::Node& list, float step, int usual);

void loadList(ui::ListView* list, int count, std::function<ui::Node*(int index)> build, ListLoading how = {});

// Fills a list anew, with an item for each entry of the data, which build(entry) or build(entry, index) makes. It keeps its place when
// it was scrolled. The list of the module on top is there at once; others get a screenful now and the rest little by little.
template <class Data, class Build>
void asynLoadListView(ui::ListView* list, Data data, Build build, ListLoading how = {}) {
    static_assert(!std::is_pointer_v<std::remove_cvref_t<decltype(*std::begin(data))>>,
                  "what it points to may be gone before its row is made");
    const auto kept = std::make_shared<Data>(std::move(data));
    const auto buildNext = [kept, next = std::begin(*kept), build](int index) mutable {
        if constexpr (std::is_invocable_v<Build&, decltype(*next), int>)
            return build(*next++, index);
        else
            return build(*next++);
    };
    loadList(list, static_cast<int>(std::size(*kept)), buildNext, std::move(how));
}
