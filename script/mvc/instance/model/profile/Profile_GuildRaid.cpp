#include "profile/Profile_GuildRaid.h"

#include <algorithm>

#include "Guildraid.tables.h"
#include "base/Services.h"
#include "profile/Profile.h"
#include "profile/Profile_Character.h"

Profile_GuildRaid::Profile_GuildRaid() {
    on(GC_OPEN_GUILD_RAID_PANEL, [this](auto& panel) {
        panelInfo = panel;
        leftChallengeCount.reset();
        std::ranges::sort(panelInfo.chapterIds);
    });
    on(GC_BUY_CHALLENGE_COUNT, [this](auto& purchase) { leftChallengeCount = purchase.leftChallengeCount; });
    on(GC_OPEN_CHAPTER_PANEL, [this](auto& panel) { levelInfo = panel.leftHps; });
}

int64_t Profile_GuildRaid::getBattleHps(int stage) const { return stage >= 1 && stage <= std::ssize(levelInfo) ? levelInfo[stage - 1] : 0; }

// Rows tell the price from one purchase of the day to another.
int Profile_GuildRaid::getConstCountByNum(int count) {
    const auto& prices = guildraid_GuildRaidBuyChallengeTemplateVO;
    const double made = l_profile->character->getGuildHasBuyCnt();
    double gold = 0;
    for (const int64_t key : prices.getKeyList()) {
        const double first = std::max(prices.getMinValue(key), made + 1), last = std::min(prices.getMaxValue(key), made + count);
        if (first <= last) gold += (last - first + 1) * prices.getCostMoney(key);
    }
    return static_cast<int>(gold);
}
