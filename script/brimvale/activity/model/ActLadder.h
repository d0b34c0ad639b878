#pragma once

#include <string>
#include <vector>

#include "network/activity.h"

// A step of a ladder: a target, and the values for which it is the one to reach.
struct ActStep {
    ActivityTargetInfo target;
    int64_t value = 0, from = 0;  // `from`: 0 when it is the only value

    std::string describe() const;
};

std::vector<ActStep> makeLadder(const std::vector<ActivityTargetInfo>& targets);  // the lowest value first
