#pragma once

#include <cstdint>
#include <vector>

// The rows of the tables about the buildings of a camp.
namespace BuildingCityExtFunc {

int64_t getRowDataById(int buildingId, int level);              // in allianceCity_GuildCityCampBuildingInfoTemplateVO
int getMaxLevelByBuildingId(int buildingId);                    // 0: there is no such building
std::vector<int64_t> getBonusListByDinnerType(int dinnerType);  // in allianceCity_GuildCityCampDinnerTemplateVO

}  // namespace BuildingCityExtFunc
