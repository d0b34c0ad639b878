/*
 * Writes durations, moments and numbers as text, and cuts, splits, measures and fills in strings.
 * Most functions go byte by byte, which suits UTF-8 as long as they look for ASCII marks: these
 * never occur inside a longer character. Where characters matter, string2Char reads their length
 * from the first byte, and getStrBitLen and GetShortName share widthAt. Nothing is kept between
 * calls.
 */
#include "base/util/StringUtil.h"

#include <algorithm>
#include <bit>
#include <cctype>
#include <cstdlib>

#include "base/Services.h"
#include "base/util/TimeUtil.h"
#include "brimvale/language/Lang.h"
#include "engine/platform/Log.h"

namespace StringUtil {

std::string formatDuration(long long seconds, bool withUnits, bool forceDays) {
    // A time that has run out shows as 0.
    seconds = std::max(seconds, 0LL);
    const long long days = seconds / 86400, hours = seconds / 3600 % 24, minutes = seconds / 60 % 60, rest = seconds % 60;
    // Comes first, so it holds for less than a day too, and withUnits has no say.
    if (forceDays) return l_lang->getText("StringUtil4", {days, hours, minutes});
    if (days > 0 && withUnits) return l_lang->getText("StringUtil1", {days, hours, minutes, rest});
    if (days > 0) return l_lang->getText("StringUtil0", {days, hours, minutes});
    // Without units 3661 reads "01:01:01", and 65 reads "01:05" on the next line.
    if (hours > 0) return formatText(withUnits ? l_lang->getText("StringUtil2") : "%02d:%02d:%02d", {hours, minutes, rest});
    return formatText(withUnits ? l_lang->getText("StringUtil3") : "%02d:%02d", {minutes, rest});
}

std::string formatTime(long long milliseconds) {
    const std::tm time = TimeUtil::localTime(milliseconds / 1000);
    char text[32];
    // strftime returns the length it wrote, which becomes the string's.
    return {text, std::strftime(text, sizeof text, "%m/%d/%y %H:%M:%S", &time)};
}

// Limits are exclusive, and millions begin only above 1e7: 10'000 stays whole, 2'500'000 reads
// "2500.0k" and 25'000'000 "25.0m".
std::string shortNumber(double number) {
    if (number > 1e9) return formatText("%.1fb", {number / 1e9});
    if (number > 1e7) return formatText("%.1fm", {number / 1e6});
    if (number > 1e4) return formatText("%.1fk", {number / 1e3});
    return formatText("%d", {number});
}

// Takes out blanks between words too: " a b " becomes "ab". Tabs and line ends stay.
std::string trim(std::string text) {
    std::erase(text, ' ');
    return text;
}

std::string clearEnterChar(std::string_view text) {
    constexpr const char* spaces = " \t\r\n\f\v";
    // In a text of spaces alone begin is its size, so the substr below has nothing left to take.
    const size_t begin = std::min(text.find_first_not_of(spaces), text.size());
    return std::string(text.substr(begin, text.find_last_not_of(spaces) + 1 - begin));
}

// Empty pieces count, except a last one that is empty or blank: "1,,2," gives "1", "" and "2".
std::vector<std::string> split(std::string_view text, char separator) {
    std::vector<std::string> pieces;
    for (size_t end; (end = text.find(separator)) != text.npos; text.remove_prefix(end + 1)) pieces.emplace_back(text.substr(0, end));
    if (text.find_first_not_of(' ') != text.npos) pieces.emplace_back(text);
    return pieces;
}

// A piece that isn't a number gives 0, an empty one too: "1,,2" becomes 1, 0, 2.
std::vector<int> numbers(std::string_view text) {
    std::vector<int> list;
    for (const auto& piece : split(text, ',')) list.push_back(std::atoi(piece.c_str()));
    return list;
}

// Gives what stands before the word, or the whole text without it. withFirst adds one byte,
// however long the word is.
std::string getInterceptString(std::string_view text, std::string_view word, bool withFirst) {
    const size_t at = text.find(word);
    return std::string(text.substr(0, at == text.npos ? at : at + withFirst));
}

// Brackets are dropped wherever they stand, and a "<" that is never closed swallows the rest.
std::string removeHtmlTag(std::string_view text) {
    std::string plain;
    bool inTag = false;
    for (const char c : text) {
        if (c == '<' || c == '>')
            inTag = c == '<';
        else if (!inTag)
            plain += c;
    }
    return plain;
}

static void replaceAll(std::string& text, const std::string& mark, const std::string& value) {
    // Goes on behind the inserted value, so a value that contains its own mark can't loop forever.
    for (size_t at = 0; (at = text.find(mark, at)) != text.npos; at += value.size()) text.replace(at, mark.size(), value);
}

static std::string fillIn(std::string text, const std::string& before, const std::vector<std::string>& values) {
    for (size_t i = 0; i < values.size(); ++i) replaceAll(text, before + "{" + std::to_string(i) + "}", values[i]);
    return text;
}

// Splits into bytes; string2Char keeps characters whole.
std::vector<std::string> getCharFromString(std::string_view text) {
    std::vector<std::string> bytes;
    for (const char byte : text) bytes.emplace_back(1, byte);
    return bytes;
}

std::string getReplacedText(std::string text, const std::vector<std::string>& values) { return fillIn(std::move(text), "", values); }
std::string repeatAndCharText(std::string text, const std::vector<std::string>& values) { return fillIn(std::move(text), "&", values); }

std::vector<std::string> string2Char(std::string_view text) {
    std::vector<std::string> characters;
    while (!text.empty()) {
        // 0xE4 is 11100100 in bits, so it claims 3 bytes. ASCII claims 0 and a stray further byte
        // 1; both are taken singly.
        const int bytes = std::countl_one(static_cast<unsigned char>(text[0]));       // that the first one claims
        characters.emplace_back(text.substr(0, bytes < 2 || bytes > 4 ? 1 : bytes));  // no character has more than 4
        // Goes by what was really taken, as a text cut short may hold fewer bytes than claimed.
        text.remove_prefix(characters.back().size());
    }
    return characters;
}

size_t utfstrlen(std::string_view text) { return string2Char(text).size(); }

// What the character that begins with this byte takes; 0 for its further bytes.
static int widthAt(char byte) {
    // char may be signed, and bytes from 0x80 on would then be negative and pass for ASCII.
    const auto b = static_cast<unsigned char>(byte);
    return b < 0x80 ? 1 : b < 0xC0 ? 0 : 2;
}

int getStrBitLen(std::string_view text) {
    int width = 0;
    for (const char byte : text) width += widthAt(byte);
    return width;
}

std::string GetShortName(std::string_view name, int maxWidth, int cutWidth) {
    if (getStrBitLen(name) <= maxWidth) return std::string(name);
    size_t end = 0;
    // Further bytes have no width and are still taken at the limit, so no character is cut in
    // half. The width may pass cutWidth by 1: with 3, two characters of width 2 stay.
    for (int width = 0; end < name.size() && (width < cutWidth || widthAt(name[end]) == 0); ++end) width += widthAt(name[end]);
    return std::string(name.substr(0, end));
}

std::string formatHex(std::string digits) {
    // "1f" becomes fourteen zeros and "1F"; longer digits aren't cut.
    if (digits.size() < 16) digits.insert(0, 16 - digits.size(), '0');
    std::ranges::transform(digits, digits.begin(), [](unsigned char c) { return std::toupper(c); });
    return digits;
}

std::string fixImageName(std::string_view name) {
    for (const char* ending : {".jpg", ".png", ".swf"}) {
        const size_t at = name.find(ending);
        if (at == name.npos) continue;
        // Whatever follows the ending is dropped. "a.swf" becomes "a.png"; a name without such an
        // ending gives an empty text.
        return std::string(name.substr(0, at)) + (ending == std::string_view(".swf") ? ".png" : ending);
    }
    return {};
}

}  // namespace StringUtil
