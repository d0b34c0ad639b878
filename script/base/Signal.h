#pragma once

// A signal that the client raises itself: its key, which is a number or a text, and the record that it brings, if any. It stands in the
// header of who raises it, beside the record:
//
//     inline constexpr Signal<EquipSlotChange> g_signal_equip_putoff{22002};
//     inline constexpr Signal<> g_signal_SHOW_FOOD_RANK{"SHOW_FOOD_RANK"};
//
//     emit(g_signal_equip_putoff, {column, position, uuid});
//     on(g_signal_equip_putoff, [this](auto& change) { ... });
//     on({GC_BAG_UPDATE, g_signal_reName}, [this] { ... });  // several at once bring nothing
//
// A signal brings its record always or never. A number or an enumeration may be left out: 0 says that it is about nothing special.
template <class... Record>
struct Signal {
    static_assert(sizeof...(Record) <= 1, "a signal brings one record");
    constexpr Signal() = default;  // none, in a table of signals
    constexpr explicit Signal(int n) : number(n) {}
    constexpr explicit Signal(const char* t) : text(t) {}
    constexpr bool empty() const { return !number && !*text; }

    int number = 0;
    const char* text = "";
};

// Raises a signal, see SignalBus; mvc/framework/Emit.h has the form for those with a record. False: it was a request for hints, which come
// later.
bool emit(Signal<> signal);
