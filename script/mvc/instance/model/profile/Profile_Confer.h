#pragma once

#include <optional>

#include "mvc/instance/model/cfg2profile/GameTable.h"
#include "network/fiefCity.h"
#include "profile/Store.h"

inline constexpr Signal<> g_signal_undate_city_bag{"undate_city_bag"};    // the player's cities have changed
inline constexpr Signal<> g_signal_unload_city_hero{"unload_city_hero"};  // besides: the player has taken one back from its hero

struct ConferState {
    std::vector<CityKnapsackBean> cityBag;
    int64_t nowSelectHeroUUID = 0;
    std::optional<CityKnapsackBean> selectCityData;
};
struct ConferRequests {
    int pendingUnload = 0;  // the city that the player is taking back
};

// The player's fief cities, each granted to one hero or to nobody. They are made of chips, and grow in levels, in prosperity from 0 to
// 5, and by four buildings.
class Profile_Confer : public Store<ConferState, ConferRequests> {
public:
    Profile_Confer();

    // The player's cities
    std::vector<CityKnapsackBean> getConferCityBagData() const { return cityBag; }
    const CityKnapsackBean* getCityDataInBagById(int cityId) const;  // null: the player doesn't have it
    bool getIsHaveCityInBag(int cityId) const { return getCityDataInBagById(cityId); }
    const CityKnapsackBean* getHeroConferCityInfo(int64_t heroUUID) const;    // null: he has none
    static int getBuildingLevel(const CityKnapsackBean& city, int building);  // buildings from 1 to 4; -1: the server didn't say

    void sendConferCityBagData() { send(CG_CITY_KNAPSACK_INFO{}); }
    void sendSynthesisCity(int cityId) { send(CG_SYNTHESIS_CITY{cityId}); }
    void sendSelectCity(int cityId);                    // grants it to the chosen hero
    void sendSelectCity(int cityId, int64_t heroUUID);  // or to this one; 0 takes it back
    void sendPromoteCityProsperity(int cityId) { send(CG_UPGRADE_CITY_PROSPERITY{cityId}); }
    void sendCityUpgrade(int cityId) { send(CG_UPGRADE_CITY{cityId}); }
    void sendCityReborn(int cityId) { send(CG_ENFEOFFS_REBORN{cityId}); }
    void sendUpgradeBuidingLevel(int cityId, int building) { send(CG_UPGRADE_CITY_BUILDING{cityId, building}); }

    // What the screens show
    void setNowSelectHeroUUID(int64_t heroUUID) { nowSelectHeroUUID = heroUUID; }
    int64_t getNowSelectHeroUUID() const { return nowSelectHeroUUID; }
    void setSelectCityData(std::optional<CityKnapsackBean> city) { selectCityData = std::move(city); }
    const std::optional<CityKnapsackBean>& getSelectCityData() const { return selectCityData; }

    // Cities in general
    static std::string getCityNameById(int cityId);
    static int getCityIconById(int cityId);
    static std::vector<int64_t> getSynthesisCity(int chipId);  // the cities that are made of it
    static int getChipConsumeNum(int chipId);                  // how many a city takes; 9999999: it is no such chip
    static int getConferCitySkillId(int cityId, int prosperity);
    static const std::vector<int64_t>& getConferTujianList();  // the sets of cities
    static std::string getTujianNameById(int setId);

    // Steps. Rows of tables, 0 where there is none, tell what they bring.
    struct LevelCost {
        double moneyNum;  // silver
        int itemType, itemId;
        double itemCount;
    };
    static LevelCost getCityUpLevelConsume(int cityId, int level);
    static int getCityMaxLevel();
    static int64_t getCityProsperityAttrById(int cityId, int prosperity);  // city_EnfeoffsCityProsperityTemplateVO
    static int64_t getBuildUpDataBylv(int64_t id);                         // city_EnfeoffsCityBuildingUpgradeTemplateVO
    static int64_t getBuildingRow(int cityId, int building, int level);    // the same; 0 beyond the last level, too
    static int getBuildMaxLevel();

    // What a rebirth gives back
    struct Refund {
        std::vector<GameTable::Bonus> items;
        double silver = 0;
    };
    static Refund getCityRecoveryRetrurn(int cityId, int level, int prosperity);
    static std::vector<GameTable::Bonus> getBuildRecovertyRetrun(const CityKnapsackBean& city);

    // Red dots. Steps of a city are lit whoever has it, those of all cities only for cities that a hero has.
    bool cityCanLevelUpBy(int cityId) const;
    bool cityCanUpFanRongById(int cityId) const;
    bool cityBuildCanLevelUpById(int cityId, int building) const;
    bool cityCanLevelUp() const;
    bool cityCanUpFanRong() const;
    bool cityBuildCanLevelUp() const;
    bool redSynthesisCity() const;             // there are chips enough for a new city
    bool isHaveConferCityForHero() const;      // a city is free
    bool isHaveMoreQuality(int cityId) const;  // a better one is free
    bool isHaveMoreFitCity() const;            // for one of the heroes who fight
    bool conferWarn() const;                   // any of these

private:
    void resOperationCity(const GCUpdateCityKnapsackInfoMessage& update);
};
