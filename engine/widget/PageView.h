#pragma once

#include "engine/widget/ListView.h"

namespace ui {

// Shows one of its pages, side by side, and turns to the next by a swipe or by code. A page without a size gets that of the view.
class PageView : public ListView {
public:
    explicit PageView(Size size = {});

    template <class T>
    T* addPage(T* page) {
        return pushBackCustomItem(page);
    }
    template <class T>
    T* insertPage(T* page, size_t index) {
        return insertCustomItem(page, index);
    }
    void removeAllPages();
    int getPageCount() const { return static_cast<int>(getItems().size()); }

    // Counts from 0; while pages turn it is the one that comes. A page put before it does not change it: scroll one forward, which
    // moves nothing, since the player still sees the same page.
    int getCurPageIndex() const { return page; }
    void scrollToPage(int index);                                       // nothing when there is no such page
    void onTurned(Callback listener) { turned = std::move(listener); }  // once when a turn is over and shows another page

protected:
    void arrange() override;
    void contentChanged(Node& item) override;
    void letGo(Vec2 speed) override;

private:
    void finishTurn();
    int page = 0, shown = 0;
    Callback turned;
};

}  // namespace ui
