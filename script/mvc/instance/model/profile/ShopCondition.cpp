/*
 * Judges a condition for buying, given as a type and a threshold, and words it for the player.
 * achievementOf turns the type into the player's present value and a text key; check compares that
 * value with the threshold and puts the threshold into the text. A condition that isn't set, or
 * whose type is unknown, passes with an empty message.
 */
#include "profile/ShopCondition.h"

#include "base/HostConfig.h"
#include "base/Services.h"
#include "brimvale/language/Lang.h"
#include "profile/Profile.h"
#include "profile/Profile_Alliance.h"
#include "profile/Profile_Arena.h"
#include "profile/Profile_Character.h"
#include "profile/Profile_Holyanimal.h"
#include "profile/Profile_Kingdom.h"
#include "profile/Profile_Role.h"

// The one type where a smaller value is better, so check compares it the other way round.
static constexpr int bestArenaRank = 4;

struct Achievement {
    int value = 0;
    const char* text = nullptr;
};

static Achievement achievementOf(int type) {
    const Profile_Role& role = *l_profile->role;
    const Profile_Arena& arena = *l_profile->arena;
    switch (type) {
        case 1: return {role.getLevel(), "Profile_CommonShop13"};
        case 2: return {role.getVip(), hostConfig.isInReview ? "Profile_CommonShop13" : "Profile_CommonShop14"};
        case 3: return {role.getChongZhijinbi(), "Profile_CommonShop15"};
        // Without a best rank (0) the present rank counts. If that is 0 too, check refuses.
        case bestArenaRank: return {arena.historyRank ? arena.historyRank : arena.rank, "Profile_CommonShop16"};
        case 5: return {l_profile->kingdom->getInfo().maxStar, "Profile_CommonShop17"};
        case 6: return {l_profile->alliance->getGuildInfo().level, "Profile_CommonShop18"};
        case 7: return {role.getCrossTeamHonor(), "Profile_CommonShop21"};
        case 8: return {role.getBreachScore(), "Profile_CommonShop27"};
        case 9: return {l_profile->holyanimal->getTotalRecruitCount().junior, "Profile_CommonShop34"};
        case 10: return {l_profile->holyanimal->getTotalRecruitCount().senior, "Profile_CommonShop35"};
        case 11: return {l_profile->character->getDailyDataInfoByType(64).curCount, "Profile_CommonShop36"};
        case 12: return {l_profile->character->getDailyDataInfoByType(65).curCount, "Profile_CommonShop37"};
        case 13: return {role.getJiuZhouIntegral(), "Profile_CommonShop41"};
        case 14: return {role.getZhuLuScore(), "Profile_CommonShop48"};
        case 15: return {role.getZhuLuHonor(), "Profile_CommonShop47"};
    }
    // The null text marks an unknown type for check.
    return {};
}

ShopCondition ShopCondition::check(int type, int param) {
    if (type == 0 || param == 0) return {};
    const auto [value, text] = achievementOf(type);
    if (!text) return {};
    // With param 10, rank 7 passes, while rank 11 and rank 0 (none) don't; for the other types 10
    // and more pass.
    const bool passes = type == bestArenaRank ? value > 0 && value <= param : value >= param;
    return {passes, l_lang->getText(text, {param})};
}
