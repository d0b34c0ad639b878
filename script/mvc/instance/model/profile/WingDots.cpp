/*
 * Lists what the player could do about the flag in use. findWingDots goes through the other flags
 * he owns, each of which may be better to wear, fit as a helper, or both, and then looks at the
 * gems and the star of the worn flag. The quality of the worn flag decides which helper rule
 * applies: none below 5, the simple one for 5 and 6, the other from 7 on.
 */
#include "profile/WingDots.h"

#include <algorithm>

#include "Heroflag.tables.h"
#include "base/Services.h"
#include "profile/Profile.h"
#include "profile/Profile_Wing.h"

static int qualityOf(int flagId) { return static_cast<int>(heroflag_FlagTemplateVO.getQuality(flagId)); }

// Simple flags take two helpers, who help nobody else.
static bool canHelpSimple(const HeroFlag& flag, int helper) {
    // An id of 0 is a free place. With two helpers set, no more are proposed.
    const auto count = std::ranges::count_if(flag.helpers, [](int id) { return id != 0; });
    const int wanted = qualityOf(flag.id) == 5 ? 5 : 4;
    return count != 2 && qualityOf(helper) == wanted && !std::ranges::count(l_profile->wing->getALLForOthersZQ(), helper);
}

// Each two places further back, these take helpers that are one quality better.
static bool canHelpGood(const HeroFlag& flag, int helper) {
    const int places = static_cast<int>(flag.helpers.size()), quality = qualityOf(helper);
    if (quality < 4 || std::ranges::count(flag.helpers, helper)) return false;
    // The helper must beat the one in the place and keep to its limit. For a flag of quality 7
    // with four places the limits are 5, 6, 6 and 7, as the halves are rounded down.
    for (int place = 0; place < places; ++place)
        if (quality > qualityOf(flag.helpers[place]) && quality <= qualityOf(flag.id) - (places - place) / 2) return true;
    return false;
}

static bool canHelp(const HeroFlag& flag, int helper) {
    const int quality = qualityOf(flag.id);
    return quality >= 7 ? canHelpGood(flag, helper) : quality >= 5 && canHelpSimple(flag, helper);
}

std::vector<WingDot> findWingDots() {
    const auto& wings = *l_profile->wing;
    const int id = wings.getHeroJLID();
    const auto* worn = wings.getWingDataById(id);
    std::vector<WingDot> dots;
    for (const auto& other : wings.getWingList()) {
        if (!other.ishas || other.id == id) continue;
        if (qualityOf(other.id) > qualityOf(id)) dots.push_back({WingDot::wearBetter, other.id});
        if (worn && canHelp(*worn, other.id)) dots.push_back({WingDot::setHelper, other.id});
    }
    // Helpers, gems and stars need a worn flag; without one only better flags are reported.
    if (!worn) return dots;
    // Adds a dot for each slot that qualifies, so the same flag may appear several times.
    for (size_t slot = 0; slot < worn->slots.size(); ++slot)
        if (wings.checkHasStone(id, slot) || wings.checkCanStoneBeCom(worn->slots[slot]).isPossible) dots.push_back({WingDot::setGem, id});
    if (wings.checkCanUpStar(id)) dots.push_back({WingDot::addStar, id});
    return dots;
}
