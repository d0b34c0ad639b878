#include <gtest/gtest.h>

#include "engine/scene/Director.h"
#include "engine/widget/ImageView.h"
#include "mvc/framework/TouchBinding.h"

namespace {

class TouchBinding : public testing::Test {
protected:
    TouchBinding() {
        const ui::Ref<ui::Scene> scene(new ui::Scene);
        list = scene->addChild(new ui::Node);
        widget = list->addChild(new ui::Widget);
        widget->setContentSize({100, 100});
        widget->setTouchEnabled(true);
        ui::director().replaceScene(scene);
        wait(0);
    }
    ~TouchBinding() override { ui::director().end(); }

    static void wait(float seconds) {
        for (; seconds >= 0; seconds -= 1 / 60.f) ui::director().frame(1 / 60.f);
    }
    std::string press(float seconds, ui::Vec2 slide = {}) {
        ui::director().press({10, 10});
        ui::director().touches.move(ui::Vec2{10, 10} + slide);
        wait(seconds);
        ui::director().touches.release(ui::Vec2{10, 10} + slide);
        return std::exchange(heard, {});
    }

    ui::Node* list;
    ui::Widget* widget;
    std::string heard;
};

TEST_F(TouchBinding, ATapStaysWhereItBegan) {
    const float inch = ui::director().screen.dpi;
    bindEventCallBack(widget, [this] { heard += "tap"; });
    EXPECT_EQ(press(0), "tap");
    EXPECT_EQ(press(0, {inch / 20, 0}), "tap");
    EXPECT_EQ(press(0, {inch / 10, 0}), "");
    ui::director().press({10, 10});
    widget->setTouchEnabled(false);
    ui::director().touches.release({10, 10});
    EXPECT_EQ(heard, "") << "it was switched off meanwhile";
    bindEventCallBack(nullptr, [] {});
}

TEST_F(TouchBinding, WhatLiesOnAWidgetIsDarkerWhileItIsPressed) {
    bindEventCallBack(widget, [] {});
    const auto* picture = widget->addChild(new ui::ImageView);
    const ui::Color usual = picture->getColor();
    const auto isDarkWhilePressed = [&] {
        ui::director().press({10, 10});
        const bool isDark = picture->getColor() != usual;
        ui::director().touches.release({10, 10});
        EXPECT_EQ(picture->getColor(), usual);
        return isDark;
    };
    EXPECT_TRUE(isDarkWhilePressed());
    widget->setContentSize(ui::director().screen.size());
    EXPECT_FALSE(isDarkWhilePressed()) << "a tap beside a window closes it";
}

TEST_F(TouchBinding, AHandlerMayHearOfOtherEventsAndOfLongClicks) {
    const auto hear = [this](bool longclick) { heard += longclick ? "+" : "!"; };
    bindEventCallBack(widget, hear, ui::Touch::began);
    EXPECT_EQ(press(1, {200, 0}), "!");
    bindEventCallBack(widget, hear);
    EXPECT_EQ(press(1), "!");
    setLongClickList(widget, true, 0.2f);
    EXPECT_EQ(press(0.3f), "!");
    EXPECT_EQ(press(1), "+++!");
    EXPECT_EQ(press(1, {200, 0}), "+++");
    wait(1);
    EXPECT_EQ(heard, "") << "the finger has left";
    setLongClickList(widget, false);
    EXPECT_EQ(press(1), "!");
}

TEST_F(TouchBinding, AHoldRepeatsUntilTheFingerLeavesOrTheWidgetIsOff) {
    addLongTouchEventListener(widget, {.onLongClick = [this] { heard += "+"; },
                                       .onClick = [this] { heard += "tap"; },
                                       .onLongClickEnd = [this] { heard += "."; },
                                       .interval = 0.2f});
    EXPECT_EQ(press(0.3f), "tap");
    EXPECT_EQ(press(0.3f, {200, 0}), "tap") << "wherever the finger leaves";
    EXPECT_EQ(press(1), "+++.");
    wait(1);
    EXPECT_EQ(heard, "");

    ui::director().press({10, 10});
    wait(0.6f);
    widget->setTouchEnabled(false);
    wait(1);
    EXPECT_EQ(std::exchange(heard, {}), "+.");
    widget->setTouchEnabled(true);
    ui::director().touches.release({10, 10});
    EXPECT_EQ(heard, "") << "the hold was over";

    ui::director().press({10, 10});
    list->setPositionY(-20);
    ui::director().touches.move({10, 10});
    wait(1);
    ui::director().touches.release({10, 10});
    EXPECT_EQ(heard, "");

    ui::director().press({10, 10});
    ui::director().touches.move({10, 50});  // all at once, which the list hears after what lies in it
    list->setPositionY(20);
    ui::director().touches.release({10, 50});
    EXPECT_EQ(heard, "");
}

}  // namespace
