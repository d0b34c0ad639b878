/*
 * Turns one line of layout text into a LayoutItem. The line is a view that takeWord shortens from
 * the front, so the fixed parts have to be taken in their order before readWords treats the rest
 * as `word` or `word=value`. setWord finds each word in a table whose entries write one field,
 * most of them with a value through the small readers. Nothing here reports an error: an unknown
 * word is passed over, and a number that cannot be read keeps the value it had.
 */
#include "engine/layout/LayoutItem.h"

#include <algorithm>
#include <charconv>
#include <map>

namespace ui {

// Cuts off the text before the next blank, and the blank too: "2 text -" gives "2" and leaves
// "text -". Without a blank the whole rest is the word and the line ends up empty, which is what
// stops readWords. Two blanks in a row give an empty word.
static std::string_view takeWord(std::string_view& line) {
    const size_t end = std::min(line.find(' '), line.size());
    const std::string_view word = line.substr(0, end);
    line.remove_prefix(std::min(end + 1, line.size()));
    return word;
}

template <class Number>
static void readNumber(std::string_view text, Number& number) {
    // Stops at the first character that does not fit, so "12,5" gives 12 and readPair need not cut
    // off its first half. On failure the number stays untouched.
    std::from_chars(text.data(), text.data() + text.size(), number);
}

static Vec2 readPair(std::string_view text, char mark = ',') {
    Vec2 pair;
    readNumber(text, pair.x);
    const size_t second = text.find(mark);
    // One number counts for both: "scale=2" gives {2, 2}.
    if (second == text.npos) return {pair.x, pair.x};
    readNumber(text.substr(second + 1), pair.y);
    return pair;
}

static Size readSize(std::string_view text) {
    // "0x50" is 0 wide and 50 high, since from_chars knows no 0x prefix.
    const Vec2 size = readPair(text, 'x');
    return {size.x, size.y};
}

static Color readColor(std::string_view digits) {
    uint32_t n = 0;
    std::from_chars(digits.data(), digits.data() + digits.size(), n, 16);
    // The highest byte comes first, so "ff800040" gives {255, 128, 0, 64}. All eight digits are
    // needed: "ff8000" gives {0, 255, 128, 0}.
    return {uint8_t(n >> 24), uint8_t(n >> 16), uint8_t(n >> 8), uint8_t(n)};
}

static Vec2 readEdge(std::string_view letters) {
    const auto has = [&](char letter) { return letters.find(letter) != letters.npos; };
    // "rt" gives {1, 1} and "l" gives {-1, 0}; the order of the letters does not matter, and
    // opposite ones cancel out.
    return {static_cast<float>(has('r') - has('l')), static_cast<float>(has('t') - has('b'))};
}

static void setWord(LayoutItem& item, std::string_view word, std::string_view value) {
    using Set = void (*)(LayoutItem&, std::string_view);
    // Made at the first call and then shared. The words in the lower part set their flag by merely
    // being there, so "fill=0" sets it as well.
    static const std::map<std::string_view, Set> words = {
        {"at", [](LayoutItem& i, std::string_view v) { i.at = readPair(v); }},
        {"anchor", [](LayoutItem& i, std::string_view v) { i.anchor = readPair(v); }},
        {"around", [](LayoutItem& i, std::string_view v) { i.around = readPair(v); }},
        {"edge", [](LayoutItem& i, std::string_view v) { i.edge = readEdge(v); }},
        {"margin", [](LayoutItem& i, std::string_view v) { i.margin = readPair(v); }},
        {"scale", [](LayoutItem& i, std::string_view v) { i.scale = readPair(v); }},
        {"size", [](LayoutItem& i, std::string_view v) { i.size = readSize(v); }},
        {"content", [](LayoutItem& i, std::string_view v) { i.content = readSize(v); }},
        {"look", [](LayoutItem& i, std::string_view v) { i.look = v; }},
        {"align", [](LayoutItem& i, std::string_view v) { i.align = v.empty() ? '\0' : v[0]; }},
        {"color", [](LayoutItem& i, std::string_view v) { i.color = readColor(v); }},
        {"gap", [](LayoutItem& i, std::string_view v) { readNumber(v, i.gap); }},
        {"turn", [](LayoutItem& i, std::string_view v) { readNumber(v, i.turn); }},
        {"percent", [](LayoutItem& i, std::string_view v) { readNumber(v, i.percent); }},
        {"columns", [](LayoutItem& i, std::string_view v) { readNumber(v, i.columns); }},
        {"max", [](LayoutItem& i, std::string_view v) { readNumber(v, i.max); }},
        {"z", [](LayoutItem& i, std::string_view v) { readNumber(v, i.z); }},
        {"opacity", [](LayoutItem& i, std::string_view v) { readNumber(v, i.opacity); }},
        {"fill", [](LayoutItem& i, std::string_view) { i.fill = true; }},
        {"cover", [](LayoutItem& i, std::string_view) { i.cover = true; }},
        {"hidden", [](LayoutItem& i, std::string_view) { i.hidden = true; }},
        {"click", [](LayoutItem& i, std::string_view) { i.click = true; }},
        {"touch", [](LayoutItem& i, std::string_view) { i.touch = true; }},
        {"off", [](LayoutItem& i, std::string_view) { i.off = true; }},
        {"through", [](LayoutItem& i, std::string_view) { i.through = true; }},
        {"clip", [](LayoutItem& i, std::string_view) { i.clip = true; }},
        {"later", [](LayoutItem& i, std::string_view) { i.later = true; }},
        {"caption", [](LayoutItem& i, std::string_view) { i.caption = true; }},
        {"across", [](LayoutItem& i, std::string_view) { i.across = true; }},
        {"password", [](LayoutItem& i, std::string_view) { i.password = true; }},
        {"ticked", [](LayoutItem& i, std::string_view) { i.ticked = true; }},
    };
    if (const auto set = words.find(word); set != words.end()) set->second(item, value);
}

static void readWords(LayoutItem& item, std::string_view line) {
    while (!line.empty()) {
        const std::string_view word = takeWord(line);
        const size_t sign = std::min(word.find('='), word.size());
        // The second min keeps the start within the word, as substr throws beyond the end. "fill"
        // has no sign and gives "fill" with an empty value; "look=a=b" is split at the first sign
        // only.
        setWord(item, word.substr(0, sign), word.substr(std::min(sign + 1, word.size())));
    }
}

LayoutItem readRoot(std::string_view line) {
    LayoutItem item;
    item.kind = takeWord(line);
    readWords(item, line);
    return item;
}

LayoutItem readItem(std::string_view line) {
    LayoutItem item;
    readNumber(takeWord(line), item.depth);
    item.kind = takeWord(line);
    const std::string_view name = takeWord(line);
    // The "-" holds the name's place, or the first word after it would be taken for the name.
    if (name != "-") item.name = name;
    readWords(item, line);
    return item;
}

}  // namespace ui
