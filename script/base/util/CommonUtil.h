#pragma once

#include <algorithm>
#include <cstdlib>
#include <functional>
#include <string>
#include <vector>

#include "engine/scene/Geometry.h"

namespace ui {
class Text;
}

// What stores and screens of all features need now and then. More of it, by subject: Attribute.h, Edition.h,
// profile/Bonus.h, profile/FuncHints.h, mvc/framework/Tips.h.
// To find, remove and copy elements or to ask for emptiness, the standard library has a word each.
namespace CommonUtil {

// Sorts a list by whatever decides first; what nothing decides keeps its order:
//     tableSort(heroes, highFirst(&Hero::quality), lowFirst(getTemplateId));
// A comparator of one's own is 1 when the first of its two elements goes first, -1 when the second does, else 0.
template <class List, class... Comparators>
void tableSort(List& list, Comparators... compare) {
    std::stable_sort(list.begin(), list.end(), [&](const auto& later, const auto& earlier) {
        int order = 0;
        (void)((order = compare(earlier, later)) || ...);
        return order < 0;
    });
}

// By a key: a member or a function of the elements. A key without a value is the smallest.
template <class Key>
auto lowFirst(Key key) {
    return [key](const auto& a, const auto& b) {
        const auto &of = std::invoke(key, a), &other = std::invoke(key, b);
        return of < other ? 1 : other < of ? -1 : 0;
    };
}
template <class Key>
auto highFirst(Key key) {
    return [compare = lowFirst(key)](const auto& a, const auto& b) { return compare(b, a); };
}

template <class List, class... Keys>
void tableSortAsc(List& list, Keys... keys) {
    tableSort(list, lowFirst(keys)...);
}
template <class List, class... Keys>
void tableSortDesc(List& list, Keys... keys) {
    tableSort(list, highFirst(keys)...);
}

// Of the elements that are the same, the last one stays, and merge(last, other) adds each of the others to it.
template <class Element, class Same, class Merge>
std::vector<Element> tableMerge(std::vector<Element> list, Same same, Merge merge) {
    for (size_t i = list.size(); i-- > 0;)
        for (size_t j = i; j-- > 0;) {
            if (!same(list[i], list[j])) continue;
            merge(list[i], list[j]);
            list.erase(list.begin() + j);
            --i;
        }
    return list;
}

// One of the elements, each as likely as the others; null when there is none.
template <class List>
auto tableRandom(List& list) {
    return list.empty() ? nullptr : &list[std::rand() % list.size()];
}

// Heroes of one country, or all of them for country 5. countryOf(hero) tells a hero's own.
template <class Hero, class CountryOf>
std::vector<Hero> filterHeroListByCountry(std::vector<Hero> heroes, int country, CountryOf countryOf) {
    if (country != 5) std::erase_if(heroes, [&](const Hero& hero) { return std::invoke(countryOf, hero) != country; });
    return heroes;
}

// The server's days, which are those of UTC+8 and end with their midnight. Times are in seconds since 1970, UTC.
int getDaysDistance(long long timestamp);  // how many days ago that was; negative when it is yet to come
inline int getReceiveDay(long long timestamp) { return getDaysDistance(timestamp); }
inline bool isToday(long long timestamp) { return getDaysDistance(timestamp) == 0; }
int getServerHour(long long timestamp);

// The player's own time zone.
long long todayEndTimeSpan();                              // seconds until midnight
std::string timeStampConvertToDate(long long timestamp);   // "2024-05-31 17:04": how screens write a moment
std::string timeStampConvertToDate1(long long timestamp);  // "05-31 17:04", where two have to fit

// "1 d 2 h", "5 min 9 s"; with minutes also behind days, as FLZHmain and IWBBmain have it
std::string gTimeToStr(double seconds, bool withMinutes = false);
std::string bigNumber2String(long long number);
double roundOff(double value, int digit);    // half up; digit 1: to whole numbers, 2: to tens, -1: to tenths
std::string converRGB2Hex(ui::Color color);  // "ff9d0e", as rich texts want it

// Names stand upright, letter under letter. For languages that can't, this hides the label and returns one that lies on its
// side, at the top of the label's parent; null for the others.
ui::Text* fitHeroNameByLanguage(ui::Text* label, const std::string& text);

}  // namespace CommonUtil
