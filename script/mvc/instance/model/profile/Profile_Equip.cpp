/*
 * Answers questions about equipment: which pieces lie in a bag, what they look like after growing,
 * and what their levels and suits add. It holds no data of its own; the pieces come from the bags
 * and the rest from the template tables. Methods that take a uuid first find the piece, then pass
 * on its template id, or the one it has grown into, to those that work by template. Level
 * attributes run through grow, which gets its formula from getCalculateFunc. The constructor also
 * passes the server's answers to upgrades on as tips.
 */
#include "profile/Profile_Equip.h"

#include <algorithm>
#include <cstdlib>

#include "Hero.tables.h"
#include "Item.tables.h"
#include "base/Services.h"
#include "base/util/Attribute.h"
#include "base/util/CommonUtil.h"
#include "brimvale/enum/kQuality.h"
#include "engine/platform/Log.h"
#include "mvc/instance/model/cfg2profile/TableRow.h"
#include "network/godWeapon.h"
#include "network/item.h"
#include "profile/EquipTips.h"
#include "profile/Profile.h"
#include "profile/Profile_Ornaments.h"
#include "profile/Profile_Role.h"
#include "profile/TipsTimer.h"

static const auto& templates = item_ItemTemplateVO;

// The comma makes each tell function finish before the signal goes out, so listeners react after
// the result has been dealt with.
Profile_Equip::Profile_Equip() {
    on(GC_ENHANCE_EQUIP_RESULT, [](auto& result) { tellEnhancement(result), emit(g_signal_Show_Tips_Event); });
    on(GC_EQUIP_UP_STAR_RESULT, [](auto& result) { tellStar(result), emit(g_signal_Show_Tips_Event); });
    on(GC_GOD_WEAPON_RED_REFINE, [](auto& result) { tellRedRefine(result), emit(g_signal_Show_Tips_Event); });
}

// Pieces

template <class Condition>
static Profile_Equip::Items itemsWith(int bagId, Condition condition) {
    // The pieces are copied in the order of the bag. A list is thus a snapshot: later changes in
    // the bag don't show in it.
    Profile_Equip::Items items;
    for (const auto& item : Profile_Equip::getEquipList(bagId))
        if (condition(item)) items.push_back(item);
    return items;
}

static bool canEnhance(const BagItem& item) { return templates.getCanEnhance(item.templateId) == 1; }

const std::list<BagItem>& Profile_Equip::getEquipList(int bagId) { return l_profile->bag->getBagListDataByType(bagId).getItems(); }

// Takes worn pieces as well as those that can't be enhanced, unlike getUnEquipListByType, which
// leaves out both.
Profile_Equip::Items Profile_Equip::getEquipListByType(int typeId, int bagId) {
    return itemsWith(bagId, [&](const BagItem& item) { return templates.getTypeId(item.templateId) == typeId; });
}

Profile_Equip::Items Profile_Equip::getEquipedListByType(int bagId) {
    return itemsWith(bagId, [](const BagItem& item) { return item.weared && canEnhance(item); });
}

Profile_Equip::Items Profile_Equip::getUnEquipListByType(int typeId, int bagId) {
    return itemsWith(
        bagId, [&](const BagItem& item) { return !item.weared && templates.getTypeId(item.templateId) == typeId && canEnhance(item); });
}

// Counts in the equipment bag alone. A worn piece is left out whatever its quality, and quality 3
// is still included.
int Profile_Equip::getBlueAndGreenAndCanRecoveryNum() {
    return static_cast<int>(std::ranges::count_if(getEquipList(), [](const BagItem& item) { return !item.weared && item.quality <= 3; }));
}

const BagItem& Profile_Equip::getEquipByUid(const std::string& uuid, int bagId) { return l_profile->bag->getDataByUUID(uuid, bagId); }

std::string Profile_Equip::getEquipType(const std::string& uuid) { return getEquipTypeById(getEquipByUid(uuid).templateId); }

// What they grow into

int Profile_Equip::getGrownTemplateId(const BagItem& piece) {
    // The order of this list is the rule: the highest rank comes first and the first id that isn't
    // 0 wins. A piece with both a gold and a dark gold form is therefore shown in dark gold. A new
    // rank has to be put in at its proper height, not simply at the end.
    const int forms[] = {
        item_EquipMetaGoldLevelUpTemplateVO.getMetaGoldItemId(piece.metaGoldLevelUpId),
        item_EquipGildGoldLevelUpTemplateVO.getGildGoldItemId(piece.gildGoldLevelUpId),
        item_EquipColoredGoldLevelUpTemplateVO.getColoredGoldItemId(piece.coloredGoldLvlTemplateId),
        item_EquipDarkGoldTemplateVO.getDarkGoldItemTemplateId(piece.darkGoldTemplateId),
        item_EquipGoldTemplateVO.getGoldTemplateId(piece.goldTemplateId),
        item_TreasureGoldTemplateVO.getGoldTemplateId(piece.treasureGoldTemplateId),
    };
    const auto* highest = std::ranges::find_if(forms, [](int form) { return form != 0; });
    return highest == std::end(forms) ? 0 : *highest;
}

int Profile_Equip::getEquipId(const std::string& uuid) {
    const auto& piece = getEquipByUid(uuid);
    const int grown = getGrownTemplateId(piece);
    return grown ? grown : piece.templateId;
}

// Differs from getEquipId for a piece that has grown only as far as gold: it looks like the gold
// one but still counts as its own template. From dark gold on the grown template counts. For a
// piece that hasn't grown, the quality is looked up for id 0 and has to come out below kDarkGold.
int Profile_Equip::getSuitTemplateId(const BagItem& piece) {
    const int grown = getGrownTemplateId(piece);
    return templates.getQuality(grown) >= kQuality::kDarkGold ? grown : piece.templateId;
}

// The limit follows the level of the player's role, not that of the hero who wears the piece.
int Profile_Equip::getEquipMaxLevel() { return hero_HeroLevelUpTemplateVO.getEquipEnhanceLevel(l_profile->role->getLevel()); }

int Profile_Equip::getEquipMaxRefineLevel() { return hero_HeroLevelUpTemplateVO.getEquipRefine(l_profile->role->getLevel()); }

// What they give

static Profile_Equip::Lines grow(Profile_Equip::Attributes attributes, const Profile_Equip::Attributes& perLevel, int level,
                                 bool withBase) {
    // Each code is worked out from its own value and the gain per level. With a base of 50, a gain
    // of 5 and level 3 the result is 50 + 5 * 3 = 65 with the base and 15 without it. Codes
    // without a sign have no formula and keep what they had. So do attributes that don't grow with
    // the level, since the loop runs over the gains alone.
    for (const auto& [code, value] : perLevel)
        if (const auto calculate = Profile_Equip::getCalculateFunc(code, withBase))
            attributes[code] = calculate(attributes[code], value, level);
    return Profile_Equip::readKeys(attributes);
}

using Attributes = Profile_Equip::Attributes;

Attributes Profile_Equip::getEquipAttributesByTid(int templateId) { return templates.getBaseAttributes(templateId); }

Profile_Equip::Lines Profile_Equip::getEquipEnhanceAddAttributesWithTempId(int templateId, int level, bool withBase) {
    // The base goes in even without withBase, so attributes that an enhancement doesn't raise stay
    // in the list with their own value.
    return grow(templates.getBaseAttributes(templateId), templates.getEnhancePerLevelAddArrtribute(templateId), level, withBase);
}

Profile_Equip::Lines Profile_Equip::getEquipRefineAddAttributesWithTempId(int templateId, int level, bool withBase) {
    // Without withBase this starts from nothing, so the list holds just what refining adds.
    const auto base = withBase ? templates.getBaseAttributes(templateId) : Attributes();
    return grow(base, templates.getRefinePerLevelAttributes(templateId), level, withBase);
}

Attributes Profile_Equip::getEquipAttributes(const std::string& uuid, int bagId) {
    return getEquipAttributesByTid(getEquipByUid(uuid, bagId).templateId);
}

Profile_Equip::Lines Profile_Equip::getEquipEnhanceAddAttributesWithDis(const std::string& uuid, int level, int bagId, bool base) {
    return getEquipEnhanceAddAttributesWithTempId(getEquipByUid(uuid, bagId).templateId, level, base);
}

Profile_Equip::Lines Profile_Equip::getEquipRefineAddAttributesWithDis(const std::string& uuid, int level, int bagId, bool base) {
    return getEquipRefineAddAttributesWithTempId(getEquipByUid(uuid, bagId).templateId, level, base);
}

Attributes Profile_Equip::getDarkgoldEquipAttributes(int row) { return item_EquipDarkGoldTemplateVO.getAddAtts(row); }
Attributes Profile_Equip::getColorgoldEquipAttributes(int row) { return item_EquipColoredGoldLevelUpTemplateVO.getAddAtts(row); }
Attributes Profile_Equip::getGildgoldEquipAttributes(int row) { return item_EquipGildGoldLevelUpTemplateVO.getAddAtts(row); }
Attributes Profile_Equip::getMetagoldEquipAttributes(int row) { return item_EquipMetaGoldLevelUpTemplateVO.getAddAtts(row); }

// Suits

int Profile_Equip::getEquipSuitList(const std::string& uuid) { return getEquipSuitListFromId(getSuitTemplateId(getEquipByUid(uuid))); }

int Profile_Equip::getEquipSuitListFromId(int templateId) {
    const auto& suits = item_EquipSuitTemplateVO;
    // Goes through the suits one by one and returns the first that has the template as a member.
    // The members of a suit end at the first id 0, so a gap in a row would hide those behind it.
    for (const auto suit : suits.getKeyList())
        for (int i = 0; const double member = suits.getSuitIds(suit, i); ++i)
            if (member == templateId) return static_cast<int>(suit);
    return 0;
}

Profile_Equip::Lines Profile_Equip::getEquipSuitAttrs(int tier, int suitId) {
    constexpr int firstNewSuit = 13;  // the old ones count fewer attributes
    // Suit 5 has up to 2 attributes in tiers 1 and 2 and up to 4 in tiers 3 and 4; from suit 13 on
    // it is up to 6 in any tier.
    const int count = suitId >= firstNewSuit ? 6 : tier <= 2 ? 2 : 4;
    const auto& suit = item_EquipSuitTemplateVO.getRowData(suitId);
    Attributes attributes;
    for (int i = 0; i < count; ++i) {
        // The column names are put together from tier and place, such as suitAttribute3_amendKey0
        // for the first attribute of tier 3.
        const auto code = suit[formatText("suitAttribute%d_amendKey%d", {tier, i})].toText();
        // In a new suit an empty code ends the list, while in an old one it is just a gap and the
        // search goes on.
        if (code.empty() && suitId >= firstNewSuit) break;
        if (!code.empty()) attributes[code] = suit[formatText("suitAttribute%d_amendValue%d", {tier, i})].toDouble();
    }
    return readKeys(attributes);
}

std::string Profile_Equip::getCurActiveESkillNameByRefineLev(const BagItem& item) {
    const auto& skills = item_EquipEnhanceExtTemplateVO;
    // Looks exactly one level ahead: a piece at refine level 4 finds the skill that becomes active
    // at 5. A skill that comes later, or is active already, isn't named.
    for (const auto skill : Profile_Ornaments::getExtSkillInfoListByTempId(item.templateId))
        if (skills.getActLevel(skill) == item.refineLevel + 1) return skills.getName(skill);
    return "";
}

// Attributes

Profile_Equip::Calculation Profile_Equip::getCalculateFunc(const std::string& code, bool withBase) {
    // Callers must check for null, as grow does. Both lambdas capture nothing, which lets them
    // turn into the plain function pointer, and both take a base so that they can be called alike.
    if (getCalculateSymbol(code).empty()) return nullptr;
    if (withBase) return [](double base, double value, double level) { return base + value * level; };
    return [](double, double value, double level) { return value * level; };
}
