#pragma once

#include <map>
#include <string>
#include <vector>

#include "profile/Store.h"

// The daily raids that the player's level allows, and what they give.
class Profile_DailyRaid : public BaseStore {
public:
    enum kBattleParamType { kRoundNum = 1, kDamageTotalNum = 3 };  // what the reward grows with

    static bool isShowDailyRaidWarn();              // some tries are left
    static std::vector<int> getLimitDailyList();    // their keys
    static int getBuyDailyRaidConstNum(int count);  // the price of another try when so many have been bought
    static std::string getBattleParamTitle(int kind);

    struct Reward {
        int bonusType, bonusId, baseCount, maxCount;
        int64_t key;  // in the table of rules
    };
    static std::map<int, Reward> getDailyRaidRewardList();  // by raid
};
