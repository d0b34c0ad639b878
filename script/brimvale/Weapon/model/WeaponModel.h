#pragma once

#include <algorithm>
#include <cstdint>
#include <functional>
#include <iterator>
#include <list>
#include <map>
#include <set>
#include <string>
#include <vector>

#include "base/util/Attribute.h"
#include "brimvale/Weapon/model/WeaponRows.h"
#include "network/item.h"

// God weapons: things in a bag of their own (Profile_Bag::WEAPON), of a class (typeId) that some heroes can wear. A weapon's
// quality is its stage + 1; from 7 on it is dark gold, from 8 on coloured gold. Weapons are named by their uuid, heroes by theirs.
namespace WeaponModel {

inline constexpr int darkGold = 7, colouredGold = 8, atlasQuality = 9;

const BagItem& getWeapon(const std::string& uuid);  // an empty one, of quality 0, when it is gone
const std::list<BagItem>& getWeapons();

// What they give
using Lines = std::vector<AttributeLine>;
Lines getTuJianAttrs(int handbookSet);
Lines getSWBaseAttrs(int quality);
Lines getAJSWBaseAttrs(int darkGoldLevel, int quality);
Lines getAJSWStarAttrs(int star, int quality);
Lines getBaseAttrs(const BagItem& weapon);  // by its stage, or by its level from dark gold on

// Filled rows
int getLianhuaCnt(const std::string& weapon);
inline int getAttrsActiveNumByuuid(const std::string& weapon) { return getLianhuaCnt(weapon); }
int getAttrsActiveNum(int64_t hero);  // of the weapon that he wears

// Names and pictures
std::string getChenghaoNameByUUid(const std::string& weapon);  // with the title that its rows have earned: "Morrowedge the Hungry"
std::string getModelIconByweaponId(int templateId);
std::string getModelShadowIcon(int weaponClass);
std::string getModelShadowIconByweaponId(int templateId);
std::string getClassNameByByWeaponId(int templateId);

// Who can wear what
std::vector<int> getHerosByWeaponClass(int weaponClass);  // templates of heroes; 1001 is the player himself
std::vector<int> getHerosByWeaponId(int templateId);
std::string getHeroNames(int templateId);                 // of them, as in "You, Tamsin Count"
std::vector<int> getWeaponIdsByClassId(int weaponClass);  // its templates, from the lowest quality
int getClassOf(int64_t hero);                             // 0: he wears none
inline bool checkHasSwSystem(int64_t hero) { return getClassOf(hero) != 0; }

// Who wears what
const std::string& getWearedSWUId(int64_t hero);  // "": none
int getWearedSWTId(int64_t hero);                 // 0: none

// What the player has
template <class Condition>
std::vector<BagItem> weaponsWith(Condition condition) {
    std::vector<BagItem> weapons;
    std::ranges::copy_if(getWeapons(), std::back_inserter(weapons), condition);
    return weapons;
}
std::string anyOfQuality(int quality);  // of one of them, or of a lesser one; "": there is none
std::vector<BagItem> getWeaponlistById(int templateId);
std::vector<BagItem> getWeaponlistByIdNowear(int templateId);
std::vector<BagItem> getWeaponlistByIdwear(int templateId, int64_t hero);  // worn, but by nobody else
bool checkHasWeapon(int templateId);
bool checkHasWeapon_new(int templateId);                                                         // now or once, as the handbook knows
bool checkHasWeaponGroup(const std::vector<int>& templates);                                     // the same for all of them
std::vector<BagItem> getSortWeaponCanbePosedList(const std::string& weapon, bool withManyRows);  // what can be used up for it

std::map<std::string, int> countRows(const std::vector<BagItem>& weapons);  // filled ones, by uuid: to sort by them

// Refining
double attrsScore(const WeaponRows::List& rows, int quality);

// True: what waits is worth a look, by what the player has chosen, so whoever refines by himself has to stop. The player is asked,
// and `goOn` is called when he doesn't want to. Locked rows count from 1.
bool compareToAttrs(const BagItem& weapon, const std::set<int>& lockedRows, std::function<void()> goOn);

// Growth drops a result that waits. `goOn` is called at once when there is none, or when the player agrees.
void checkHasAttrCache(const BagItem& weapon, const std::string& question, std::function<void()> goOn);

// The hub, at a page of this weapon, such as "SJ". It may lie open beneath, where it would keep the hero or weapon with which it began.
void openHub(const std::string& weapon, const std::string& page);

// Red dots
bool checkweapondot(int templateId, int64_t hero);  // one is free, and better than what he wears
bool canWearBetter(int64_t hero);                   // the same for any that he can wear
bool canCompose(const BagItem& fragment);           // there are enough of them for a weapon
bool checkCanCompound();                            // the same for any fragments
bool checkIsSystemOpen();

}  // namespace WeaponModel
