/*
 * Keeps which battle patterns sit in the slots of each totem and works out attributes, active
 * talents and red dots from that. Both server messages update the records and then notify the
 * panel and the home screen's warning. The sums and tests are computed anew on each call from the
 * records, the bag and the template tables, so there is no cached result to refresh. A slot's
 * index in battlePatterns ties it to its kind in the totem's template, so that order must be kept.
 */
#include "profile/Profile_Totem.h"

#include <algorithm>

#include "Item.tables.h"
#include "Totem.tables.h"
#include "base/Services.h"
#include "base/util/Records.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "profile/Profile.h"
#include "profile/Profile_Bag.h"

static constexpr int slotCount = 6;

static const auto& patterns = totem_TotemBattlePatternTemplateVO;
static const auto& talents = totem_TotemTalentTemplateVO;

Profile_Totem::Profile_Totem() {
    lights(kHomeFuncWarnType::KTotem, [this] { return setPatternsWarn() || battlePatternWarn(); });
    // Captures nothing and is copied into both handlers by [=]. Captured by reference it would
    // dangle, as the handlers outlive the constructor.
    const auto tell = [] {
        emit(g_signal_SET_TOTEM_PANEL);
        refreshWarn(kHomeFuncWarnType::KTotem);
    };
    on(GC_TOTEM_PANLE, [=, this](auto& panel) {
        totems = panel.totems;
        tell();
    });
    on(GC_SINGLE_TOTEM_UPDATE, [=, this](auto& update) {
        putBy(totems, &TotemRecord::id, {update.id, update.battlePatterns});
        tell();
    });
}

const Profile_Totem::TotemRecord* Profile_Totem::findTotem(int totemId) const { return findBy(totems, &TotemRecord::id, totemId); }

int Profile_Totem::getPattern(int totemId, int slotIndex) const {
    const auto* totem = findTotem(totemId);
    // Negative entries come back as 0, just like an unknown totem or a slot out of range.
    // battlePatternWarn() needs the negative ones and so reads the records directly.
    return totem && slotIndex >= 0 && slotIndex < std::ssize(totem->battlePatterns) ? std::max(totem->battlePatterns[slotIndex], 0) : 0;
}

std::optional<int> Profile_Totem::setSlotsVacancy(int totemId, int kind) {
    // Looks for the first slot of this kind in the template and doesn't check whether it is
    // filled. The test for kind > 0 keeps a kind of 0 from matching a slot that has none.
    for (int slot = 0; kind > 0 && slot < slotCount; ++slot)
        if (totem_TotemTemplateVO.getSlots(totemId, slot) == kind) return slot;
    return std::nullopt;
}

// Patterns

int Profile_Totem::getTotemLevel(int templateId) { return patterns.getLevel(templateId); }

bool Profile_Totem::isDoubleAttribute(int templateId, int slotKind) { return item_ItemTemplateVO.getTypeId(templateId) == slotKind; }

CommonUtil::Attributes Profile_Totem::getZQAttributesEnhance(int templateId, bool doubled) {
    CommonUtil::Attributes given;
    // Doubling means adding the same base attributes twice: a base of 30 gives 60.
    for (int times = doubled ? 2 : 1; times > 0; --times)
        CommonUtil::addAttributes(given, item_ItemTemplateVO.getBaseAttributes(templateId));
    return given;
}

static std::vector<int> patternsIn(const Profile_Totem::TotemRecord& totem) {
    // Works on a copy, because erasing from the record itself would shift the slot indexes.
    auto set = totem.battlePatterns;
    std::erase_if(set, [](int pattern) { return pattern <= 0; });
    return set;
}

std::vector<Profile_Totem::Pattern> Profile_Totem::getAllTotem() const {
    std::vector<Pattern> all;
    // The order is that of the template table, not of the server's list; totems without a record
    // are skipped.
    for (const auto id : totem_TotemTemplateVO.getKeyList()) {
        const auto* totem = findTotem(static_cast<int>(id));
        if (!totem) continue;
        for (size_t slot = 0; slot < totem->battlePatterns.size(); ++slot) {
            const int pattern = totem->battlePatterns[slot];
            const auto quality = static_cast<int8_t>(item_ItemTemplateVO.getQuality(pattern));
            // Empty slots are left out but the index is still the true one: a pattern behind two
            // empty slots is listed with slot 2.
            if (pattern > 0) all.push_back({{.templateId = pattern, .count = 1, .quality = quality}, totem->id, static_cast<int>(slot)});
        }
    }
    return all;
}

std::vector<Profile_Totem::Pattern> Profile_Totem::getAllNoEquip() const {
    auto all = getAllTotem();
    // Patterns from the bag follow the equipped ones and are given no totem or slot.
    for (const auto& pattern : l_profile->bag->getBattlePatternList()) all.push_back({pattern});
    return all;
}

// Talents

void Profile_Totem::getTianFuAttrsBase(int talentId, CommonUtil::Attributes& sums) {
    CommonUtil::addAttributes(sums, talents.getBaseAttributes(talentId));
}

CommonUtil::Attributes Profile_Totem::getTalentIdInfo(int talentId) {
    CommonUtil::Attributes given;
    getTianFuAttrsBase(talentId, given);
    return given;
}

std::vector<AttributeLine> Profile_Totem::getTianFuAttrs(int talentId) { return Profile_Equip::readKeys(getTalentIdInfo(talentId)); }

static std::vector<int> levelsIn(const std::vector<Profile_Totem::TotemRecord>& totems, int totemId) {
    const auto* totem = findBy(totems, &Profile_Totem::TotemRecord::id, totemId);
    if (!totem) return {};
    auto levels = patternsIn(*totem);
    // Overwrites the template ids with their levels in place, so the list keeps its length.
    std::ranges::transform(levels, levels.begin(), Profile_Totem::getTotemLevel);
    return levels;
}

bool Profile_Totem::showInterface(int talentId) const {
    const auto levels = levelsIn(totems, talents.getBattlePattern(talentId));
    // Enough patterns must each reach the level, and weaker ones do no harm: a talent that takes 3
    // patterns of level 5 works with levels 5, 6, 4 and 7.
    const auto isEnough = [&](int level) { return level >= talents.getEquipLevel(talentId); };
    return std::ranges::count_if(levels, isEnough) >= talents.getEquipCount(talentId);
}

std::vector<int> Profile_Totem::getTalentId(int totemId) const {
    std::vector<int> working;
    for (const auto talent : talents.keysWith("battlePattern", totemId))
        if (showInterface(talent)) working.push_back(talent);
    return working;
}

// Gives the first talent in table order that doesn't work yet, the last one if all work, and 0 if
// the totem has none.
int Profile_Totem::getNextTalent(int totemId) const {
    int last = 0;
    for (const auto talent : talents.keysWith("battlePattern", totemId)) {
        last = static_cast<int>(talent);
        if (!showInterface(last)) break;
    }
    return last;
}

int Profile_Totem::showTFinfo(int totemId) const {
    const auto levels = levelsIn(totems, totemId);
    // Needed before min() below, which must not get an empty range.
    if (levels.empty()) return 0;
    // Stricter than showInterface(): the weakest pattern must reach the level too. With levels 5,
    // 6, 4 and 7, a talent that takes 3 of level 5 isn't counted here, because the lowest is 4.
    return std::ranges::count_if(talents.keysWith("battlePattern", totemId), [&](auto talent) {
        return talents.getEquipCount(talent) <= levels.size() && talents.getEquipLevel(talent) <= std::ranges::min(levels);
    });
}

// What all totems give

CommonUtil::Attributes Profile_Totem::setAttributeInfo() const {
    CommonUtil::Attributes sums;
    for (const auto& [pattern, totemId, slot] : getAllTotem()) {
        // The slot's kind comes from the template. A pattern in a slot without a kind adds
        // nothing, and one whose item type equals the kind counts double.
        const int kind = totem_TotemTemplateVO.getSlots(totemId, slot);
        const int id = pattern.templateId;
        if (kind > 0) CommonUtil::addAttributes(sums, getZQAttributesEnhance(id, isDoubleAttribute(id, kind)));
    }
    return sums;
}

CommonUtil::Attributes Profile_Totem::setTFAttribute() const {
    CommonUtil::Attributes sums;
    for (const auto& totem : totems)
        for (const int talent : getTalentId(totem.id)) getTianFuAttrsBase(talent, sums);
    // Adds into the same sums for every working talent of every totem, so equal attributes pile
    // up.
    return sums;
}

// Red dots

bool Profile_Totem::totemStrengWarn(int id) {
    const int price = patterns.getLevelCostBonusId0(id);
    // A price id of 0 means there is nothing to pay with and ends the test before the bag is
    // asked. Having exactly the required count is enough.
    return price && getTotemLevel(id) < highestLevel && l_profile->bag->getItemCount(price) >= patterns.getLevelCostBonusCount0(id);
}

bool Profile_Totem::totemCanEquipment(int templateId) {
    // Only a strictly higher level in the bag counts; an equal one is no reason to swap.
    return std::ranges::any_of(l_profile->bag->getBattlePatternList(),
                               [&](const auto& other) { return getTotemLevel(other.templateId) > getTotemLevel(templateId); });
}

// A totemId of 0 stands for all totems; any other value limits the test to that one.
template <class Test>
bool Profile_Totem::anyOf(int totemId, Test test) const {
    return std::ranges::any_of(totems, [&](const auto& totem) { return (!totemId || totem.id == totemId) && test(totem); });
}

bool Profile_Totem::setPatternsWarn(int totemId) const {
    return anyOf(totemId, [](const auto& totem) { return std::ranges::any_of(totem.battlePatterns, totemStrengWarn); });
}

bool Profile_Totem::battlePatternWarn(int totemId) const {
    // With no pattern in the bag there is nothing to put in, so an open slot alone gives no red
    // dot.
    if (l_profile->bag->getBattlePatternList().empty()) return false;
    // Only negative entries count as open here; a 0 doesn't light the dot.
    return anyOf(totemId, [](const auto& totem) { return std::ranges::any_of(totem.battlePatterns, [](int id) { return id < 0; }); });
}

// Classes of patterns that are to be decomposed together

void Profile_Totem::setfenjieData(int patternClass, bool isSelected) {
    // Both ends are valid, which makes six classes. Anything else is ignored silently.
    if (patternClass < 89 || patternClass > 94) return;
    if (isSelected)
        classesToDecompose.insert(patternClass);
    else
        classesToDecompose.erase(patternClass);
}

std::vector<int> Profile_Totem::getBagIndex() const {
    std::vector<int> places;
    for (const auto& pattern : l_profile->bag->getBattlePatternList())
        if (pattern.templateId % 1000 == 0 && getfenjieData(pattern.templateId / 1000 - 2)) places.push_back(pattern.index);
    return places;
}
