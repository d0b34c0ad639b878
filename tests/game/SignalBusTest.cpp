#include <gtest/gtest.h>

#include <stdexcept>

#include "Player.h"
#include "engine/scene/Director.h"
#include "mvc/framework/Framework.h"
#include "mvc/framework/Session.h"
#include "mvc/framework/SignalListener.h"
#include "mvc/instance/model/signal/Signal.h"

namespace {

struct BagUpdate {
    static constexpr int messageType = 2951;
    int count = 0;
};
struct ItemUpdate {
    static constexpr int messageType = 2952;
};
struct ChatMessage {
    static constexpr int messageType = 5000;
};

class SignalBusTest : public testing::Test {
protected:
    SignalBusTest() {
        l_framework = nullptr;
        l_framework = &bus;
        session = {.isServerDataSyncDone = true};
        setRole(RoleProperty::LEVEL, 30, *before);
    }
    ~SignalBusTest() override {
        listener.stopListening();
        l_framework = before;
    }

    void note(SignalKey key) {
        listener.on(key, [this, key] { heard += key.toText() + " "; });
    }
    std::string takeHeard() { return std::exchange(heard, {}); }
    template <class Event>
    void receive(Event event = {}) { bus.emit(Event::messageType, event); }
    int ticksUntilHeard() {
        for (int ticks = 1; ticks < 100; ++ticks) {
            ui::director().scheduler.advance(1 / 30.f);
            if (!heard.empty()) return ticks;
        }
        return 0;
    }

    Framework* before = std::exchange(l_framework, nullptr);
    Framework bus;
    SignalListener listener;
    std::string heard;
};

TEST_F(SignalBusTest, BringsAListenerWhatItsParameterAsksFor) {
    std::string last;
    listener.on(1, [&](int number) { last += "int " + std::to_string(number) + ";"; });
    listener.on(1, [&](const std::string& text) { last += "text " + text + ";"; });
    listener.on(1, [&](const std::string* text) { last += text ? "text;" : "no text;"; });
    listener.on(1, [&](BagUpdate& bag) { last += "bag " + std::to_string(bag.count++) + ";"; });
    listener.on(1, [&](const BagUpdate* bag) { last += bag ? "then " + std::to_string(bag->count) + ";" : ""; });
    const auto raise = [&](const SignalValue& value) {
        last.clear();
        bus.emit(1, value);
        return last;
    };
    const long long big = 9007199254740993;
    const BagUpdate fixed{5};
    BagUpdate bag{5};
    EXPECT_EQ(raise({}), "no text;");
    EXPECT_EQ(raise(7), "int 7;no text;");
    EXPECT_EQ(raise(7.5), "int 7;no text;");
    EXPECT_EQ(raise("a"), "text a;text;");
    EXPECT_EQ(raise(ItemUpdate{}), "no text;");
    EXPECT_EQ(raise(bag), "no text;bag 5;then 6;");
    EXPECT_EQ(raise(fixed), "no text;then 5;");

    long long id = 0;
    listener.on("id", [&](long long value) { id = value; });
    bus.emit("id", big);
    EXPECT_EQ(id, big);
}

TEST_F(SignalBusTest, CallsEachListenerOnceOldestFirstWhateverComesAndGoesMeanwhile) {
    SignalListener a, b, c, late;
    const auto answer = [&](SignalListener& who, const char* name, std::function<void()> then = {}) {
        who.on(1, [&, name, then] {
            heard += name;
            if (then) then();
        });
    };
    answer(a, "a", [&] {
        a.stopListening();
        answer(late, "l");
    });
    answer(b, "b", [&] { answer(b, "B"); });
    answer(c, "c", [&] { b.stopListening(); });
    bus.emit(1);
    EXPECT_EQ(takeHeard(), "abc");
    bus.emit(1);
    EXPECT_EQ(takeHeard(), "cl");
    answer(b, "b");  // c will stop it before its turn
    answer(a, "a");
    bus.emit(1);
    EXPECT_EQ(takeHeard(), "cla");
}

TEST_F(SignalBusTest, KeepsNumbersAndTextsApartAndPassesExceptionsOn) {
    note(1);
    note("1");
    bus.emit("1");
    EXPECT_EQ(takeHeard(), "1 ");
    EXPECT_EQ(bus.getSignalsByKey(1).size(), 1u);

    listener.on(2, [] { throw std::runtime_error("broken"); });
    EXPECT_THROW(bus.emit(2), std::runtime_error);
}

TEST_F(SignalBusTest, HoldsSignalsWithoutAValueUntilABurstOfEventsIsOver) {
    for (SignalKey key : {30004, 30006, 2951, 2952, 5000}) note(key);
    receive<BagUpdate>();
    for (int signal : {30006, 30004, 30006}) EXPECT_TRUE(bus.emit(signal));
    bus.emit(30004, 1);
    receive<BagUpdate>();
    EXPECT_EQ(takeHeard(), "2951 30004 2951 ");
    receive<ItemUpdate>();
    EXPECT_EQ(takeHeard(), "30006 30004 2952 ");
    bus.emit(30006);
    receive<ChatMessage>();
    bus.emit(30004);
    EXPECT_EQ(takeHeard(), "30006 5000 30004 ");

    session = {.receiving = true};
    receive<BagUpdate>();
    bus.emit(30006);
    takeHeard();
    EXPECT_EQ(ticksUntilHeard(), 0);
    session.receiving = false;
    EXPECT_EQ(ticksUntilHeard(), 1);
}

TEST_F(SignalBusTest, RefreshesHintsOnceTheBusIsQuiet) {
    note(g_signal_Hero_check_newinfo);
    listener.on(g_signal_FuncWarnRefresh, [this](const std::string* text) { heard += text ? *text : "one hint"; });

    bus.emit(g_signal_FuncWarnRefresh, 3);
    EXPECT_EQ(takeHeard(), "one hint");
    EXPECT_FALSE(bus.emit(g_signal_FuncWarnRefresh));
    EXPECT_FALSE(bus.emit(g_signal_Hero_check_newinfo));
    EXPECT_EQ(ticksUntilHeard(), 32);
    EXPECT_EQ(takeHeard(), "16020 forceRefresh");
    EXPECT_EQ(ticksUntilHeard(), 0);

    setRole(RoleProperty::LEVEL, 5, *before);
    bus.emit(g_signal_FuncWarnRefresh);
    session.isServerDataSyncDone = false;
    EXPECT_EQ(ticksUntilHeard(), 0);
    session.isServerDataSyncDone = true;
    EXPECT_EQ(ticksUntilHeard(), 1);
}

}  // namespace
