#include "engine/platform/Settings.h"

#include <cctype>
#include <charconv>
#include <filesystem>
#include <iomanip>
#include <limits>
#include <sstream>

#include "engine/platform/Files.h"
#include "engine/platform/Log.h"

namespace fs = std::filesystem;

// One setting a line: "key" "value". A line that can't be read is left out, and the file is damaged.
static bool readPairs(const std::string& text, SettingValues& values) {
    std::istringstream in(text);
    std::string key, value;
    bool isWhole = true;
    while (!(in >> std::ws).eof()) {
        const auto start = in.tellg();
        if (in.peek() == '"' && in >> std::quoted(key) >> std::quoted(value) && (in.peek() == EOF || std::isspace(in.peek()))) {
            values[key] = value;
            continue;
        }
        isWhole = false;
        in.clear();
        in.seekg(start);
        in.ignore(std::numeric_limits<std::streamsize>::max(), '\n');
    }
    return isWhole;
}

static bool readFile(const std::string& path, SettingValues& values) {
    if (!files().exists(path)) return true;
    const auto text = files().read(path);
    return text && readPairs(*text, values);
}

// A damaged file may still tell what the player has paid for. It also keeps its own name until the new one is whole, where that can be.
static bool setAside(const std::string& path) {
    std::error_code failed;
    std::string kept = path + ".damaged";
    for (int next = 2; fs::exists(kept, failed); ++next) {
        if (fs::equivalent(path, kept, failed)) return true;  // the new one couldn't be written the last time
        kept = path + ".damaged" + std::to_string(next);
    }
    fs::create_hard_link(path, kept, failed);
    if (failed) fs::rename(path, kept, failed);
    if (failed) printError("cannot write %s", kept);
    return !failed;
}

void Settings::open(const std::string& path) {
    file = path;
    values.clear();
    changed.clear();
    Files::closeFolder(path);  // they tell who plays where, and what he has paid for
    if (!readFile(path, values)) printError("%s is damaged: settings in it are lost", path);
}

// Only what was changed here is written anew: another window of the game may have changed the rest.
void Settings::flush() {
    if (changed.empty() || file.empty()) return;
    SettingValues all;
    if (!readFile(file, all) && !setAside(file)) return;
    for (const auto& [key, value] : values)
        if (changed.contains(key) || !all.contains(key)) all[key] = value;
    std::ostringstream out;
    for (const auto& [key, value] : all) out << std::quoted(key) << ' ' << std::quoted(value) << '\n';
    if (Files::write(file, out.str(), Files::Readers::user)) changed.clear();
}

void Settings::set(std::string_view key, std::string value) {
    const auto old = values.find(key);
    if (old != values.end() && old->second == value) return;
    values.insert_or_assign(std::string(key), std::move(value));
    changed.emplace(key);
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
