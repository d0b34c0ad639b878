#pragma once

#include <map>
#include <utility>
#include <variant>

#include "base/Signal.h"
#include "base/util/Records.h"
#include "network/battlefield.h"
#include "network/guild.h"
#include "network/weaponDepot.h"
#include "profile/Profile_Equip.h"
#include "profile/Store.h"

inline constexpr Signal<> g_signal_map_data_back{"map_data_back"};
inline constexpr Signal<int> g_signal_add_map_remark{"add_map_remark"};  // a screen is to be marked, by its tag
inline constexpr Signal<> g_signal_map_resourece_back{"map_resourece_back"};
inline constexpr Signal<> g_signal_skll_data_back{"skll_data_back"};
inline constexpr Signal<> g_signal_battle_record_data{"battle_record_data"};        // who attacked the player
inline constexpr Signal<> g_signal_new_fangshou_databack{"new_fangshou_databack"};  // there is something new in it
inline constexpr Signal<> g_signal_alliance_detail{"alliance_detail"};
inline constexpr Signal<> g_signal_alliance_member{"alliance_member"};
inline constexpr Signal<> g_signal_develop_databack{"develop_databack"};
inline constexpr Signal<> g_signal_shiLian_databack{"shiLian_databack"};  // the trials
inline constexpr Signal<> g_signal_weapon_data_back{"weapon_data_back"};

// What the screens of the map keep for each other.
struct BattleFieldMap {
    using Holder = std::variant<MapPlayerInfo, MapAllianceInfo>;
    using Skill = GCGetSkillsListMessage::Skills;
    using Member = GCGetAllianceMembersMessage::Members;
    using Development = GCGetDevelopListMessage::Develops;
    using NpcState = GCGetNpcBattleStateMessage::NpcState;
    struct Place {
        int x = 0, y = 0;
    };

    GCEnterMapInfoMessage mapData;
    std::map<std::pair<int, int>, Holder> holders;
    Place location{0, 1}, sprite;
    GCBattleFieldPanelInfoMessage resources;
    std::vector<Skill> skills;
    std::vector<DefenceLogEntry> ownRecord, guildRecord;
    GCGetAllianceDetailMessage::AllianceDetail guildDetail;
    std::vector<Member> members;
    std::vector<Development> developments;
    std::vector<NpcState> npcStates;

    int selectedIndex = 0, trialIndex = 1, skillIndex = 1;
    bool locationMenu = false, horse = false, warStoreShown = true;
    int npcType = 0, npcId = 0, battleType = 0, resourceId = 0;
    std::pair<int64_t, int64_t> target;
};

struct BattleFieldState {
    BattleFieldMap map;
    MapPlayerInfo self;
    MapAllianceInfo selfGuild;
    GuildPanelInfo guildInfo;
    bool isJump = false;
    BattleFieldMap::Place jump;
    std::vector<DepotWeapon> weapons;
    std::map<int, int> pieces;  // how many of each
};

// The guild battlefield: a map on which players and guilds hold ground, develop it and train. To it belongs the weapon depot, where
// weapons are put together from pieces.
class Profile_BattleField : public Store<BattleFieldState> {
public:
    Profile_BattleField();
    static bool isBattleFieldFuncOpen();

    // The map
    using Holder = BattleFieldMap::Holder;
    using Place = BattleFieldMap::Place;
    const GCEnterMapInfoMessage& getMapData() const { return map.mapData; }
    const Holder* getDataByPos(int x, int y) const { return findIn(map.holders, {x, y}); }  // null: nobody
    Place getLocation() const { return map.location; }                                      // where the player is
    const MapPlayerInfo& getSelfData() const { return self; }
    const MapAllianceInfo& getSelfAllianceData() const { return selfGuild; }
    void updateMapPerData(int x, int y);       // the player has moved there
    void updateMapAllianceData(int x, int y);  // his guild has
    void clearMapData() { map = {}; }          // the screen of the map closes
    static void frameEmit(int tag) { emit(g_signal_add_map_remark, tag); }

    // What the player has, and knows
    struct Resources {
        int moveToken, food;
    };
    Resources getResourceData() const { return {map.resources.moveToken, map.resources.food}; }
    const GCBattleFieldPanelInfoMessage& getDefaultResourceData() const { return map.resources; }
    int getBattleWuzi() const { return map.resources.warStore; }
    int getSoliderFood() const { return map.resources.soldierPay; }
    const std::vector<BattleFieldMap::Skill>& getSkillData() const { return map.skills; }
    BattleFieldMap::Skill getSkillDataById(int id) const;
    const BattleFieldMap::Skill* getSkillDataByType(int type) const;  // null: he has none
    BattleFieldMap::Development getDevelopDataByType(int type) const;
    const std::vector<DefenceLogEntry>& getBattleRecord() const { return map.ownRecord; }
    const std::vector<DefenceLogEntry>& getAllianceBattleRecord() const { return map.guildRecord; }
    bool getNewRecordData() const { return *newRecord; }  // somebody has attacked him, and he hasn't seen it yet
    void setNewRecordData(bool isNew) { *newRecord = isNew; }
    const GCGetAllianceDetailMessage::AllianceDetail& getAllianceDetail() const { return map.guildDetail; }
    const std::vector<BattleFieldMap::Member>& getAllianceMember() const { return map.members; }
    const std::vector<BattleFieldMap::NpcState>& getShiLianData() const { return map.npcStates; }
    void setGuildInfo(const GuildPanelInfo& guild) { guildInfo = guild; }
    const GuildPanelInfo& getGuildInfo() const { return guildInfo; }

    // What its screens have chosen
    void setSpritePos(int x, int y) { map.sprite = {x, y + 50}; }
    Place getSpritePos() const { return map.sprite; }
    void setSelectedIndex(int index) { map.selectedIndex = index; }
    int getSelectIndex() const { return map.selectedIndex; }
    void setShiLianIndex(int index) { map.trialIndex = index; }
    int getShiLianIndex() const { return map.trialIndex; }
    void setSkillIndex(int index) { map.skillIndex = index; }
    int getSkillIndex() const { return map.skillIndex; }
    void setLocmenuState(bool isShown) { map.locationMenu = isShown; }
    bool getLocmenuState() const { return map.locationMenu; }
    void setHorseState(bool isShown) { map.horse = isShown; }
    bool getHorseState() const { return map.horse; }
    void setWuziState(bool isShown) { map.warStoreShown = isShown; }
    bool getWuziState() const { return map.warStoreShown; }
    void setNpcType(int type) { map.npcType = type; }
    int getNpcTye() const { return map.npcType; }
    void setNpcId(int id) { map.npcId = id; }
    int getNpcId() const { return map.npcId; }
    void setBattleType(int type) { map.battleType = type; }
    int getBattleType() const { return map.battleType; }
    void setResId(int id) { map.resourceId = id; }
    int getResId() const { return map.resourceId; }
    void setAtkPlayerInfo(int64_t a, int64_t b) { map.target = {a, b}; }
    std::pair<int64_t, int64_t> getAtkPlayerInfo() const { return map.target; }
    void setIsJump(bool jumps) { isJump = jumps; }
    bool getIsJump() const { return isJump; }
    void setJumpLocation(int x, int y) { jump = {x, y}; }
    Place getJumpPos() const { return jump; }

    // The weapon depot
    const std::vector<DepotWeapon>& getWeaponDataById() const { return weapons; }
    DepotWeapon getWeaponDataById(int weapon) const;
    struct Component {
        int id, count;
    };
    std::vector<Component> getComponents(int weapon) const;  // what it is made of, and how much of that the player has
    bool ifWeaponCanHechengById(int weapon) const;

    // What so many more moves, or conscriptions, cost
    static int getBuyQianYiCost(int count);
    static int getZhengBingCost(int count);

    // Red dots: the soldier pay is enough for a development, or a daily quest has brought a reward
    bool getTunTianWarn() const { return getFaZhanWarn(1); }
    bool getZhengBingWarn() const { return getFaZhanWarn(2); }
    bool getFaZhanWarn(int type) const;
    static int getHighestLevel(int type) { return type == 5 ? 4 : 7; }  // of a development
    bool getAllFaZhanWarn() const;
    static bool setYanWuWarn();
    static bool setBattleWarn();
    static bool setShiLianWarn();
    static bool setDailyBonusWarn() { return setYanWuWarn() || setBattleWarn() || setShiLianWarn(); }
    bool checkWeaponDot() const;
    bool setWarnFunc() const;

    static std::vector<AttributeLine> readKeys(const Profile_Equip::Attributes& attributes) { return Profile_Equip::readKeys(attributes); }
    static std::string getCalculateSymbol(const std::string& key) { return Profile_Equip::getCalculateSymbol(key); }

private:
    void hear(GCEnterMapInfoMessage record);
    OfRole<bool> newRecord;  // the server tells it only once
};
