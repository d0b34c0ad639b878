#pragma once

#include <string_view>
#include <vector>

#include "network/battle.h"

// A fight from its first blow to its last. The same sides and seed always give the same one.
//
// In each round everybody acts once, attackers and defenders in turn. He strikes the nearest enemy, for his attack less half of that
// one's defence, and up to three times as hard with luck. In every third round he uses his skill instead. Who attacks has 30 rounds to
// win in.
struct Fight {
    struct Hit {
        size_t target;       // a place in the units of a side
        int damage, health;  // what he loses, or gets back when it is less than 0, and what he has then
    };
    struct Blow {
        int round;
        int side;   // 0: an attacker acts
        int other;  // the side that feels it: his own when he helps his friends
        size_t from;
        int skill;  // 0: he just strikes
        int luck;   // 1 to 3
        std::vector<Hit> hits;
    };

    Fight(const std::vector<BattleSide>& sides, std::string_view seed);

    std::vector<Blow> blows;
    std::vector<int> healths[2];  // at the end
    int rounds = 0;
    int winner = 1;

private:
    void act(int side, size_t from, int luck);
    std::vector<size_t> chooseTargets(int side, size_t from, int whom) const;

    std::vector<BattleUnit> units[2];
};
