#pragma once

#include <string>
#include <vector>

// The tutorial (l_guideModel). There is none: it hears what the screens do, and counts as finished.
class GuideModel {
public:
    enum class Condition { VIEW_SHOW, PANEL_OPEN, PANEL_CLOSE };
    void trigger(Condition, const std::string& /*moduleName*/) {}

    int guideId = 0;                        // the one that runs; 0: none
    int endStepId = 1;                      // the last one
    std::vector<int> guideInfo{endStepId};  // those finished
};
