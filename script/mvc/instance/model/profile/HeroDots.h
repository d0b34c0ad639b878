#pragma once

#include <cstdint>
#include <vector>

#include "mvc/framework/SignalListener.h"
#include "profile/WingDots.h"

// A red dot on a button of a hero who fights.
struct HeroDotEntry {
    int64_t herouuid;
    int index = 0;  // of the slot, where the hero has several
};
using HeroDotList = std::vector<HeroDotEntry>;

// All that are lit, by what the player could do.
struct HeroDotResults {
    HeroDotList equipment;   // put on something, or something better
    HeroDotList soldiers;    // bring the hero's soldiers to their next stage
    HeroDotList assistants;  // choose somebody who helps, or helps more
    HeroDotList awakening;
    HeroDotList pets;
    HeroDotList godLike;
    HeroDotList weapons;
    HeroDotList trials;
    HeroDotList darkGold;
    std::vector<WingDot> wings;  // of the leader
};

// Works out the red dots of heroes when g_signal_Hero_check_newinfo asks for it. g_signal_Hero_check_all_newinfo then brings all
// results, and a signal of its own each list.
class HeroDots : public SignalListener {
public:
    HeroDots();
    void checkDot();
    void checkWeaponDot();  // only this list
    void clear() { results = {}; }

private:
    using Find = HeroDotList (*)();
    static void refresh(HeroDotList& list, Find find, int signal);
    static void refreshKept(HeroDotList& list, Find find, int signal);

    HeroDotResults results;
};
