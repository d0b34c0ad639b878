#pragma once

#include <list>
#include <unordered_set>

#include "network/hero.h"
#include "profile/HeroDots.h"
#include "profile/HeroGrowth.h"
#include "profile/HeroProperty.h"
#include "profile/HeroQueries.h"
#include "profile/Store.h"
#include "profile/TipsTimer.h"

struct GCPropertyChangedNumberMessage;

struct HeroState {
    std::list<HeroRecord> heroList;                                            // in the order of arrival
    std::unordered_map<int64_t, std::list<HeroRecord>::iterator> HeroDataMap;  // by heroUUID
    std::unordered_set<int64_t> listed;  // whom the server has told of in this login, until it is over
    std::unordered_map<int64_t, int> periyangCache, periyangTypeCache;
    bool isHeroNair = false;  // a screen shows itself that bonds become active
};

inline constexpr Signal<> g_signal_Hero_Fate_Up{16001};
inline constexpr Signal<> g_signal_Heor_Update_Train{16003};
inline constexpr Signal<> g_signal_Hero_Gift_Up{16004};
inline constexpr Signal<> g_signal_Hero_Level_Up{16005};
inline constexpr Signal<> g_signal_Hero_Combine_Update{16006};
inline constexpr Signal<> g_signal_Hero_Awake_Up{16007};
inline constexpr auto g_signal_Hero_Awake_Equip_Update = g_signal_Hero_Awake_Up;
inline constexpr Signal<> g_signal_Hero_fashion_update_newinfo{16026};
inline constexpr Signal<> g_signal_Hero_GodLike_Succ{16030};
inline constexpr Signal<> g_signal_Hero_wing_update_newinfo{16034};
inline constexpr Signal<> g_signal_Hero_Shilian_Update_shilian{16037};
inline constexpr Signal<HeroRecord> g_signal_MODULE_RESULT{"MODULE_RESULT"};

// The player's heroes.
class Profile_Hero : public Store<HeroState>, public HeroQueries, public HeroGrowth {
public:
    Profile_Hero();
    void clear() override;

    using HeroState::heroList;  // who stands where is written into the heroes by the line-up
    using HeroState::isHeroNair;

    // Of one hero; null, 0 or empty when the player doesn't have it.
    const HeroRecord* getHeroDataByUUID(int64_t heroUUID) const { return findHero(heroUUID); }
    const HeroPropertyMap& getPropertyTblByUUID(int64_t heroUUID) const { return valueOf(heroPropMap, heroUUID); }
    static HeroPropertyMap getPropertyTbl(const std::vector<IntProperty>& properties) { return HeroPropertyMap(properties); }
    int getHeroLevelByUUID(int64_t heroUUID) const;
    std::string getHeroNameByUUID(int64_t heroUUID) const;
    int getQualityByUUID(int64_t heroUUID) const;
    void setHeroQulityByUUID(int64_t heroUUID, int quality);
    void setHeroRebornByUUID(int64_t heroUUID);  // it has grown, so a rebirth returns something

    // The hero that is the player.
    const HeroRecord& getLeaderHero() const;
    const HeroPropertyMap& getLeaderProp() const { return getPropertyTblByUUID(leaderUUID); }

    // By template.
    bool isHaveHeroByTemplateId(int templateId) const { return getCurHaveHeroCount(templateId) > 0; }
    int getCurHaveHeroCount(int templateId) const;
    const HeroRecord* getHeroDataByTemplateId(int templateId) const;  // one that stands in a battle column

    // For lists by country.
    enum { S_TAG_ALL = 1, S_TAG_WEI, S_TAG_SHU, S_TAG_WU, S_TAG_QUN };
    int listTag = S_TAG_ALL;
    std::vector<HeroRecord> getCurrentList() const;
    static std::string getCountryPicNameById(int country);

    // Training
    std::unordered_map<int64_t, HeroPropertyMap> heroTrainPropMap;  // what the last one would change, until the player decides
    void onCleanTrain(int64_t heroUUID) { heroTrainPropMap.erase(heroUUID); }
    static int64_t getTrainMeta(int quality, int level, int heroType);  // the row of hero_HeroTrainPropTemplateVO; 0: none
    void setPeiYangTime(int64_t key, int times) { periyangCache[key] = times; }
    int getPeiYangTime(int64_t key) const { return choiceOf(periyangCache, key); }
    void setPeiyangTypeCache(int64_t key, int type) { periyangTypeCache[key] = type; }
    int getPeiyangTypeCache(int64_t key) const { return choiceOf(periyangTypeCache, key); }

    // Growth beyond red
    void askDarkGoldUpLevel(int64_t heroUUID) { send(CG_HERO_DARK_GOLD_UPGRADE_STAR{heroUUID}); }
    void askDarkGoldSoul(int64_t heroUUID, const std::vector<int>& itemTemplateIds, const std::vector<int>& useCount) {
        send(CG_HERO_DARK_GOLD_SOUL_COLLECT{heroUUID, itemTemplateIds, useCount});
    }
    void askDarkGoldSoulOneKey(int64_t heroUUID, int targetLevel, KDarkOneKeyCostType costs);

    int64_t currentData = 0;                        // the hero on the screen, by its heroUUID
    bool GAME_HAS_NEW_MAIL = false;                 // who shows the mails takes it back
    std::unordered_map<int, int> equipweardqulity;  // by type of item: the lowest quality that a hero wears
    HeroDots dots;

private:
    HeroRecord* findHero(int64_t heroUUID) const;
    void put(const HeroRecord& hero);
    void forgetUnlisted();
    void onHeroAdd(const HeroRecord& hero);
    void onDelHeroMessage(int64_t heroUUID);
    void onHeroPropChangeMessage(const GCPropertyChangedNumberMessage& change);
    static void tellRank(int property);
    void follow(HeroRecord& hero, int property, int before, int now);
    void onHeroCombineUpdate(const GCHeroCombineUpdateMessage& update);
    void onTrainLevelUp(const GCHeroLevelUpTrainMessage& training);
    void onFateLevelUp(const GCHeroLevelUpFateMessage& levelUp);
    static int choiceOf(const std::unordered_map<int64_t, int>& choices, int64_t key);

    // These still answer for the previous player until the next one's heroes come.
    std::unordered_map<int64_t, HeroPropertyMap> heroPropMap;
    int64_t leaderUUID = 0;

    TipsTimer tipsTimer;
};
