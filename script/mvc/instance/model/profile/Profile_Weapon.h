#pragma once

#include <map>
#include <set>

#include "network/godWeapon.h"
#include "profile/Bag.h"
#include "profile/Store.h"

struct WeaponState {
    std::map<int, GCUpdateGodWeaponAtlasInfoMessage::GodWeaponAtlasMsgInfo> atlases;  // by atlasId
    bool weapon_jiangli_dot = false;                                                  // a reward for refining waits
    int weapon_atlas_curatlasId = 0;                                                  // the atlas on the screen; 0: none
};

inline constexpr Signal<> g_signal_onweapon_detial_close{43009};  // the player comes back from where he may have changed a weapon
inline constexpr Signal<> g_signal_godweapon_atlas_info{43013};
inline constexpr Signal<> g_signal_shenwu_jiangli_hid_dot{90024};  // no reward for refining waits any more

struct AtlasChoice {  // for a place of the atlas on the screen
    BagItem weapondata;
    bool isup;      // it is to be put there; or else it is to leave the place where it is
    int slotIndex;  // from 0
};
inline constexpr Signal<AtlasChoice> g_signal_godweapon_atlas_slot_operation{43014};

// God weapons lie in a bag of their own. What is known here besides is the atlas: sets of slots for them, with a weapon's place in
// the bag, or -1, for each slot.
class Profile_Weapon : public Store<WeaponState> {
public:
    Profile_Weapon();
    using WeaponState::weapon_jiangli_dot, WeaponState::weapon_atlas_curatlasId;

    static const BagItem* getWeaponDataByIndex(int index);            // null: there is none
    static int getWearedSWId(int64_t /*heroUuid*/) { return 51001; }  // what stands for any that a hero wears
    static int64_t getHuafuTable(const std::string& amendType);       // the row of godweapon_GodWeaponTransmuteSeniorTemplateVO; 0: none

    using WeaponAtlasRecord = GCUpdateGodWeaponAtlasInfoMessage::GodWeaponAtlasMsgInfo;
    const WeaponAtlasRecord* getWeaponAtlaById(int atlasId) const;  // null: the server has not told it
    struct AtlasSlot {
        int atlasId, slotIndex;  // from 0
    };
    std::map<int, AtlasSlot> getAllIndexAtlas() const;                                 // by the weapon's place in the bag
    std::map<int, const BagItem*> getAllWeardWeaonList(bool atlasOnly = false) const;  // those that heroes wear, too

    // Red dots: the player has a weapon for a free slot, or a better one
    bool isRedDotAtlasId(int atlasId) const;
    bool isRedDot() const;

    // What the player has chosen for refining
    struct Refining {
        bool weapon_toggle_01 = true, weapon_toggle_02 = true, weapon_toggle_03 = true;  // ask before a result is dropped
    };
    OfRole<Refining> refining;
    void setLianHuaLockStateCache(const std::string& uuid, std::set<int> rows) { lockedRows[uuid] = std::move(rows); }
    const std::set<int>& getLianHuaLockStateCache(const std::string& uuid) const;  // the rows of this weapon that are to stay

private:
    std::map<std::string, std::set<int>> lockedRows;
};
