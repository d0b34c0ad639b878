#pragma once

#include <algorithm>
#include <cstdlib>
#include <functional>
#include <string>
#include <tuple>
#include <vector>

#include "engine/scene/Geometry.h"

namespace ui {
class Text;
}
enum class kHomeFuncWarnType;

// What stores and screens of all features need now and then. More of it, by subject: Attribute.h, Bonus.h, Edition.h, Tips.h.
namespace CommonUtil {

// Lists are sorted by keys, each a member or a function of the elements: tableSortDesc(heroes, &Hero::quality, getPower).
// Where one key is equal, the next decides; what is equal in all keeps its order. A key without a value is the smallest.
template <class List, class... Keys>
void tableSortAsc(List& list, Keys... keys) {
    const auto rank = [&](const auto& element) { return std::tuple(std::invoke(keys, element)...); };
    std::stable_sort(list.begin(), list.end(), [&](const auto& a, const auto& b) { return rank(a) < rank(b); });
}
template <class List, class... Keys>
void tableSortDesc(List& list, Keys... keys) {
    const auto rank = [&](const auto& element) { return std::tuple(std::invoke(keys, element)...); };
    std::stable_sort(list.begin(), list.end(), [&](const auto& a, const auto& b) { return rank(b) < rank(a); });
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
inline bool isToday(long long timestamp) { return getDaysDistance(timestamp) == 0; }
int getServerHour(long long timestamp);

// The player's own time zone.
long long todayEndTimeSpan();                              // seconds until midnight
std::string timeStampConvertToDate(long long timestamp);   // "2024-05-31 17:04"
std::string timeStampConvertToDate1(long long timestamp);  // "05-31 17:04"

std::string gTimeToStr(double seconds);  // "1 d 2 h", "5 min 9 s"
std::string bigNumber2String(long long number);
double roundOff(double value, int digit);    // half up; digit 1: to whole numbers, 2: to tens, -1: to tenths
std::string converRGB2Hex(ui::Color color);  // "ff9d0e", as rich texts want it

void refreshHomeFuncWarn(kHomeFuncWarnType funcWarnType, bool isShow);  // a red dot on the home screen
std::string getDisabledFuncTips(int funcId);                            // why a function of the game is not open yet
std::string getServerName(int index);                                   // as the login screen lists them

// Names stand upright, letter under letter. For languages that can't, this hides the label and returns one that lies on its
// side, at the top of the label's parent; null for the others.
ui::Text* fitHeroNameByLanguage(ui::Text* label, const std::string& text);

}  // namespace CommonUtil
