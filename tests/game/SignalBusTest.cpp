/*
 * Checks how the bus delivers signals: to whom, in which order, and which of them wait for a burst
 * of events or a tick to end. The fixture puts its own Framework in place of l_framework, so
 * emit() and the listeners meet on that bus, and restores the earlier one afterwards. Handlers
 * append to heard, and takeHeard() reads and empties it, so a check covers what came since the
 * last one.
 */
#include <gtest/gtest.h>

#include <stdexcept>

#include "Player.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "engine/scene/Director.h"
#include "mvc/framework/Framework.h"
#include "mvc/framework/SignalListener.h"
#include "network/Layout.h"
#include "network/Session.h"
#include "profile/HeroDots.h"
#include "tests/ErrorLog.h"

namespace {

// moved is the number 1 and spoken the text "1". Both read the same as text, so a bus that
// compared them that way would mix them up.
constexpr Signal<> moved{1}, alsoMoved{2}, spoken{"1"};
constexpr Signal<BagItem> found{3};
constexpr Signal<int> counted{"counted"};

class SignalBusTest : public testing::Test, protected ErrorLog {
protected:
    SignalBusTest() {
        l_framework = nullptr;
        l_framework = &bus;
        session = {Session::inGame};
        setRole(RoleProperty::LEVEL, 30, *before);
    }
    ~SignalBusTest() override {
        // Has to happen while l_framework still points to the bus on which the listener is
        // registered.
        listener.stopListening();
        l_framework = before;
    }

    void note(SignalKey key) {
        listener.on({key}, [this, key] { heard += key.toText() + " "; });
    }
    std::string takeHeard() { return std::exchange(heard, {}); }
    template <class Record>
    void receive(Event<Record> event) {
        Record record;
        // The record lives on the stack, so its deleter does nothing. A listener must not keep the
        // pointer beyond this call.
        bus.emit(EventRecord{event, Record::messageName, &typeMark<Record>, {&record, [](void*) {}}, Record::layout.marks});
    }
    // Returns the number of ticks of a thirtieth of a second, or 0 if 99 of them bring nothing.
    // Whatever is already in heard counts at the first tick, so it has to be taken out before.
    int ticksUntilHeard() {
        for (int ticks = 1; ticks < 100; ++ticks) {
            ui::director().scheduler.advance(1 / 30.f);
            if (!heard.empty()) return ticks;
        }
        return 0;
    }

    // Declared before bus and so initialised first: l_framework is already null while bus is being
    // built.
    Framework* before = std::exchange(l_framework, nullptr);
    Framework bus;
    SignalListener listener;
    std::string heard;
};

TEST_F(SignalBusTest, BringsARecordOnlyToThoseWhoListenForIt) {
    listener.on(found, [&](auto& item) { heard += std::to_string(item.templateId); });
    listener.on(found, [&] { heard += "!"; });
    // The number is that of found but the record type differs, so this handler must stay silent.
    listener.on(Signal<int>{3}, [&](int) { heard += "another record under the same number"; });
    emit(found, {.templateId = 7});
    EXPECT_EQ(takeHeard(), "7!");

    // Who names the type of a server event may change it for those who come after him.
    listener.on(GC_BAG_UPDATE, [](GCBagUpdateMessage& bag) { bag.capacity = 5; });
    listener.on(GC_BAG_UPDATE, [&](auto& bag) { heard += std::to_string(bag.capacity); });
    receive(GC_BAG_UPDATE);
    EXPECT_EQ(takeHeard(), "5");
}

TEST_F(SignalBusTest, CallsEachListenerOnceOldestFirstWhateverComesAndGoesMeanwhile) {
    SignalListener a, b, c, late;
    const auto answer = [&](SignalListener& who, const char* name, std::function<void()> then = {}) {
        who.on(moved, [&, name, then] {
            heard += name;
            if (then) then();
        });
    };
    answer(a, "a", [&] {
        a.stopListening();
        answer(late, "l");
    });
    answer(b, "b");
    answer(c, "c", [&] { b.stopListening(); });
    // a leaves and late joins during this very signal, yet late waits for the next one. c stops b
    // only after b has had its turn.
    emit(moved);
    EXPECT_EQ(takeHeard(), "abc");
    emit(moved);
    EXPECT_EQ(takeHeard(), "cl");
    answer(b, "b");  // c will stop it before its turn
    answer(a, "a");
    // The order is now c, late, b, a. c removes b before its turn comes, and the bus must skip it
    // without losing a.
    emit(moved);
    EXPECT_EQ(takeHeard(), "cla");
}

TEST_F(SignalBusTest, WhoListensTwiceInOneLineOfCodeHearsOfIt) {
    // Both rounds register from the same line. The error is logged, and the second handler
    // replaces the first.
    for (const int number : {1, 2}) listener.on(moved, [this, number] { heard += std::to_string(number); });
    EXPECT_NE(errors.find("listens twice for 1"), std::string::npos) << errors;
    emit(moved);
    EXPECT_EQ(takeHeard(), "2");
}

TEST_F(SignalBusTest, KeepsNumbersAndTextsApartAndPassesExceptionsOn) {
    note(moved);
    note(spoken);
    emit(spoken);
    EXPECT_EQ(takeHeard(), "1 ");
    EXPECT_EQ(bus.getSignalsByKey(moved).size(), 1u);

    listener.on(alsoMoved, [] { throw std::runtime_error("broken"); });
    EXPECT_THROW(emit(alsoMoved), std::runtime_error);
}

TEST_F(SignalBusTest, HoldsSignalsThatBringNothingUntilABurstOfEventsIsOver) {
    for (const SignalKey& key :
         {SignalKey(moved), SignalKey(alsoMoved), SignalKey(GC_BAG_UPDATE), SignalKey(GC_ITEM_UPDATE), SignalKey(GC_TAKE_OFF_EQUIP)})
        note(key);
    listener.on(counted, [this](int number) { heard += "counted" + std::to_string(number) + " "; });
    receive(GC_BAG_UPDATE);
    // After the bag event these are held, though emit() returns true. alsoMoved is emitted twice
    // but will be heard once, at the place of its first call.
    for (const auto signal : {alsoMoved, moved, alsoMoved}) EXPECT_TRUE(emit(signal));
    // Without a value the signal is held and later brings 0. With the 4 it carries something and
    // goes out at once.
    emit(counted);
    emit(counted, 4);
    receive(GC_BAG_UPDATE);
    EXPECT_EQ(takeHeard(), "2951 counted4 2951 ");
    // A different event ends the burst, and what was held goes out before it: 2, 1, counted0, then
    // 2952.
    receive(GC_ITEM_UPDATE);
    EXPECT_EQ(takeHeard(), "2 1 counted0 2952 ");
    emit(moved);
    receive(GC_TAKE_OFF_EQUIP);
    // The event just received starts no burst, so this signal is heard straight away.
    emit(alsoMoved);
    EXPECT_EQ(takeHeard(), "1 " + std::to_string(GC_TAKE_OFF_EQUIP) + " 2 ");

    session = {.receiving = true};
    receive(GC_BAG_UPDATE);
    emit(moved);
    takeHeard();
    // While the session is still receiving, ticks do not release the signal; once it has finished,
    // the first one does.
    EXPECT_EQ(ticksUntilHeard(), 0);
    session.receiving = false;
    EXPECT_EQ(ticksUntilHeard(), 1);
}

TEST_F(SignalBusTest, RefreshesHintsOnceTheBusIsQuiet) {
    note(g_signal_Hero_check_newinfo);
    listener.on(g_signal_FuncWarnRefresh, [this](kHomeFuncWarnType kind) { heard += std::to_string(static_cast<int>(kind)); });

    emit(g_signal_FuncWarnRefresh, kHomeFuncWarnType::kActivity);
    EXPECT_EQ(takeHeard(), "11");
    EXPECT_FALSE(emit(g_signal_FuncWarnRefresh));
    EXPECT_FALSE(emit(g_signal_Hero_check_newinfo));
    // At 30 ticks a second this is just over one second. Both hints come in the same tick, the
    // refresh with 0 as its kind, and do not repeat.
    EXPECT_EQ(ticksUntilHeard(), 32);
    EXPECT_EQ(takeHeard(), "16020 0");
    EXPECT_EQ(ticksUntilHeard(), 0);

    setRole(RoleProperty::LEVEL, 5, *before);
    emit(g_signal_FuncWarnRefresh);
    // Outside the game the hint is held, not dropped. The delay has long passed by the time the
    // session is back, so one tick is enough.
    session.state = Session::entering;
    EXPECT_EQ(ticksUntilHeard(), 0);
    session.state = Session::inGame;
    EXPECT_EQ(ticksUntilHeard(), 1);
}

}  // namespace
