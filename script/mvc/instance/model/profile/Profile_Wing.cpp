#include "profile/Profile_Wing.h"

#include <algorithm>

#include "Hero.tables.h"
#include "Heroflag.tables.h"
#include "base/Services.h"
#include "profile/Profile.h"
#include "profile/Profile_Bag.h"
#include "profile/Profile_Character.h"
#include "profile/Profile_Hero.h"
#include "profile/Profile_Role.h"

static constexpr int silk = 25, flagStar = 108, highestGem = 10;

static const auto& levels = heroflag_FlagLevelTemplateVO;
static const auto& gems = heroflag_FlagGemTemplateVO;

Profile_Wing::Profile_Wing() {
    on(GC_FLAG_LIST, [this](auto& list) { wings.fill(heroflag_FlagTemplateVO, list.flags); });
    on(GC_FLAG_INFO, [this](auto& info) {
        wings.put(info.flags);
        emit(g_signal_upstar_red_dot);
    });
}

int Profile_Wing::getHeroJLID() { return l_profile->hero->getLeaderProp()[HeroProperty::flagid]; }
int Profile_Wing::getHeroJLLevel() { return l_profile->hero->getLeaderProp()[HeroProperty::flaglevel]; }

// Levels and stars

static int qualityOf(int flagId) { return heroflag_FlagTemplateVO.getQuality(flagId); }

static Profile_Wing::Price priceOf(int flagId, int level, int count) {
    Profile_Wing::Price sum;
    forLevels(levels, qualityOf(flagId), level, count, [&](int64_t row) {
        const int64_t ingots = levels.getCostSilverIngot(row);
        sum.silk += levels.getCostCurrency(row);
        sum.silverIngots += ingots;
        if (!ingots) sum.silver += levels.getCostSilver(row);
    });
    return sum;
}

Profile_Wing::Price Profile_Wing::getWingEnhanceCost(int flagId, int count) const {
    const auto* wing = getWingDataById(flagId);
    return wing ? priceOf(flagId, wing->level, count) : Price();
}

int Profile_Wing::getMaxEnhanceLevel(int flagId) {
    int highest = 0;
    for (const auto row : levels.keysWith("quality", qualityOf(flagId))) highest = std::max<int>(highest, levels.getLevel(row));
    return highest;
}

int Profile_Wing::getFlagEnhanceCanAddMaxLev(int flagId) const {
    const auto* wing = getWingDataById(flagId);
    if (!wing) return 0;
    int affordable = 0;
    auto left = l_profile->bag->getItemCount(silk);
    forLevels(levels, qualityOf(flagId), wing->level, INT_MAX, [&](int64_t row) {
        left -= levels.getCostCurrency(row);
        if (left >= 0) ++affordable;
    });
    return affordable;
}

bool Profile_Wing::checkOwnFlagEnhanceExpEnough(int64_t count) { return l_profile->bag->getItemCount(silk) >= count; }

static const auto& stars = heroflag_FlagUpStarTemplateVO;

bool Profile_Wing::checkCanUpStar(int flagId) const {
    constexpr int highest = 2;
    const auto* wing = getWingDataById(flagId);
    return wing && wing->star < highest && std::ranges::any_of(stars.keysWith("flagid", flagId), [&](auto row) {
               return stars.getStarlevel(row) == wing->star + 1.0 && stars.getUsenum(row) <= l_profile->bag->getItemCount(flagStar);
           });
}

Profile_Wing::Rebirth Profile_Wing::getWingChongShengBonus(int flagId) const {
    const auto* wing = getWingDataById(flagId);
    if (!wing) return {};
    Rebirth returned{priceOf(flagId, 0, wing->level)};
    for (const auto row : stars.keysWith("flagid", flagId))
        if (stars.getStarlevel(row) <= wing->star) returned.stars += stars.getUsenum(row);
    return returned;
}

// Gems

static int kindOf(int gemId) { return gemId / 100 % 100; }
static const std::list<BagItem>& gemsInBag() { return l_profile->bag->getBagListDataByType(Profile_Bag::WINGS).getItems(); }

bool Profile_Wing::isStoneWeared(int flagId, int gemId) const {
    const auto* wing = getWingDataById(flagId);
    return wing && std::ranges::count(wing->slots, gemId);
}

int Profile_Wing::isStoneWearedAuto(int gemId) const {
    for (const auto& wing : getWingList())
        if (std::ranges::count(wing.slots, gemId)) return wing.id;
    return 0;
}

bool Profile_Wing::checkHasStone(int flagId, size_t slotIndex) const {
    if (!checkHasWingById(flagId) || l_profile->role->getLevel() < 95) return false;
    auto others = getWingDataById(flagId)->slots;
    int level = 0;
    if (slotIndex < others.size()) level = gems.getLevel(std::exchange(others[slotIndex], 0));
    return std::ranges::any_of(gemsInBag(), [&](const BagItem& gem) {
        return gems.getLevel(gem.templateId) > level && !isStoneWearedAuto(gem.templateId) &&
               std::ranges::none_of(others, [&](int other) { return other && kindOf(other) == kindOf(gem.templateId); });
    });
}

std::vector<BagItem> Profile_Wing::getGemsNoWeared(int gemId) {
    std::vector<BagItem> free;
    for (const auto& gem : gemsInBag())
        if (!gem.weared && kindOf(gem.templateId) == kindOf(gemId)) free.push_back(gem);
    CommonUtil::tableSortDesc(free, [](const BagItem& gem) { return gems.getLevel(gem.templateId); });
    return free;
}

Profile_Wing::Merging Profile_Wing::checkBeCom(int gemId, const std::vector<BagItem>& free) {
    std::map<int, int64_t> counts{{gemId, 1}};
    for (const auto& gem : free) counts[gem.templateId] += gem.count;

    // Those that are missing are made of the next lower level.
    std::map<int, int64_t> taken;
    int64_t missing = 3;
    for (int id = gemId; missing > 0; --id, missing *= 3) {
        if (const auto some = std::min(missing, valueOf(counts, id)); some > 0) taken[id] = some, missing -= some;
        if (gems.getLevel(id) <= 1) break;
    }
    return {missing == 0, taken};
}

Profile_Wing::Merging Profile_Wing::checkCanStoneBeCom(int gemId) {
    auto merging = checkBeCom(gemId, getGemsNoWeared(gemId));
    const double level = gems.getLevel(gemId);
    if (level == 0 || level == highestGem || gems.getCostSilver(gemId) > l_profile->role->getSilver()) merging.isPossible = false;
    return merging;
}

// Helpers

bool Profile_Wing::isCheckHasZQ(int flagId) const {
    const auto* wing = getWingDataById(flagId);
    return wing && std::ranges::any_of(wing->helpers, std::identity());
}

std::vector<int> Profile_Wing::getALLForOthersZQ() const {
    std::vector<int> helping;
    for (const auto& wing : getWingList()) std::ranges::copy_if(wing.helpers, std::back_inserter(helping), std::identity());
    return helping;
}

std::vector<Suit> Profile_Wing::getWingGroupList() { return readSuits(heroflag_FlagSuitTemplateVO); }
std::optional<Suit> Profile_Wing::getGroupAttachById(int flagId) { return findSuitOf(heroflag_FlagSuitTemplateVO, flagId); }

Profile_Wing::Models Profile_Wing::getWingModelsIconId(int hero) {
    return {hero_HeroTemplateVO.getRideModelId(hero), hero_HeroTemplateVO.getBattleBodyId(hero)};
}

int Profile_Wing::getConstCountByNum(int count) {
    const auto& counters = *l_profile->character;
    return counters.getBuyNextCountCost(counters.FLAG_GAME_BUY_TIME, counters.getXiaoRenHasBuyCnt(), count);
}
