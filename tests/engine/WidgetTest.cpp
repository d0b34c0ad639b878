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
    EXPECT_EQ(log, "be");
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
