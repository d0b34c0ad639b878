#include "brimvale/activity/model/ActLadder.h"

#include <algorithm>

#include "brimvale/activity/model/ActTarget.h"

std::string ActStep::describe() const {
    return describeAim(findFirstAim(target).key, from ? std::to_string(from) + "-" + std::to_string(value) : std::to_string(value));
}

std::vector<ActStep> makeLadder(const std::vector<ActivityTargetInfo>& targets) {
    std::vector<ActStep> steps;
    for (const auto& target : targets) steps.push_back({target, findFirstAim(target).value});
    std::ranges::stable_sort(steps, {}, &ActStep::value);
    for (size_t i = 1; i < steps.size(); ++i)
        if (steps[i - 1].value + 1 < steps[i].value) steps[i].from = steps[i - 1].value + 1;
    return steps;
}
