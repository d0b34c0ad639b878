#pragma once

#include "base/Signal.h"
#include "network/melee.h"
#include "profile/Store.h"

inline constexpr Signal<> g_signal_big_battle_panel_data{"big_battle_panel_data"};
inline constexpr Signal<> g_signal_memberData_back{"memberData_back"};
inline constexpr Signal<> g_signal_cross_battle_log_data_back{"cross_battle_log_data_back"};

struct MixBattleState {
    GCCrossBigRangeBattlePanelMessage panel;
    GCCrossBigRangeBattleRankListMessage memberData;
    bool areMembersKnown = false;
    GCCrossBigRangeBattleRankBattleLogMessage log;
};

struct MixBattleRequests {
    int told = 0;  // the phase for which the panel was asked
};

// The melee, for which guilds of several servers sign up. Their members fight those of another guild for stars.
class Profile_MixBattle : public Store<MixBattleState, MixBattleRequests> {
public:
    Profile_MixBattle();

    using MixBattleState::areMembersKnown;
    enum Status { closed, signUp, battle };
    int getActionStatus() const { return panel.status; }
    const GCCrossBigRangeBattlePanelMessage& getPanelData() const { return panel; }
    const GCCrossBigRangeBattleRankListMessage& getMemberData() const { return memberData; }  // of both guilds
    const std::vector<GCCrossBigRangeBattleRankBattleLogMessage::MemberList>& getBattleLog() const { return log.memberList; }
};
