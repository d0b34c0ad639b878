#pragma once

#include <cstdint>
#include <vector>

#include "base/util/Attribute.h"

// The rows of the tables about the buildings of a camp.
namespace BuildingCityExtFunc {

int64_t getRowDataById(int buildingId, int level);  // in allianceCity_GuildCityCampBuildingInfoTemplateVO
int getMaxLevelByBuildingId(int buildingId);        // 0: there is no such building
bool isHighest(int buildingId, int level);
int prosperityOf(int buildingId, int level);
std::vector<AttributeLine> gainsOf(int buildingId, int level);  // its level, its prosperity, and what it makes or opens
std::vector<int64_t> getBonusListByDinnerType(int dinnerType);  // in allianceCity_GuildCityCampDinnerTemplateVO

}  // namespace BuildingCityExtFunc
