/*
 * Drives a TableViewExt in a bare scene through filling, scrolling, new counts, jumps and a menu
 * beneath an item. The fixture's options() give it functions that count the rows made and note on
 * each row the index it was filled with; rowOf then gets the row back out of its cell. The view is
 * 100 high and a cell 50 by 50, so a vertical table at rest shows two cells.
 */
#include <gtest/gtest.h>

#include "base/widget/TableViewExt.h"
#include "engine/scene/Director.h"
#include "engine/widget/Panel.h"

// Rows know what they were last filled with.
struct Row : ui::Panel {
    Row() : Panel({100, 40}) {}
    int filledWith = -1;
};

struct TableViewExtTest : testing::Test {
    ui::Scene* scene = new ui::Scene;
    int made = 0;

    TableViewExtTest() {
        ui::director().replaceScene(scene);
        wait(0);
    }
    ~TableViewExtTest() override { ui::director().end(); }
    // At least one frame runs, even for 0 seconds, and the constructor relies on that after
    // replacing the scene.
    static void wait(float seconds) {
        do ui::director().frame(1 / 60.f);
        while ((seconds -= 1 / 60.f) > 0);
    }
    // createFunc counts into the fixture, so the fixture must outlive the tables made with these
    // options.
    TableViewExtOptions options(ui::ScrollView::Direction direction, int count) {
        return {.size = {200, 100},
                .direction = direction,
                .createFunc =
                    [this](int) {
                        ++made;
                        return new Row;
                    },
                .refreshFunc = [](Row* row, int index) { row->filledWith = index; },
                .cellNum = count,
                .cellSize = {50, 50}};
    }
    // Null when the table has no cell for the index at the moment. Tests that use the result at
    // once count on the row being in view.
    static Row* rowOf(TableViewExt* table, int index) {
        ui::TableViewCell* cell = table->cellAtIndex(index);
        return cell ? static_cast<Row*>(cell->getChildByTag(TableViewExt::itemTag)) : nullptr;
    }
};

TEST_F(TableViewExtTest, ItemsAreMadeOrOnlyFilledAgain) {
    TableViewExtOptions given = options(ui::ScrollView::vertical, 20);
    for (const bool cached : {false, true}) {
        given.useCacheItem = cached;
        made = 0;
        auto* table = scene->addChild(new TableViewExt(given));
        EXPECT_EQ(made, 2);
        // The row is 40 high in a cell of 50 and y counts upwards, so a row at the top begins at
        // 10.
        EXPECT_EQ(rowOf(table, 1)->getBoundingBox(), (ui::Rect{0, 10, 100, 40})) << "at the top left of the cell";
        table->jumpToBottom();
        EXPECT_EQ(rowOf(table, 19)->filledWith, 19);
        // Without the cache the jump makes two new rows for the cells at the bottom. With it the
        // first two are filled again.
        EXPECT_EQ(made, cached ? 2 : 4);
        table->removeFromParent();
    }
    given.createFunc = {};
    EXPECT_THROW(TableViewExt{given}, std::invalid_argument);
}

TEST_F(TableViewExtTest, ANewCountKeepsTheCellsInViewOrReturnsToTheStart) {
    auto* table = scene->addChild(new TableViewExt(options(ui::ScrollView::vertical, 20)));
    const auto first = [&] {
        int index = 0;
        while (index < table->getCellNum() && !table->cellAtIndex(index)) ++index;
        return index;
    };
    // Twenty cells are 1000 high and the view shows 500 to 600 from below, so 400 lie above it:
    // 400 / 50 is cell 8.
    table->setContentOffset({0, -500});
    EXPECT_EQ(first(), 8);
    table->resetListByNumChange(20);
    EXPECT_EQ(first(), 8);
    table->reArrangeCell(15);
    EXPECT_EQ(first(), 8);
    // Five cells are 250 high, so at most 150 can lie above the view, and 150 / 50 is 3.
    table->resetCellNum(5, true);
    EXPECT_EQ(first(), 3) << "there is no more";
    // The count changes this time, which leads back to the start; with the same count, above, the
    // place was kept.
    table->resetListByNumChange(20);
    EXPECT_EQ(first(), 0);
}

TEST_F(TableViewExtTest, AHorizontalTableJumpsToPositions) {
    TableViewExtOptions given = options(ui::ScrollView::horizontal, 50);
    given.size.width = 210;
    auto* table = scene->addChild(new TableViewExt(given));
    const auto jump = [&](int position) {
        table->jumpToIndex(position);
        return table->getContentOffset().x;
    };
    // Positions count from 1, and 0 is taken as 1. The furthest offset is 210 - 50 * 50 = -2290.
    // Cell 46 spans 2250 to 2300, so the end still shows a piece of it and the table goes there,
    // while cell 45 ends at 2250 and gets an offset of its own.
    const std::pair<int, float> cases[] = {{0, 0}, {1, 0}, {30, -29 * 50}, {45, -44 * 50}, {46, -2290}, {900, -2290}};
    for (const auto& [position, x] : cases) EXPECT_EQ(jump(position), x) << position;
    table->resetListByNumChange(100);
    EXPECT_EQ(jump(46), -45 * 50) << "its end would not show the cell";
    table->resetListByNumChange(50);
    table->reloadAndForcus(10);
    wait(0.5f);
    // The middle of cell 10 is at 9.5 * 50 = 475 and comes to the middle of the view, 105.
    EXPECT_EQ(table->getContentOffset().x, 105 - 9.5f * 50);
    table->resetListByNumChange(0);
    // With no cells there is nothing to jump to, and the call only has to return.
    table->jumpToIndex(3);
}

TEST_F(TableViewExtTest, AMenuOpensBeneathItsItem) {
    TableViewExtOptions given = options(ui::ScrollView::vertical, 20);
    given.secendMenuFunc = [](int) { return new ui::Panel({50, 30}); };
    auto* table = scene->addChild(new TableViewExt(given));
    const auto top = [&](int index) { return rowOf(table, index)->convertToScreen({0, 40}).y; };
    // The size is that of the whole cell with its menu: 80 instead of 50 brings row 1 from 50 down
    // to 100 - 80 = 20.
    table->openSecondLevelMenuWithAnimation(0, {50, 80});
    wait(0.1f);
    EXPECT_EQ(top(0), 100) << "only what is beneath moves";
    EXPECT_LT(top(1), 50);
    EXPECT_GT(top(1), 20);
    // The first menu is still moving, so this request is dropped.
    table->openSecondLevelMenuWithAnimation(1, {50, 80});
    wait(0.2f);
    EXPECT_EQ(top(1), 20);
    ASSERT_TRUE(table->cellAtIndex(0)->getChildByTag(TableViewExt::menuTag));
    EXPECT_FALSE(table->cellAtIndex(1)->getChildByTag(TableViewExt::menuTag)) << "one at a time";

    // The same item again closes its menu, and the cell returns to the height given here.
    table->openSecondLevelMenuWithAnimation(0, {50, 50});
    wait(0.3f);
    EXPECT_EQ(top(1), 50);
    EXPECT_FALSE(table->cellAtIndex(0)->getChildByTag(TableViewExt::menuTag));

    // The last cell has nothing beneath it to push away. At offset 0 it fills the view from 0 to
    // 90, so its menu is seen, too.
    table->openSecondLevelMenu(19, {50, 90});
    EXPECT_EQ(table->getContentOffset().y, 0);
    EXPECT_EQ(top(19), 90);
}
