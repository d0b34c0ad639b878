#include "profile/Profile_Confer.h"

#include <algorithm>
#include <map>

#include "City.tables.h"
#include "base/Json.h"
#include "base/Services.h"
#include "base/util/Records.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "profile/Profile.h"
#include "profile/Profile_Bag.h"
#include "profile/Profile_Hero.h"
#include "profile/Profile_Role.h"

static const auto& cities = city_EnfeoffsCityTemplateVO;
static const auto& levels = city_EnfeoffsCityUpgradeTemplateVO;
static const auto& prosperities = city_EnfeoffsCityProsperityTemplateVO;
static const auto& buildings = city_EnfeoffsCityBuildingUpgradeTemplateVO;

static constexpr int mostProsperity = 5, buildingCount = 4;

Profile_Confer::Profile_Confer() {
    lights(kHomeFuncWarnType::kConfer, [this] { return conferWarn(); });
    on(GC_CITY_KNAPSACK_INFO, [this](auto& info) {
        cityBag = info.knapsackBean;
        emit(g_signal_undate_city_bag);
        refreshWarn(kHomeFuncWarnType::kConfer);
    });
    on(GC_UPDATE_CITY_KNAPSACK_INFO, [this](auto& update) { resOperationCity(update); });
}

void Profile_Confer::resOperationCity(const GCUpdateCityKnapsackInfoMessage& update) {
    enum { added, changed, removed = 3 };
    const auto& city = update.knapsackBean;
    auto* held = findBy(cityBag, &CityKnapsackBean::cityTemplateId, city.cityTemplateId);
    if (update.operationType == added) putBy(cityBag, &CityKnapsackBean::cityTemplateId, city);
    if (update.operationType == changed && held) *held = city;
    if (update.operationType == removed) removeBy(cityBag, &CityKnapsackBean::cityTemplateId, city.cityTemplateId);

    const bool isTakenBack = pendingUnload == city.cityTemplateId && city.heroUUID == 0;
    if (isTakenBack) pendingUnload = 0;
    emit(g_signal_undate_city_bag);
    if (isTakenBack) emit(g_signal_unload_city_hero);
    refreshWarn(kHomeFuncWarnType::kConfer);
}

void Profile_Confer::sendSelectCity(int cityId) { sendSelectCity(cityId, nowSelectHeroUUID); }

void Profile_Confer::sendSelectCity(int cityId, int64_t heroUUID) {
    pendingUnload = heroUUID == 0 ? cityId : 0;
    send(CG_ENFEOFFS_HERO{cityId, heroUUID});
}

const CityKnapsackBean* Profile_Confer::getCityDataInBagById(int cityId) const {
    return findBy(cityBag, &CityKnapsackBean::cityTemplateId, cityId);
}

const CityKnapsackBean* Profile_Confer::getHeroConferCityInfo(int64_t heroUUID) const {
    return heroUUID ? findBy(cityBag, &CityKnapsackBean::heroUUID, heroUUID) : nullptr;
}

int Profile_Confer::getBuildingLevel(const CityKnapsackBean& city, int building) {
    const Value level = json2tableOrNull(city.cityBuildingStrJson)[building];
    return level.isNull() ? -1 : static_cast<int>(level.toInt());
}

// Cities in general

std::string Profile_Confer::getCityNameById(int cityId) { return cities.getCityName(cityId); }
int Profile_Confer::getCityIconById(int cityId) { return static_cast<int>(cities.getIconId(cityId)); }
std::vector<int64_t> Profile_Confer::getSynthesisCity(int chipId) { return cities.keysWith("decomposeBonus_bonusId0", chipId); }

int Profile_Confer::getChipConsumeNum(int chipId) {
    const auto made = getSynthesisCity(chipId);
    return made.empty() ? 9999999 : static_cast<int>(cities.getDecomposeBonusBonusCount0(made[0]));
}

int Profile_Confer::getConferCitySkillId(int cityId, int prosperity) { return static_cast<int>(cities.getSkillIds(cityId, prosperity)); }

const std::vector<int64_t>& Profile_Confer::getConferTujianList() { return city_EnfeoffsCityHandbookTemplateVO.getKeyList(); }
std::string Profile_Confer::getTujianNameById(int setId) { return city_EnfeoffsCityHandbookTemplateVO.getHandbookName(setId); }

// Steps

// The columns of a city's quality in the prices of levels.
static int columnOf(int cityId) {
    constexpr int lowest = 3;
    return std::max(static_cast<int>(cities.getQuality(cityId)) - lowest, 0);
}

Profile_Confer::LevelCost Profile_Confer::getCityUpLevelConsume(int cityId, int level) {
    const int i = columnOf(cityId);
    return {levels.getCityUpgradeConsumeMoneyConsume(level, i), static_cast<int>(levels.getCityUpgradeConsumeBonusType(level, i)),
            static_cast<int>(levels.getCityUpgradeConsumeBonusId(level, i)), levels.getCityUpgradeConsumeBonusCount(level, i)};
}

int Profile_Confer::getCityMaxLevel() { return static_cast<int>(levels.getKeyList().size()); }

int64_t Profile_Confer::getCityProsperityAttrById(int cityId, int prosperity) {
    const auto quality = cities.getQuality(cityId);
    for (const auto row : prosperities.keysWith("quality", quality ? quality : cityId / 10000))
        if (prosperities.getProsperityLevel(row) == prosperity) return row;
    return 0;
}

int64_t Profile_Confer::getBuildUpDataBylv(int64_t id) {
    const auto& rows = buildings.keysWith("id", id);
    return rows.empty() ? 0 : rows[0];
}

int Profile_Confer::getBuildMaxLevel() { return static_cast<int>(buildings.getMaxValueColumn("level", 0)); }

int64_t Profile_Confer::getBuildingRow(int cityId, int building, int level) {
    return level < 0 || level > getBuildMaxLevel() ? 0 : getBuildUpDataBylv(cityId * 1000LL + building * 100 + level);
}

// What a rebirth gives back

Profile_Confer::Refund Profile_Confer::getCityRecoveryRetrurn(int cityId, int level, int prosperity) {
    Refund refund;
    GameTable::Bonus forLevels{}, forProsperity{};
    for (int step = 1; step < std::min(level, getCityMaxLevel() + 1); ++step) {
        const auto cost = getCityUpLevelConsume(cityId, step);
        forLevels = {cost.itemType, cost.itemId, forLevels.count + cost.itemCount};
        refund.silver += cost.moneyNum;
    }
    for (int step = 0; step < std::min(prosperity, mostProsperity); ++step) {
        const auto row = getCityProsperityAttrById(cityId, step);
        for (const auto& cost : prosperities.getProsperityBonus(row))
            forProsperity = {cost.type, cost.id, forProsperity.count + cost.count};
        refund.silver += prosperities.getMoneyConsume(row);
    }
    for (const auto& items : {forLevels, forProsperity})
        if (items.count > 0) refund.items.push_back(items);
    return refund;
}

std::vector<GameTable::Bonus> Profile_Confer::getBuildRecovertyRetrun(const CityKnapsackBean& city) {
    std::map<std::pair<int, int>, double> sums;
    for (int building = 1; building <= buildingCount; ++building)
        for (int level = std::min(getBuildingLevel(city, building), getBuildMaxLevel()) - 1; level >= 0; --level)
            for (const auto& cost : buildings.getBuildingUpgradeBonus(getBuildingRow(city.cityTemplateId, building, level)))
                sums[{cost.type, cost.id}] += cost.count;
    std::vector<GameTable::Bonus> items;
    for (const auto& [item, count] : sums) items.push_back({item.first, item.second, count});
    return items;
}

// Red dots

static bool hasSilver(double count) { return l_profile->role->getSilver() >= count; }
static bool hasItems(double id, double count) { return l_profile->bag->getItemCount(static_cast<int>(id)) >= count; }

static bool canLevelUp(const CityKnapsackBean& city) {
    const auto cost = Profile_Confer::getCityUpLevelConsume(city.cityTemplateId, city.cityLevel);
    return (cost.itemId || cost.moneyNum > 0) && city.cityLevel < Profile_Confer::getCityMaxLevel() &&
           hasItems(cost.itemId, cost.itemCount) && hasSilver(cost.moneyNum);
}

static bool canProsper(const CityKnapsackBean& city) {
    const auto row = Profile_Confer::getCityProsperityAttrById(city.cityTemplateId, city.cityProsperity);
    return row && city.cityProsperity < mostProsperity && hasSilver(prosperities.getMoneyConsume(row)) &&
           hasItems(prosperities.getProsperityBonusBonusId0(row), prosperities.getProsperityBonusBonusCount0(row));
}

static bool canBuild(const CityKnapsackBean& city, int building) {
    const int level = Profile_Confer::getBuildingLevel(city, building);
    const auto row = Profile_Confer::getBuildingRow(city.cityTemplateId, building, level);
    return row && level < Profile_Confer::getBuildMaxLevel() &&
           hasItems(buildings.getBuildingUpgradeBonusBonusId0(row), buildings.getBuildingUpgradeBonusBonusCount0(row));
}

static bool canBuildAny(const CityKnapsackBean& city) {
    for (int building = 1; building <= buildingCount; ++building)
        if (canBuild(city, building)) return true;
    return false;
}

bool Profile_Confer::cityCanLevelUpBy(int cityId) const {
    const auto* city = getCityDataInBagById(cityId);
    return city && canLevelUp(*city);
}

bool Profile_Confer::cityCanUpFanRongById(int cityId) const {
    const auto* city = getCityDataInBagById(cityId);
    return city && canProsper(*city);
}

bool Profile_Confer::cityBuildCanLevelUpById(int cityId, int building) const {
    const auto* city = getCityDataInBagById(cityId);
    return city && canBuild(*city, building);
}

template <class Test>
static bool anyGranted(const std::vector<CityKnapsackBean>& cityBag, Test test) {
    return std::ranges::any_of(cityBag, [&](const auto& city) { return city.heroUUID && test(city); });
}

bool Profile_Confer::cityCanLevelUp() const { return anyGranted(cityBag, canLevelUp); }
bool Profile_Confer::cityCanUpFanRong() const { return anyGranted(cityBag, canProsper); }
bool Profile_Confer::cityBuildCanLevelUp() const { return anyGranted(cityBag, canBuildAny); }

bool Profile_Confer::redSynthesisCity() const {
    return std::ranges::any_of(cities.getKeyList(), [this](auto city) {
        const auto needed = cities.getDecomposeBonusBonusCount0(city);
        return needed > 0 && !getIsHaveCityInBag(static_cast<int>(city)) && hasItems(cities.getDecomposeBonusBonusId0(city), needed);
    });
}

bool Profile_Confer::isHaveConferCityForHero() const { return findBy(cityBag, &CityKnapsackBean::heroUUID, 0); }

bool Profile_Confer::isHaveMoreQuality(int cityId) const {
    const auto quality = cities.getQuality(cityId);
    return std::ranges::any_of(cityBag,
                               [&](const auto& city) { return !city.heroUUID && cities.getQuality(city.cityTemplateId) > quality; });
}

bool Profile_Confer::isHaveMoreFitCity() const {
    const auto couldHaveBetter = [this](int64_t heroUUID) {
        const auto* city = getHeroConferCityInfo(heroUUID);
        return city ? isHaveMoreQuality(city->cityTemplateId) : isHaveConferCityForHero();
    };
    return couldHaveBetter(l_profile->hero->getLeaderHero().heroUUID) ||
           std::ranges::any_of(HeroQueries::getAllSZHerosListWithOutCharacter(),
                               [&](const HeroRecord& hero) { return couldHaveBetter(hero.heroUUID); });
}

bool Profile_Confer::conferWarn() const {
    return redSynthesisCity() || isHaveMoreFitCity() || cityCanLevelUp() || cityCanUpFanRong() || cityBuildCanLevelUp();
}
