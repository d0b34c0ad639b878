#pragma once

#include "network/tombRaid.h"

// What a raider's record says about him.
namespace TombRaider {

constexpr int weapon = 2, endless = 255;

inline int countWeapons(const TombRaiderEntry& raider) {
    int count = 0;
    for (const auto& held : raider.weaponsInfo)
        if (held.weaponId == weapon) count = held.weaponCount;
    return count;
}

inline bool isOnTurn(const TombRaiderEntry& raider) { return raider.remainStep > 0; }
inline bool countsSteps(const TombRaiderEntry& raider) { return isOnTurn(raider) && raider.remainStep != endless; }

}  // namespace TombRaider
