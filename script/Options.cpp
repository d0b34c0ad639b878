/*
 * Turns the command line into an Options record, driven by one table: a row of `known` gives an
 * option's name, the form of its value, its help text and the function that reads the value.
 * readOptions walks the arguments, finds the row and calls its reader, which writes straight into
 * the caller's Options or, for --switch, hands the value to setSwitch. The first error ends the
 * walk, and whatever was read before it stays in place. helpText prints the same table.
 */
#include "Options.h"

#include <algorithm>
#include <cctype>
#include <charconv>
#include <map>
#include <numeric>
#include <ranges>
#include <utility>

#include "base/ServerSwitches.h"
#include "base/util/StringUtil.h"
#include "console/ldebug.h"
#include "engine/platform/Log.h"
#include "mvc/instance/ModuleConfig.h"

// The whole text must be a number from 1 to `most`: "80x", "0" and an empty text all fail. A
// number above `most`, such as 70000 for a port, has already been stored in `number` when false
// comes back.
static bool readNumber(std::string_view text, int most, int& number) {
    const char* end = text.data() + text.size();
    const auto [read, error] = std::from_chars(text.data(), end, number);
    return error == std::errc() && read == end && number > 0 && number <= most;
}

// Splits at the last mark: an address of version 6 has colons of its own.
static bool split(std::string_view text, char mark, std::string_view& before, std::string_view& after) {
    const size_t at = text.rfind(mark);
    // A mark in first place would leave nothing before it. What follows may be empty, as in
    // "host:", and is left to readNumber to refuse.
    if (at == std::string_view::npos || at == 0) return false;
    before = text.substr(0, at);
    after = text.substr(at + 1);
    return true;
}

static bool readSize(Options& options, const std::string& value) {
    std::string_view width, height;
    return split(value, 'x', width, height) && readNumber(width, 16384, options.width) && readNumber(height, 16384, options.height);
}

static bool readServer(Options& options, const std::string& value) {
    std::string_view host, port;
    if (!split(value, ':', host, port) || !readNumber(port, 65535, options.port)) return false;
    // "[::1]:8080" arrives here as "[::1]" and is kept as "::1". The host has at least one
    // character, since split refuses a mark in first place, so front() and back() are allowed.
    if (host.front() == '[' && host.back() == ']') host = host.substr(1, host.size() - 2);
    options.host = host;
    return !host.empty();
}

static bool readShot(Options& options, const std::string& value) {
    options.shot = value;
    return value.size() > 4 && value.ends_with(".png");
}

static bool readModules(Options& options, const std::string& value) {
    if (value != "all") {
        options.open = StringUtil::split(value, ',');
    } else {
        // The table ends at a row without a name. "all" adds to the modules of an earlier --open,
        // while a list replaces them.
        for (const ModuleRow* row = moduleConfigAuto; row->name; ++row)
            if (!row->isCell) options.open.push_back(row->name);
    }
    return !options.open.empty() && std::ranges::all_of(options.open, findModule);
}

static bool readSwitch(Options&, const std::string& value) {
    const size_t equals = value.find('=');
    return equals != value.npos && setSwitch(value.substr(0, equals), value.substr(equals + 1));
}

static bool readConsole(Options& options, const std::string& value) {
    options.console = ldebug::Options().port;
    return value.empty() || readNumber(value, 65535, options.console);
}

static std::string inSmallLetters(std::string text) {
    // tolower is undefined for negative values, which a plain char may have, hence unsigned char.
    std::ranges::transform(text, text.begin(), [](unsigned char c) { return std::tolower(c); });
    return text;
}

// How many letters have to be added, dropped or changed to make one word of the other.
static size_t distance(std::string_view one, std::string_view other) {
    // After each letter of `one`, row[j] is the distance from the part read so far to the first j
    // letters of `other`. One row is enough because `before` keeps the value that was just
    // overwritten, the diagonal one. For "cat" and "cut" the row goes from 0 1 2 3 through 1 0 1 2
    // and 2 1 1 2 to 3 2 2 1, so the distance is 1.
    std::vector<size_t> row(other.size() + 1);
    std::iota(row.begin(), row.end(), 0);
    for (size_t i = 0; i < one.size(); ++i) {
        size_t before = std::exchange(row[0], i + 1);
        for (size_t j = 0; j < other.size(); ++j)
            before = std::exchange(row[j + 1], std::min({row[j] + 1, row[j + 1] + 1, before + (one[i] != other[j])}));
    }
    return row.back();
}

// Those that the player may have meant, the likeliest first.
static std::string modulesLike(const std::string& names) {
    std::string wrong;
    for (const std::string& name : StringUtil::split(names, ','))
        if (!findModule(name)) wrong = inSmallLetters(name);
    std::multimap<size_t, std::string> near;
    for (const ModuleRow* row = moduleConfigAuto; row->name && wrong.size() > 1; ++row) {
        const std::string name = inSmallLetters(row->name);
        const size_t letters = distance(wrong, name);
        // The allowance grows with the word: at 8 letters 3 changes pass. A name that contains the
        // word passes at any distance. The map sorts by distance, so the nearest come first.
        if (!row->isCell && (letters <= 1 + wrong.size() / 4 || name.find(wrong) != name.npos)) near.emplace(letters, row->name);
    }
    std::string list;
    for (const auto& [letters, name] : near | std::views::take(8)) list += "\n  " + name;
    return list.empty() ? "" : "\nDid you mean one of these?" + list;
}

struct Option {
    const char *name, *value, *use;  // a value in brackets may be missing
    bool (*read)(Options&, const std::string& value);
    std::string (*hint)(const std::string& value) = nullptr;  // for a wrong value
};

static const Option known[] = {
    {"--open", "MODULE,...", "open these screens, or all", readModules, modulesLike},
    {"--shot", "FILE.png", "save a picture of each, on one sheet, and end", readShot},
    {"--size", "WxH", "size of the window in pixels", readSize},
    {"--server", "HOST:PORT", "game server to play on", readServer},
    {"--practice", "", "the server is the practice server", [](Options& o, const std::string&) { return o.practice = true; }},
    {"--veteran", "", "there, new roles have seen it all, as with --open", [](Options&, const std::string&) { return true; }},
    {"--account", "NAME", "be in the game at once, with this account",
     [](Options& o, const std::string& v) { return !(o.account = v).empty(); }},
    {"--agree", "", "you have read the terms and agree", [](Options& o, const std::string&) { return o.agree = true; }},
    {"--unseen", "", "play on without a display", [](Options& o, const std::string&) { return o.unseen = true; }},
    {"--switch", "NAME=VALUE", "as the operator sets it, such as GOLD_COST_CONFIRM=1", readSwitch},
    {"--messages", "", "show what the client and the server say", [](Options& o, const std::string&) { return o.messages = true; }},
    {"--console", "[PORT]", "let a developer in, who has the key", readConsole},
    {"--help", "", "this list", [](Options& o, const std::string&) { return o.help = true; }},
};

static const Option* findOption(std::string_view name) {
    for (const Option& option : known)
        if (option.name == name) return &option;
    return nullptr;
}

std::string readOptions(const std::vector<std::string>& arguments, Options& options) {
    for (size_t at = 0; at < arguments.size(); ++at) {
        const std::string& name = arguments[at];
        const Option* option = findOption(name);
        if (!option) return formatText("unknown option %s", {name});
        std::string value;
        // Whatever starts with "--" is taken for the next option, so "--console --agree" leaves
        // the console's value empty. An option without a value form doesn't use up an argument:
        // after "--agree x" the x is looked up as an option itself and refused.
        const bool isGiven = at + 1 < arguments.size() && !arguments[at + 1].starts_with("--");
        if (*option->value && isGiven) value = arguments[++at];
        if (*option->value && !isGiven && *option->value != '[') return formatText("%s needs %s", {name, option->value});
        if (!option->read(options, value))
            return formatText("%s needs %s, not \"%s\"", {name, option->value, value}) + (option->hint ? option->hint(value) : "");
    }
    return "";
}

std::string helpText() {
    std::string text = "./play [OPTION]...\n";
    for (const Option& option : known) text += formatText("  %-10s%-12s%s\n", {option.name, option.value, option.use});
    return text;
}
