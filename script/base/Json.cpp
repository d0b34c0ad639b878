/*
 * Converts JSON text to Value and back, with nlohmann's ordered_json in between, which keeps
 * members in the order they were added. read and write each walk the tree recursively. json2table
 * lets parse errors through as exceptions, and json2tableOrNull turns them into a null Value.
 */
#include "base/Json.h"

#include <nlohmann/json.hpp>

using Json = nlohmann::ordered_json;

// Deeper than any record. What other players have written arrives here too, and must not use up the stack.
static constexpr int deepest = 200;

static Value read(const Json& json, int depth = 0) {
    // The outermost value has depth 0, so a value with 200 others around it still passes.
    if (depth > deepest) throw std::runtime_error("JSON text is nested too deeply");
    switch (json.type()) {
        case Json::value_t::boolean: return json.get<bool>();
        case Json::value_t::number_integer:
        case Json::value_t::number_unsigned: return json.get<int64_t>();
        case Json::value_t::number_float: return json.get<double>();
        case Json::value_t::string: return json.get<std::string>();
        case Json::value_t::array: {
            Value::List list;
            for (const Json& element : json) list.push_back(read(element, depth + 1));
            return list;
        }
        case Json::value_t::object: {
            Value::Map map;
            for (const auto& [key, member] : json.items()) map.push_back({key, read(member, depth + 1)});
            return map;
        }
        // JSON's null ends up here and becomes a null Value.
        default: return {};
    }
}

static Json write(const Value& value);

// A table without entries may be either: it is written as an object.
static Json writeTable(const Value& table) {
    // Only a table whose sequence covers all its entries becomes an array. One more entry under a
    // name makes it an object, with the number keys written as text.
    const auto elements = table.sequencePairs();
    const bool isList = !elements.empty() && elements.size() == table.pairs().size();
    Json json = isList ? Json::array() : Json::object();
    for (const auto& [key, member] : isList ? elements : table.pairs()) {
        if (isList)
            json.push_back(write(member));
        else
            json[key.toText()] = write(member);
    }
    return json;
}

static Json write(const Value& value) {
    return std::visit(
        [&](const auto& held) -> Json {
            using Held = std::remove_cvref_t<decltype(held)>;
            if constexpr (std::is_same_v<Held, std::monostate>)
                return nullptr;
            else if constexpr (std::is_same_v<Held, std::shared_ptr<Value::Map>>)
                return writeTable(value);
            else
                return held;
        },
        value.getHeld());
}

Value json2table(std::string_view text) { return read(Json::parse(text)); }

Value json2tableOrNull(std::string_view text) {
    if (text.empty()) return {};
    try {
        return json2table(text);
    } catch (const std::exception&) {
        return {};
    }
}

// -1 keeps the text on one line. With `replace`, bytes that aren't valid UTF-8 become the
// replacement character, where the default would throw.
std::string table2json(const Value& value) { return write(value).dump(-1, ' ', false, Json::error_handler_t::replace); }
