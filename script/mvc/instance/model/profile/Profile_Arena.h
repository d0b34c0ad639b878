#pragma once

#include "profile/Store.h"

struct ArenaState {
    int rank = 0;                    // 0: not known
    int historyRank = 0;             // the best so far
    int player_history_MaxRank = 0;  // the best one that the player has seen; 0: none yet
};

class Profile_Arena : public Store<ArenaState> {
public:
    Profile_Arena();
    using ArenaState::rank, ArenaState::historyRank, ArenaState::player_history_MaxRank;
};
