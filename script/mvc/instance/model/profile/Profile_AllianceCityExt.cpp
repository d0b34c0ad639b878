/*
 * Looks after the buildings in the player's camp: their levels and products, the stations that
 * hold units, the shop, the ranking and, through Banquets, the dinners. requestredallmsg asks for
 * the state once per connection; the handlers in the constructor store the answers, emit signals
 * and refresh dots. Several methods take no building id and work on openBuildingId, so it must
 * name the building on show before they are called. Costs, limits and unlocks are looked up in the
 * tables by building and level.
 */
#include "profile/Profile_AllianceCityExt.h"

#include <algorithm>

#include "AllianceCity.tables.h"
#include "base/Services.h"
#include "base/util/Records.h"
#include "brimvale/alliancecity/model/BuildingCityExtFunc.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "brimvale/language/Lang.h"
#include "engine/platform/Log.h"
#include "profile/Profile.h"
#include "profile/Profile_Alliance.h"
#include "profile/Profile_AllianceCity.h"
#include "profile/Profile_Character.h"
#include "profile/Profile_Common.h"
#include "profile/Profile_Formation.h"
#include "profile/Profile_Hero.h"
#include "profile/Profile_Role.h"

// The names without a number count on from 5, so beastStation is 6 and buildingShop 9. isStation
// relies on the three stations being neighbours.
enum Building { mainHall = 1, heroStation = 5, beastStation, advisorStation, banquetHall, buildingShop };

static const auto& levels = allianceCity_GuildCityCampBuildingInfoTemplateVO;

static bool isOpen(int switchId, int funcId) {
    return l_profile->common->checkSysFuncIsOpen(switchId) && l_profile->common->isGameFuncOpen(funcId);
}

static bool isStation(int id) { return id >= heroStation && id <= advisorStation; }

Profile_AllianceCityExt::Profile_AllianceCityExt() {
    on(GC_OPEN_CAMP_BUILDING_PANEL, [this](auto& panel) {
        buildings.clear();
        for (const auto& building : panel.buildingInfos) buildings[building.id] = building;
        emit(g_signal_BuildPanelMsg);
        refreshDots();
        for (const auto& building : panel.buildingInfos) emit(g_signal_BuildingProduce, building.id);
    });
    on(GC_UPDATE_CAMP_BUILDING_INFO, [this](auto& update) { updateOneBuilding(update.buildingInfo); });
    on(GC_BUILDING_UPDATE_NUMBER_DATA, [this](auto& update) {
        values = update;
        emit(g_signal_Update_Building_Value);
        refreshDots();
    });
    on(GC_OPEN_BUILDING_POSITION_PANEL, [this](auto& panel) {
        positions[panel.id] = panel.ids;
        emit(g_signal_BuildingPositionPanel);
        refreshDots(panel.id);
    });
    on(GC_SHOP_INFO, [this](auto& info) {
        if (info.shopType != shop) return;
        for (const auto& item : info.shopItems) shopItems[item.itemIndex] = item;
        emit(g_signal_alliancecityext_shopUpdate);
    });
    on(GC_SHOP_POSITION_UPDATE, [this](auto& update) {
        if (update.shopType != shop) return;
        if (auto* item = findIn(shopItems, update.shopItems.itemIndex)) *item = update.shopItems;
        emit(g_signal_alliancecityext_shopUpdate);
    });
    on(GC_CROSS_GROUP_RANK_LIST, [this](auto& list) {
        if (list.rankType != prosperity) return;
        prosperityRank = list.generalRankPlayerInfo;
        emit(g_signal_alliancecityext_ranklist);
    });
}

void Profile_AllianceCityExt::clear() {
    Banquets::clear();
    static_cast<AllianceCityExtState&>(*this) = {};
}

void Profile_AllianceCityExt::connectionEnded() {
    Banquets::connectionEnded();
    // Lets requestredallmsg ask again on the next connection. The buildings held stay until the
    // answers replace them.
    isAsked = false;
}

// Works on two layers: the signal is for the dots of the building itself, while refreshWarn has
// the alliance's dot worked out again, which reaches redShow by way of
// Profile_AllianceCity::isCampWarn.
void Profile_AllianceCityExt::refreshDots(int id) const {
    emit(g_signal_alliancecityext_reddot, id);
    refreshWarn(kHomeFuncWarnType::kAlliance);
}

bool Profile_AllianceCityExt::isOpenAllianceCityExt() {
    return isOpen(kSysFuncTypeSwitch::ALLIANCE_CITY_EXT, kGameFuncType::kGuild) && Profile_Alliance::isPalyerJoinAlliance();
}

bool Profile_AllianceCityExt::checkIsOpenCityExt() {
    const bool hasGuild = Profile_Alliance::isPalyerJoinAlliance(), hasCamp = l_profile->role->getGuildCampPosition() >= 0;
    if (!hasGuild || !hasCamp) alert(hasGuild ? "Profile_AllianceCityExt9" : "Profile_AllianceCityExt8");
    return hasGuild && hasCamp;
}

void Profile_AllianceCityExt::requestredallmsg() {
    // exchange sets the flag and returns its old value, so just the first call on a connection
    // gets through.
    if (std::exchange(isAsked, true)) return;
    openCampBuildingPanel();
    for (const int station : {heroStation, beastStation, advisorStation}) openBuildingPositionPanel(station);
    openDinnerPanel();
}

// Buildings

bool Profile_AllianceCityExt::isUsable(int id) {
    if (id == beastStation) return isOpen(kSysFuncTypeSwitch::HOLY_ANIMAL, kGameFuncType::kBeast);
    if (id == advisorStation) return isOpen(kSysFuncTypeSwitch::PET_GOLD, kGameFuncType::kCamp);
    return id != banquetHall || l_profile->role->getLevel() >= levelForBanquets;
}

const CampBuilding& Profile_AllianceCityExt::getMsgBuildingPanelByBuildId(int id) const { return valueOf(buildings, id); }

void Profile_AllianceCityExt::updateOneBuilding(const CampBuilding& building) {
    if (auto* held = findIn(buildings, building.id)) {
        // Compared before held is overwritten, as the old level is lost after that. An update for
        // a building that isn't held is not added, though its signals and dots still go out.
        const bool hasRisen = building.currLevel > held->currLevel;
        *held = building;
        if (hasRisen && isStation(building.id)) openBuildingPositionPanel(building.id);  // it may have a new position
    }
    emit(g_signal_BuildPanelMsg, building.id);
    emit(g_signal_BuildingProduce, building.id);
    refreshDots(building.id);
}

void Profile_AllianceCityExt::receiveBuildingProduct(int id) {
    if (!getMsgBuildingPanelByBuildId(id).produce) return alert("Profile_AllianceCityExt5");
    send(CG_ERCEIVE_BUILDING_PRODUCT{id});
}

std::vector<AttributeLine> Profile_AllianceCityExt::getAttributeStr(bool forAll, bool nextLevel) const {
    const auto& gains = allianceCity_GuildCityCampBuildingPorpTemplateVO;
    // Rows are keyed by building * 100 + level, and nextLevel adds 1 as a bool. Building 5 at
    // level 3 reads row 503, or 504 for the next level.
    const int row = openBuildingId * 100 + getLevel(openBuildingId) + nextLevel;
    return CommonUtil::readKeys(forAll ? gains.getAllAttributes(row) : gains.getSelfAttributes(row));
}

// To raise them

std::vector<Profile_AllianceCityExt::Need> Profile_AllianceCityExt::needsOf(int id) const {
    // The row of the present level holds what the next one asks for. Needs come back whether met
    // or not, each with its flag, so a screen can list them and canBuildAddLevel can test them.
    const auto row = BuildingCityExtFunc::getRowDataById(id, getLevel(id));
    std::vector<Need> needs;
    for (int i = 0; i < 2; ++i) {
        const int other = static_cast<int>(levels.getNeedBuildingLevelsKey(row, i));
        const int level = static_cast<int>(levels.getNeedBuildingLevelsValue(row, i));
        const auto name = allianceCity_GuildCityCampBuildingTemplateVO.getNameKey(other);
        if (other) needs.push_back({name + l_lang->getText("Profile_AllianceCityExt0", {level}), getLevel(other) >= level});
    }
    if (const int camp = static_cast<int>(levels.getNeedCampLevel(row))) {
        const auto name = allianceCity_GuildCityCampModelTemplateVO.getNameKey(camp);
        // The need is a camp level, while getCampTempLateId gives a row, so the table has to
        // translate it first.
        const auto now = allianceCity_GuildCityCampLevelTemplateVO.getLevel(l_profile->allianceCity->getCampTempLateId());
        needs.push_back({l_lang->getText("Profile_AllianceCityExt1", {name}), now >= camp});
    }
    return needs;
}

bool Profile_AllianceCityExt::canBuildAddLevel(int id) const {
    const auto* building = findIn(buildings, id);
    // The null test must come first, as the last one reads the building. A building at its highest
    // level stops here too, before any costs are read.
    if (!building || !isUsable(id) || building->currLevel >= BuildingCityExtFunc::getMaxLevelByBuildingId(id)) return false;
    const auto row = BuildingCityExtFunc::getRowDataById(id, building->currLevel);
    return std::ranges::all_of(needsOf(id), &Need::isMet) && values.stoneCount >= levels.getNeedStoneNum(row) &&
           values.woodCount >= levels.getNeedWoodNum(row);
}

// Stations

void Profile_AllianceCityExt::openBuildingPositionPanel(int id) const {
    if (isUsable(id)) send(CG_OPEN_BUILDING_POSITION_PANEL{id});
}

std::vector<int64_t> Profile_AllianceCityExt::getMsgBuildingPositionPanel() const { return valueOf(positions, openBuildingId); }

std::optional<int> Profile_AllianceCityExt::checkIsOnPlatform(int64_t unit) const {
    const auto& units = valueOf(positions, openBuildingId);
    const auto found = std::ranges::find(units, unit);
    if (found == units.end()) return std::nullopt;
    // Positions count from 1 for the screens and from 0 in the request, hence the + 1 here and the
    // - 1 in exchangeBuildingPosition. The third unit gives 3 and is sent as 2.
    return static_cast<int>(found - units.begin()) + 1;
}

void Profile_AllianceCityExt::exchangeBuildingPosition(int position, int64_t unit) {
    send(CG_EXCHANGE_BUILIDING_POSITION{openBuildingId, position - 1, unit});
}

// What a building's level opens: the most, and now.
template <class Opened>
static Profile_AllianceCityExt::Count countOf(int id, int level, Opened opened) {
    const auto at = [&](int l) { return static_cast<int>(opened(BuildingCityExtFunc::getRowDataById(id, l))); };
    return {at(BuildingCityExtFunc::getMaxLevelByBuildingId(id)), at(level)};
}

// Finds the lowest level at which the place is open, or 0 if none opens it. If levels 1 to 3 open
// 1, 1 and 3 places, places 2 and 3 both give level 3, and place 4 gives 0.
template <class Opened>
static int levelThatOpens(int id, int place, Opened opened) {
    const int highest = BuildingCityExtFunc::getMaxLevelByBuildingId(id);
    for (int level = 1; level <= highest; ++level)
        if (opened(BuildingCityExtFunc::getRowDataById(id, level)) >= place) return level;  // a level may open several
    return 0;
}

static constexpr auto positionsAt = [](int64_t row) { return levels.getHeroPositionCount(row); };
static constexpr auto goodsAt = [](int64_t row) { return levels.getOpenShopItemCount(row); };

Profile_AllianceCityExt::Count Profile_AllianceCityExt::getMaxPosiotnCountAndCurCount(int id) const {
    return countOf(id, getLevel(id), positionsAt);
}

int Profile_AllianceCityExt::curPosNeedOpenLevel(int position) const { return levelThatOpens(openBuildingId, position, positionsAt); }

bool Profile_AllianceCityExt::checkIsHasEmptyPos(int id) const {
    const auto& units = valueOf(positions, id);
    // A position that is free but still locked mustn't light the dot: with 5 units listed and 3
    // positions open, just the first 3 are tested. Taking the smaller number also keeps the search
    // inside a list that is shorter or empty.
    const auto open = std::min<size_t>(units.size(), getMaxPosiotnCountAndCurCount(id).now);
    return isUsable(id) && std::any_of(units.begin(), units.begin() + static_cast<std::ptrdiff_t>(open), isFree);
}

// Finds the hero whose formation column has this beast as its first assistant. Other buildings,
// and a beast that is first in no column, give an empty text. The test for empty lists guards the
// [0].
std::string Profile_AllianceCityExt::getNameByType(int buildingId, int beastId) {
    if (buildingId != beastStation) return "";
    for (const auto& column : l_profile->formation->getColumnList())
        if (!column.assistantBeastIds.empty() && column.assistantBeastIds[0] == beastId)
            return l_profile->hero->getHeroNameByUUID(column.heroUuid);
    return "";
}

// The shop

void Profile_AllianceCityExt::refreshBuildingShop() {
    if (l_profile->character->getBuildingShopFreeTime() <= 0) return alert("Profile_AllianceCityExt6");
    send(CG_REFRESH_SHOP{shop});
}

// Places count from 1 and the keys of shopItems from 0, so place 1 reads slot 0.
ShopSlot Profile_AllianceCityExt::getChangeShopItems(int place) const { return valueOf(shopItems, place - 1); }

Profile_AllianceCityExt::Count Profile_AllianceCityExt::getGridShopCount() const {
    return countOf(buildingShop, getLevel(buildingShop), goodsAt);
}

int Profile_AllianceCityExt::curShopGridNeedOpenLevel(int place) const { return levelThatOpens(openBuildingId, place, goodsAt); }

// Red dots

bool Profile_AllianceCityExt::redShow() const {
    if (!isOpenAllianceCityExt()) return false;
    if (mailRedDot() || openedAndjoinedDinnerCount() || canOpenDinner()) return true;
    // One building is enough: it can be raised, or it is a station with a free position that is
    // open. Buildings that the server hasn't sent yet don't count.
    return std::ranges::any_of(buildings, [this](const auto& building) {
        return canBuildAddLevel(building.first) || (isStation(building.first) && checkIsHasEmptyPos(building.first));
    });
}

Profile_AllianceCityExt& city() { return *l_profile->alliancecityext; }
