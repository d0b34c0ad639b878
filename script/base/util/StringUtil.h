#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "base/Json.h"

// Texts: durations and short numbers, names that must fit, splitting and filling in.
namespace StringUtil {

// "05:09", "03:05:09", from a day on "1 d 03:05"; with units "5 min 9 s". `forceDays` always says days, hours and minutes.
std::string formatDuration(long long seconds, bool withUnits = false, bool forceDays = false);
inline std::string format(double number) { return std::to_string(static_cast<long long>(number)); }  // without its fraction
std::string formatTime(long long milliseconds);                                                      // "05/31/24 17:04:09", local
std::string shortNumber(double number);  // "9999", from ten thousand on "12.3k", then m and b

inline Value jsonToTable(std::string_view text) { return json2table(text); }

std::string trim(std::string text);                                     // without any spaces, also those inside
std::string clearEnterChar(std::string_view text);                      // without those at its ends
std::vector<std::string> split(std::string_view text, char separator);  // a blank last piece doesn't count
inline std::vector<std::string> separateStirng(std::string_view text, char separator) { return split(text, separator); }
std::vector<int> numbers(std::string_view text);  // those of "20,80"
std::string removeHtmlTag(std::string_view text);
// What stands before a word, and with its first letter if wanted; all when the word isn't there.
std::string getInterceptString(std::string_view text, std::string_view word, bool withFirst = false);

// Puts values in the places of "{0}", "{1}" and so on; the other form, in those of "&{0}".
std::string getReplacedText(std::string text, const std::vector<std::string>& values);
std::string repeatAndCharText(std::string text, const std::vector<std::string>& values);

std::vector<std::string> string2Char(std::string_view text);        // its characters
std::vector<std::string> getCharFromString(std::string_view text);  // its bytes
size_t utfstrlen(std::string_view text);                            // how many they are; one that is cut off at the end counts

// The width of a text in letters; a Chinese character is two wide.
int getStrBitLen(std::string_view text);
// A name wider than `maxWidth` is cut where it reaches `cutWidth`, three less if not given.
std::string GetShortName(std::string_view name, int maxWidth, int cutWidth);
inline std::string GetShortName(std::string_view name, int maxWidth) { return GetShortName(name, maxWidth, maxWidth - 3); }

std::string formatHex(std::string digits);        // sixteen capital digits
std::string fixImageName(std::string_view name);  // "a.jpg?v=2" is "a.jpg", "a.swf" is "a.png"; empty: no picture

}  // namespace StringUtil
