#pragma once

#include <map>

#include "base/Signal.h"
#include "mvc/instance/model/cfg2profile/GameTable.h"
#include "network/rankHall.h"
#include "network/zhuLu.h"
#include "profile/ScreenHelpers.h"
#include "profile/Store.h"
#include "profile/WorldDisplay.h"

struct QuestState;

struct ConqueredCity {
    std::string guild, city;
    int quality;
};
inline constexpr Signal<bool> g_signal_WORLD_INTO_MAP{"WORLD_INTO_MAP"};  // the player is somewhere else, or (true) a guild has won a city
inline constexpr Signal<ConqueredCity> g_signal_SHOW_NEW_CITY_NOTICE{"SHOW_NEW_CITY_NOTICE"};
inline constexpr Signal<> g_signal_RESET_WORLD_QUEST_WARN{"RESET_WORLD_QUEST_WARN"};               // the map is there
inline constexpr Signal<> g_signal_SET_ZHULU_CITY_INFO{"SET_ZHULU_CITY_INFO"};                     // a city was opened
inline constexpr Signal<> g_signal_SET_FIRE_CITY{"SET_FIRE_CITY"};                                 // the guild is to take another
inline constexpr Signal<> g_signal_CHANGE_WORLD_STATUE{"CHANGE_WORLD_STATUE"};                     // open or closed
inline constexpr Signal<std::vector<ui::Vec2>> g_signal_CREATE_PLAYER_MOVE{"CREATE_PLAYER_MOVE"};  // somebody takes this road
inline constexpr Signal<> g_signal_OPEN_REWARD_BROAD{"OPEN_REWARD_BROAD"};                         // the bounty
inline constexpr Signal<> g_signal_SET_DEFENCE_PANEL{"SET_DEFENCE_PANEL"};                         // who attacked the player
inline constexpr Signal<> g_signal_SET_WORLD_RANK_PANLE{"SET_WORLD_RANK_PANLE"};                   // the ranking of this server
inline constexpr Signal<> g_signal_SET_WORLD_DAILY_QUEST{"SET_WORLD_DAILY_QUEST"};

struct WorldState {
    GCZhuLuActivityInfoMessage worldActivityInfo;
    GCEnterZhuLuMapMessage worldMapInfo;
    std::map<int, ZhuLuCity> citysInfo;
    std::vector<ZhuLuCity> guildCityList;
    GCOpenZhuLuCityMessage::Citys openCityInfo;
    GCOpenZhuLuOfferRewardMessage offerRewardInfo;
    std::vector<GCOpenZhuLuDefensePanelMessage::Logs> defenceInfo;
    std::vector<GeneralRankPlayerInfo> worldRankLocal, worldRankCross;
    std::vector<CrossGuildRankInfo> worldRankGuild;
    std::vector<int> nearCity;
    int fireCityId = 0, curCityId = 0, destCityId = 0, chooseCityId = 0;
    int worldStatus = 0;
    int attackIndex = 0;
    std::string attackName;
};

struct WorldRequests {
    bool guildRank = false;
};

// The contested map, on which guilds of several servers fight for cities. A city has positions that players seize, and roads to others.
// Each player has a bounty: a position that brings a reward.
class Profile_World : public Store<WorldState, WorldRequests>, public ScreenHelpers, public WorldDisplay {
public:
    Profile_World();

    // Whether the map is open
    enum Status { closed, running, over };
    int getWorldGetWorldStatue() const { return worldStatus; }
    static bool isWorldSysOpen();
    bool isWorldOpen() const;  // and the player can take part now

    // The player
    int getWorldCityId() const { return worldActivityInfo.currCityId; }
    int getWorldPositionInCity() const { return worldActivityInfo.positionIndex; }  // from 0
    int getworldForceId() const { return worldActivityInfo.forceId; }
    int getFinishTime() const { return worldActivityInfo.finishTime; }
    int64_t getFailCdTime() const { return *failCdTime; }  // when he can attack again after a defeat

    // Cities
    void askEnterMap() { send(CG_ENTER_ZHU_LU_MAP{}); }
    int getGuildScore() const { return worldMapInfo.guildScorce; }
    const std::vector<ZhuLuCity>& getCityList() const { return worldMapInfo.citys; }  // as the map was opened
    const std::map<int, ZhuLuCity>& getCitysInfo() const { return citysInfo; }        // as they are now
    const std::string& getCityGuildName(int cityId) const;
    int64_t getCityGuildId(int cityId) const;
    bool isOwnCity(int cityId) const;  // of the player's guild
    int getCityGuildIcon(int cityId) const;
    int getCityServerId(int cityId) const;
    const std::vector<ZhuLuCity>& getCityForGuid() const { return guildCityList; }  // those of the player's guild
    static std::string getCityName(int cityId);

    void askOpenCity(int cityId) { send(CG_OPEN_ZHU_LU_CITY{cityId}); }
    const GCOpenZhuLuCityMessage::Citys& getOpenCityInfo() const { return openCityInfo; }
    int getOpenCityId() const { return openCityInfo.id; }
    const std::vector<RoleBriefWithServer>& getOpenCityPlayerList() const { return openCityInfo.characters; }
    const std::vector<int>& getOpenCityPlayerPos() const { return openCityInfo.playerPositions; }  // above 0: somebody is there
    void askForceCity(int cityId);  // the guild's leader names the city that is to be taken
    int getFireCityId() const { return fireCityId; }

    // What the screens have chosen
    void setCurCityId(int cityId) { curCityId = cityId; }
    int getCurCityId() const { return curCityId; }  // where the player stands
    void randomCurCity();
    void setToCityId(int cityId) { destCityId = cityId; }
    int getToCityId() const { return destCityId; }
    void setChooseCityId(int cityId) { chooseCityId = cityId; }
    int getChooseCityId() const { return chooseCityId; }
    void setAttackIndex(int index) { attackIndex = index; }
    int getAttackIndex() const { return attackIndex; }  // a position, from 1 on
    void setAttackName(const std::string& name) { attackName = name; }
    const std::string& getAttackName() const { return attackName; }

    // Attacks the chosen city if the player stands in it or one road away, or the position of his bounty.
    void askAttack(int cityId, int positionIndex, bool offerReward = false);

    // The bounty
    void askOfficeReward();
    void askFreshOfficeReward() { send(CG_REFRESH_ZHU_LU_OFFER_REWARD{}); }
    void askOfficeRewardBonus() { send(CG_RECEIVE_ZHU_LU_OFFER_REWARD_BONUS{}); }
    int getRewardStatus() const { return offerRewardInfo.offerBonusStatus; }  // 0: it is open
    int getRewardCityId() const { return offerRewardInfo.cityId; }
    int getRewardPos() const { return offerRewardInfo.positionIndex; }
    int getRewardCityLevel() const { return offerRewardInfo.cityCampLevel; }
    const RoleBriefWithServer& getRewardCharacters() const { return offerRewardInfo.characters; }
    const std::vector<BonusEntry>& getRewardBonus() const { return offerRewardInfo.receiveBonus; }
    void buyRewardTimes(int count) { send(CG_BUY_OFFER_REWARD_BONUS_TIME{count}); }
    static int getReWardBuyCount();     // how many were bought today
    static int getReWardBuyMaxCount();  // how many can still be bought
    static int getRewardPrice(int count);
    static int getRewardUseCount();
    static int getRewardLeft();  // rewards that can still be taken today

    // The log of attacks on the player, and quests
    void askDefensePanel() { send(CG_OPEN_ZHU_LU_DEFENSE_PANEL{}); }
    const std::vector<GCOpenZhuLuDefensePanelMessage::Logs>& getDefenceInfo() const { return defenceInfo; }
    static std::vector<QuestState> getDailyQuest();
    static bool isDailyQuestWarn();
    static ItemControl* createBonuseFromQuest(int questId, int index);  // from 0; null: there is none

    // Rankings
    void askLocalWorldRankList() { send(CG_LOCAL_GENERAL_RANK_LIST{localRanking}); }
    void askCrossWorldRankList() { send(CG_CROSS_GROUP_RANK_LIST{crossRanking}); }
    void askCrossGuildRankList();
    const std::vector<GeneralRankPlayerInfo>& getWorldRankLocal() const { return worldRankLocal; }
    const std::vector<GeneralRankPlayerInfo>& getWorldRankCross() const { return worldRankCross; }
    const std::vector<CrossGuildRankInfo>& getWorldRankGuild() const { return worldRankGuild; }
    static std::vector<GameTable::Bonus> getRankBonuses(int rank);
    static std::vector<GameTable::Bonus> getGuildRankBonuses(int rank);
    static ItemControl* getGuildRankBonuse(int rank);  // the first of them; null: there is none

    // Roads go one way: their key, or 0, and the points along them
    static int64_t getAPathToCityId(int fromCityId, int toCityId);
    int64_t getPathIdForHero(int toCityId) const { return getAPathToCityId(curCityId, toCityId); }
    static int64_t getPathIdForPlayer(int fromCityId, int toCityId) { return getAPathToCityId(fromCityId, toCityId); }
    static std::vector<ui::Vec2> getPaths(int64_t road);
    std::vector<ui::Vec2> getHeroPath(int toCityId) const { return getPaths(getPathIdForHero(toCityId)); }
    static std::vector<ui::Vec2> getPlayerPath(int fromCityId, int toCityId) { return getPaths(getAPathToCityId(fromCityId, toCityId)); }
    const std::vector<int>& resetNearCity(int cityId = 0);  // 0: where the player stands
    const std::vector<int>& getNearCity();                  // as it was reset last

    // Scores
    int getIndexScore(int index = 0) const;  // of a position in the chosen city; 0: of the chosen position
    int getPosScore() const;                 // of the one that the player holds
    struct GuildScore {
        std::string guildName;
        int score;
        std::string key;  // tells guilds of one name apart
    };
    std::vector<GuildScore> getGityScore() const;  // in the opened city, the best first

    static void createWorldHelp();
    using WorldDisplay::playerAction;

private:
    static constexpr int localRanking = 5, crossRanking = 4, guildRanking = 2;  // the server's numbers, as others have theirs
    void setCity(const ZhuLuCity& city);
    void hear(const GCEnterZhuLuMapMessage& map);
    void hear(const GCUpdateZhuLuCityNameMessage& update);
    void hear(const GCChallengeFailedCdTimeMessage& failure);

    OfRole<int64_t> failCdTime;  // the server tells it only once
};
