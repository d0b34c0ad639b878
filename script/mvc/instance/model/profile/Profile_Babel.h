#pragma once

#include <functional>
#include <map>

#include "network/rankHall.h"
#include "network/tower.h"
#include "profile/Store.h"

struct BabelState {
    GCTowerStatusMessage status;
    GCTowerSelfInfoMessage self{.currentLevel = 1, .curRank = -1};  // how the player does
    GCTowerLevelInfoMessage levelRecord;
    GCTowerChooseInfoMessage chooseInfo;
    std::vector<GCTowerRequestHelpListMessage::Helps> helpList;
    std::vector<GeneralRankPlayerInfo> localRank, crossRank;  // of this server, of all
    bool isKnown = false;                                     // the server has told how the player does

    // For the tower's screens
    bool mainOpen = false;  // the main one is open
    bool helpKill = false;  // the player fights the enemy of another
    std::string helpKillName;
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

    bool isOpenCheck() const { return status.status != 0; }
    void setCurrentDay(int day) { status.currentDay = day; }
    int getCurrentDay() const { return status.currentDay; }
    void setFinishTime(int time) { status.finishTime = time; }
    int getFinishTime() const { return status.finishTime; }

    // How the player does
    void setNowCurrentLevel(int level);
    int getNowCurrentLevel() const { return self.currentLevel; }
    void setCurrentFinish(int isFinished) { self.currentFinish = isFinished; }  // this floor
    bool getCurrentFinish() const { return self.currentFinish == 1; }
    void setCurrentLevelTimes(int tries);
    int getCurrentLevelTimes() const { return self.currentLevelTimes; }
    void setIsSurvival(int isOut);  // 0: the run goes on
    bool getIsSurvival() const { return self.finish == 0; }
    void setPassScore(int score);
    int getPassScore() const { return self.score; }
    void setBabelCurRank(int rank) { self.curRank = rank; }
    int getBabelCurRank() const { return self.curRank; }
    void setCanBuyChallengeCount(int count) { self.leftTimes = count; }
    int getCanBuyChallengeCount() const { return self.leftTimes; }
    static int getPassChallengeCount();  // how often the tower was opened today

    // Buffs, items, and the floors whose rewards were taken
    void setPlayerStatusBuff(const std::vector<TowerBuff>& buffs);
    const std::vector<TowerBuff>& getPlayerBuff() const { return self.buffs; }
    void setNPCBuff(const std::vector<TowerBuff>& buffs);
    const std::vector<TowerBuff>& getNPCBuff() const { return self.enemyBuffs; }
    std::vector<TowerBuff> getPlayerStatusBuff() const;  // the player's, then the enemy's
    void setBabelItem(const std::vector<TowerItem>& items);
    std::map<int, int> getBabelItem() const;  // how many of each
    void setHasGetBonusList(const std::vector<int>& floors);
    const std::vector<int>& getHasGetBonusList() const { return self.getBonuses; }

    // What stands on this floor, and what was chosen there
    void setChooseNPCtemplate(const GCTowerLevelInfoMessage& level) { levelRecord = level; }
    const GCTowerLevelInfoMessage& getChooseNPCtemplate() const { return levelRecord; }
    const std::vector<int>& getSpys() const { return levelRecord.spys; }
    void setChooseNPCID(int id) { self.currentChoose = id; }
    int getChooseNPCID() const { return self.currentChoose; }
    const GCTowerChooseInfoMessage& getChooseNPCIDMsg() const { return chooseInfo; }

    // Other players
    const auto& getHelpListMessage() const { return helpList; }
    void setIsHelpKill(bool isHelp) { helpKill = isHelp; }
    bool getIsHelpKill() const { return helpKill; }
    void setHelpKillName(const std::string& name) { helpKillName = name; }
    const std::string& getHelpKillName() const { return helpKillName; }
    const auto& getRankListInfo() const { return localRank; }
    const auto& getRankListInfoAllServer() const { return crossRank; }

    static void gotoNextCustom() { send(CG_TOWER_ENTER_NEXT_LEVEL{}); }
    static void startChallenge() { send(CG_TOWER_START{}); }
    static void clickHelpListPanel() { send(CG_TOWER_REQUEST_HELP_LIST{}); }
    static void attackBoss(const std::vector<int>& param = {}) { send(CG_TOWER_CHOOSE_OPERATION{param}); }
    static void GBRBuyBonusTimes();  // more rewards of the expedition

    // Red dots
    void setCreateMain(bool isOpen) { mainOpen = isOpen; }  // the tower's main screen, which asks the server itself
    void checkDot(std::function<void()> callback);          // asks the server how the player does, and calls back then
    void isShowHomeRedDot(const std::function<void(bool)>& callback);
    bool isShowShortCur() const;
    bool bonusDot() const;  // a floor's reward waits

private:
    void hear(const GCTowerSelfInfoMessage& info);
    void hear(const GCTowerLevelInfoMessage& level);
};
