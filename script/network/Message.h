#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <type_traits>
#include <vector>

struct EventLayout;
struct Layout;
struct RequestLayout;
class Value;

// What the build makes of the message files. Those of messages/guild.msg, say, are had from "network/guild.h":
//
//     on(GC_PING, [this](auto& ping) { ... });  // hears an event
//     send(CG_PING{now});                       // sends a request
//
// Every record ends with `extraInfo`, a text for whatever its fields don't say, mostly JSON.

// The name of an event: its number, and the record that it brings.
template <class R>
struct Event {
    using Record = R;
    constexpr operator int() const { return Record::messageType; }
};

// A number in a request. It has to be set, or the request isn't sent.
struct RequestNumber : std::optional<int64_t> {
    RequestNumber() = default;
    RequestNumber(std::optional<int64_t> n) : optional(n) {}
    template <class Number>
    requires(std::is_arithmetic_v<Number> || std::is_enum_v<Number>) RequestNumber(Number n) : optional(static_cast<int64_t>(n)) {}
};

struct RequestMarks {
    bool quiet = false;   // the player goes on playing while the server answers
    bool secret = false;  // no log may show it
};

// Any request, written and ready to go.
class RequestRecord {
public:
    template <class Request>
    requires std::is_same_v<decltype(Request::layout), const RequestLayout> RequestRecord(const Request& request)
        : RequestRecord(Request::layout, &request) {}

    int messageType;
    const char* messageName;
    RequestMarks marks;
    std::string fields;    // as they travel
    bool complete = true;  // false: it can't be sent, and that has been reported
    Value toValue() const;

private:
    RequestRecord(const RequestLayout& layout, const void* request);
    const RequestLayout* layout;
};

// A record as a map, for a store that keeps it in an observable table.
Value toValue(const Layout& layout, const void* record);
template <class Record>
auto toValue(const Record& record) {
    return toValue(Record::layout, &record);
}
