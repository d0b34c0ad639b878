#pragma once

#include <concepts>
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

// A value whose kind shows only when the game runs: what a JSON text says, or what an observable table holds.
//
//     const Value extra = json2table(record.extraInfo);
//     showState(extra["state"].toInt());
//     for (const auto& [place, bonus] : extra["bonuses"].pairs()) showBonus(bonus["id"].toInt(), bonus["count"].toInt());
//
// Reading never fails. What is missing reads as null, and what is not of the kind asked for reads as 0, "", false or a table
// without entries. Numbers that come as texts read as numbers: servers and tables write them either way.
//
// The keys of a table are numbers and texts: 2 and "2" are different keys. A list is a table with the keys 1, 2, 3 and so on.
// A copy costs next to nothing, and stays as it is when the original changes.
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
    Value(List list);
    Value(Map map);

    Value operator[](const Value& key) const;   // a number also finds its digits: JSON knows no other keys than texts
    const Value* find(const Value& key) const;  // exactly this key; null when there is none, else valid until the next change
    class Pairs;
    Pairs pairs() const;          // the entries
    Pairs sequencePairs() const;  // those with the keys 1, 2, 3 and so on up to the first that is missing

    bool isNull() const { return held.index() == 0; }
    bool isTable() const { return std::holds_alternative<std::shared_ptr<Map>>(held); }
    bool toBool() const;
    int64_t toInt() const;
    double toDouble() const;
    std::string toText() const;

    // Puts a value under a key of a table; null takes the key away. Null itself becomes a table; on anything else it is an error.
    void set(const Value& key, Value value);

    friend bool operator==(const Value&, const Value&) = default;  // a table equals only its own copies

    using Held = std::variant<std::monostate, bool, int64_t, double, std::string, std::shared_ptr<Map>>;
    const Held& getHeld() const { return held; }  // for code that treats each kind in its own way

private:
    Held held;
};

struct Value::Member {
    Value key, value;
};

class Value::Pairs {
public:
    explicit Pairs(std::shared_ptr<const Map> m) : members(std::move(m)) {}
    auto begin() const { return members->begin(); }
    auto end() const { return members->end(); }
    size_t size() const { return members->size(); }
    bool empty() const { return members->empty(); }

private:
    std::shared_ptr<const Map> members;
};
