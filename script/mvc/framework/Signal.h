#pragma once

#include <type_traits>

// A signal that the client raises itself: its key, a number or a text, and the record that it brings, or none. It stands beside its
// record, in the header of who raises it:
//
//     inline constexpr Signal<EquipSlotChange> g_signal_equip_putoff{22002};
//     inline constexpr Signal<> g_signal_SHOW_FOOD_RANK{"SHOW_FOOD_RANK"};
//
//     emit(g_signal_equip_putoff, {column, position, uuid});
//     on(g_signal_equip_putoff, [this](auto& change) { ... });
//     on({GC_BAG_UPDATE, g_signal_reName}, [this] { ... });  // several at once bring nothing
//
// A signal brings its record always or never. A number may be left out, which means 0 and counts as nothing.
template <class... Record>
struct Signal {
    static_assert(sizeof...(Record) <= 1, "a signal brings one record");
    constexpr explicit Signal(int n) : number(n) {}
    constexpr explicit Signal(const char* t) : text(t) {}
    int number = 0;
    const char* text = "";
};

template <class Lambda, class Record>
inline constexpr bool hears = std::disjunction_v<std::is_invocable<Lambda&>, std::is_invocable<Lambda&, Record&>, std::is_invocable<Lambda&, Record*>>;
