/*
 * Answers questions about guild skills from the skill table and the map of known levels. Types and
 * highest levels are taken only from rows that are taught at present, while rowOf() finds a row
 * whether it is taught or not.
 */
#include "brimvale/alliance/model/GuildSkills.h"

#include <algorithm>
#include <set>

#include "Alliance.tables.h"
#include "profile/Profile_AllianceCity.h"

static constexpr const auto& rows = alliance_GuildSkillTemplateVO;

// Some skills, or their further levels, are only taught in the guild's city.
static bool isTaught(int64_t row) {
    constexpr int64_t lastOutsideTheCity = 10'000;
    return row <= lastOutsideTheCity || Profile_AllianceCity::isCityCampOpen();
}

GuildSkills::Levels GuildSkills::of(int type) const {
    const auto found = levels.find(type);
    // An unknown type gives 0 for both levels, and asking doesn't add it to the map, as
    // levels[type] would.
    return found == levels.end() ? Levels{} : found->second;
}

std::vector<int> GuildSkills::getTypes() const {
    std::set<int> all;
    for (const int64_t row : rows.getKeyList())
        if (isTaught(row)) all.insert(static_cast<int>(rows.getSkillType(row)));
    // The set holds each type once and in rising order, and the stable partition keeps that order
    // in both groups: of 1, 2, 3 with only 3 taught by the guild come 3, 1, 2.
    std::vector<int> types(all.begin(), all.end());
    std::ranges::stable_partition(types, [this](int type) { return of(type).maxLevel > 0; });
    return types;
}

int GuildSkills::getHighestLevel(int type) {
    int highest = 0;
    for (const int64_t row : rows.keysWith("skillType", type))
        if (isTaught(row)) highest = std::max(highest, static_cast<int>(rows.getSkillLevel(row)));
    return highest;
}

int64_t GuildSkills::rowOf(int type, int level) {
    for (const int64_t row : rows.keysWith("skillType", type))
        if (static_cast<int>(rows.getSkillLevel(row)) == level) return row;
    return 0;
}
