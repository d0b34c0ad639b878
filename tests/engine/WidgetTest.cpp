#include <gtest/gtest.h>

#include <cmath>

#include "engine/scene/Director.h"
#include "engine/widget/Button.h"
#include "engine/widget/CheckBox.h"
#include "engine/widget/LoadingBar.h"
#include "engine/widget/PageView.h"
#include "engine/widget/Panel.h"
#include "engine/widget/TableView.h"

using namespace ui;

struct WidgetTest : testing::Test {
    Scene* scene = new Scene;
    std::string log;

    WidgetTest() {
        director().replaceScene(scene);
        director().frame(0);
    }
    ~WidgetTest() override { director().end(); }

    static void wait(float seconds) {
        for (int frames = static_cast<int>(std::lround(seconds * 60)); frames > 0; --frames) director().frame(1 / 60.f);
    }
    static void tap(Vec2 at) {
        director().press(at);
        director().touches.release(at);
    }
    // The finger is lifted while it moves.
    static void drag(Vec2 from, Vec2 to, int frames = 6) {
        director().press(from);
        for (int i = 1; i <= frames; ++i) {
            wait(1 / 60.f);
            director().touches.move(from + (to - from) * (static_cast<float>(i) / static_cast<float>(frames)));
        }
        director().touches.release(to);
    }
    // Ten rows of 100 points in a view of 300.
    ListView* listOfTen() {
        auto* list = scene->addChild(new ListView({200, 300}));
        for (int i = 0; i < 10; ++i) list->pushBackCustomItem(new Panel({200, 100}))->setTag(i);
        return list;
    }
};

TEST_F(WidgetTest, ADisabledButtonIsNeitherTouchableNorPressed) {
    auto* button = scene->addChild(new Button);
    button->setContentSize({100, 100});
    button->onTouch([&](const Touch& touch) {
        log += "bmec"[touch.phase];
        button->setTouchEnabled(false);
    });
    tap({10, 10});
    EXPECT_FALSE(button->isEnabled());
    tap({10, 10});
    EXPECT_EQ(log, "bc");
    EXPECT_EQ(button->getString(), "");
    button->setString("Fight");
    EXPECT_EQ(button->getString(), "Fight");
}

TEST_F(WidgetTest, ACheckBoxTellsOfTapsOnlyAndBeforeTheirHandler) {
    auto* box = scene->addChild(new CheckBox);
    box->setContentSize({40, 40});
    box->onSelected([&](bool ticked) { log += ticked ? "on " : "off "; });
    box->onTouch([&](const Touch& touch) {
        if (!touch.isTap()) return;
        log += box->isSelected() ? "tapped-on " : "tapped-off ";
        box->setSelected(true);
    });
    box->setSelected(false);
    EXPECT_EQ(log, "");
    tap({5, 5});
    tap({5, 5});
    EXPECT_EQ(log, "on tapped-on off tapped-off ");
    EXPECT_TRUE(box->isSelected()) << "the handler has the last word";
    drag({1, 1}, {19, 19});
    EXPECT_TRUE(box->isSelected());
}

TEST_F(WidgetTest, ABarTakesAnyPercentage) {
    LoadingBar bar;
    const std::pair<float, float> cases[] = {{50.5f, 50.5f}, {-3, 0}, {240, 100}, {NAN, 0}, {INFINITY, 100}};
    for (const auto& [given, shown] : cases) {
        bar.setPercent(given);
        EXPECT_EQ(bar.getPercent(), shown) << given;
    }
}

TEST_F(WidgetTest, AListPlacesTheBoxesOfItsItemsAtOnce) {
    auto* list = scene->addChild(new ListView({200, 300}));
    list->setItemsMargin(10);
    const Vec2 anchors[] = {{0.5f, 0.5f}, {0, 1}, {1, 1}};
    for (const Vec2 anchor : anchors) {
        auto* item = list->pushBackCustomItem(new Panel({100, 120}));
        item->setAnchorPoint(anchor);
        item->setPosition(7, 7);
    }
    list->insertCustomItem(new Panel({200, 50}), 0);
    EXPECT_EQ(list->getInnerContainerSize(), (Size{200, 50 + 3 * 130}));
    EXPECT_EQ(list->getItems()[0]->getBoundingBox(), (Rect{0, 390, 200, 50}));
    EXPECT_EQ(list->getItems()[3]->getBoundingBox(), (Rect{50, 0, 100, 120}));
    list->jumpToBottom();
    EXPECT_EQ(list->getContentOffset(), (Vec2{0, 0}));
    list->getItems()[1]->removeFromParent();
    EXPECT_EQ(list->getInnerContainerSize().height, 310);
    list->setDirection(ScrollView::horizontal);
    EXPECT_EQ(list->getItems()[1]->getBoundingBox(), (Rect{210, 90, 100, 120}));
    list->removeAllItems();
    EXPECT_EQ(list->getInnerContainerSize(), list->getContentSize());
}

TEST_F(WidgetTest, AListShowsAnItemInItsMiddle) {
    ListView* list = listOfTen();
    const std::pair<size_t, float> cases[] = {{0, 0}, {5, 400}, {9, 700}, {10, 700}};  // how far it is scrolled
    for (const auto& [item, scrolled] : cases) {
        list->jumpToItem(item);
        EXPECT_EQ(list->getContentOffset().y, scrolled - 700) << item;
    }
}

TEST_F(WidgetTest, WhatAPlainNodeHoldsCountsFromTheMiddleOfItsRoom) {
    auto* list = scene->addChild(new ListView({200, 300}));
    const Ref<Node> holder(new Node);
    holder->setContentSize({200, 100});
    const Node* card = holder->addChild(new Panel({200, 100}));
    list->pushBackCustomItem(holder.get());
    EXPECT_EQ(card->convertToScreen({}), (Vec2{100, 250}));
    holder->setAnchorPoint({0.5f, 0.5f});
    EXPECT_EQ(card->convertToScreen({}), (Vec2{0, 200})) << "also one that is anchored later";
}

TEST_F(WidgetTest, AListFollowsTheFingerGlidesAndSlowsDown) {
    ListView* list = listOfTen();
    const float top = list->getContentOffset().y;
    EXPECT_EQ(top, 300 - 1000);
    director().press({50, 50});
    wait(0.1f);
    director().touches.move({50, 53});
    EXPECT_EQ(list->getContentOffset().y, top) << "a finger trembles";
    for (int y = 60; y <= 150; y += 10) {
        wait(1 / 60.f);
        director().touches.move({55, static_cast<float>(y)});
        EXPECT_EQ(list->getContentOffset(), (Vec2{0, top + static_cast<float>(y) - 50}));
    }
    director().touches.release({55, 150});
    wait(0.1f);
    const float soon = list->getContentOffset().y;
    EXPECT_GT(soon, top + 130);
    wait(3);
    const float later = list->getContentOffset().y;
    EXPECT_GT(later, soon);
    EXPECT_LT(later, top + 400);
    wait(0.1f);
    EXPECT_EQ(list->getContentOffset().y, later);

    drag({50, 250}, {50, 200}, 60);
    wait(0.5f);
    EXPECT_NEAR(list->getContentOffset().y, later - 50, 30) << "a slow finger throws little";
}

TEST_F(WidgetTest, AListComesBackFromBeyondItsEnds) {
    ListView* list = listOfTen();
    std::string events;
    list->addEvent([&](ScrollviewEventType type) {
        if (type != SCROLLVIEW_EVENT_SCROLLING) events += std::to_string(type) + ' ';
    });
    drag({50, 250}, {50, 50});
    EXPECT_EQ(list->getContentOffset().y, -700 - 100) << "it follows by half";
    wait(1);
    EXPECT_EQ(list->getContentOffset().y, -700);
    list->jumpToBottom();
    EXPECT_EQ(events, "5 1 ");
    list->scrollToPercentVertical(1, 0);
    for (int i = 0; i < 3; ++i) {
        drag({50, 50}, {50, 290}, 3);
        wait(0.3f);
    }
    wait(2);
    EXPECT_EQ(list->getContentOffset().y, 0);
    list->setBounceEnabled(false);
    drag({50, 50}, {50, 250});
    EXPECT_EQ(list->getContentOffset().y, 0);
}

TEST_F(WidgetTest, ATapStopsAMovingListAndReachesNoRow) {
    ListView* list = listOfTen();
    for (Node* item : list->getItems()) {
        auto* row = static_cast<Panel*>(item);
        row->setTouchEnabled(true);
        row->setSwallowTouches(false);
        row->onTouch([this, row](const Touch& touch) { log += touch.isTap() ? std::to_string(row->getTag()) : ""; });
    }
    tap({50, 250});
    EXPECT_EQ(log, "0");
    drag({50, 50}, {50, 250});
    wait(0.1f);
    const Vec2 offset = list->getContentOffset();
    tap({50, 150});
    wait(0.5f);
    EXPECT_EQ(list->getContentOffset(), offset);
    EXPECT_EQ(log, "0") << "neither the drag nor the tap that stopped it";
    tap({50, 150});
    EXPECT_EQ(log.size(), 2);
}

TEST_F(WidgetTest, AListFollowsTheFingerFromARowThatTakesTaps) {
    ListView* list = listOfTen();
    list->onTouch([this](const Touch& touch) { log += touch.isTap() ? "list " : ""; });
    for (Node* item : list->getItems()) {
        auto* row = static_cast<Panel*>(item);
        row->setTouchEnabled(true);
        row->onTouch([this](const Touch& touch) { log += touch.isTap() ? "row " : ""; });
    }
    const Vec2 offset = list->getContentOffset();
    tap({50, 250});
    EXPECT_EQ(log, "row ") << "the tap is for the row alone";
    drag({50, 50}, {50, 250});
    EXPECT_NE(list->getContentOffset(), offset);
    EXPECT_EQ(log, "row ");
}

TEST_F(WidgetTest, TheScrollBarStandsWhereTheListIsAndFades) {
    ListView* list = listOfTen();
    list->setShowScrollBar(true);
    const Node* bar = list->getChildren().back().get();
    wait(0.5f);
    EXPECT_EQ(bar->getOpacity(), 0);
    list->jumpToBottom();
    EXPECT_EQ(bar->getPosition().y, 0);
    wait(0.5f);
    EXPECT_EQ(bar->getOpacity(), 255);
    list->jumpToTop();
    EXPECT_NEAR(bar->getBoundingBox().maxY(), 300, 0.01f);
    EXPECT_EQ(bar->getContentSize().height, 90) << "of the view's 300, as 300 of the list's 1000";
    wait(2);
    EXPECT_EQ(bar->getOpacity(), 0);
}

TEST_F(WidgetTest, AListScrollsToAPercentInATime) {
    ListView* list = listOfTen();
    list->scrollToPercentVertical(50, 0.5f, false);
    wait(0.25f);
    EXPECT_NEAR(list->getContentOffset().y, -700 + 175, 1);
    list->pushBackCustomItem(new Panel({200, 100}));
    wait(0.3f);
    EXPECT_EQ(list->getContentOffset().y, -800 + 350) << "a longer list keeps its place from the top";
    list->scrollToPercentVertical(150, 0.2f);
    wait(0.3f);
    EXPECT_EQ(list->getContentOffset().y, 0);
}

TEST_F(WidgetTest, APageViewTellsOnceOfEachFinishedTurn) {
    auto* pages = scene->addChild(new PageView({200, 300}));
    pages->onTurned([&] { log += std::to_string(pages->getCurPageIndex()) + ' '; });
    for (int i = 0; i < 3; ++i) pages->addPage(new Panel);
    EXPECT_EQ(pages->getItems()[1]->getBoundingBox(), (Rect{200, 0, 200, 300}));
    const auto step = [&](auto action) {
        action();
        wait(0.5f);
    };
    step([&] { drag({150, 50}, {50, 50}); });
    EXPECT_EQ(log, "1 ");
    step([&] { drag({150, 50}, {130, 50}, 60); });
    EXPECT_EQ(log, "1 ") << "it went back";
    step([&] { pages->scrollToPage(3); });
    step([&] { pages->scrollToPage(1); });
    EXPECT_EQ(log, "1 ");
    step([&] {
        pages->scrollToPage(0);
        pages->insertPage(new Panel, 0);
        pages->scrollToPage(1);
    });
    EXPECT_EQ(log, "1 ") << "only the page that is reached counts, and it has the number told last";
    step([&] { pages->scrollToPage(0); });
    const Node* seen = pages->getItems()[0];
    step([&] {
        pages->insertPage(new Panel, 0);
        pages->scrollToPage(1);
        EXPECT_EQ(seen->convertToScreen({}), (Vec2{0, 0})) << "a page that comes before it pushes nothing away";
    });
    EXPECT_EQ(log, "1 0 1 ");
    pages->removeAllPages();
    drag({150, 50}, {50, 50});
    EXPECT_EQ(pages->getCurPageIndex(), 0);
}

TEST_F(WidgetTest, OnlyOneOfTwoViewsInsideOneAnotherMoves) {
    auto* pages = scene->addChild(new PageView({200, 300}));
    for (int i = 0; i < 2; ++i) {
        auto* list = pages->addPage(new ListView({200, 300}));
        for (int row = 0; row < 10; ++row) list->pushBackCustomItem(new Panel({200, 100}));
    }
    auto* list = static_cast<ListView*>(pages->getItems()[0]);
    drag({150, 50}, {120, 150});
    wait(0.5f);
    EXPECT_GT(list->getContentOffset().y, -700);
    EXPECT_EQ(pages->getContentOffset().x, 0);
    const Vec2 offset = list->getContentOffset();
    drag({150, 50}, {50, 70});
    wait(0.5f);
    EXPECT_EQ(pages->getCurPageIndex(), 1);
    EXPECT_EQ(list->getContentOffset(), offset);
}

TEST_F(WidgetTest, ATableHasCellsOnlyForWhatIsInSight) {
    int made = 0;
    TableView* table = nullptr;
    const auto cellFor = [&](int) {
        if (const Ref<TableViewCell> cell = table->dequeueCell()) return cell;
        ++made;
        return Ref<TableViewCell>(new TableViewCell);
    };
    table = scene->addChild(new TableView({200, 300}, ScrollView::vertical,
                                          {.kNumberOfCellsInTableView = [] { return 50; },
                                           .kTableCellSizeForIndex =
                                               [](int i) {
                                                   return Size{200, i % 2 ? 100.f : 60.f};
                                               },
                                           .kTableCellAtIndex = cellFor,
                                           .kTableCellTouched = [&](TableViewCell& cell) { log += std::to_string(cell.getIdx()) + ' '; }}));
    table->reloadData();
    EXPECT_EQ(table->getInnerContainerSize().height, 4000);
    EXPECT_EQ(made, 4);
    EXPECT_FALSE(table->cellAtIndex(4));
    tap({10, 299});
    tap({10, 180});
    table->jumpToBottom();
    tap({10, 10});
    EXPECT_EQ(log, "0 1 49 ");
    EXPECT_LE(made, 5);
    EXPECT_EQ(table->getInnerContainer()->getChildren().size(), 4);
    const Vec2 offset{0, -1000};
    table->setContentOffset(offset);
    table->reloadInPlace();
    EXPECT_EQ(table->getContentOffset(), offset);
    table->reloadData();
    EXPECT_EQ(table->getContentOffset(), table->minContainerOffset());
}
