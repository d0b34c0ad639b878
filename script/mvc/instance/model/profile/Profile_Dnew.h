#pragma once

#include "network/campaign.h"
#include "profile/Store.h"

struct DnewState {
    std::vector<int> opened, finished;
};

inline constexpr Signal<> g_signal_dnew_update_state{34000};

// The raids of the weekdays, each with several difficulties.
class Profile_Dnew : public Store<DnewState> {
public:
    Profile_Dnew();

    const std::vector<int>& getOpened() const { return opened; }      // today, by key
    const std::vector<int>& getFinished() const { return finished; }  // today
    static bool levelNotEnough(int raid);                             // for any of its difficulties
    bool isShowDailyRaidWarn() const;                                 // one still waits for the player

    void requestFight(int detailRaidId) { send(CG_DAILY_NEW_RAID_CHALLENGE{detailRaidId}); }
};
