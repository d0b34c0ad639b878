#pragma once

#include <optional>

#include "base/util/Attribute.h"
#include "network/rankHall.h"
#include "network/shop.h"
#include "profile/Banquets.h"

// The first two bring the building; 0: all of them.
inline constexpr Signal<int> g_signal_BuildPanelMsg{48000};
inline constexpr Signal<int> g_signal_BuildingProduce{48001};
inline constexpr Signal<> g_signal_BuildingPositionPanel{48002};
inline constexpr Signal<> g_signal_Update_Building_Value{48007};
inline constexpr Signal<> g_signal_alliancecityext_ranklist{48013};
inline constexpr Signal<> g_signal_alliancecityext_shopUpdate{48014};

struct AllianceCityExtState {
    std::map<int, CampBuilding> buildings;
    GCBuildingUpdateNumberDataMessage values;
    std::map<int, std::vector<int64_t>> positions;  // by building
    std::map<int, ShopSlot> shopItems;              // by place, from 0
    std::vector<GeneralRankPlayerInfo> prosperityRank;
    int openBuildingId = 1, clickpos = 0;
};

// The buildings in the player's own camp: 1 the main hall, 2 and 3 the yards for wood and stone, 4 the mint, 5 to 7 the stations where
// heroes, beasts and advisors stand, 8 the hall for banquets, 9 a shop. Screens work on the building that was opened last.
class Profile_AllianceCityExt : public Banquets, protected AllianceCityExtState {
public:
    Profile_AllianceCityExt();
    void clear() override;
    void connectionEnded() override;

    static bool isOpenAllianceCityExt();
    static bool checkIsOpenCityExt();  // the player can have a camp; if not, tells him why
    void requestredallmsg();           // asks for all that the red dots need, once in a connection

    // Buildings. Who hasn't one has an empty record: level 0.
    static bool isUsable(int id);  // some are for what the player may not have yet
    void openCampBuildingPanel() { send(CG_OPEN_CAMP_BUILDING_PANEL{}); }
    void setNowOpenBuildingId(int id) { openBuildingId = id; }
    int getNowOpenBuildingId() const { return openBuildingId; }
    const std::map<int, CampBuilding>& getMsgBuildingPanel() const { return buildings; }
    const CampBuilding& getMsgBuildingPanelByBuildId(int id) const;
    int getLevel(int id) const { return getMsgBuildingPanelByBuildId(id).currLevel; }
    const GCBuildingUpdateNumberDataMessage& getBuildNumberValue() const { return values; }  // wood, stone and such
    void receiveBuildingProduct(int id);                                                     // if there is any
    std::vector<AttributeLine> getAttributeStr(bool forAll, bool nextLevel) const;           // what the open one gives

    // To raise them
    void levelUpBuilding() { send(CG_LEVEL_UP_BUILDING{openBuildingId}); }
    bool canBuildAddLevel(int id) const;
    struct Need {
        std::string text;
        bool isMet;
    };
    std::vector<Need> needsOf(int id) const;  // other buildings, and the camp's level

    // Stations. Positions are counted from 1.
    void openBuildingPositionPanel(int id) const;
    std::vector<int64_t> getMsgBuildingPositionPanel() const;  // who stands where in the open one; see isFree()
    static bool isFree(int64_t occupant) { return occupant == 0 || occupant == -1; }
    std::optional<int> checkIsOnPlatform(int64_t unit) const;   // its position in the open one
    void exchangeBuildingPosition(int position, int64_t unit);  // 0: takes it away
    struct Count {
        int atMost, now;
    };
    Count getMaxPosiotnCountAndCurCount(int id) const;
    int curPosNeedOpenLevel(int position) const;  // of the open building; 0: it never opens
    bool checkIsHasEmptyPos(int id) const;
    void setclickpos(int position) { clickpos = position; }
    int getclickpos() const { return clickpos; }
    static std::string getNameByType(int buildingId, int beastId);  // whom a beast helps; "": nobody

    // The shop. Its places are counted from 1.
    void openChangeHome() { send(CG_OPEN_SHOP{shop, 0}); }
    void refreshBuildingShop();
    ShopSlot getChangeShopItems(int place) const;  // an empty one until the goods have come
    Count getGridShopCount() const;
    int curShopGridNeedOpenLevel(int place) const;

    void requestProsperityRank() { send(CG_CROSS_GROUP_RANK_LIST{prosperity}); }
    std::vector<GeneralRankPlayerInfo> getProsperityRank() const { return prosperityRank; }

    bool redShow() const;

private:
    static constexpr int shop = 8, prosperity = 5;  // among shops, and among rankings
    void updateOneBuilding(const CampBuilding& building);
    void refreshDots(int id = 0) const;

    bool isAsked = false;  // for what the red dots need
};

Profile_AllianceCityExt& city();  // the player's
