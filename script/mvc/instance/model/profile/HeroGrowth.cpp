/*
 * Works out what a hero can gain next and whether the player can pay for it, by joining the hero's
 * properties and record, the player's bag and the static tables. A level becomes a table row by
 * adding it to a base: ten times the dark gold template for stars, 100 for souls, 100 or 200 for
 * sublimation. For souls, getbagList gathers what could be paid, getCanEnhangceOrnaments narrows
 * that by the choice given to setCostType, and getCanUpMaxLevel tries one level after another
 * against the rest. That choice is the only object state read here and is ORANGE until it is set.
 */
#include "profile/HeroGrowth.h"

#include <algorithm>

#include "Hero.tables.h"
#include "base/Services.h"
#include "base/TagEnum.h"
#include "base/util/CommonUtil.h"
#include "brimvale/enum/kQuality.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "mvc/instance/model/cfg2profile/TableRow.h"
#include "profile/ItemCount.h"
#include "profile/Profile.h"
#include "profile/Profile_Bag.h"
#include "profile/Profile_Common.h"
#include "profile/Profile_Formation.h"
#include "profile/Profile_Hero.h"
#include "profile/Profile_Role.h"

static const auto& templates = hero_HeroTemplateVO;
static const auto& stars = hero_HeroDarkGoldStarTemplateVO;
static const auto& souls = hero_HeroDarkGoldSoulCollectTemplateVO;
static const auto& sublime = hero_HeroSublimeTemplateVO;
static const auto& nirvana = hero_HeroNirvanaSkillTreeTemplateVO;

static constexpr int firstLaterForm = 100000;  // the templates of forms beyond red

static int propertyOf(int64_t heroUUID, int property) { return l_profile->hero->getPropertyTblByUUID(heroUUID)[property]; }

// For a hero the profile does not know, this gives one shared empty record, so callers can read
// fields without testing for null.
static const HeroRecord& recordOf(int64_t heroUUID) {
    static const HeroRecord none;
    const auto* hero = l_profile->hero->getHeroDataByUUID(heroUUID);
    return hero ? *hero : none;
}

static bool has(double templateId, double count) { return l_profile->bag->getItemCount(static_cast<int>(templateId)) >= count; }

// Each cost is compared with the whole stock on its own, and an empty list counts as payable.
// Callers for whom no costs means no next step must test for that themselves, as darkGoldWarn
// does.
static bool canPay(const std::vector<GameTable::Bonus>& costs) {
    return std::ranges::all_of(costs, [](const auto& cost) { return ShopFunc::getItemCount(cost.id, cost.type) >= cost.count; });
}

// Dark gold

int HeroGrowth::getDarkStarId(int64_t heroUUID) { return propertyOf(heroUUID, HeroProperty::darkGoldStar); }

// Two kinds qualify: a later form whose quality is already above red, and a template for which the
// table names a dark gold form.
bool HeroGrowth::setIconShow(int templateId) {
    constexpr int red = 5;
    return (templateId > firstLaterForm && templates.getHeroQuality(templateId) > red) || templates.getDarkGoldId(templateId) > 0;
}

// The last digit is left free for the star. A later form 100123 gives 1001230, and with three
// stars the row is 1001233. A form below 100000 is first replaced by its dark gold template, so
// that both kinds end in the same numbering.
int HeroGrowth::getInitialId(int64_t heroUUID) {
    const int form = recordOf(heroUUID).heroTempID;
    return 10 * (form < firstLaterForm ? templates.getDarkGoldId(form) : form);
}

std::vector<AttributeLine> HeroGrowth::getDarkGoldAttrs(int row) { return CommonUtil::readKeys(stars.getLevelAttributes(row)); }

bool HeroGrowth::darkGoldWarn(int64_t heroUUID) {
    constexpr int mostStars = 5;
    const int star = getDarkStarId(heroUUID);
    // The price of the next star stands in the row of the present one: with two stars it is the
    // row ending in 2 that is read, not the one ending in 3.
    const auto costs = stars.getCosts(getInitialId(heroUUID) + star);
    return star < mostStars && !costs.empty() && canPay(costs);
}

HeroDotList HeroGrowth::homeDarkGoldWarn() {
    constexpr int openLevel = 130;
    HeroDotList dots;
    if (!l_profile->common->checkSysFuncIsOpen(kSysFuncTypeSwitch::DARKGOLDHERO)) return dots;
    for (const auto& column : l_profile->formation->getColumnList()) {
        const auto hero = column.heroUuid;
        // Level, price and form must all fit, and columns with index 0 are passed over.
        if (column.index != 0 && l_profile->hero->getHeroLevelByUUID(hero) >= openLevel && darkGoldWarn(hero) &&
            setIconShow(HeroQueries::getHeroTemplateIdByUUID(hero)))
            dots.push_back({hero});
    }
    return dots;
}

// Collected souls

static constexpr int noSouls = 100;  // the row of no level

int HeroGrowth::getDarkSoulLevel(int64_t heroUUID) { return propertyOf(heroUUID, HeroProperty::darkSoulLevel); }
int HeroGrowth::getDarkSoulExp(int64_t heroUUID) { return propertyOf(heroUUID, HeroProperty::darkSoulExp); }

std::vector<AttributeLine> HeroGrowth::getDarkGoldSoulAttrs(int row) { return CommonUtil::readKeys(souls.getLevelAttributes(row)); }

bool HeroGrowth::isCanUpLevel(int64_t heroUUID) { return isCanOneKeyUpLevel(getDarkSoulLevel(heroUUID) + 1, heroUUID); }

// The condition is read from the row of the level to be reached, so for level 7 row 107 tells how
// many stars are needed. It says nothing about the price.
bool HeroGrowth::isCanOneKeyUpLevel(int targetLevel, int64_t heroUUID) {
    return souls.getZoomLevel(noSouls + targetLevel) <= getDarkStarId(heroUUID);
}

int HeroGrowth::getOrnamentsEnhanceJustNeedExp(int64_t heroUUID, int levels) {
    if (levels <= 0) return 0;
    const int first = noSouls + getDarkSoulLevel(heroUUID);
    // What was already collected counts towards the first level, hence the negative start. At
    // level 3 with 40 collected, two more levels read rows 103 and 104; if those need 100 and 120,
    // the result is 180. It falls below zero when more is collected than the levels need.
    double needed = -getDarkSoulExp(heroUUID);
    for (int row = first; row < first + levels; ++row) needed += souls.getNeedExp(row);
    return static_cast<int>(needed);
}

// Heroes and their fragments belong together by the thousands of their number.
static int groupOf(int templateId) { return templateId / 1000 % 10; }

// Fragments fit by group, the thousands digit of the template: hero 42017 and fragment 52133 are
// both in group 2. Fragments below orange are left out.
HeroGrowth::Materials HeroGrowth::getbagList(int64_t heroUUID) {
    constexpr int heroSoul = 13;
    Materials materials;
    const int group = groupOf(HeroQueries::getHeroTemplateIdByUUID(heroUUID));
    for (const auto& item : l_profile->bag->getBagListDataByType(Profile_Bag::HERO_FRAGMENT).getItems())
        if (item.count > 0 && item.quality >= kQuality::kOrange && groupOf(item.templateId) == group)
            materials.push_back({TagEnum::ITEM, item.templateId, item.count, item.quality});
    CommonUtil::tableSortDesc(materials, &Material::quality, &Material::count);
    // Put in after the sorting, because its quality of 0 would otherwise move it to the end. It is
    // there even when the player has no hero souls, so the list is never empty.
    materials.insert(materials.begin(), {TagEnum::CURRENCY, heroSoul, l_profile->role->getJiangHun()});
    return materials;
}

static constexpr int batch = 5;  // pieces that are given at once

// Worth is counted by batch, not by piece: 10 hero souls give 2, 10 orange fragments 70 and 10 red
// ones 100.
static int64_t experienceOf(const HeroGrowth::Material& material) {
    const int worth = material.type == TagEnum::CURRENCY ? 1 : material.quality >= kQuality::kRed ? 50 : 35;
    return (material.count + batch - 1) / batch * worth;
}

// A batch of hero souls is worth 1, so 180 missing experience takes 900 of them. The lower bound
// keeps the answer at 0 when the collected experience already covers the level.
int HeroGrowth::getHeroSoulsForLevel(int64_t heroUUID) { return batch * std::max(0, getOrnamentsEnhanceJustNeedExp(heroUUID, 1)); }

static int mostSouls() { return static_cast<int>(souls.getMaxValueColumn("level", 0)); }

// Looks at all materials, whatever setCostType allows, and does not ask whether the stars permit
// the next level; isCanUpLevel answers that.
bool HeroGrowth::soulWarn(int64_t heroUUID) {
    return getDarkSoulLevel(heroUUID) < mostSouls() &&
           std::ranges::any_of(getbagList(heroUUID), [](const Material& material) { return material.count >= batch; });
}

// Fragments are matched by their exact quality, red or orange, each with its own flag.
bool HeroGrowth::checkDarkByCostType(const Material& material) const {
    if (material.type == TagEnum::CURRENCY) return oneKeyCostType.heroSoul;
    return material.quality == kQuality::kRed ? oneKeyCostType.redFragments
                                              : oneKeyCostType.orangeFragments && material.quality == kQuality::kOrange;
}

HeroGrowth::Materials HeroGrowth::getCanEnhangceOrnaments(int64_t heroUUID) const {
    auto materials = getbagList(heroUUID);
    std::erase_if(materials, [this](const Material& material) { return !checkDarkByCostType(material); });
    return materials;
}

bool HeroGrowth::checkOwnOrnamentsEnhanceExpEnough(int64_t heroUUID, int64_t exp) const {
    const auto materials = getCanEnhangceOrnaments(heroUUID);
    int64_t sum = 0;
    for (const auto& material : materials) sum += experienceOf(material);
    // The test for an empty list matters when exp is 0 or less: with no permitted material the
    // answer is still no.
    return !materials.empty() && sum >= exp;
}

// Each round asks for the total from the present level on, not for one level alone. With 40
// collected, rows needing 100, 120 and 130, and materials worth 250, the totals are 60, 180 and
// 310, so the answer is 2. Stars are not considered; isCanOneKeyUpLevel checks a target level
// against them.
int HeroGrowth::getCanUpMaxLevel(int64_t heroUUID) const {
    // A level below 0 counts as 0, so that it cannot lengthen the search. At the highest level
    // nothing is left and the loop does not run.
    const int left = mostSouls() - std::max(getDarkSoulLevel(heroUUID), 0);
    int levels = 0;
    while (levels < left && checkOwnOrnamentsEnhanceExpEnough(heroUUID, getOrnamentsEnhanceJustNeedExp(heroUUID, levels + 1))) ++levels;
    return levels;
}

// Sublimation

int HeroGrowth::getHeroSublimeId(int64_t heroUUID) { return propertyOf(heroUUID, HeroProperty::sublimeLevel); }
int HeroGrowth::getSublimeId(int64_t heroUUID) { return recordOf(heroUUID).leader ? 100 : 200; }

std::vector<AttributeLine> HeroGrowth::getHeroSublimeAttrs(int row) { return CommonUtil::readKeys(sublime.getAttr(row)); }

using CommonUtil::Attributes, CommonUtil::addAttributes;
// These three add to what sums already holds and do not clear it, so a caller can gather several
// sources in one map.
void HeroGrowth::getDarkGoldAttrsBase(int row, Attributes& sums) { addAttributes(sums, stars.getLevelAttributes(row)); }
void HeroGrowth::getDarkGoldSoulAttrsBase(int row, Attributes& sums) { addAttributes(sums, souls.getLevelAttributes(row)); }
void HeroGrowth::getHeroSublimeAttrsBase(int row, Attributes& sums) { addAttributes(sums, sublime.getAttr(row)); }

std::vector<int> HeroGrowth::getIconList(int64_t heroUUID) {
    // The hundreds of the base are also the type in the table: 100 is type 1, 200 is type 2. For
    // the leader the list therefore begins at row 102.
    const int none = getSublimeId(heroUUID);
    std::vector<int> rows;
    for (const auto row : sublime.keysWith("type", none / 100))
        if (row > none + 1) rows.push_back(static_cast<int>(row));
    return rows;
}

bool HeroGrowth::setSublimeWarn(int64_t heroUUID) {
    constexpr int burningSoul = 94, most = 21, mostOfOthers = 16;
    // Unlike dark gold stars, both price and needed hero level stand in the row to be reached: a
    // leader at level 4 is measured by row 105.
    const int level = getHeroSublimeId(heroUUID), next = getSublimeId(heroUUID) + level + 1;
    return level < (recordOf(heroUUID).leader ? most : mostOfOthers) && has(burningSoul, sublime.getBurningSoulCost(next)) &&
           l_profile->hero->getHeroLevelByUUID(heroUUID) >= sublime.getNeedLevel(next);
}

// Nirvana: the number of a row is that of its skill, and a digit for the level.

bool HeroGrowth::getCanUpHeroNirvana(int64_t heroUUID) {
    constexpr int ticket = 70, ticketsToBegin = 5;
    const auto& held = recordOf(heroUUID).heroNirvanaSkills;
    // Dropping the last digit gives the skill: row 1213 would be level 3 of skill 121.
    const auto isLearned = [&](int64_t skill) { return std::ranges::any_of(held, [&](int row) { return row / 10 == skill; }); };
    const auto canPay = [](int64_t row) { return has(nirvana.getCostId(row), nirvana.getCostNum(row)); };
    if (isLearned(122) || isLearned(222)) return false;  // the last skill ends a path
    // Before anything is learned, only the tickets count and the table is not searched.
    if (held.empty()) return has(ticket, ticketsToBegin);

    // A skill is mastered when the held row is its last, which shows in the next row number having
    // no skill.
    const auto isMastered = [&](int64_t skill) {
        return std::ranges::any_of(held, [&](int row) { return row / 10 == skill && nirvana.getSkillId(row + 1) == 0; });
    };
    // A row is within reach in one of two ways. The first level of an unlearned skill needs its
    // predecessor mastered; a higher level needs the row just before it to be held, so with 1213
    // held, 1214 qualifies but 1215 does not. Either way its own cost must be payable.
    return std::ranges::any_of(nirvana.getKeyList(), [&](int64_t row) {
        const bool isFirst = row % 10 == 1;
        if (isFirst && !isLearned(row / 10)) return isMastered(nirvana.getPreSkillId(row, 1) / 10) && canPay(row);
        return std::ranges::count(held, row - 1) && !std::ranges::count(held, row) && canPay(row);
    });
}

// The mirror

int64_t HeroGrowth::getBaguaCashCount() { return l_profile->bag->getItemCount(93); }

bool HeroGrowth::isBaguaCashOpen() {
    constexpr int openLevel = 90;
    return l_profile->common->checkSysFuncIsOpen(kSysFuncTypeSwitch::USE_BAGUALING_BAGUANUM) && l_profile->role->getLevel() >= openLevel;
}

// The ranks above dark gold

static int numberIn(const GameTable::Row& row, const char* column) { return static_cast<int>(row[column].toInt()); }

// The column is read only at exactly the given quality. A hero of quality 8 gets gildGoldId from
// getGuizhenId, while the other three return his present template, also for the rank he has
// already passed.
static int formOf(int64_t heroUUID, int quality, const char* column) {
    const auto& hero = recordOf(heroUUID);
    return hero.quality == quality ? numberIn(templates.getRowData(hero.heroTempID), column) : hero.heroTempID;
}

int HeroGrowth::getFeishengId(int64_t heroUUID) { return formOf(heroUUID, 7, "coloredGoldId"); }
int HeroGrowth::getGuizhenId(int64_t heroUUID) { return formOf(heroUUID, 8, "gildGoldId"); }
int HeroGrowth::getNingyuanId(int64_t heroUUID) { return formOf(heroUUID, 9, "metaGoldId"); }
int HeroGrowth::getLuehuoId(int64_t heroUUID) { return formOf(heroUUID, 10, "fireGoldId"); }

// Relies on the realm having the number right after its level, such as 646 and 647. The numbering
// in HeroProperty must keep these pairs together.
static HeroGrowth::Progress progressOf(int64_t heroUUID, int levelProperty) {
    return {propertyOf(heroUUID, levelProperty), propertyOf(heroUUID, levelProperty + 1)};
}

HeroGrowth::Progress HeroGrowth::getFeishengLevelandJingjie(int64_t hero) { return progressOf(hero, HeroProperty::coloredGoldLevel); }
HeroGrowth::Progress HeroGrowth::getGuizhenLevelandJingjie(int64_t hero) { return progressOf(hero, HeroProperty::gildGoldLevel); }
HeroGrowth::Progress HeroGrowth::getNingyuanLevelandJingjie(int64_t hero) { return progressOf(hero, HeroProperty::metaGoldLevel); }
HeroGrowth::Progress HeroGrowth::getLuehuoLevelandJingjie(int64_t hero) { return progressOf(hero, HeroProperty::fireGoldLevel); }

// Rows without a passive skill are skipped. The names of the realm and level columns are passed in
// because the tables differ: flyState and flyLevel in one, state and level in the others.
static std::vector<HeroGrowth::RankSkill> skillsOf(const GameTable& rank, int templateId, const char* realm, const char* level) {
    std::vector<HeroGrowth::RankSkill> skills;
    for (const auto key : rank.keysWith("heroTemplateId", templateId)) {
        const auto& row = rank.getRowData(key);
        if (const int skill = numberIn(row, "passiveSkillId")) skills.push_back({numberIn(row, realm), numberIn(row, level), skill});
    }
    return skills;
}

// Despite the name, this and its siblings expect the template of a form, not the hero's uuid.
std::vector<HeroGrowth::RankSkill> HeroGrowth::getSkillsByUuid(int templateId) {
    return skillsOf(hero_HeroFlyUpColoredTemplateVO, templateId, "flyState", "flyLevel");
}
std::vector<HeroGrowth::RankSkill> HeroGrowth::getSkillsByUuidGuizhen(int templateId) {
    return skillsOf(hero_HeroBackToNatureUpGildGoldTemplateVO, templateId, "state", "level");
}
std::vector<HeroGrowth::RankSkill> HeroGrowth::getSkillsByUuidNingyuan(int templateId) {
    return skillsOf(hero_HeroCoagulationUpMetaGoldTemplateVO, templateId, "state", "level");
}
std::vector<HeroGrowth::RankSkill> HeroGrowth::getSkillsByUuidLuehuo(int) { return {}; }  // no table has them yet
