/*
 * Computes from tables how far experience and the player's level can take an ornament, and keeps
 * the ornaments chosen to be used up. The lookups are static and independent of the choice. chosen
 * and chosenList hold the same uuids, by slot and by order of choice, so a change to one must be
 * made to the other. Choosing by hand or automatically signals after both are up to date;
 * clearChosenOrnaments sends no signal itself.
 */
#include "profile/Profile_Ornaments.h"

#include <algorithm>
#include <map>

#include "Hero.tables.h"
#include "Item.tables.h"
#include "Robtreasure.tables.h"
#include "base/Services.h"
#include "base/util/CommonUtil.h"
#include "profile/Profile.h"
#include "profile/Profile_Equip.h"
#include "profile/Profile_Role.h"

// Experience

static std::map<int, int64_t> ladderOf(int quality) {
    const auto& levels = item_TreasureEnhanceCostTemplateVO;
    // Maps each level to what it needs for the next. The map sorts by level, whatever the order of
    // the rows.
    std::map<int, int64_t> ladder;
    for (const auto row : levels.keysWith("quality", quality)) ladder[levels.getLevel(row)] = levels.getLevelExp(row);
    return ladder;
}

int64_t Profile_Ornaments::getTreasureEnhanceNeedExpByQualityAndLev(int quality, int level) { return valueOf(ladderOf(quality), level); }

int64_t Profile_Ornaments::getTreasureEnhanceAllExp(int quality, int level, int64_t exp) {
    // With needs of 100 and 200 for levels 1 and 2, level 3 with 50 of its own gives 350.
    for (const auto& [below, need] : ladderOf(quality))
        if (below < level) exp += need;
    return exp;
}

int Profile_Ornaments::getCanArriveLevel(int quality, int level, int64_t exp, int64_t addExp) {
    const auto ladder = ladderOf(quality);
    // Pays for one level after the other and stops where the table has no next one, so experience
    // left over at the top raises nothing. With needs of 100 and 200 and a table that ends at
    // level 3, level 1 with 50 + 300 pays 100, then 200, and arrives at 3.
    for (int64_t rest = exp + addExp; ladder.contains(level + 1) && rest > valueOf(ladder, level); ++level) rest -= valueOf(ladder, level);
    return level;
}

// The highest levels

int Profile_Ornaments::getOrnamentsEnhanceMaxLevel() {
    return hero_HeroLevelUpTemplateVO.getJewelryEnhanceLevel(l_profile->role->getLevel());
}

int Profile_Ornaments::getOrnamentsEnhanceMaxLevel(int quality) {
    const int allowed = getOrnamentsEnhanceMaxLevel();
    const int levels = static_cast<int>(item_TreasureEnhanceCostTemplateVO.keysWith("quality", quality).size());
    // The number of rows stands for the highest level of the quality. A quality without rows sets
    // no limit of its own, so the player's level alone decides.
    return levels ? std::min(allowed, levels) : allowed;
}

int Profile_Ornaments::getOrnamentsRefineMaxLevel() {
    return hero_HeroLevelUpTemplateVO.getJewelryRefineLevel(l_profile->role->getLevel());
}

int Profile_Ornaments::getOrnamentsRefineMaxLevel(int templateId) {
    const auto& levels = item_TreasureRefineCostTemplateVO;
    int highest = 0;
    for (const auto row : levels.keysWith("treasureItemId", templateId)) highest = std::max(highest, levels.getTreasureLevel(row));
    return highest;
}

int Profile_Ornaments::getZhuZaoDataByIdAndRefineLev(int beforeId, int refineLevel) {
    const auto& casts = item_TreasureTransferTemplateVO;
    for (const auto row : casts.keysWith("beforeId", beforeId))
        if (casts.getRefineLevel(row) == refineLevel) return static_cast<int>(row);
    return 0;
}

int64_t Profile_Ornaments::getFormulaDataByItemTempId(int templateId) {
    const auto& rows = robtreasure_TreasureFormulaTemplateVO.keysWith("targetItem", templateId);
    // Template 0 gives 0 even if rows had it as their target. Of several rows the last one counts.
    return templateId == 0 || rows.empty() ? 0 : rows.back();
}

const std::vector<int64_t>& Profile_Ornaments::getExtSkillInfoListByTempId(int equipmentTemplateId) {
    return item_EquipEnhanceExtTemplateVO.keysWith("equipTemplateId", equipmentTemplateId);
}

// The chosen ones

bool Profile_Ornaments::isChosen(const std::string& uuid) const { return !uuid.empty() && std::ranges::count(chosen, uuid); }

bool Profile_Ornaments::chooseOrnaments(const std::string& uuid) {
    // "" marks a free slot, so an empty uuid must not get in.
    if (uuid.empty()) return false;
    const bool isBack = isChosen(uuid);
    // Taking back looks for the ornament's own slot, choosing for the first free one; the others
    // don't move. After A, B, C, taking back B and choosing D puts D into the second slot, while
    // chosenList reads A, C, D.
    const auto slot = std::ranges::find(chosen, isBack ? uuid : "");
    if (slot == chosen.end()) return true;
    *slot = isBack ? "" : uuid;
    if (isBack)
        std::erase(chosenList, uuid);
    else
        chosenList.push_back(uuid);
    emit(g_signal_Ornaments_choose);
    return false;
}

// Ornaments that only feed others, and simple ones that nobody has refined
static bool isOfLittleUse(const BagItem& ornament) {
    // Only the automatic choice spares these two; chooseOrnaments accepts them.
    constexpr int kept[] = {20019, 20020};
    const bool isRefined = ornament.refineLevel > 0 || ornament.refineExp > 0;
    const bool isFood = item_ItemTemplateVO.getCanEnhance(ornament.templateId) == 0;
    return !ornament.weared && !isRefined && std::ranges::count(kept, ornament.templateId) == 0 && (isFood || ornament.quality <= 2);
}

void Profile_Ornaments::autoChooseOrnaments(const BagItem& target) {
    Profile_Equip::Items candidates;
    for (const auto& ornament : Profile_Equip::getEquipList(Profile_Bag::TREASURE))
        if (ornament.uuid != target.uuid && isOfLittleUse(ornament)) candidates.push_back(ornament);
    // The order is ascending, so those with 0 here, which only feed others, are used up first, and
    // then the lowest quality.
    const auto canEnhance = [](const BagItem& ornament) { return item_ItemTemplateVO.getCanEnhance(ornament.templateId); };
    CommonUtil::tableSortAsc(candidates, canEnhance, &BagItem::quality, &BagItem::enhanceLevel, &BagItem::refineLevel,
                             &BagItem::templateId);
    if (candidates.empty()) alert("Profile_Ornaments0");

    // Needed before the loop, which appends to chosenList. Without candidates the old choice is
    // dropped all the same, and the signal still goes out.
    clearChosenOrnaments();
    for (size_t i = 0; i < std::min(chosen.size(), candidates.size()); ++i) chosenList.push_back(chosen[i] = candidates[i].uuid);
    emit(g_signal_Ornaments_choose);
}
