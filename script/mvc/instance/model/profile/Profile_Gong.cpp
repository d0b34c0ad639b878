#include "profile/Profile_Gong.h"

#include "Smithy.tables.h"
#include "base/Services.h"
#include "profile/Profile.h"
#include "profile/Profile_Character.h"

Profile_Gong::Profile_Gong() {
    on(GC_BLACKSMITH_SELF_INFO, [this](auto& info) { selfCityInfo = info; });
}

std::set<int> Profile_Gong::getIndexGroups() {
    std::set<int> groups;
    for (const int64_t city : smithy_SmithCityTemplateVO.getKeyList())
        groups.insert(static_cast<int>(smithy_SmithCityTemplateVO.getIndex(city)));
    groups.erase(0);
    return groups;
}

const std::vector<int64_t>& Profile_Gong::getBidsByGroupIndex(int group) { return smithy_SmithCityTemplateVO.keysWith("index", group); }

// Looks

enum Kind { aCity = 1, aSmithy };

static int64_t findLook(Kind kind, int quality) {
    int64_t look = 0;
    for (const int64_t key : smithy_SmithIconTemplateVO.keysWith("type", kind))
        if (smithy_SmithIconTemplateVO.getQuality(key) == quality) look = key;
    return look;
}

static int iconOf(Kind kind, int quality) { return static_cast<int>(smithy_SmithIconTemplateVO.getIcon(findLook(kind, quality))); }
static std::string nameOf(Kind kind, int quality) { return smithy_SmithIconTemplateVO.getName(findLook(kind, quality)); }

int Profile_Gong::getCityIconByQuality(int quality) { return iconOf(aCity, quality); }
int Profile_Gong::getSmithIconByQuality(int quality) { return iconOf(aSmithy, quality); }
std::string Profile_Gong::getCityNameByQuality(int quality) { return nameOf(aCity, quality); }
std::string Profile_Gong::getsmithNameByQuality(int quality) { return nameOf(aSmithy, quality); }

// Prices

int Profile_Gong::getConstCountByNum(int count) {
    return Profile_Character::getBuyNextCountCost(DailyCounter::FLAG_GAME_TARN, l_profile->character->getTARNHasBuyCnt(), count);
}

int Profile_Gong::getLmdxCountByNum(int count) {
    return Profile_Character::getBuyNextCountCost(DailyCounter::GUILD_CAVE_BUY_TIMES, l_profile->character->getLMDKHasBuyCnt(), count);
}

int Profile_Gong::getLmdxQiFuCountByNum(int prayers) {
    constexpr int cavePrayers = 73;
    return Profile_Character::getBuyNextCost(cavePrayers, prayers);
}
