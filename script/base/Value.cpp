#include "base/Value.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <stdexcept>

#include "engine/platform/Log.h"

using Table = std::shared_ptr<Value::Map>;

template <class Kind>
static const Kind& read(const Value& value) {
    static const Kind none{};
    const auto* held = std::get_if<Kind>(&value.getHeld());
    return held ? *held : none;
}

Value::Value(List list) {
    Map members;
    members.reserve(list.size());
    for (Value& element : list) members.push_back({members.size() + 1, std::move(element)});
    *this = std::move(members);
}

Value::Value(Map map) : held(std::make_shared<Map>(std::move(map))) {
    std::erase_if(*std::get<Table>(held), [](const Member& member) { return member.value.isNull(); });
}

const Value* Value::find(const Value& key) const {
    const Table& table = read<Table>(*this);
    if (!table) return nullptr;
    const Map& members = *table;
    const auto place = static_cast<size_t>(read<int64_t>(key)) - 1;  // in a list
    if (place < members.size() && members[place].key == key) return &members[place].value;
    const auto member = std::ranges::find(members, key, &Member::key);
    return member == members.end() ? nullptr : &member->value;
}

Value Value::operator[](const Value& key) const {
    const Value* value = find(key);
    if (!value && std::holds_alternative<int64_t>(key.held)) value = find(key.toText());
    return value ? *value : Value();
}

Value::Pairs Value::pairs() const {
    static const Table none = std::make_shared<Map>();
    return Pairs(isTable() ? read<Table>(*this) : none);
}

Value::Pairs Value::sequencePairs() const {
    const auto sequence = std::make_shared<Map>();
    for (int64_t place = 1; const Value* element = find(place); ++place) sequence->push_back({place, *element});
    return Pairs(sequence);
}

bool Value::toBool() const { return read<bool>(*this); }

int64_t Value::toInt() const {
    if (const auto* text = std::get_if<std::string>(&held)) return std::strtoll(text->c_str(), nullptr, 10);
    if (const auto* real = std::get_if<double>(&held)) return std::llround(std::trunc(*real));
    return read<int64_t>(*this);
}

double Value::toDouble() const {
    if (const auto* text = std::get_if<std::string>(&held)) return std::strtod(text->c_str(), nullptr);
    if (const auto* real = std::get_if<double>(&held)) return *real;
    return static_cast<double>(read<int64_t>(*this));
}

std::string Value::toText() const {
    if (const auto* whole = std::get_if<int64_t>(&held)) return std::to_string(*whole);
    if (const auto* real = std::get_if<double>(&held)) return formatText("%s", {*real});
    return read<std::string>(*this);
}

void Value::set(const Value& key, Value value) {
    if (isNull()) *this = Map{};
    if (!isTable()) throw std::logic_error("\"" + key.toText() + "\" is set on a value that is no table");
    Table& table = std::get<Table>(held);
    if (table.use_count() > 1) table = std::make_shared<Map>(*table);  // the copies stay as they are
    const auto member = std::ranges::find(*table, key, &Member::key);
    if (value.isNull()) {
        if (member != table->end()) table->erase(member);
    } else if (member != table->end()) {
        member->value = std::move(value);
    } else {
        table->push_back({key, std::move(value)});
    }
}
