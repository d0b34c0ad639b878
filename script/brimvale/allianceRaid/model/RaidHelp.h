#pragma once

#include "base/HostConfig.h"
#include "base/Services.h"
#include "brimvale/language/Lang.h"

// How the raid goes, for a GlobalHelp.
inline std::vector<std::string> raidHelp() {
    constexpr int withoutPurchases = 3, withPurchases = 4;  // of these lines, one is right
    auto lines = l_lang->getTexts("AR_LevelMainLogic", 4, 12);
    lines.erase(lines.begin() + (hostConfig.isInReview ? withPurchases : withoutPurchases));
    return lines;
}
