#include "brimvale/alliancecity/model/CampCosts.h"

#include "AllianceCity.tables.h"
#include "base/Services.h"
#include "base/TagEnum.h"
#include "brimvale/alliancecity/model/BuildingCityExtFunc.h"
#include "profile/Profile.h"
#include "profile/Profile_AllianceCityExt.h"
#include "profile/Profile_Bag.h"

Items nextLevelCosts(int buildingId) {
    const auto& levels = allianceCity_GuildCityCampBuildingInfoTemplateVO;
    const auto row = BuildingCityExtFunc::getRowDataById(buildingId, l_profile->alliancecityext->getLevel(buildingId));
    const auto cost = [](int type, double count) { return Item{.type = type, .id = 1, .count = static_cast<int64_t>(count)}; };
    return {cost(TagEnum::STONE, levels.getNeedStoneNum(row)), cost(TagEnum::WOOD, levels.getNeedWoodNum(row))};
}

Items banquetCosts(int kind) {
    constexpr int simple = 1, feast = 2, voucher = 80;
    if (kind == feast && l_profile->bag->getItemCount(voucher) > 0) return {TagEnum::ITEM, voucher, 1};
    const int number = l_profile->alliancecityext->getBuildNumberValue().openedDinnerCount + 1;
    if (kind == simple && number <= 1) return {};  // the day's first is free, whatever the table says
    const double gold = allianceCity_GCBuildingDinnerTemplateVO.getCostGold(kind * 100 + number);
    return gold > 0 ? Items::gold(static_cast<int64_t>(gold)) : Items();
}
