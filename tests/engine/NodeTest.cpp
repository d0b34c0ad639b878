#include <gtest/gtest.h>

#include "engine/scene/Ambient.h"
#include "engine/scene/Director.h"
#include "engine/scene/Node.h"
#include "engine/widget/Widget.h"

using namespace ui;

struct NodeTest : testing::Test {
    std::string log;
    Scene* scene = new Scene("Test");

    NodeTest() {
        director().replaceScene(scene);
        director().frame(0);
    }
    ~NodeTest() override { director().end(); }

    Node* logged(const std::string& name) {
        auto* node = new Node;
        node->onLife([this, name](Life event) { log += name + "+>-<x"[static_cast<int>(event)] + " "; });
        return node;
    }
    static void advance(int frames) {
        while (frames--) director().frame(1 / 60.f);
    }
};

TEST_F(NodeTest, LifeEventsComeInsideTheCall) {
    Node* parent = logged("p");
    parent->addChild(logged("c"));
    EXPECT_EQ(log, "");
    scene->addChild(parent);
    EXPECT_EQ(log, "p+ c+ c> p> ");
    log.clear();
    parent->removeFromParent();
    EXPECT_EQ(log, "p- c- c< p< cx px ");
}

TEST_F(NodeTest, APushedSceneCoversAndPausesTheOneBelow) {
    Node* node = scene->addChild(logged("n"));
    int calls = 0;
    node->after(0.05f, [&] { ++calls; });
    log.clear();
    director().pushScene(new Scene);
    EXPECT_EQ(log, "") << "not before the handler has returned";
    advance(10);
    EXPECT_EQ(log, "n- n< ");
    EXPECT_EQ(calls, 0);
    director().popScene();
    advance(10);
    EXPECT_EQ(log, "n- n< n+ n> ");
    EXPECT_EQ(calls, 1);
}

TEST_F(NodeTest, ActionsEndExactlyAndInOneFrame) {
    Node* node = scene->addChild(new Node);
    bool done = false;
    node->run(sequence(moveTo(0.1f, {30, 7}), call([&] { done = node->getPosition() == Vec2{30, 7}; })));
    advance(5);
    EXPECT_FALSE(done);
    advance(2);
    EXPECT_TRUE(done);
}

TEST_F(NodeTest, WhatMovesOnItsOwnRestsWhileNobodyTouchesTheScreen) {
    int moves = 0;
    scene->addChild(new Node)->run(ambient([&](float) { ++moves; }));
    director().press({});
    advance(60);
    EXPECT_NEAR(moves, 20, 1);
    advance(60 * 60);
    moves = 0;
    advance(60);
    EXPECT_EQ(moves, 0);
    director().press({});
    advance(60);
    EXPECT_NEAR(moves, 20, 1);
}

TEST_F(NodeTest, AnActionThatReplacesAnotherKeepsItsPace) {
    Node* node = scene->addChild(new Node);
    int frames = 0;
    const auto restart = [&] {
        node->stopAllActions();
        node->run(eachFrame([&](float) { ++frames; }));
    };
    restart();
    restart();
    advance(1);
    node->after(0, restart);
    advance(10);
    EXPECT_EQ(frames, 11) << "one step a frame";
}

TEST_F(NodeTest, ACallbackMayRemoveItsNodeAndStopItsActions) {
    Weak<Node> node = scene->addChild(new Node);
    int calls = 0;
    node->run(sequence(delay(0), call([&] {
                           ++calls;
                           node->removeFromParent();
                       }),
                       call([&] { ++calls; })));
    node->run(eachFrame([&](float) { throw std::runtime_error("reported, and the frame goes on"); }));
    advance(3);
    EXPECT_EQ(calls, 1);
    EXPECT_FALSE(node);
}

TEST_F(NodeTest, TouchesGoDownToTheFirstNodeThatSwallows) {
    const auto add = [&](char name, int z, bool swallow) {
        auto* widget = scene->addChild(new Widget, z);
        widget->setContentSize({100, 100});
        widget->setPosition(50, 50);
        widget->setTouchEnabled(true);
        widget->setSwallowTouches(swallow);
        widget->onTouch([this, name](const Touch& t) { log += std::string{name, "bmec"[t.phase], ' '}; });
        return widget;
    };
    add('a', 0, true);
    add('b', 2, true);
    Widget* top = add('c', 3, false);
    director().press({10, 10});
    director().touches.release({300, 10});
    EXPECT_EQ(log, "cb bb cc bc ");
    log.clear();
    top->setScale(0);
    director().press({10, 10});
    director().touches.release({10, 11});
    EXPECT_EQ(log, "bb be ");
}

TEST(Scheduler, RunsAtMostOnceAFrameAndWithoutCatchingUp) {
    Scheduler scheduler;
    int calls = 0;
    Scheduler::Timer timer = 0;
    timer = scheduler.every(1 / 30., [&] {
        if (++calls == 3) scheduler.cancel(timer);
    });
    scheduler.advance(1 / 60.f);
    EXPECT_EQ(calls, 0);
    scheduler.advance(1 / 60.f);
    EXPECT_EQ(calls, 1);
    scheduler.advance(5);
    EXPECT_EQ(calls, 2);
    for (int i = 0; i < 10; ++i) scheduler.advance(1);
    EXPECT_EQ(calls, 3);
}
