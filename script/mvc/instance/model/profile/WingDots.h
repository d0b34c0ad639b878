#pragma once

#include <vector>

// Something that the player could do about the flag that the leader rides behind.
struct WingDot {
    enum Deed { wearBetter, setHelper, setGem, addStar } deed;
    int id;  // the better flag, the helper, or else the flag itself
};

std::vector<WingDot> findWingDots();  // no function opens flags: who has one can use it
