#include "brimvale/activity/model/ActivityModel.h"

#include "Activity.tables.h"
#include "base/Services.h"
#include "base/util/CommonUtil.h"
#include "profile/Profile.h"
#include "profile/Profile_Activity.h"

namespace ActivityModel {

std::vector<FundBonusRow> getFundBonusListByType(int type) {
    const auto& fund = activity_FoundationActivityTemplateVO;
    std::vector<FundBonusRow> rows;
    for (const int64_t key : fund.keysWith("type", type))
        rows.push_back({.id = static_cast<int>(key),
                        .type = type,
                        .condition = static_cast<int>(fund.getCondition(key)),
                        .bonusType = static_cast<int>(fund.getBonusBonusType0(key)),
                        .bonusId = static_cast<int>(fund.getBonusBonusId0(key)),
                        .bonusCount = static_cast<int64_t>(fund.getBonusBonusCount0(key)),
                        .weight = l_profile->activity->hasGetBonus(key) ? 0 : 1});
    CommonUtil::tableSort(rows, CommonUtil::highFirst(&FundBonusRow::weight), CommonUtil::lowFirst(&FundBonusRow::id));
    return rows;
}

std::vector<FirstChargeBonusRow> getFirstChargeBonus() {
    const auto& gifts = activity_FirstChargeGiftTemplateVO;
    std::vector<FirstChargeBonusRow> rows;
    for (const int64_t key : gifts.getKeyList())
        rows.push_back({static_cast<int>(key), static_cast<int>(gifts.getBonusType(key)), static_cast<int>(gifts.getBonusId(key)),
                        static_cast<int64_t>(gifts.getBonusCount(key)), static_cast<int>(gifts.getSpecialVisualEffects(key))});
    CommonUtil::tableSortAsc(rows, &FirstChargeBonusRow::id);
    return rows;
}

}  // namespace ActivityModel
