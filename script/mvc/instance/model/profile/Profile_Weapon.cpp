#include "profile/Profile_Weapon.h"

#include <algorithm>

#include "Godweapon.tables.h"
#include "base/Services.h"
#include "base/util/Records.h"
#include "brimvale/Weapon/model/WeaponModel.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "profile/Profile.h"
#include "profile/Profile_Bag.h"
#include "profile/Profile_Common.h"
#include "profile/Profile_Formation.h"
#include "profile/Profile_Hero.h"

static bool canSomebodyWearBetter() {
    return std::ranges::any_of(l_profile->formation->getBattleColumnList(),
                               [](const BattleColumn& column) { return WeaponModel::canWearBetter(column.heroUuid); });
}

Profile_Weapon::Profile_Weapon() {
    lights(kHomeFuncWarnType::kGodWeapon, [this] {
        if (!WeaponModel::checkIsSystemOpen()) return false;
        const bool hasAtlas = l_profile->common->isGameFuncOpen(kGameFuncType::kGodWeaponTupu);
        return weapon_jiangli_dot || WeaponModel::checkCanCompound() || (hasAtlas && isRedDot()) || canSomebodyWearBetter();
    });
    on(GC_UPDATE_GOD_WEAPON_ATLAS_INFO, [this](auto& update) {
        for (const auto& atlas : update.godWeaponAtlasMsgInfo) atlases[atlas.atlasId] = atlas;
        emit(g_signal_godweapon_atlas_info);
        emit(g_signal_Hero_Dot_CacheInfo, HeroDot::weapons);
        emit(g_signal_Hero_check_newinfo);
    });
}

const BagItem* Profile_Weapon::getWeaponDataByIndex(int index) { return l_profile->bag->getDataByIndex(index, Profile_Bag::WEAPON); }

int64_t Profile_Weapon::getHuafuTable(const std::string& amendType) {
    const auto& table = godweapon_GodWeaponTransmuteSeniorTemplateVO;
    int64_t found = 0;
    for (const int64_t row : table.getKeyList())
        if (table.getAmendType(row) == amendType) found = row;
    return found;
}

const std::set<int>& Profile_Weapon::getLianHuaLockStateCache(const std::string& uuid) const { return valueOf(lockedRows, uuid); }

// The atlas

const Profile_Weapon::WeaponAtlasRecord* Profile_Weapon::getWeaponAtlaById(int atlasId) const {
    const auto found = atlases.find(atlasId);
    return found == atlases.end() ? nullptr : &found->second;
}

std::map<int, Profile_Weapon::AtlasSlot> Profile_Weapon::getAllIndexAtlas() const {
    std::map<int, AtlasSlot> slots;
    for (const auto& [id, atlas] : atlases)
        for (int slot = 0; const int index : atlas.slot) {
            if (index >= 0) slots[index] = {id, slot};
            ++slot;
        }
    return slots;
}

std::map<int, const BagItem*> Profile_Weapon::getAllWeardWeaonList(bool atlasOnly) const {
    std::map<int, const BagItem*> weapons;
    const auto resting = getAllIndexAtlas();
    for (const auto& weapon : l_profile->bag->getBagListDataByType(Profile_Bag::WEAPON).getItems())
        if ((weapon.weared && !atlasOnly) || resting.contains(weapon.index)) weapons[weapon.index] = &weapon;
    return weapons;
}

bool Profile_Weapon::isRedDotAtlasId(int atlasId) const {
    const auto resting = getAllIndexAtlas();
    int best = -1;  // the star of the best weapon that is free
    for (const auto& weapon : l_profile->bag->getBagListDataByType(Profile_Bag::WEAPON).getItems())
        if (weapon.quality >= 9 && !resting.contains(weapon.index)) best = std::max<int>(best, weapon.starLv);

    const auto* atlas = getWeaponAtlaById(atlasId);
    return atlas && best >= 0 && std::ranges::any_of(atlas->slot, [&](int index) {
               const auto* weapon = getWeaponDataByIndex(index);
               return index < 0 || (weapon && weapon->starLv < best);
           });
}

bool Profile_Weapon::isRedDot() const {
    return std::ranges::any_of(godweapon_GodWeaponAtlasListTemplateVO.getKeyList(), [this](auto atlas) { return isRedDotAtlasId(atlas); });
}
