#pragma once

#include "network/kingdom.h"
#include "profile/Store.h"

// After each change.
struct KingdomUpdate {
    bool renew;  // all is new, as when a run begins
};
inline constexpr Signal<KingdomUpdate> g_signal_ON_DATE_UPDATE_KINGDOM_VIEW{"ON_DATE_UPDATE_KINGDOM_VIEW"};

struct KingdomState {
    GCKingdomInfoMessage info;
};

inline constexpr Signal<GCStartThreeKingdomSweepMessage> g_signal_GC_START_THREE_KINGDOM_SWEEP{
    "GC_START_THREE_KINGDOM_SWEEP"};  // what a sweep has won

// The peerless stages: the player's run through them, and the stars that it has brought.
class Profile_Kingdom : public Store<KingdomState> {
public:
    Profile_Kingdom();
    enum Status { FIGHT, BOX, CHOICE, FINISH_BONUS, FINISHED };  // what is to be done next, in info.status

    const GCKingdomInfoMessage& getInfo() const { return info; }
    int getRaidStar(int stage) const;  // won there in this run
    static int getMaxLevel();          // how many stages there are
    int64_t getToFightLevel() const { return int64_t{info.maxRaidId} + 1; }
    int getThreeStarSwipeLevel() const { return info.maxUninterrCount; }  // up to there a sweep can go

    void requestEliteFight(int raidId) { send(CG_KINGDOM_ELITE_CHALLENGE{raidId}); }
    void buyEliteCount() { send(CG_KINGDOM_ELITE_BUY_CHALLENGE_COUNT{}); }
    void requireThreeStarSwipe() { send(CG_START_THREE_KINGDOM_SWEEP{}); }

private:
    static void tell(bool renew = false);
};
