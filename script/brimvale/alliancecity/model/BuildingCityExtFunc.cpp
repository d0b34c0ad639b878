#include "brimvale/alliancecity/model/BuildingCityExtFunc.h"

#include <algorithm>

#include "AllianceCity.tables.h"

int64_t BuildingCityExtFunc::getRowDataById(int buildingId, int level) { return buildingId * 1000LL + level; }

int BuildingCityExtFunc::getMaxLevelByBuildingId(int buildingId) {
    const auto& levels = allianceCity_GuildCityCampBuildingInfoTemplateVO;
    double highest = 0;
    for (const auto row : levels.keysWith("buildingId", buildingId)) highest = std::max(highest, levels.getLevel(row));
    return static_cast<int>(highest);
}

std::vector<int64_t> BuildingCityExtFunc::getBonusListByDinnerType(int dinnerType) {
    return allianceCity_GuildCityCampDinnerTemplateVO.keysWith("dinnnerType", dinnerType);
}
