#include "brimvale/Mausoleum/model/TombFloors.h"

#include <algorithm>

#include "Tomb.tables.h"
#include "base/Services.h"
#include "profile/Profile.h"
#include "profile/Profile_Tomb.h"

namespace TombFloors {

constexpr int perTomb = 1000;  // keys

int keyOf(int tomb, int floor) { return tomb * perTomb + floor; }

std::vector<int> keysOf(int tomb) {
    std::vector<int> keys;
    for (const auto key : tomb_TombRaiderMapTemplateVO.getKeyList())
        if (key / perTomb == tomb) keys.push_back(static_cast<int>(key));
    return keys;
}

int count(int tomb) {
    const std::vector<int> keys = keysOf(tomb);
    return keys.empty() ? 0 : keys.back() % perTomb;
}

int cleared(int tomb) {
    const auto* progress = l_profile->tomb->getTombInfoById();
    if (!progress || tomb > progress->id) return 0;
    return tomb < progress->id ? count(tomb) : progress->storey;
}

bool isOpen(int tomb) {
    const auto* progress = l_profile->tomb->getTombInfoById();
    if (tomb == 1) return true;
    if (!progress) return false;
    return tomb <= progress->id || (tomb == progress->id + 1 && progress->storey == count(progress->id));
}

int next(int tomb) { return std::min(cleared(tomb) + 1, count(tomb)); }

}  // namespace TombFloors
