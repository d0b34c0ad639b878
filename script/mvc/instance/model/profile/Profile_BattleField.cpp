#include "profile/Profile_BattleField.h"

#include <algorithm>
#include <ranges>

#include "Battlefield.tables.h"
#include "base/Services.h"
#include "base/util/Records.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "network/item.h"
#include "network/quest.h"
#include "profile/Profile.h"
#include "profile/Profile_Character.h"
#include "profile/Profile_Common.h"
#include "profile/Profile_DailyTask.h"
#include "profile/Profile_Role.h"

static constexpr int highestWeaponLevel = 10;

Profile_BattleField::Profile_BattleField() {
    lights(kHomeFuncWarnType::kAlliance, [this] { return setWarnFunc(); });
    lights(kHomeFuncWarnType::kWuqiku, [this] { return checkWeaponDot(); });
    on(GC_ENTER_MAP_INFO, [this](auto& record) { hear(record); });
    on(GC_UPDATE_PLAYER_INFO, [this](auto& update) { self = update.player; });
    on(GC_UPDATE_ALLIANCE_INFO, [this](auto& update) { selfGuild = update.alliance; });
    on(GC_BATTLE_FIELD_PANEL_INFO, [this](auto& panel) {
        map.resources = panel;
        emit(g_signal_map_resourece_back);
    });
    on(GC_GET_SKILLS_LIST, [this](auto& list) {
        map.skills = list.skills;
        emit(g_signal_skll_data_back);
    });
    on(GC_BATTLE_LOG_INFO, [this](auto& log) {
        const bool isOwn = log.extraInfo.empty();
        (isOwn ? map.ownRecord : map.guildRecord) = log.defenceLog;
        if (isOwn) emit(g_signal_battle_record_data);
    });
    on(GC_NEW_BATTLE_LOGS, [this] {
        setNewRecordData(true);
        emit(g_signal_new_fangshou_databack);
        refreshWarn(kHomeFuncWarnType::kAlliance);
    });
    on(GC_GET_ALLIANCE_DETAIL, [this](auto& detail) {
        map.guildDetail = detail.allianceDetail;
        emit(g_signal_alliance_detail);
    });
    on(GC_GET_ALLIANCE_MEMBERS, [this](auto& list) {
        map.members = list.members;
        emit(g_signal_alliance_member);
    });
    on(GC_GET_DEVELOP_LIST, [this](auto& list) {
        map.developments = list.develops;
        emit(g_signal_develop_databack);
    });
    on(GC_GET_NPC_BATTLE_STATE, [this](auto& states) {
        map.npcStates = states.npcState;
        emit(g_signal_shiLian_databack);
    });
    on(GC_WEAPON_DEPOT_OPEN, [this](auto& depot) {
        weapons = depot.weaponInfo;
        emit(g_signal_weapon_data_back);
    });
    on(GC_WEAPON_DEPOT_ASSEMBLE_UPDATE, [this](auto& update) {
        for (const auto& weapon : update.weaponInfo) putBy(weapons, &DepotWeapon::weaponId, weapon);
        refreshWarn(kHomeFuncWarnType::kWuqiku);
        emit(g_signal_weapon_data_back);
    });
    on(GC_ID_TO_COUNT_BAG_INFO, [this](auto& bag) {
        constexpr int weaponPieces = 3;
        if (bag.id2CountBagType != weaponPieces) return;
        for (const auto& piece : bag.id2CountInfo) pieces[piece.templateId] = piece.count;
    });
}

bool Profile_BattleField::isBattleFieldFuncOpen() {
    const auto& common = *l_profile->common;
    return common.checkSysFuncIsOpen(kSysFuncTypeSwitch::BATTLE_FIELD) && common.isGameFuncOpen(kGameFuncType::kBattleField);
}

// The map

void Profile_BattleField::hear(GCEnterMapInfoMessage record) {
    map.mapData = std::move(record);
    map.holders.clear();
    for (const auto& player : map.mapData.player) {
        map.holders.insert_or_assign({player.positionX, player.positionY}, player);
        if (player.charId != l_profile->role->getRoleUUID()) continue;
        self = player;
        map.location = {player.positionX, player.positionY};
    }
    for (const auto& guild : map.mapData.alliance) {
        map.holders.insert_or_assign({guild.positionX, guild.positionY}, guild);
        if (guild.guildId == self.guildId) selfGuild = guild;
    }
    emit(g_signal_map_data_back);
}

template <class Holder, class Id>
static void move(std::vector<Holder>& holders, Id Holder::*id, Id own, int x, int y) {
    if (auto* holder = findBy(holders, id, own)) holder->positionX = x, holder->positionY = y;
}

void Profile_BattleField::updateMapPerData(int x, int y) {
    auto record = map.mapData;
    move(record.player, &MapPlayerInfo::charId, self.charId, x, y);
    hear(std::move(record));
}

void Profile_BattleField::updateMapAllianceData(int x, int y) {
    auto record = map.mapData;
    move(record.alliance, &MapAllianceInfo::guildId, self.guildId, x, y);
    hear(std::move(record));
}

// What the player has, and knows

template <class List, class Key>
static auto recordOf(const List& list, Key key, int value) {
    const auto* record = findBy(list, key, value);
    return record ? *record : typename List::value_type{};
}

BattleFieldMap::Skill Profile_BattleField::getSkillDataById(int id) const { return recordOf(map.skills, &BattleFieldMap::Skill::id, id); }

const BattleFieldMap::Skill* Profile_BattleField::getSkillDataByType(int type) const {
    return findBy(map.skills, &BattleFieldMap::Skill::skillType, type);
}

BattleFieldMap::Development Profile_BattleField::getDevelopDataByType(int type) const {
    return recordOf(map.developments, &BattleFieldMap::Development::developType, type);
}

// The weapon depot

DepotWeapon Profile_BattleField::getWeaponDataById(int weapon) const { return recordOf(weapons, &DepotWeapon::weaponId, weapon); }

std::vector<Profile_BattleField::Component> Profile_BattleField::getComponents(int weapon) const {
    std::vector<Component> components;
    for (int i = 0; i < 6; ++i) {
        const int id = static_cast<int>(battlefield_WeaponDepotTemplateVO.getComponentIds(weapon, i));
        if (id == 0) break;
        components.push_back({id, valueOf(pieces, id)});
    }
    return components;
}

bool Profile_BattleField::ifWeaponCanHechengById(int weapon) const {
    return getWeaponDataById(weapon).level != highestWeaponLevel &&
           std::ranges::all_of(getComponents(weapon), [](auto& component) { return component.count > 0; });
}

bool Profile_BattleField::checkWeaponDot() const {
    return std::ranges::any_of(std::views::iota(1, 7),
                               [this](int weapon) { return !getComponents(weapon).empty() && ifWeaponCanHechengById(weapon); });
}

// Prices

int Profile_BattleField::getBuyQianYiCost(int count) {
    const int made = l_profile->character->getBattleHadBuyYanWuTimes();
    return Profile_Character::getBuyNextCountCost(DailyCounter::BATTLE_FIELD_BUY_YAN_WU, made, count);
}

int Profile_BattleField::getZhengBingCost(int count) {
    const int made = l_profile->character->getBattleHadZhengBingTimes();
    return Profile_Character::getBuyNextCountCost(DailyCounter::BATTLE_FIELD_ZHENG_BING, made, count);
}

// Red dots

bool Profile_BattleField::getFaZhanWarn(int type) const {
    const auto* development = findBy(map.developments, &BattleFieldMap::Development::developType, type);
    return development && development->level < getHighestLevel(type) &&
           battlefield_BattleFileldDevelopTemplateVO.getLevelUpConsume(development->id) <= getSoliderFood();
}

bool Profile_BattleField::getAllFaZhanWarn() const {
    return std::ranges::any_of(std::views::iota(3, 9), [this](int type) { return getFaZhanWarn(type); });
}

static bool hasReward(int taskType) {
    constexpr int ofTheBattlefield = 15;
    return std::ranges::any_of(l_profile->dailyTask->getQuestByType(ofTheBattlefield), [=](auto& quest) {
        return quest.status == Profile_DailyTask::reached &&
               battlefield_BaBattleFieldDailyBonusTemplateVO.getTaskType(quest.questID) == taskType;
    });
}

bool Profile_BattleField::setYanWuWarn() { return hasReward(145); }
bool Profile_BattleField::setBattleWarn() { return hasReward(146); }
bool Profile_BattleField::setShiLianWarn() { return hasReward(147); }

bool Profile_BattleField::setWarnFunc() const {
    return isBattleFieldFuncOpen() &&
           (l_profile->character->getBattleFieldYanWu().curCount > 0 || setDailyBonusWarn() || getNewRecordData() || checkWeaponDot());
}
