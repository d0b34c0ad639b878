#pragma once

#include <vector>

#include "profile/Store.h"

// Several opponents whom the player beats one after another: whom he attacks, who is beaten, and how the last fight ended until a screen
// has dealt with it. Opponents are known by their place, from 1 on.
class FightRun {
public:
    void setWinList(int place) { beaten->push_back(place); }
    const std::vector<int>& getWingList() const { return *beaten; }  // in the order of the wins
    void clearWinlist() { beaten->clear(); }

    struct Result {
        bool hasWon = false, isPending = false;
    };
    Result getBattleResult() const { return *result; }
    void setBattleEnd() { result->isPending = false; }

protected:
    void handleBattleResult(bool hasWon) { *result = {hasWon, true}; }

    int attacked = 0;  // 0: nobody
    OfRole<std::vector<int>> beaten;
    OfRole<Result> result;
};
