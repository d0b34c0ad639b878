#include "brimvale/alliancecity/model/CampHouse.h"

#include <algorithm>

#include "AllianceCity.tables.h"
#include "base/Services.h"
#include "base/theme/town/FeatureHouse.h"
#include "engine/platform/Log.h"
#include "profile/Profile.h"
#include "profile/Profile_AllianceCityExt.h"

static constexpr struct House {
    const char* module;
    int outline;
    const char* sign;
} houses[] = {{"A_buildMain", 6, "crown"},    {"A_buildWood", 9, "wood"},      {"A_buildStone", 1, "brick"},
              {"A_buildCost", 5, "coin"},     {"A_buildGeneral", 3, "helmet"}, {"A_buildanimals", 7, "paw"},
              {"A_buildJunshi", 2, "scroll"}, {"A_buildBanquet", 8, "feast"},  {"A_buildShop", 0, "cart"}};

static const House& houseOf(int buildingId) { return houses[std::clamp(buildingId, 1, static_cast<int>(std::size(houses))) - 1]; }

std::string campHouseModule(int buildingId) { return houseOf(buildingId).module; }

void enterCampHouse(const std::string& ownModule) {
    const auto* house = std::ranges::find(houses, ownModule, &House::module);
    l_profile->alliancecityext->setNowOpenBuildingId(static_cast<int>(house - houses) + 1);
    l_profile->alliancecityext->requestredallmsg();
}

TownSite campHouse(int buildingId, float scale) {
    const auto& [module, outline, sign] = houseOf(buildingId);
    const bool isLit = Profile_AllianceCityExt::isUsable(buildingId);
    const town::FeatureHouse house{outline, town::District::guild, isLit};
    return {.id = formatText("btn_build%d", {buildingId}),
            .name = allianceCity_GuildCityCampBuildingTemplateVO.getNameKey(buildingId),
            .isLit = isLit,
            .picture = house.picture(),
            .box = house.box(),
            .scale = scale,
            .sign = formatText("image/ui/icon/%s.png", {sign}),
            .signUp = -house.sign().y};
}
