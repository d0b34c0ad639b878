/*
 * Stores the player's arena rank and, as the best one, the smaller of it and the recorded best.
 */
#include "profile/Profile_Arena.h"

#include <algorithm>

#include "network/arena.h"

Profile_Arena::Profile_Arena() {
    on(GC_ARENA_INFO, [this](auto& info) {
        rank = info.selfRankInfo.rank;
        historyRank = std::min(rank, info.selfRankInfo.historyMaxRank);
    });
}
