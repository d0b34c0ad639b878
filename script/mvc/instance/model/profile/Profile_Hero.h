#pragma once

#include <unordered_map>

#include "profile/Store.h"

// What g_signal_Hero_Dot_CacheInfo brings: the red dots of heroes that must be worked out again.
enum class HeroDot { equipment = 1, fragments = 3, weapons = 7 };

class Profile_Hero : public BaseStore {
public:
    std::unordered_map<int, int> equipweardqulity;  // by type of item: the lowest quality that a hero wears
    struct {
        int current_exp = 0, exp_max = 0;
    } leaderProp;  // of the hero that is the player
};
