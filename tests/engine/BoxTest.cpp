#include <gtest/gtest.h>

#include <sstream>

#include "engine/layout/Box.h"
#include "engine/layout/Plate.h"

using namespace ui;

// "x,y" of each shown child's lower left corner, and the size of the box.
static std::string places(const Box& box) {
    std::ostringstream out;
    for (auto& child : box.getChildren())
        if (child->isVisible()) out << child->getBoundingBox().x << ',' << child->getBoundingBox().y << ' ';
    const Size size = box.getContentSize();
    out << "in " << size.width << 'x' << size.height;
    return out.str();
}

static Node* add(Node* parent, Size size) {
    auto* child = parent->addChild(new Widget);
    child->setContentSize(size);
    return child;
}

TEST(Box, SpacesItsChildrenAnewWhenOneChanges) {
    const Ref<Box> row(new Box(Box::row, 10));
    add(row.get(), {30, 20});
    Node* name = add(row.get(), {50, 40});
    Node* last = add(row.get(), {20, 20});
    EXPECT_EQ(places(*row), "0,10 40,0 100,10 in 120x40");
    name->setContentSize({80, 40});
    EXPECT_EQ(places(*row), "0,10 40,0 130,10 in 150x40");
    name->setVisible(false);
    EXPECT_EQ(places(*row), "0,0 40,0 in 60x20");
    last->setScale(-2, 2);
    EXPECT_EQ(places(*row), "0,10 40,0 in 80x40");
    last->setContentSize({});
    EXPECT_EQ(places(*row), "0,0 40,10 in 30x20") << "what is empty takes no room";
    last->removeFromParent();
    EXPECT_EQ(places(*row), "0,0 in 30x20");
}

TEST(Box, TellsTheBoxAroundIt) {
    const Ref<Box> column(new Box(Box::column, 5));
    column->setSide(0);
    Node* row = column->addChild(new Box(Box::row));
    add(column.get(), {10, 10});
    Node* child = add(row, {30, 20});
    EXPECT_EQ(places(*column), "0,15 0,0 in 30x35");
    child->setContentSize({30, 40});
    EXPECT_EQ(places(*column), "0,15 0,0 in 30x55");
}

TEST(Box, WithAFixedSizeSendsTheRestToTheOtherEnd) {
    const Ref<Box> row(new Box(Box::row, 10));
    row->setContentSize({200, 20});
    add(row.get(), {30, 20});
    Node* broken = add(row.get(), {20, 20});
    row->breakBefore(broken);
    Node* last = add(row.get(), {40, 20});
    EXPECT_EQ(places(*row), "0,0 130,0 160,0 in 200x20");
    last->setContentSize({170, 20});
    EXPECT_EQ(places(*row), "0,0 40,0 70,0 in 200x20") << "when it is full, they follow";
}

TEST(Plate, GrowsWithWhatLiesOnIt) {
    const Ref<Plate> plate(new Plate({20, 4}));
    Node* child = add(plate.get(), {100, 20});
    EXPECT_EQ(plate->getContentSize(), (Size{140, 28}));
    child->setContentSize({30, 20});
    EXPECT_EQ(plate->getContentSize(), (Size{70, 28}));
    EXPECT_EQ(child->getBoundingBox(), (Rect{20, 4, 30, 20}));
}

TEST(Box, FillsAGridFromTheTopLeft) {
    const Ref<Box> grid(new Box(Box::grid, 10, 2));
    for (const float width : {30.f, 50.f, 50.f}) add(grid.get(), {width, 20});
    EXPECT_EQ(places(*grid), "10,30 60,30 0,0 in 110x50");
}
