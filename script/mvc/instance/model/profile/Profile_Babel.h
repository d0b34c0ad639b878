#pragma once

#include <functional>
#include <map>

#include "network/rankHall.h"
#include "network/tower.h"
#include "profile/Store.h"

struct BabelState {
    GCTowerStatusMessage status;
    GCTowerSelfInfoMessage self{.currentLevel = 1, .curRank = -1};
    GCTowerLevelInfoMessage levelRecord;
    GCTowerChooseInfoMessage chooseInfo;
    std::vector<GCTowerRequestHelpListMessage::Helps> helpList;
    std::vector<GeneralRankPlayerInfo> localRank, crossRank;  // of this server, of all
    bool isKnown = false;                                     // the server has told how the player does

    // For the tower's screens
    bool mainOpen = false;     // the main one is open
    std::string helpKillName;  // the one whose enemy the player fights, or nobody
};
struct BabelRequests {
    std::function<void()> dotCallback;
    bool hasAsked = false;  // how the player does, for the red dot
};

inline constexpr Signal<> g_signal_UPDATE_BABEL_NOWPASSLEVEL{46001};
inline constexpr Signal<> g_signal_UPDATE_BABEL_SCORE{46002};
inline constexpr Signal<> g_signal_UPDATE_BABEL_TRYCOUNT{46003};
inline constexpr Signal<> g_signal_UPDATE_BABEL_ENEMYBUFFS{46004};
inline constexpr Signal<> g_signal_UPDATE_BABEL_SELFBUFFS{46005};
inline constexpr Signal<> g_signal_UPDATE_BABEL_GETBONUSLIST{46006};
inline constexpr Signal<> g_signal_UPDATE_BABEL_BAGITEM{46007};
inline constexpr Signal<> g_signal_UPDATE_BABEL_RANK{46008};
inline constexpr Signal<> g_signal_UPDATE_BABEL_ALLSERVER_RANK{46009};

// The tower: for some days players climb its floors, each day some more.
class Profile_Babel : public Store<BabelState, BabelRequests> {
public:
    Profile_Babel();
    using BabelState::mainOpen, BabelState::helpKillName;

    bool isOpenCheck() const { return status.status != 0; }
    const GCTowerStatusMessage& getStatus() const { return status; }
    const GCTowerSelfInfoMessage& getSelfInfo() const { return self; }  // how the player does
    const GCTowerLevelInfoMessage& getChooseNPCtemplate() const { return levelRecord; }
    const GCTowerChooseInfoMessage& getChooseNPCIDMsg() const { return chooseInfo; }
    const auto& getHelpListMessage() const { return helpList; }
    const auto& getRankListInfo() const { return localRank; }
    const auto& getRankListInfoAllServer() const { return crossRank; }
    std::map<int, int> getBabelItem() const;  // how many of each item
    bool getIsSurvival() const { return self.finish == 0; }

    static void gotoNextCustom() { send(CG_TOWER_ENTER_NEXT_LEVEL{}); }
    static void startChallenge() { send(CG_TOWER_START{}); }
    static void clickHelpListPanel() { send(CG_TOWER_REQUEST_HELP_LIST{}); }
    static void attackBoss(const std::vector<int>& param = {}) { send(CG_TOWER_CHOOSE_OPERATION{param}); }
    static void GBRBuyBonusTimes();  // the player wants more tries

    // Red dots
    void checkDot(std::function<void()> callback);  // asks the server how the player does, and calls back then
    void isShowHomeRedDot(const std::function<void(bool)>& callback);
    bool isShowShortCur() const;
    bool bonusDot() const;  // a floor's reward waits

private:
    void hear(const GCTowerSelfInfoMessage& info);
    void hear(const GCTowerLevelInfoMessage& level);
    static void closeRun(bool isOver);
};
