#pragma once

#include <cstdint>
#include <string>
#include <vector>

// A tab of the hub of events.
struct ActTab {
    enum Fixed { BANK = -6, LUCKY_CHARM, SHARE, GIFT_CODE, FUND, BOWL };  // types of tabs that are no activity of the server

    int actType = 0;  // a kActType, or one of those
    int actId = 0;    // 0: the client itself has this tab
    std::string activityName, subPanel;
    int mark = 0;  // 1: new, 2: hot
    int64_t startTime = 0;
    bool isArenaBonus = false;

    bool isRed() const;      // something waits there, or is worth a look
    bool hasReward() const;  // the player can take something there now
    bool isSame(const ActTab& other) const { return actType == other.actType && actId == other.actId; }
};

namespace ActTabs {

std::vector<ActTab> list();  // in the order in which they stand, those with news first
bool hasNews();              // one of them has a reward

}  // namespace ActTabs
