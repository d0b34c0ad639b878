#include "base/Value.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <cstdlib>
#include <stdexcept>

#include "engine/platform/Log.h"

template <class Kind>
static const Kind& read(const Value& value) {
    static const Kind none{};
    const auto* held = std::get_if<Kind>(&value.getHeld());
    return held ? *held : none;
}

const Value::List& Value::list() const { return read<List>(*this); }
const Value::Map& Value::map() const { return read<Map>(*this); }

const Value& Value::operator[](std::string_view key) const {
    static const Value null;
    const List& elements = list();
    size_t index = elements.size();
    std::from_chars(key.data(), key.data() + key.size(), index);
    if (index < elements.size()) return elements[index];
    const auto member = std::ranges::find(map(), key, &Member::key);
    return member == map().end() ? null : member->value;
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

Value Value::set(std::string_view key, Value value) {
    if (isNull()) held = Map{};
    auto* members = std::get_if<Map>(&held);
    if (!members) throw std::logic_error("\"" + std::string(key) + "\" is set on a value that is no map");
    const auto member = std::ranges::find(*members, key, &Member::key);
    if (member == members->end()) {
        if (!value.isNull()) members->push_back({std::string(key), std::move(value)});
        return {};
    }
    std::swap(member->value, value);
    if (member->value.isNull()) members->erase(member);
    return value;
}
