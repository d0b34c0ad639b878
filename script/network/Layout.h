#pragma once

#include <cstddef>
#include <cstdint>
#include <span>
#include <vector>

#include "base/TypeMark.h"
#include "network/EventRecord.h"
#include "network/Message.h"

class ByteArray;

enum class Wire : uint8_t { Byte, Bool, Short, Int, Long, Float, Double, String, Record };  // how a value travels: see ByteArray
enum class Holder : uint8_t { Value, Required, List };  // what the struct has: the value, a RequestNumber, a std::vector

struct Layout;
struct Field {
    const char* name;
    size_t offset;  // in the struct
    Wire wire;
    Holder holder = Holder::Value;
    const Layout* record = nullptr;  // for Wire::Record
};

// What the build says of each record in the message files, so that one piece of code reads, writes and converts them all.
struct Layout {
    std::span<const Field> fields;  // as they travel
    size_t leastBytes;              // that it takes to travel, with all texts and lists empty
    size_t size;                    // of the struct

    // A std::vector of such records: the bytes that it holds, after giving it another size if there is one.
    std::span<std::byte> (*list)(void* vector, const size_t* newSize) = nullptr;
    void (*read)(ByteWindow& in, void* record) = nullptr;  // faster than the way of all, for records that come by the thousand
};

struct RequestLayout : Layout {
    int messageType;
    const char* messageName;
    RequestMarks marks;
};

struct EventLayout : Layout {
    int messageType;
    const char* messageName;
    void* (*create)();
    void (*destroy)(void* event);
    const void* type;  // a typeMark
    EventMarks marks;
};
extern const std::span<const EventLayout* const> eventLayouts;  // by their numbers

// Reads a record. What the bytes don't hold keeps its default, and a list ends where they end, whatever its count says: so none make it
// take more than a small multiple of their own size.
void readRecord(ByteWindow& in, const Layout& layout, void* record);
// Throws when a number is missing, or something is too long to travel.
void writeRecord(ByteArray& out, const Layout& layout, const void* record);
Value toValue(const Layout& layout, ByteWindow bytes);  // of a request, which has no records beneath it
// The way back from a map. What it doesn't name stays as it is; a name that the record lacks throws.
void fillRecord(const Layout& layout, void* record, const Value& map);

// The build makes the layouts with these.

template <class Record>
constexpr Layout makeLayout(std::span<const Field> fields, size_t leastBytes, void (*read)(ByteWindow& in, void* record) = nullptr) {
    const auto list = [](void* vector, const size_t* newSize) {
        auto& records = *static_cast<std::vector<Record>*>(vector);
        if (newSize) records.resize(*newSize);
        return std::as_writable_bytes(std::span(records));
    };
    return {fields, leastBytes, sizeof(Record), list, read};
}

template <class Request>
constexpr RequestLayout makeRequestLayout(std::span<const Field> fields, size_t leastBytes, RequestMarks marks = {}) {
    return {{fields, leastBytes, sizeof(Request)}, Request::messageType, Request::messageName, marks};
}

template <class Event>
constexpr EventLayout makeEventLayout(std::span<const Field> fields, size_t leastBytes, EventMarks marks = {}) {
    const auto create = []() -> void* { return new Event; };
    const auto destroy = [](void* event) { delete static_cast<Event*>(event); };
    return {{fields, leastBytes, sizeof(Event)}, Event::messageType, Event::messageName, create, destroy, &typeMark<Event>, marks};
}
