#pragma once

#include "profile/Store.h"

class Profile_Arena : public BaseStore {
public:
    int rank = 0;         // 0: not known
    int historyRank = 0;  // the best so far; the arena's screen sets it
};
