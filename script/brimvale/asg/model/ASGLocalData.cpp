#include "brimvale/asg/model/ASGLocalData.h"

#include "Contend.tables.h"
#include "base/Services.h"
#include "brimvale/asg/model/ContestStage.h"
#include "profile/Profile.h"
#include "profile/Profile_ASG.h"

static const auto& bands = contend_ContendRankBonusTemplateVO;

namespace ASGLocalData {

int getRankBonusId(int rank) {
    for (const int64_t id : bands.keysWith("bonusType", ContestStage::championship))
        if (bands.getLevelLow(id) <= rank && rank <= bands.getLevelHight(id)) return static_cast<int>(id);
    return 0;
}

int getTargetBonusId(int rank) {
    int target = 0;
    for (const int64_t id : bands.keysWith("bonusType", ContestStage::championship))
        if (!target || rank < 1 || bands.getLevelHight(id) < rank) target = static_cast<int>(id);
    return target;
}

static constexpr int titleOfChampion = 201;  // those of the four countries' best follow

int getTitleIdByRankBonusId(int id) {
    if (bands.getLevelHight(id) != 1) return 0;
    return bands.getBonusType(id) == ContestStage::championship ? titleOfChampion : getTitleIdByCountry(l_profile->asg->getCountry());
}

int getTitleIdByCountry(int country) { return country >= 1 && country <= 4 ? titleOfChampion + country : 0; }

}  // namespace ASGLocalData
