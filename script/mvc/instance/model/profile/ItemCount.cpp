#include "profile/ItemCount.h"

#include "base/Services.h"
#include "base/TagEnum.h"
#include "profile/Profile.h"
#include "profile/Profile_AllianceCityExt.h"
#include "profile/Profile_Bag.h"
#include "profile/Profile_BaguaZhen.h"
#include "profile/Profile_Role.h"

static int64_t countMoney(int currency) {
    constexpr int pointsOfTheElements = 38;  // whose trial tells them itself
    const auto& trial = *l_profile->baguazhen;
    if (currency == pointsOfTheElements && trial.isPanelKnown) return trial.getPanelInfo().fiveElementPoint;
    return l_profile->role->getConsumeNumById(currency);
}

int64_t ShopFunc::getItemCount(int id, int type) {
    switch (type) {
        case TagEnum::CURRENCY: return countMoney(id);
        case TagEnum::ITEM: return l_profile->bag->getItemCount(id);
        case TagEnum::WOOD: return l_profile->alliancecityext->getBuildNumberValue().woodCount;
        case TagEnum::STONE: return l_profile->alliancecityext->getBuildNumberValue().stoneCount;
        default: return 0;
    }
}
