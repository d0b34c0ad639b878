/*
 * Measures the visible children, takes their extent as the box's own size unless that is fixed,
 * and then moves each child to its place. A new size, a changed child or the end of a rest all
 * lead to `arrange`, which picks line or grid. Both set the size through `Panel::setContentSize`,
 * because the box's own override would mark it as fixed and start over.
 */
#include "engine/layout/Box.h"

#include <algorithm>

namespace ui {

// The bounding box counts the scale too, so a child takes the room that it fills on the screen.
static Size sizeOf(const Node& node) {
    const Rect box = node.getBoundingBox();
    return {box.width, box.height};
}

// Moves a node so that its box begins at a corner, whatever its anchor and scale.
static void putAt(Node& node, Vec2 corner) {
    const Rect box = node.getBoundingBox();
    node.setPosition(node.getPosition() + corner - Vec2{box.x, box.y});
}

static std::vector<Node*> shownChildren(const Node& box) {
    std::vector<Node*> shown;
    for (auto& child : box.getChildren())
        if (child->isVisible()) shown.push_back(child.get());
    return shown;
}

void Box::setContentSize(Size size) {
    fixed = true;
    Panel::setContentSize(size);
    arrange();
}

void Box::breakBefore(const Node* child) {
    if (!broken) broken = child;
}

bool Box::endsAt(Vec2 edge) const { return direction == row ? edge.x > 0 : edge.y < 0; }

void Box::setResting(bool r) {
    resting = r;
    arrange();
}

void Box::childChanged(Node& child) {
    // A child that has left may be deleted, so the pointer to it is dropped before anything is
    // arranged.
    if (&child == broken && child.getParent() != this) broken = nullptr;
    arrange();
}

void Box::arrange() {
    if (resting) return;
    resting = true;  // what the parent does about our new size must not begin this anew
    direction == grid ? arrangeGrid() : arrangeLine();
    resting = false;
}

void Box::arrangeLine() {
    const bool across = direction == row;
    const auto lengthOf = [&](Size s) { return across ? s.width : s.width > 0 ? s.height : 0; };  // an empty text is as high as others
    const auto widthOf = [&](Size s) { return across ? s.height : s.width; };
    const auto shown = shownChildren(*this);

    float length = 0, width = 0, atEnd = 0;  // of all, and of those behind the break
    for (const Node* child : shown) {
        const Size size = sizeOf(*child);
        if (child == broken) atEnd = 0;
        // What is empty, like a text that is not filled yet, takes no gap.
        const float step = lengthOf(size) > 0 ? lengthOf(size) + gap : 0;
        length += step;
        atEnd += step;
        width = std::max(width, widthOf(size));
    }
    // Each step includes a gap, so the last one is taken off: lengths 100, 50 and 30 with a gap of
    // 10 add up to 210 and give 200.
    length = std::max(0.f, length - gap);
    if (!fixed) Panel::setContentSize(across ? Size{length, width} : Size{width, length});

    const Size own = Panel::getContentSize();
    float at = 0;
    for (Node* child : shown) {
        const Size size = sizeOf(*child);
        // With a break before the 30 in a box of 300, `atEnd` is 40 and the child starts at 300 -
        // 40 + 10 = 270, ending flush. The maximum keeps it behind the others when the box is too
        // short.
        if (child == broken) at = std::max(at, lengthOf(own) - atEnd + gap);
        const float aside = (widthOf(own) - widthOf(size)) * side;
        putAt(*child, across ? Vec2{at, aside} : Vec2{aside, own.height - at - size.height});
        if (lengthOf(size) > 0) at += lengthOf(size) + gap;
    }
}

void Box::arrangeGrid() {
    const auto shown = shownChildren(*this);
    Size cell;
    for (const Node* child : shown) {
        const Size size = sizeOf(*child);
        cell = {std::max(cell.width, size.width), std::max(cell.height, size.height)};
    }
    // Five children in 3 columns fill (5 + 2) / 3 = 2 rows. Cells of 40 x 20 with a gap of 10 make
    // the grid 140 x 50. Without children both counts are 0, and so is the size.
    const int count = static_cast<int>(shown.size()), across = std::min(columns, count), down = (count + columns - 1) / columns;
    const auto span = [&](int cells, float length) { return cells ? cells * (length + gap) - gap : 0; };
    if (!fixed) Panel::setContentSize({span(across, cell.width), span(down, cell.height)});
    for (int i = 0; i < count; ++i) {
        const Size size = sizeOf(*shown[i]);
        const float x = (i % columns) * (cell.width + gap) + (cell.width - size.width) / 2;
        const float top = Panel::getContentSize().height - (i / columns) * (cell.height + gap);
        putAt(*shown[i], {x, top - (cell.height + size.height) / 2});
    }
}

}  // namespace ui
