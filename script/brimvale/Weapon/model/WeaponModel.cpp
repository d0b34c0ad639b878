/*
 * Answers questions about god weapons from the profile and the config tables, and keeps no state
 * of its own. Weapons are looked up by uuid in the bag, and what their rows hold is read from them
 * by WeaponRows at each call. The lists of candidates are filtered copies, so callers may sort or
 * change them without touching the bag. The refining part compares a waiting result with the
 * present one and asks the player before going on, while the red dots combine the same lookups
 * into yes or no.
 */
#include "brimvale/Weapon/model/WeaponModel.h"

#include <algorithm>
#include <cmath>

#include "Globalyesorno.ui.h"
#include "Godweapon.tables.h"
#include "Hero.tables.h"
#include "Item.tables.h"
#include "WeaponMain.ui.h"
#include "base/Services.h"
#include "base/util/CommonUtil.h"
#include "base/util/Records.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "brimvale/language/Lang.h"
#include "mvc/instance/command/Command.h"
#include "mvc/instance/model/MsgSendAndRevFunc.h"
#include "network/godWeapon.h"
#include "profile/Profile.h"
#include "profile/Profile_Bag.h"
#include "profile/Profile_Common.h"
#include "profile/Profile_Formation.h"
#include "profile/Profile_Hero.h"
#include "profile/Profile_Weapon.h"

namespace WeaponModel {

static int classOf(int templateId) { return item_ItemTemplateVO.getTypeId(templateId); }

const BagItem& getWeapon(const std::string& uuid) { return l_profile->bag->getDataByUUID(uuid, Profile_Bag::WEAPON); }
const std::list<BagItem>& getWeapons() { return l_profile->bag->getBagListDataByType(Profile_Bag::WEAPON).getItems(); }

// What they give

Lines getTuJianAttrs(int handbookSet) { return CommonUtil::readKeys(godweapon_GodWeaponHandbookTemplateVO.getAmend(handbookSet)); }
Lines getSWBaseAttrs(int quality) { return CommonUtil::readKeys(godweapon_GodWeaponStageTemplateVO.getStageBaseAmend(quality)); }

// The row key joins both numbers: quality 7 at level 12 reads row 712. A level of 100 or more
// would run into the keys of the next quality.
Lines getAJSWBaseAttrs(int darkGoldLevel, int quality) {
    return CommonUtil::readKeys(godweapon_GodWeaponDarkGoldLevelTemplateVO.getRedRefineAmend(quality * 100 + darkGoldLevel));
}

// Stars count from 0 but the rows from 1, so quality 8 with 2 stars reads row 803.
Lines getAJSWStarAttrs(int star, int quality) {
    return CommonUtil::readKeys(godweapon_GodWeaponDarkGoldStarTemplateVO.getRedRefineAmend(quality * 100 + star + 1));
}

Lines getBaseAttrs(const BagItem& weapon) {
    return weapon.quality >= darkGold ? getAJSWBaseAttrs(weapon.darkGoldGodWeaponLevel, weapon.quality) : getSWBaseAttrs(weapon.quality);
}

int getLianhuaCnt(const std::string& weapon) { return countFilled(WeaponRows(getWeapon(weapon)).prop); }
// A hero without a weapon gives 0, because getWeapon then returns an empty one that has no rows.
int getAttrsActiveNum(int64_t hero) { return getLianhuaCnt(getWearedSWUId(hero)); }

// Names and pictures

std::string getChenghaoNameByUUid(const std::string& weapon) {
    const auto& titles = godweapon_GodWeaponTitleAndAmendTemplateVO;
    const int rows = getLianhuaCnt(weapon);
    std::string title;
    // The last title whose need is met wins, so the keys have to come by rising need. With needs
    // of 2, 4 and 6, a weapon with 5 filled rows gets the title for 4. With too few rows the name
    // stands alone.
    for (const auto key : titles.getKeyList())
        if (titles.getNeedOpenSlotCount(key) <= rows) title = " " + titles.getTitleLang(key);
    return item_ItemTemplateVO.getName(getWeapon(weapon).templateId) + title;
}

std::string getModelIconByweaponId(int templateId) { return godweapon_GodWeaponModelTemplateVO.getModel(templateId); }
std::string getModelShadowIcon(int weaponClass) { return godweapon_GodWeaponTaxaTemplateVO.getModel(weaponClass); }
std::string getModelShadowIconByweaponId(int templateId) { return getModelShadowIcon(classOf(templateId)); }
std::string getClassNameByByWeaponId(int templateId) { return godweapon_GodWeaponTaxaTemplateVO.getNamekey(classOf(templateId)); }

// Who can wear what

std::vector<int> getHerosByWeaponClass(int weaponClass) {
    std::vector<int> heroes;
    // The hero columns are read from 0 on, and the first one that holds 0 ends the list.
    for (int i = 0; const auto hero = godweapon_GodWeaponTaxaTemplateVO.getCanWearHeroIds(weaponClass, i); ++i)
        heroes.push_back(static_cast<int>(hero));
    return heroes;
}

std::vector<int> getHerosByWeaponId(int templateId) { return getHerosByWeaponClass(classOf(templateId)); }

std::string getHeroNames(int templateId) {
    constexpr int leader = 1001;
    std::string names;
    // The leader's name comes from the language texts and not from the hero table. The separator
    // is chosen before the name is added, so none stands in front of the first.
    for (const int hero : getHerosByWeaponId(templateId))
        names += (names.empty() ? "" : ", ") + (hero == leader ? l_lang->getText("Profile_Formation0") : hero_HeroTemplateVO.getName(hero));
    return names;
}

std::vector<int> getWeaponIdsByClassId(int weaponClass) {
    constexpr int firstClass = 57;
    std::vector<int> templates;
    // getClassOf gives 0 for a hero who wears none, and this turns it into an empty list instead
    // of template ids below the range.
    if (weaponClass < firstClass) return templates;  // of a hero whom nobody knows
    for (int quality = 1; quality <= std::ssize(godweapon_GodWeaponStageTemplateVO.getKeyList()); ++quality)
        templates.push_back(50000 + (weaponClass - firstClass) * 100 + quality);
    return templates;
}

int getClassOf(int64_t hero) { return hero_HeroTemplateVO.getGodWeaponItemType(HeroQueries::getHeroTemplateIdByUUID(hero)); }

// Who wears what

const std::string& getWearedSWUId(int64_t hero) { return l_profile->formation->getEquipWeaponByHeroId(hero); }
int getWearedSWTId(int64_t hero) { return getWeapon(getWearedSWUId(hero)).templateId; }

// What the player has

std::string anyOfQuality(int quality) {
    const BagItem* found = nullptr;
    // Keeps the best weapon that doesn't exceed the wanted quality, and among equals the first in
    // the bag. Asked for 5 with 3, 4, 4 and 6 there, it takes the first 4.
    for (const auto& weapon : getWeapons())
        if (weapon.quality <= quality && (!found || found->quality < weapon.quality)) found = &weapon;
    return found ? found->uuid : "";
}

std::vector<BagItem> getWeaponlistById(int templateId) {
    return weaponsWith([&](const BagItem& weapon) { return weapon.templateId == templateId; });
}

std::vector<BagItem> getWeaponlistByIdNowear(int templateId) {
    return weaponsWith([&](const BagItem& weapon) { return weapon.templateId == templateId && !weapon.weared; });
}

std::vector<BagItem> getWeaponlistByIdwear(int templateId, int64_t hero) {
    return weaponsWith([&](const BagItem& weapon) {
        // The test is that no other hero in heroList wears it, not that this hero does. A weapon
        // marked as worn whose wearer isn't in that list therefore passes too.
        return weapon.templateId == templateId && weapon.weared && std::ranges::none_of(l_profile->hero->heroList, [&](auto& other) {
                   return other.heroUUID != hero && getWearedSWUId(other.heroUUID) == weapon.uuid;
               });
    });
}

bool checkHasWeapon(int templateId) { return !getWeaponlistById(templateId).empty(); }
// Asks the handbook's record and not the bag, so a weapon that has been used up still counts,
// unlike in checkHasWeapon.
bool checkHasWeapon_new(int templateId) { return contains(l_profile->bag->weaponTujianData, templateId); }
bool checkHasWeaponGroup(const std::vector<int>& templates) { return std::ranges::all_of(templates, checkHasWeapon_new); }

// Fodder must be of the same class, worn by nobody and not the grown weapon itself. Those with the
// fewest open slots come first, so the least developed are offered before the others.
std::vector<BagItem> getSortWeaponCanbePosedList(const std::string& uuid, bool withManyRows) {
    constexpr int bestForDarkGold = 5, fewRows = 2;
    const auto& grown = getWeapon(uuid);
    auto list = weaponsWith([&](const BagItem& weapon) {
        if (weapon.uuid == uuid || weapon.weared || classOf(weapon.templateId) != classOf(grown.templateId)) return false;
        const auto rows = WeaponRows(weapon).prop;
        // Without withManyRows, a weapon with three or more filled rows is held back, so that
        // refined ones aren't used up unasked.
        if (!withManyRows && countFilled(rows) > fewRows) return false;
        // From dark gold on, fodder may have quality 5 at most and no high row, whatever the grown
        // weapon's own quality. Below that, anything up to its own quality will do.
        return grown.quality >= darkGold ? weapon.quality <= bestForDarkGold && countHigh(rows) == 0 : weapon.quality <= grown.quality;
    });
    CommonUtil::tableSortAsc(list, &BagItem::openPropertySlot);
    return list;
}

// Counting reads a weapon's extra info as JSON. Done once for each weapon beforehand, it needn't
// be repeated at every comparison of a sort.
std::map<std::string, int> countRows(const std::vector<BagItem>& weapons) {
    std::map<std::string, int> rows;
    for (const auto& weapon : weapons) rows[weapon.uuid] = countFilled(WeaponRows(weapon).prop);
    return rows;
}

// Refining

double attrsScore(const WeaponRows::List& rows, int quality) {
    // Each filled row after the first is worth 6000, the rows' shares of their full values as much
    // again, and a high row 28000 on top. With a base of 1000 and two rows, one at half its most
    // and one full and high, that is 1000 + (1 + 1.5) * 6000 + 28000 = 44000.
    constexpr double perRow = 6000, perHighRow = 28'000, tenThousandths = 10'000;
    const auto& table = godweapon_GodWeaponTransmutePropertyTemplateVO;
    const double base = godweapon_GodWeaponStageTemplateVO.getBaseScore(quality);
    const int count = countFilled(rows);
    // Without this, count - 1 would be -1 and a weapon without rows would score 6000 below its
    // base.
    if (count == 0) return base;
    double shares = 0;
    for (const auto& row : rows) {
        const double most = table.getAmendFullValue(row.property);
        const bool isShare = CommonUtil::getPropertyIntr(table.getAmendType(row.property), 0).isShare();
        // Values of share properties are stored in ten-thousandths while the table's most is not:
        // 500 with a most of 0.1 gives 500 / 10000 / 0.1 = 0.5. A most of 0 is passed over, since
        // it can't be divided by.
        if (most > 0) shares += row.value / (isShare ? tenThousandths : 1) / most;
    }
    return std::ceil(base + (count - 1 + shares) * perRow + countHigh(rows) * perHighRow);
}

// The reasons are tried in order and the first that fits is returned, so the player sees one
// question even if several apply. Null means that nothing holds him up.
static const char* reasonToStop(const BagItem& weapon, const std::set<int>& lockedRows) {
    const WeaponRows rows(weapon);
    const auto& choice = *l_profile->weapon->refining;
    WeaponRows::List unlocked;
    // The place goes up for locked rows as well, which keeps it in step with the numbers in
    // lockedRows.
    for (int place = 1; const auto& row : rows.trans)
        if (!lockedRows.contains(place++)) unlocked.push_back(row);
    // Only unlocked rows count here, since a high row that the player has locked is no news and
    // would stop him each time.
    if (choice.weapon_toggle_01 && countHigh(unlocked) > 0) return "WeaponModel0";
    if (choice.weapon_toggle_02 && weapon.score < rows.transScore) return "WeaponModel1";
    if (choice.weapon_toggle_03 && countHigh(rows.prop) < countHigh(rows.trans)) return "WeaponModel2";
    return nullptr;
}

static void ask(const Weaponlianhuayesorno& question) { l_command->createModule(Weaponlianhuayesorno::module, question); }

// goOn hangs on the question's cancel answer. When there is no reason to stop, it is not called at
// all, and the caller has to go on by itself after false.
bool compareToAttrs(const BagItem& weapon, const std::set<int>& lockedRows, std::function<void()> goOn) {
    const char* reason = reasonToStop(weapon, lockedRows);
    if (reason) ask({.dis = l_lang->getText(reason), .cancelback = std::move(goOn)});
    return reason != nullptr;
}

void checkHasAttrCache(const BagItem& weapon, const std::string& question, std::function<void()> goOn) {
    if (countFilled(WeaponRows(weapon).trans) == 0) return goOn();
    // The message is built now and held by value, because the answer comes later, when the weapon
    // passed in may no longer exist. On agreement the clearing is sent before goOn runs, so it
    // goes ahead of whatever goOn sends. If the player refuses, neither happens.
    const auto drop = [clear = CG_GOD_WEAPON_CLEAR_TRANSMUTATION{weapon.index, weapon.uuid}, goOn = std::move(goOn)] {
        l_msgSender->sendMessage(clear);
        goOn();
    };
    ask({.dis = question,
         .callback = drop,
         .yesTitle = l_lang->getText("LoginModel5"),
         .noTitle = l_lang->getText("AllianceListCellLogic2")});
}

void openHub(const std::string& weapon, const std::string& page) {
    l_command->destoryModule(WeaponMain::module);
    l_command->createModule(WeaponMain::module, WeaponMain{.uuid = weapon, .tag = page});
}

// Red dots

bool checkweapondot(int templateId, int64_t hero) {
    const auto quality = item_ItemTemplateVO.getQuality(templateId);
    // The free weapon must be strictly better. A hero who wears none counts as quality 0, so
    // anything he is high enough in level for will do. The walk through the bag comes last, after
    // the cheaper tests.
    return checkHasSwSystem(hero) && getWeapon(getWearedSWUId(hero)).quality < quality &&
           l_profile->hero->getHeroLevelByUUID(hero) >= godweapon_GodWeaponStageTemplateVO.getNeedHeroLevel(static_cast<int>(quality)) &&
           std::ranges::any_of(getWeapons(), [&](const BagItem& weapon) { return weapon.templateId == templateId && !weapon.weared; });
}

bool canWearBetter(int64_t hero) {
    return std::ranges::any_of(getWeaponIdsByClassId(getClassOf(hero)), [hero](int weapon) { return checkweapondot(weapon, hero); });
}

bool canCompose(const BagItem& fragment) {
    const auto needed = item_ItemTemplateVO.getComposeNeedCount(fragment.templateId);
    // A need of 0 has to be ruled out, or any fragment that makes nothing would count as enough.
    // The count is asked by template, not taken from the fragment passed in.
    return needed > 0 && l_profile->bag->getItemCount(fragment.templateId) >= needed;
}

bool checkCanCompound() {
    return std::ranges::any_of(l_profile->bag->getBagListDataByType(Profile_Bag::WEAPONCHIP).getItems(), canCompose);
}

bool checkIsSystemOpen() {
    // Both the server's switch and the player's own progress in the game have to allow it.
    return l_profile->common->checkSysFuncIsOpen(kSysFuncTypeSwitch::WEAPON) && l_profile->common->isGameFuncOpen(kGameFuncType::kWeapon);
}

}  // namespace WeaponModel
