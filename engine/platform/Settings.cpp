#include "engine/platform/Settings.h"

#include <charconv>
#include <iomanip>
#include <sstream>

#include "engine/platform/Files.h"
#include "engine/platform/Log.h"

// One setting a line: "key" "value".
static bool readPairs(const std::string& text, std::map<std::string, std::string, std::less<>>& values) {
    std::istringstream in(text);
    std::string key, value;
    while (!(in >> std::ws).eof()) {
        if (in.peek() != '"' || !(in >> std::quoted(key) >> std::quoted(value))) return false;
        values[key] = value;
    }
    return true;
}

void Settings::open(const std::string& path) {
    file = path;
    values.clear();
    changed = false;
    Files::closeFolder(path);  // they tell who plays where, and what he has paid for
    if (!files().exists(path)) return;
    const auto text = files().read(path);
    if (!text || !readPairs(*text, values)) printError("%s is damaged: settings in it are lost", path);
}

void Settings::flush() {
    if (!changed || file.empty()) return;
    std::ostringstream out;
    for (const auto& [key, value] : values) out << std::quoted(key) << ' ' << std::quoted(value) << '\n';
    changed = !Files::write(file, out.str(), Files::Readers::user);
}

void Settings::set(std::string_view key, std::string value) {
    const auto old = values.find(key);
    if (old != values.end() && old->second == value) return;
    values.insert_or_assign(std::string(key), std::move(value));
    changed = true;
}

const std::string* Settings::find(std::string_view key) const {
    const auto found = values.find(key);
    return found == values.end() ? nullptr : &found->second;
}

long long Settings::integer(std::string_view key, long long standard) const {
    const std::string* value = find(key);
    long long number = 0;
    if (!value) return standard;
    const char* end = value->data() + value->size();
    const auto [read, error] = std::from_chars(value->data(), end, number);
    return error == std::errc() && read == end ? number : standard;
}

void Settings::add(std::string_view key, long long amount) {
    long long sum = 0;
    setInteger(key, __builtin_add_overflow(integer(key), amount, &sum) ? amount : sum);
}

bool Settings::boolean(std::string_view key, bool standard) const {
    const std::string* value = find(key);
    return value ? *value == "true" : standard;
}

std::string Settings::text(std::string_view key, std::string_view standard) const {
    const std::string* value = find(key);
    return value ? *value : std::string(standard);
}

Settings& settings() {
    static Settings instance;
    return instance;
}
