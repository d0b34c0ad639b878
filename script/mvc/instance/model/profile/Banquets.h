#pragma once

#include <map>

#include "engine/scene/OwnedTimer.h"
#include "network/campBuilding.h"
#include "profile/Store.h"

inline constexpr Signal<> g_signal_BuildingDinnerHouseOpenState{48003};
inline constexpr Signal<int> g_signal_BuildingDinnerLists{48004};  // brings the tab that shows them, 1
inline constexpr Signal<int> g_signal_BuildingDinnerLogs{48005};   // and here 2
inline constexpr Signal<> g_signal_BuildingDinner_DetailInfo{48008};
inline constexpr Signal<> g_signal_open_friend_req_panel{48010};
inline constexpr Signal<> g_signal_Invitation_List{48011};
inline constexpr Signal<int> g_signal_alliancecityext_reddot{48012};  // brings the building; 0: any

// A banquet table: the one at which the player sits, or at which he looks.
struct DinnerTable {
    int deskId = 0, dinnerType = 1;
    bool open = true;                 // to others
    int leftTime = 0;                 // seconds until the host may begin without all guests
    std::map<int, RoleBrief> guests;  // by seat, from 1; the host sits first
    std::vector<int> addBonusPres;
    int maxCount = 0;
};

struct BanquetState {
    DinnerTable dinnerdetailinfo;
    int64_t startTime = 0;  // by the server's clock; see leftTime
    bool isdinnerHouseMaster = true;
    int clickDinnerpos = 0;  // the seat that the screen has chosen
    int8_t dinnerType = 1;
    std::vector<GCAddBuildingInvitationMessage> buildinvitations;
    std::vector<GCBuildingDinnerListsMessage::Dinners> dinnerlists;
    std::vector<GCBuildingDinnerLogMessage::Logs> logs;
};

struct BanquetRequests {
    bool isTableKnown = false;  // else the banquet may have ended without the player
    bool wantsTable = false;    // he goes to one, and sees it as soon as it is known
};

// The banquets in the halls of the camps. Who has a hall gives some a day, others join his table, and all win something.
class Banquets : public Store<BanquetState, BanquetRequests> {
public:
    // The table
    DinnerTable getMsgBuildingDinnerDetailInfo() const;
    bool getIsJoinDinner() const;    // the player sits at it
    bool checkIsJoinDinner() const;  // the same, and tells him
    bool getDinnerOpenState() const { return dinnerdetailinfo.open; }
    int getAddDinnerBonus() const;  // percent more for all
    bool isTimeDown() const;        // the host may begin
    void resetBuildingDinnerDetailInfo();
    static std::vector<bool> posInt32ToBufTable(int seats);  // which seats are taken, from the server's mask

    // To give a banquet
    static constexpr int levelForBanquets = 50;
    void setIsHouseMaster(bool isHost) { isdinnerHouseMaster = isHost; }
    bool getIsHouseMaster() const { return isdinnerHouseMaster; }
    void setclickDinnerpos(int seat) { clickDinnerpos = seat; }
    int getclickDinnerpos() const { return clickDinnerpos; }
    static int leftToGive();  // today
    static std::string nameOf(int kind);
    void setBanquetLevel(int8_t dinnerType);  // asks whether to give one of this kind, if the player can
    void buildingOpenDinner();
    void buildingStartDinner() { send(CG_BUILDING_OPEN_SELF_DINNER{}); }
    void openHourseState(bool open) { send(CG_BUILDING_EXCHANGE_DINNER_OPEN{dinnerdetailinfo.deskId, open}); }

    // To go to one
    void questBuildingDinnerLists() { send(CG_BUILDING_DINNER_LISTS{}); }
    void questBuildingDinnerLog() { send(CG_BUILDING_DINNER_LOG{}); }
    std::vector<GCBuildingDinnerListsMessage::Dinners> getBuildDinnerLists() const { return dinnerlists; }
    std::vector<GCBuildingDinnerLogMessage::Logs> getMsgDinnerLog() const { return logs; }
    static int leftToJoin();         // today
    static bool iscanjoinbanquet();  // if not, tells the player why
    void openDinnerPanel();          // asks for the table at which the player sits
    void buildCheckDinner(int deskId);
    void buildJoinDinner(int seat = 0);  // 0: any

    // Invitations
    std::vector<GCAddBuildingInvitationMessage> getBuildInvitation() const { return buildinvitations; }
    void responseDinnerInvite(int deskId, bool accept);
    void requestFriendList();
    static std::vector<RoleBrief> getFriendOnlineAlliance();  // friends and members of the guild, as far as they have come
    void requestFriendJoinBanque(int64_t roleUUID) { send(CG_BUILDING_INVITE_FRIEND_TO_DINNER{roleUUID, false}); }

    // Red dots
    bool mailRedDot() const { return !buildinvitations.empty(); }
    static bool openedAndjoinedDinnerCount();  // the player may still give or join one today
    bool canOpenDinner() const;                // his table is complete, or has waited long enough

protected:
    Banquets();
    void clear() override;

private:
    void hear(const DinnerDetail& table);
    void showBonus(const GCBuildingDinnerBonusMessage& bonus);
    static void refreshDots();

    ui::OwnedTimer waiting;
};
