#include "brimvale/alliancecity/model/BuildingCityExtFunc.h"

#include <algorithm>

#include "AllianceCity.tables.h"
#include "base/Services.h"
#include "brimvale/language/Lang.h"

int64_t BuildingCityExtFunc::getRowDataById(int buildingId, int level) { return buildingId * 1000LL + level; }

int BuildingCityExtFunc::getMaxLevelByBuildingId(int buildingId) {
    const auto& levels = allianceCity_GuildCityCampBuildingInfoTemplateVO;
    double highest = 0;
    for (const auto row : levels.keysWith("buildingId", buildingId)) highest = std::max(highest, levels.getLevel(row));
    return static_cast<int>(highest);
}

bool BuildingCityExtFunc::isHighest(int buildingId, int level) { return level >= getMaxLevelByBuildingId(buildingId); }

int BuildingCityExtFunc::prosperityOf(int buildingId, int level) {
    return static_cast<int>(allianceCity_GuildCityCampBuildingInfoTemplateVO.getBoomNum(getRowDataById(buildingId, level)));
}

std::vector<AttributeLine> BuildingCityExtFunc::gainsOf(int buildingId, int level) {
    const auto& levels = allianceCity_GuildCityCampBuildingInfoTemplateVO;
    const int64_t row = getRowDataById(buildingId, level);
    const auto line = [](const char* name, double value) { return AttributeLine{.name = l_lang->getText(name), .value = value}; };
    std::vector<AttributeLine> gains{line("A_buildUpLogic12", level), line("A_buildUpLogic13", prosperityOf(buildingId, level))};
    const auto add = [&](const char* name, double value) { gains.push_back(line(name, value)); };
    enum { woodYard = 2, stoneYard, mint, heroStation, beastStation, advisorStation, banquetHall, shop };
    switch (buildingId) {
        case woodYard:
        case stoneYard:
        case mint:
            add(buildingId == woodYard    ? "A_buildUpLogic0"
                : buildingId == stoneYard ? "A_buildUpLogic2"
                                          : "A_buildUpLogic3",
                levels.getProduceHour(row));
            add("A_buildUpLogic1", levels.getMaxProduce(row));
            break;
        case heroStation:
        case beastStation:
        case advisorStation: add("A_buildUpLogic4", levels.getHeroPositionCount(row)); break;
        case banquetHall:
            add("A_buildUpLogic7", levels.getDinnerPersonCount(row));
            add("A_buildUpLogic8", levels.getHasDinnerCount(row));
            add("A_buildUpLogic9", levels.getJoinDinnerCount(row));
            break;
        case shop: add("A_buildUpLogic10", levels.getOpenShopItemCount(row)); break;
        default: break;
    }
    return gains;
}

std::vector<int64_t> BuildingCityExtFunc::getBonusListByDinnerType(int dinnerType) {
    return allianceCity_GuildCityCampDinnerTemplateVO.keysWith("dinnnerType", dinnerType);
}
