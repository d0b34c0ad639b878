#pragma once

#include "base/Signal.h"
#include "network/invasion.h"
#include "profile/Store.h"

inline constexpr Signal<> g_signal_yizu_data_back{"yizu_data_back"};          // the positions
inline constexpr Signal<> g_signal_yizu_record_back{"yizu_record_back"};      // the log of fights
inline constexpr Signal<> g_signal_yizu_rankData_back{"yizu_rankData_back"};  // the ranking

struct InvasionState {
    GCInvasionGetPositionMessage positions;
    bool isOpen = true;
    GCInvasionBattleLogMessage log;
    GCInvasionRankInfoMessage ranking;
    GCInvasionDetailMessage detail;
    bool holdsPosition = false;
    int64_t restEnd = 0;  // by the server's clock
};

// The tribes' invasion: players hold five positions for a turn, and take them from each other. The screens send the other requests.
class Profile_Invasion : public Store<InvasionState> {
public:
    Profile_Invasion();
    void requestMsgForAtkTimes() { send(CG_INVASION_DETAIL{}); }

    static bool isYizuFuncOpen();
    bool getIsOpen() const { return isOpen; }  // a turn is under way
    const GCInvasionGetPositionMessage& getInvasionData() const { return positions; }
    const GCInvasionBattleLogMessage& getRecordData() const { return log; }
    const std::vector<GCInvasionRankInfoMessage::GeneralRankPlayerInfos>& getRankData() const { return ranking.generalRankPlayerInfos; }
    const GCInvasionRankInfoMessage& getRankAllData() const { return ranking; }

    // Attacks of the day
    const GCInvasionDetailMessage& getGainBonusData() const { return detail; }
    int getAtkTimes() const { return detail.canBuyNum; }  // that are left
    static int getInvasionBuyPrices(int count);           // in gold, of that many more
    void setCDtime(int seconds);
    int getCDtime() const;  // seconds until the player can attack again

    bool getRoleState() const { return holdsPosition; }  // the player has a position

    // Red dots
    bool canAttack() const { return isOpen && !holdsPosition && getAtkTimes() > 0; }
    bool bonusDot() const;  // a reward for attacks waits
    bool warFunc() const;   // and on the home screen
};
