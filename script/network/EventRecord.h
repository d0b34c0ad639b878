#pragma once

#include <memory>
#include <optional>

class ByteWindow;

struct EventMarks {
    bool spare = false;   // another event has the number, too
    bool bursts = false;  // it comes again and again, as when a bag is filled
};

// Any event, from when it is read until its listeners have heard it.
struct EventRecord {
    int messageType;
    const char* messageName;
    const void* type;                               // the typeMark of the record
    std::unique_ptr<void, void (*)(void*)> record;  // a GCPingMessage, say
    EventMarks marks = {};
};

// Reads the fields of an event, which stand behind its type. Nothing: no event has this type. Of two with one type it is that whose
// fields end where the bytes end.
std::optional<EventRecord> readEvent(int messageType, ByteWindow fields);
