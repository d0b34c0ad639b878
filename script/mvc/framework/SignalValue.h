#pragma once

#include <string>
#include <string_view>
#include <type_traits>

#include "base/TypeMark.h"
#include "engine/scene/Name.h"
#include "mvc/framework/Signal.h"
#include "network/EventRecord.h"
#include "network/Message.h"

// What a signal is raised under: a number (a signal of model/signal/Signal.h, the type of a server event) or a text
// agreed between the two sides. 7 and "7" are different keys.
class SignalKey {
public:
    SignalKey(int n) : number(n) {}
    SignalKey(const char* t) : text(t) {}
    SignalKey(const std::string& t) : text(t) {}
    template <class Record>
    SignalKey(Event<Record> event) : number(event) {}
    template <class... Record>
    SignalKey(Signal<Record...> signal) : number(signal.number), text(signal.text) {}
    bool empty() const { return *this == SignalKey(0); }
    std::string toText() const { return text.empty() ? std::to_string(number) : text.text(); }
    friend bool operator==(const SignalKey&, const SignalKey&) = default;

    struct Hash {
        size_t operator()(const SignalKey& key) const { return key.number ^ reinterpret_cast<size_t>(&key.text.text()); }
    };

private:
    int number = 0;
    ui::Name text;
};

// What a signal brings: nothing, a number, a text or a record. Records are not copied: all listeners see the sender's own,
// and may change it if the sender may. So a value lives only as long as its signal.
class SignalValue {
public:
    SignalValue() = default;
    SignalValue(const SignalValue&) = delete;
    SignalValue(const EventRecord& e) : type(e.type), record(e.record.get()), event(true) {}

    template <class T>
        requires(!std::is_same_v<std::remove_cvref_t<T>, SignalValue> && !std::is_same_v<std::remove_cvref_t<T>, EventRecord>)
    SignalValue(T&& value) {
        using Value = std::remove_reference_t<T>;
        if constexpr (std::is_arithmetic_v<Value> || std::is_enum_v<Value>) {
            type = &typeMark<long long>;
            if constexpr (std::is_floating_point_v<Value>) real = value, fractional = true;
            else whole = static_cast<long long>(value);
        } else if constexpr (std::is_convertible_v<Value, std::string_view>) {
            type = &typeMark<const std::string>;
            text = std::string_view(value);
            record = &text;
        } else {
            static_assert(std::is_class_v<Value>, "a signal brings a number, a text or a record");
            type = &typeMark<Value>;
            record = &value;
            event = requires { value.messageType; };
        }
    }

    bool empty() const { return !type; }
    bool isServerEvent() const { return event; }

    // The value if it is of this type, else null. A number comes as whatever kind of number is asked for.
    template <class T>
    T* find() const {
        using Changeable = std::remove_const_t<T>;
        static_assert(!std::is_same_v<Changeable, char> && !std::is_same_v<Changeable, std::string_view>, "take a text as std::string");
        const bool same = type == &typeMark<T> || type == &typeMark<Changeable>;
        return same ? static_cast<T*>(const_cast<void*>(record)) : nullptr;
    }
    template <class Number>
    bool read(Number& n) const {
        if (type != &typeMark<long long>) return false;
        n = fractional ? static_cast<Number>(real) : static_cast<Number>(whole);
        return true;
    }

private:
    const void* type = nullptr;
    const void* record = nullptr;
    long long whole = 0;
    double real = 0;
    std::string text;
    bool fractional = false, event = false;
};
