#pragma once

#include "engine/widget/Panel.h"

namespace ui {

// Lines its children up in a row, a column or a grid, and does so again whenever one of them comes, goes, is shown, is hidden
// or changes its size: a longer name pushes what follows it. The children's own positions do not count.
//
// A box is as large as its children together and grows around its anchor. One with a fixed size starts at its left, or at its
// top; a break sends the children that follow it to the other end.
class Box : public Panel {
public:
    enum Direction : uint8_t { row, column, grid };
    explicit Box(Direction d, float g = 0, int c = 1) : direction(d), gap(g), columns(c) {}

    void setContentSize(Size size) override;  // fixes it
    void setSide(float s) { side = s; }       // where the children stand across the box: 0 left or bottom, 1 right or top
    void breakBefore(const Node* child);      // it and those after it go to the other end; only the first break counts
    bool endsAt(Vec2 edge) const;             // whether this edge (see LayoutItem) is the other end
    void setResting(bool r);                  // while many children come

protected:
    void childChanged(Node& child) override;

private:
    void arrange();
    void arrangeLine();
    void arrangeGrid();

    const Node* broken = nullptr;
    const Direction direction;
    const float gap;
    const int columns;
    float side = 0.5f;
    bool fixed = false, resting = false;
};

}  // namespace ui
