#pragma once

#include <string_view>
#include <vector>

#include "network/battle.h"

// A fight from its first blow to its last. The same sides and seed always give the same one.
//
// In each round everybody strikes once, attackers and defenders in turn. He strikes the nearest enemy, for his attack less half of that
// one's defence, and up to three times as hard with luck. Who attacks has 30 rounds to win in.
struct Fight {
    struct Blow {
        int round;
        int side;             // 0: an attacker strikes
        size_t from, target;  // places in the units of the two sides
        int luck;             // 1 to 3
        int damage, health;   // what the target loses, and what he has left
    };

    Fight(const std::vector<BattleSide>& sides, std::string_view seed);

    std::vector<Blow> blows;
    std::vector<int> healths[2];  // at the end
    int rounds = 0;
    int winner = 1;
};
