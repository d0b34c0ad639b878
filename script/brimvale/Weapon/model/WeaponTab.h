#pragma once

#include <string>

#include "brimvale/Weapon/model/WeaponModel.h"
#include "network/item.h"

// A page of the god weapons' hub, with "is WeaponTab" in its layout text, `cell <Name> 960x540 fill`. The hub names the weapon before the
// page is filled, also when the player comes back to it; updateView() then shows it.
class WeaponTab {
public:
    virtual ~WeaponTab() = default;
    void setWeapon(const std::string& weapon) { uuid = weapon; }

protected:
    const BagItem& weapon() const { return WeaponModel::getWeapon(uuid); }  // only for now: it may be gone after the next event
    std::string uuid;
};
