#pragma once

#include <string>

#include "base/Signal.h"
#include "base/TypeMark.h"
#include "engine/scene/Name.h"
#include "network/EventRecord.h"
#include "network/Message.h"

// A signal or an event of the server, with the type of its record: whoever listens for a key hears nothing that brings another record.
class SignalKey {
public:
    SignalKey() = default;
    SignalKey(Signal<> signal) : number(signal.number), text(signal.text) {}
    template <class Record>
    SignalKey(Signal<Record> signal) : number(signal.number), text(signal.text), record(&typeMark<Record>) {}
    template <class Record>
    SignalKey(Event<Record> event) : number(event), record(&typeMark<Record>) {}
    SignalKey(const EventRecord& event) : SignalKey(event.messageType, event.type) {}
    SignalKey(int event, const void* type) : number(event), record(type) {}

    bool empty() const { return *this == SignalKey(); }
    std::string toText() const { return text.empty() ? std::to_string(number) : text.text(); }
    friend bool operator==(const SignalKey&, const SignalKey&) = default;

    struct Hash {
        size_t operator()(const SignalKey& key) const { return key.number ^ reinterpret_cast<size_t>(&key.text.text()); }
    };

private:
    int number = 0;
    ui::Name text;
    const void* record = nullptr;
};
