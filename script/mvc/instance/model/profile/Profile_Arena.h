#pragma once

#include "profile/Store.h"

struct ArenaState {
    int rank = 0;  // 0: not known
};

class Profile_Arena : public Store<ArenaState> {
public:
    Profile_Arena();
    using ArenaState::rank;
    int historyRank = 0;  // the best so far
};
