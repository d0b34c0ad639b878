#include "profile/Profile_World.h"

#include <algorithm>
#include <random>

#include "Globalyesorno.ui.h"
#include "Item.ui.h"
#include "Quest.tables.h"
#include "Tianxia.tables.h"
#include "base/Services.h"
#include "base/util/Records.h"
#include "base/util/StringUtil.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "brimvale/language/Lang.h"
#include "network/LongText.h"
#include "network/quest.h"
#include "profile/Profile.h"
#include "profile/Profile_Alliance.h"
#include "profile/Profile_Battle.h"
#include "profile/Profile_Character.h"
#include "profile/Profile_Common.h"
#include "profile/Profile_DailyTask.h"
#include "profile/Profile_Role.h"

static const auto& cityTable = tianxia_ZhuLuCityTemplateVO;
static const auto& roads = tianxia_ZhuLuCityPathTemplateVO;

Profile_World::Profile_World() {
    on(GC_ZHU_LU_ACTIVITY_INFO, [this](auto& info) {
        worldActivityInfo = info;
        curCityId = info.currCityId;
        emit(g_signal_WORLD_INTO_MAP);
    });
    on(GC_ENTER_ZHU_LU_MAP, [this](auto& map) { hear(map); });
    on(GC_UPDATE_ZHU_LU_CITY_NAME, [this](auto& update) { hear(update); });
    on(GC_OPEN_ZHU_LU_CITY, [this](auto& city) {
        openCityInfo = city.citys;
        emit(g_signal_SET_ZHULU_CITY_INFO);
    });
    on(GC_FORCE_ZHU_LU_CITY, [this](auto& city) {
        fireCityId = city.id;
        emit(g_signal_SET_FIRE_CITY);
    });
    on(GC_ZHU_LU_STATUS, [this](auto& change) {
        worldStatus = change.status;
        emit(g_signal_CHANGE_WORLD_STATUE);
    });
    on(GC_ZHU_LU_MOVE_INFO, [](auto& move) { emit(g_signal_CREATE_PLAYER_MOVE, getPlayerPath(move.fromCityId, move.toCityId)); });
    on(GC_OPEN_ZHU_LU_OFFER_REWARD, [this](auto& bounty) {
        offerRewardInfo = bounty;
        emit(g_signal_OPEN_REWARD_BROAD);
    });
    on(GC_OPEN_ZHU_LU_DEFENSE_PANEL, [this](auto& panel) {
        defenceInfo = panel.logs;
        emit(g_signal_SET_DEFENCE_PANEL);
    });
    on(GC_CHALLENGE_FAILED_CD_TIME, [this](auto& failure) { hear(failure); });
    on(GC_REFRE_DAILY_BASE_QUEST_LIST, [] { emit(g_signal_SET_WORLD_DAILY_QUEST); });

    // Rankings
    on(GC_LOCAL_GENERAL_RANK_LIST, [this](auto& list) {
        if (list.rankOfFunctionType != localRanking) return;
        worldRankLocal = list.generalRankPlayerInfo;
        emit(g_signal_SET_WORLD_RANK_PANLE);
    });
    on(GC_CROSS_GROUP_RANK_LIST, [this](auto& list) {
        if (list.rankType == crossRanking) worldRankCross = list.generalRankPlayerInfo;
    });
    on(GC_CROSS_GUILD_RANK_LIST, [this](auto& list) {
        if (std::exchange(guildRank, false)) worldRankGuild = list.guilds;  // its type isn't that of the request
    });
}

// Whether the map is open

bool Profile_World::isWorldSysOpen() {
    const auto& common = *l_profile->common;
    return common.checkSysFuncIsOpen(kSysFuncTypeSwitch::ZHULU) && common.isGameFuncOpen(kGameFuncType::kWorld);
}

bool Profile_World::isWorldOpen() const { return isWorldSysOpen() && Profile_Alliance::isPalyerJoinAlliance() && worldStatus == running; }

// Cities

static bool isOwn(const ZhuLuCity& city) {
    return Profile_Alliance::isPalyerJoinAlliance() && textToLong(l_profile->role->getGuildId()) == city.guildId;
}

void Profile_World::setCity(const ZhuLuCity& city) {
    citysInfo[city.id] = city;
    if (isOwn(city))
        putBy(guildCityList, &ZhuLuCity::id, city);
    else
        removeBy(guildCityList, &ZhuLuCity::id, city.id);
}

void Profile_World::hear(const GCEnterZhuLuMapMessage& map) {
    worldMapInfo = map;
    guildCityList.clear();
    for (const auto& city : map.citys) setCity(city);
    emit(g_signal_RESET_WORLD_QUEST_WARN);
}

void Profile_World::hear(const GCUpdateZhuLuCityNameMessage& update) {
    const auto& city = update.city;
    setCity(city);
    emit(g_signal_WORLD_INTO_MAP, true);
    if (city.guildId == 0) return;
    emit(g_signal_SHOW_NEW_CITY_NOTICE, {city.guildName, getCityName(city.id), static_cast<int>(cityTable.getQuality(city.id))});
}

const std::string& Profile_World::getCityGuildName(int cityId) const { return valueOf(citysInfo, cityId).guildName; }
int64_t Profile_World::getCityGuildId(int cityId) const { return valueOf(citysInfo, cityId).guildId; }
bool Profile_World::isOwnCity(int cityId) const { return isOwn(valueOf(citysInfo, cityId)); }
int Profile_World::getCityGuildIcon(int cityId) const { return valueOf(citysInfo, cityId).guildIcon; }
int Profile_World::getCityServerId(int cityId) const { return valueOf(citysInfo, cityId).serverId; }
std::string Profile_World::getCityName(int cityId) { return cityTable.getCityNameKey(cityId); }

void Profile_World::askForceCity(int cityId) {
    if (l_profile->alliance->isGuildLeader()) send(CG_FORCE_ZHU_LU_CITY{cityId});
}

void Profile_World::randomCurCity() {
    static std::mt19937 random(std::random_device{}());
    std::ranges::sample(cityTable.getKeyList(), &curCityId, 1, random);
}

// Attacks

void Profile_World::askAttack(int cityId, int positionIndex, bool offerReward) {
    const bool isBounty = cityId == getRewardCityId() && positionIndex == getRewardPos() && getRewardStatus() == 0;
    const CG_ATTACK_ZHU_LU_POSITION attack{cityId, positionIndex, offerReward || isBounty};
    const auto ask = [attack, name = attackName] {
        if (l_profile->battle->expect(name)) send(attack);
    };
    const bool hasRoad = getAPathToCityId(curCityId, chooseCityId) != 0;
    if (!hasRoad && attack.offerReward && curCityId != cityId)
        open(Globalyesorno{.dis = l_lang->getText("Profile_World1"), .callback = ask});
    else if (hasRoad || curCityId == 0 || curCityId == chooseCityId)
        ask();
    else
        alert("Profile_World2");
}

void Profile_World::hear(const GCChallengeFailedCdTimeMessage& failure) {
    constexpr int longest = 300;
    *failCdTime = std::min<int64_t>(failure.cdTime, Profile_Role::getClientTimeStamp() + longest);
}

// The bounty

void Profile_World::askOfficeReward() {
    if (isWorldOpen()) send(CG_OPEN_ZHU_LU_OFFER_REWARD{0});
}

// Both count up.
static constexpr int bountyPurchases = DailyCounter::MAP_BOUNTY_PURCHASES, bounties = DailyCounter::MAP_BOUNTIES;
int Profile_World::getReWardBuyCount() { return l_profile->character->getDailyDataInfoByType(bountyPurchases).curCount; }
int Profile_World::getReWardBuyMaxCount() { return getMaxNumForAll(bountyPurchases) - getReWardBuyCount(); }
int Profile_World::getRewardPrice(int count) { return getBuyNumValue(bountyPurchases, count); }
int Profile_World::getRewardUseCount() { return l_profile->character->getDailyDataInfoByType(bounties).curCount; }
int Profile_World::getRewardLeft() { return std::max(0, getMaxNumForAll(bounties) + getReWardBuyCount() - getRewardUseCount()); }

// Quests

std::vector<QuestState> Profile_World::getDailyQuest() {
    auto quests = l_profile->dailyTask->getQuestByType(Profile_DailyTask::map_daily);
    std::ranges::sort(quests, {}, &QuestState::questID);
    return quests;
}

bool Profile_World::isDailyQuestWarn() { return std::ranges::count(getDailyQuest(), Profile_DailyTask::reached, &QuestState::status) > 0; }

static ItemControl* showBonus(const GameTable::Bonus& bonus) {
    return GlobalFunc::getItemView({.type = bonus.type, .id = bonus.id, .count = static_cast<int64_t>(bonus.count)});
}

ItemControl* Profile_World::createBonuseFromQuest(int questId, int index) {
    const auto& quests = quest_QuestTemplateVO;
    const int type = static_cast<int>(quests.getBonusesBonusType(questId, index));
    if (type == 0) return nullptr;
    return showBonus({type, static_cast<int>(quests.getBonusesBonusId(questId, index)), quests.getBonusesBonusCount(questId, index)});
}

// Rankings

void Profile_World::askCrossGuildRankList() {
    guildRank = true;
    send(CG_CROSS_GROUP_GUILD_RANK_LIST{guildRanking});
}

static std::vector<GameTable::Bonus> getBonuses(int rankType, int rank) {
    const auto& table = tianxia_ZhuLuRankTemplateVO;
    for (const int64_t key : table.keysWith("rankType", rankType))
        if (table.getMaxRank(key) <= rank && rank <= table.getMinRank(key)) return table.getBonusInfos(key);
    return {};
}

std::vector<GameTable::Bonus> Profile_World::getRankBonuses(int rank) { return getBonuses(1, rank); }
std::vector<GameTable::Bonus> Profile_World::getGuildRankBonuses(int rank) { return getBonuses(2, rank); }

ItemControl* Profile_World::getGuildRankBonuse(int rank) {
    const auto bonuses = getGuildRankBonuses(rank);
    return bonuses.empty() ? nullptr : showBonus(bonuses.front());
}

// Roads

int64_t Profile_World::getAPathToCityId(int fromCityId, int toCityId) {
    if (fromCityId == 0 || toCityId == 0 || fromCityId == toCityId) return 0;
    for (const int64_t road : roads.keysWith("cityId1", fromCityId))
        if (GameTable::Key(roads.getCityId2(road)).value == toCityId) return road;
    return 0;
}

std::vector<ui::Vec2> Profile_World::getPaths(int64_t road) {
    std::vector<ui::Vec2> points;
    for (int i = 0; i < 20; ++i) {
        const auto numbers = StringUtil::split(roads.getCityPaths(road, i), ',');
        if (numbers.size() != 2) break;
        points.push_back({std::strtof(numbers[0].c_str(), nullptr), std::strtof(numbers[1].c_str(), nullptr)});
    }
    return points;
}

const std::vector<int>& Profile_World::resetNearCity(int cityId) {
    nearCity.clear();
    for (const int64_t road : roads.keysWith("cityId1", cityId == 0 ? curCityId : cityId))
        nearCity.push_back(std::atoi(roads.getCityId2(road).c_str()));
    return nearCity;
}

const std::vector<int>& Profile_World::getNearCity() { return nearCity.empty() ? resetNearCity() : nearCity; }

// Scores

// What a position counts in a city when it is seized. Positions count from 1.
static int seizeScore(int cityId, int64_t position) {
    const int plan = static_cast<int>(cityTable.getSeizeIndex(cityId));
    return static_cast<int>(tianxia_ZhuLuSeizePlanTemplateVO.getScores(position, plan - 1));
}

int Profile_World::getIndexScore(int index) const { return seizeScore(chooseCityId, index == 0 ? attackIndex : index); }

int Profile_World::getPosScore() const {
    const int quality = static_cast<int>(cityTable.getQuality(curCityId));
    return static_cast<int>(tianxia_ZhuLuPositionPlanTemplateVO.getScores(getWorldPositionInCity() + 1, quality - 1));
}

std::vector<Profile_World::GuildScore> Profile_World::getGityScore() const {
    std::vector<GuildScore> guilds;
    auto occupant = openCityInfo.characters.begin();
    for (int position = 1; position <= std::ssize(openCityInfo.playerPositions); ++position) {
        if (openCityInfo.playerPositions[position - 1] <= 0) continue;
        if (occupant == openCityInfo.characters.end()) break;
        const std::string key = std::to_string(occupant->serverId) + occupant->guildName;
        const int score = seizeScore(openCityInfo.id, position);
        if (auto* guild = findBy(guilds, &GuildScore::key, key))
            guild->score += score;
        else
            guilds.push_back({occupant->guildName, score, key});
        ++occupant;
    }
    std::ranges::stable_sort(guilds, std::greater(), &GuildScore::score);
    return guilds;
}

void Profile_World::createWorldHelp() { createHelp(l_lang->getTexts("Profile_World", 3, 9)); }
