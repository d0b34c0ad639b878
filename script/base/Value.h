#pragma once

#include <concepts>
#include <cstdint>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

// A value whose kind shows only when the game runs: what a JSON text says, or what an observable table holds.
//
// Reading never fails. What is missing reads as null, and what is not of the kind asked for reads as 0, "", false or
// an empty list. Numbers that come as texts read as numbers: servers and tables write them either way.
// A number used as a key is its digits: value[45] and value["45"] are the same. A list's elements count from 0.
class Value {
public:
    struct Member;
    using List = std::vector<Value>;
    using Map = std::vector<Member>;  // in the order in which the members came

    Value() = default;  // null
    Value(std::same_as<bool> auto b) : held(b) {}
    template <std::integral Number>
    requires(!std::same_as<Number, bool>) Value(Number number) : held(static_cast<int64_t>(number)) {}
    Value(std::floating_point auto number) : held(static_cast<double>(number)) {}
    Value(std::string text) : held(std::move(text)) {}
    Value(std::string_view text) : held(std::string(text)) {}
    Value(const char* text) : held(std::string(text)) {}
    Value(List list) : held(std::move(list)) {}
    Value(Map map) : held(std::move(map)) {}

    const Value& operator[](std::string_view key) const;
    const Value& operator[](std::integral auto key) const { return (*this)[std::string_view(std::to_string(key))]; }
    const List& list() const;
    const Map& map() const;

    bool isNull() const { return held.index() == 0; }
    bool isTable() const { return std::holds_alternative<List>(held) || std::holds_alternative<Map>(held); }
    bool toBool() const;
    int64_t toInt() const;
    double toDouble() const;
    std::string toText() const;

    // Puts a value under a key of a map and returns what stood there; null takes the key away. Null itself becomes a map;
    // on anything else it is an error (a list is set whole).
    Value set(std::string_view key, Value value);

    friend bool operator==(const Value&, const Value&) = default;

    using Held = std::variant<std::monostate, bool, int64_t, double, std::string, List, Map>;
    const Held& getHeld() const { return held; }  // for code that treats each kind in its own way

private:
    Held held;
};

struct Value::Member {
    std::string key;
    Value value;
    friend bool operator==(const Member&, const Member&) = default;
};
