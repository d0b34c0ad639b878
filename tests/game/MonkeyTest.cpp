#include <malloc.h>

#include <algorithm>

#include "AllModules.h"
#include "GameTest.h"
#include "Player.h"
#include "TestServer.h"
#include "base/Services.h"
#include "brimvale/homemain/model/LoadingView.h"
#include "engine/draw/Pictures.h"
#include "engine/scene/Director.h"
#include "mvc/instance/command/Command.h"
#include "mvc/instance/model/MsgSendAndRevFunc.h"
#include "profile/RoleProperty.h"
#include "tests/RandomEvents.h"

std::string& trialLife();
extern "C" [[gnu::weak]] size_t __sanitizer_get_current_allocated_bytes();  // null in a build without sanitizers

namespace {

using ui::director;

// A player and a server who do anything at all. ./soak lets them go on for longer.
struct MonkeyTest : GameTest {
    std::mt19937 random{static_cast<unsigned>(testing::UnitTest::GetInstance()->random_seed())};
    RandomEvents events{random};
    std::vector<const char*> modules = allModules();

    explicit MonkeyTest(ui::Size screen = {960, 540}) : GameTest(screen) {}

    ui::Vec2 anywhere() {
        const ui::Size screen = director().screen.size();
        return {static_cast<float>(random() % static_cast<int>(screen.width)),
                static_cast<float>(random() % static_cast<int>(screen.height))};
    }
    void drag() {
        director().press(anywhere());
        for (size_t moves = random() % 3; moves > 0; --moves) {
            advance(1 / 60.f);
            director().touches.move(anywhere());
        }
        director().touches.release(anywhere());
    }
    // Anything that takes touches, however small.
    void tap() {
        std::vector<ui::Node*> nodes{director().runningScene()}, targets;
        while (!nodes.empty()) {
            const ui::Node* node = nodes.back();
            nodes.pop_back();
            for (const auto& child : node->getChildren()) {
                if (!child->isVisible()) continue;
                nodes.push_back(child.get());
                if (child->takesTouch()) targets.push_back(child.get());
            }
        }
        if (targets.empty()) return;
        const ui::Node* target = targets[random() % targets.size()];
        const ui::Size size = target->getContentSize();
        const ui::Vec2 center = target->convertToScreen({size.width / 2, size.height / 2});
        director().press(center);
        director().touches.release(center);
    }
    std::string hear() {
        static const int odd[] = {-1, 5000, 1000000, INT32_MAX, INT32_MIN};
        const int property = 400 + static_cast<int>(random() % 150);
        if (random() % 40 == 0) return setRole(property, odd[random() % std::size(odd)]), "an odd property";
        if (random() % 4 == 0) return setRole(property, random() % 200), "a property";
        const EventRecord event = events.make();
        guarded([&] { l_msgSender->receiveMessage(event); });
        return event.messageName;
    }
    static std::string openSample(const std::string& module) {
        l_command->createModule(module, ModuleControl::sampleOf(module));
        return module;
    }

    // Gives back what it was.
    std::string act() {
        const int chance = static_cast<int>(random() % 100);
        if (chance < 40) return hear();
        if (chance < 70) return tap(), "a tap";
        if (chance < 80) return drag(), "a drag";
        if (chance < 85) return openSample(modules[random() % modules.size()]);
        if (chance < 90) return advance(1), "a second";
        using AppEvent = ui::Director::AppEvent;
        director().sendAppEvent(chance < 92 ? AppEvent::background : chance < 94 ? AppEvent::foreground : AppEvent::back);
        return "a key";
    }
};

struct MonkeyOnScreens : MonkeyTest, testing::WithParamInterface<ui::Size> {
    MonkeyOnScreens() : MonkeyTest(GetParam()) {}
};

TEST_P(MonkeyOnScreens, DoesNoHarm) {
    std::string before;
    std::ranges::shuffle(modules, random);
    for (const char* module : modules)
        for (int i = 0; i < 20; ++i) {
            const std::string last = i == 0 ? openSample(module) : act();
            advance(1 / 60.f);
            EXPECT_EQ(takeErrors(), "") << "after " << last << ", which came after " << before;
            before = last;
        }
}

INSTANTIATE_TEST_SUITE_P(, MonkeyOnScreens, testing::Values(ui::Size{960, 540}, ui::Size{1136, 640}, ui::Size{960, 720}));

struct MemoryTest : MonkeyTest, testing::WithParamInterface<int> {};

TEST_P(MemoryTest, OpenedAHundredTimesAScreenTakesNoMoreThanTenTimes) {
    for (const char* module : quarterOfModules(GetParam())) {
        showScene();
        const Argument sample = ModuleControl::sampleOf(module);
        const auto openAndClose = [&](int times) {
            for (; times > 0; --times) {
                open(module, sample);
                advance(0.05f);
                l_command->destoryModule(module);
                advance(0.05f);
            }
            for (int second = 0; second < 60; ++second) director().frame(1);  // until all that it has begun is over
            trialLife().clear();
            server->forget();
            for (int round = 0; round < 2; ++round) ui::pictures().dropUnused();
            return static_cast<int64_t>(__sanitizer_get_current_allocated_bytes ? __sanitizer_get_current_allocated_bytes()
                                                                                : mallinfo2().uordblks);
        };
        const int64_t first = openAndClose(10), last = openAndClose(90);
        EXPECT_LT(last - first, 90 * 100) << module;  // a list that was full once may keep its room
    }
}

INSTANTIATE_TEST_SUITE_P(, MemoryTest, quarters);

TEST_F(MonkeyTest, EveryScreenCanBeLeft) {
    for (const char* module : modules) {
        if (module == std::string_view("Login") || module == std::string_view("HomeMainView")) continue;  // where players come back to
        showScene();
        open(module, ModuleControl::sampleOf(module));
        advance(0.5f);
        director().sendAppEvent(ui::Director::AppEvent::back);
        for (int taps = 0; isOpen(module) && taps < 1000; ++taps) {
            l_loadingView->removeLoading();
            tap();
            advance(0.1f);
        }
        EXPECT_FALSE(isOpen(module)) << module;
    }
}

}  // namespace
