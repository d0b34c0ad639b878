#pragma once

#include <type_traits>

#include "mvc/framework/SignalKey.h"

// Raises a signal that brings a record, as in Signal.h.
namespace signals {
template <class Record>
inline constexpr bool mayBeNothing = std::is_arithmetic_v<Record> || std::is_enum_v<Record>;
template <class Record>
inline constexpr Record nothing{};
bool raise(const SignalKey& key, const void* record, bool isNothing);
}  // namespace signals

template <class Record>
bool emit(Signal<Record> signal, const std::type_identity_t<Record>& record) {
    if constexpr (signals::mayBeNothing<Record>)
        if (record == signals::nothing<Record>) return signals::raise(signal, &signals::nothing<Record>, true);
    return signals::raise(signal, &record, false);
}

template <class Record>
bool emit(Signal<Record> signal) {
    static_assert(signals::mayBeNothing<Record>, "this signal brings a record");
    return emit(signal, Record());
}

template <class Value>
bool emit(Signal<> signal, const Value& value) = delete;  // it brings nothing
