#pragma once

#include <cstdint>
#include <vector>

namespace ActivityModel {

// A reward of the fund.
struct FundBonusRow {
    enum Type { personal, ofAll };
    int id = 0, type = personal;
    int condition = 0;  // the role's level, or how many have bought the fund
    int bonusType = 0, bonusId = 0;
    int64_t bonusCount = 0;
    int weight = 0;  // 0: it was taken
};
std::vector<FundBonusRow> getFundBonusListByType(int type);  // those that were taken come last

// A reward of the first top-up.
struct FirstChargeBonusRow {
    int id, bonusType, bonusId;
    int64_t bonusCount;
    int hasEffect;
};
std::vector<FirstChargeBonusRow> getFirstChargeBonus();

}  // namespace ActivityModel
