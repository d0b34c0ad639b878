#include <gtest/gtest.h>

#include "engine/widget/Widget.h"
#include "mvc/framework/NodeSearch.h"

namespace {

ui::Node* add(ui::Node* parent, ui::Node* child, const char* name) {
    child->setName(name);
    return parent->addChild(child);
}

TEST(NodeSearch, FindsTheNearestThenTheLast) {
    const ui::Ref<ui::Node> root(new ui::Node);
    ui::Node* first = add(root.get(), new ui::Node, "first");
    ui::Node* last = add(root.get(), new ui::Node, "last");
    add(first, new ui::Node, "deep");
    ui::Node* deepInLast = add(last, new ui::Node, "deep");
    EXPECT_EQ(seekNodeByName(root.get(), "deep"), deepInLast);
    ui::Node* direct = add(root.get(), new ui::Node, "deep");
    add(last, new ui::Node, "deep");
    EXPECT_EQ(seekNodeByName(root.get(), "deep"), direct);
    EXPECT_EQ(seekNodeByName(first, "first"), first);
    EXPECT_EQ(seekNodeByName(root.get(), "none"), nullptr);
    EXPECT_EQ(seekNodeByName(nullptr, "deep"), nullptr);
    direct->setTag(5);
    deepInLast->setTag(5);
    EXPECT_EQ(seekNodeByTag(root.get(), 5), deepInLast);
}

TEST(NodeSearch, FindsTheFirstOfExactlyOneType) {
    struct Special : ui::Widget {};
    const ui::Ref<ui::Node> root(new ui::Node);
    root->addChild(new Special)->addChild(new ui::Widget);
    ui::Widget* second = root->addChild(new ui::Widget);
    root->addChild(new ui::Widget);
    EXPECT_EQ(seekNodeByType<ui::Widget>(root.get()), second);
}

}  // namespace
