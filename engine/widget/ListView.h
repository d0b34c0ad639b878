#pragma once

#include "engine/draw/Picture.h"
#include "engine/widget/ScrollView.h"

namespace ui {

// A scroll view whose items stand in a row, from the top down or from left to right. It places an item's box, whatever the item's
// anchor and position, and keeps its length right at any moment: a scroll just after an append goes to the new end.
// A plain node, which is no widget, gets a room of its size with its anchor in the middle: what it holds is placed from there.
// An item may also be added to the inner container, and removes itself like any node.
class ListView : public ScrollView {
public:
    using ScrollView::ScrollView;

    template <class T>
    T* pushBackCustomItem(T* item) {
        return insertCustomItem(item, items.size());
    }
    template <class T>
    T* insertCustomItem(T* item, size_t index) {
        place = index;
        return getInnerContainer()->addChild(item);
    }
    void removeAllItems();
    const std::vector<Node*>& getItems() const { return items; }

    void jumpToItem(size_t index);  // which then stands in the middle, unless the list ends

    void setStripe(PicturePtr picture);  // behind every other item, from the first on
    void setItemsMargin(float points);   // less than 0: they overlap
    void setDirection(Direction d) override;
    void setContentSize(Size size) override;

protected:
    virtual void arrange();
    static void center(Node& item, const Rect& box, const Rect& in);
    void contentChanged(Node& item) override;
    bool isInSight(const Node& item) const override;
    void drawBehind(Canvas& canvas) const override;

private:
    std::vector<Node*> items;
    size_t place = last;  // of the item that comes next
    PicturePtr stripe;
    float margin = 0;
    bool resting = false;
    static constexpr size_t last = -1;
};

}  // namespace ui
