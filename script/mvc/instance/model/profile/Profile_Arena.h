#pragma once

#include "profile/Store.h"

struct ArenaState {
    int rank = 0;                    // 0: not known
    int player_history_MaxRank = 0;  // the best one that the player has seen; 0: none yet
};

class Profile_Arena : public Store<ArenaState> {
public:
    Profile_Arena();
    using ArenaState::rank, ArenaState::player_history_MaxRank;
    int historyRank = 0;  // the best so far
};
