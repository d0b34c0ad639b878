#pragma once

#include "Rich.tables.h"
#include "network/shared.h"

// What lies in the sectors of the prize wheels.
namespace ZhuanpanLocalData {

inline BonusEntry getBonusDataById(int prize) {
    const auto& prizes = rich_RichRouletteItemTemplateVO;
    return {.bonusType = static_cast<int>(prizes.getBonusType(prize)),
            .bonusId = static_cast<int>(prizes.getBonusId(prize)),
            .bonusCount = static_cast<int>(prizes.getBonusCount(prize))};
}

}  // namespace ZhuanpanLocalData
