#include "brimvale/Confer/model/CityModel.h"

#include <algorithm>
#include <cmath>

#include "City.tables.h"
#include "Skill.tables.h"
#include "base/Services.h"
#include "base/util/CommonUtil.h"
#include "brimvale/enum/kQualityFontColor3b.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "brimvale/global/model/Items.h"
#include "engine/platform/Log.h"
#include "engine/text/Text.h"
#include "engine/widget/ListView.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile.h"
#include "profile/Profile_Confer.h"

namespace CityModel {

using CommonUtil::Attributes, CommonUtil::highFirst, CommonUtil::readKeys;

static const auto& prosperities = city_EnfeoffsCityProsperityTemplateVO;
static const auto& buildings = city_EnfeoffsCityBuildingUpgradeTemplateVO;
static const auto& sets = city_EnfeoffsCityHandbookTemplateVO;
static const auto& skills = skill_PassiveSkillTemplateVO;

static Attributes floored(Attributes attributes) {
    for (auto& [code, value] : attributes) value = std::floor(value);
    return attributes;
}

static Attributes attributesAt(int64_t prosperityRow, int cityLevel) {
    Attributes attributes = floored(prosperities.getInitialAttributeList(prosperityRow));
    for (const auto& [code, value] : prosperities.getIncreaseAttributeList(prosperityRow))
        attributes[code] = std::floor(attributes[code] + value * cityLevel);
    return attributes;
}

LevelUpAttr getCityLevelUpAttr(int64_t prosperityRow, int cityLevel) {
    constexpr int lastLevel = 150;
    const Attributes now = attributesAt(prosperityRow, cityLevel);
    Attributes next;
    if (cityLevel < lastLevel)
        for (const auto& [code, value] : prosperities.getIncreaseAttributeList(prosperityRow))
            next[code] = std::floor(now.at(code) + value);
    return {readKeys(now), readKeys(next)};
}

Lines getCityAndBuildAttr(int64_t prosperityRow, int cityLevel, const std::vector<int64_t>& buildingRows) {
    Attributes sums = attributesAt(prosperityRow, cityLevel);
    for (const int64_t row : buildingRows)
        for (const auto& [code, value] : buildings.getAttributeList(row)) sums[code] = std::floor(sums[code] + value);
    return readKeys(sums);
}

Lines getBuildUpLvAttr(int64_t buildingRow) { return readKeys(floored(buildings.getAttributeList(buildingRow))); }

Lines getSkillAttr(int skillId) {
    constexpr int most = 20;
    Attributes attributes;
    for (int i = 0; i < most && !skills.getParams(skillId, i).empty(); i += 2)
        attributes[skills.getParams(skillId, i)] = std::strtod(skills.getParams(skillId, i + 1).c_str(), nullptr);
    return readKeys(attributes);
}

Lines getTujianAddAttr(int64_t set) { return getTujianAllAddAttr({set}); }

Lines getTujianAllAddAttr(const std::vector<int64_t>& chosen) {
    Attributes sums;
    for (const int64_t set : chosen) CommonUtil::addAttributes(sums, sets.getAdditionHeroAmends(set));
    return readKeys(sums);
}

std::vector<int> getTujianCities(int64_t set) {
    std::vector<int> cities;
    for (int place = 0; place < 4; ++place)
        if (const auto city = static_cast<int>(sets.getNeedPetIds(set, place))) cities.push_back(city);
    return cities;
}

bool isTujianComplete(int64_t set) {
    return std::ranges::all_of(getTujianCities(set), [](int city) { return l_profile->confer->getIsHaveCityInBag(city); });
}

std::vector<CityKnapsackBean> sortCityList(std::vector<CityKnapsackBean> cities) {
    CommonUtil::tableSort(cities, highFirst([](const CityKnapsackBean& city) { return city.heroUUID != 0; }),
                          highFirst(&CityKnapsackBean::cityTemplateId), highFirst(&CityKnapsackBean::cityLevel));
    return cities;
}

std::vector<BagItem> sortChipList(std::vector<BagItem> chips) {
    const auto isEnough = [](const BagItem& chip) { return chip.count >= Profile_Confer::getChipConsumeNum(chip.templateId); };
    CommonUtil::tableSort(chips, highFirst(isEnough), highFirst(&BagItem::templateId));
    return chips;
}

// The icon has its name below.
static ui::Node* makeRefund(Item item) {
    item.isshowname = true;
    item.isshowdetail = false;
    auto* cell = new ui::Node;
    cell->setContentSize({122, 142});
    cell->addChild(GlobalFunc::getItemView(item))->setPosition(12, 44);
    return cell;
}

void showRecoveryConfirmItem(const Items& refund, ui::ListView* list) {
    list->jumpToTop();
    asynLoadListView(list, refund, makeRefund, {.columns = 4});
}

CityKnapsackBean getShownCity(int cityId) {
    const auto* city = l_profile->confer->getCityDataInBagById(cityId);
    return city ? *city : CityKnapsackBean{.cityTemplateId = cityId, .cityLevel = 1};
}

void showName(ui::Text* text, int cityId) {
    text->setString(Profile_Confer::getCityNameById(cityId));
    text->setTextColor(kQualityFontColor3b(static_cast<int>(city_EnfeoffsCityTemplateVO.getQuality(cityId))));
}

std::string getCityPicture(int cityId) { return formatText("image/ui/AllianceSmithy/%d.png", {Profile_Confer::getCityIconById(cityId)}); }

std::string getBuildingPicture(int building) {
    static constexpr const char* icons[] = {"house", "shop", "guard", "bowl"};
    return formatText("image/icon/%s.png", {icons[std::clamp(building, 1, 4) - 1]});
}

int getBuildingLevel(int cityId, int building) { return std::max(Profile_Confer::getBuildingLevel(getShownCity(cityId), building), 0); }

}  // namespace CityModel
