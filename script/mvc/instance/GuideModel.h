#pragma once

#include <string>
#include <vector>

// What the tutorial (l_guideModel) hears from the screens, and what the back key asks of it.
class GuideModel {
public:
    enum class Condition { VIEW_SHOW, PANEL_OPEN, PANEL_CLOSE };

    virtual ~GuideModel() = default;
    virtual void trigger(Condition, const std::string& /*moduleName*/) {}

    int guideId = 0;             // the one that runs; 0: none
    std::vector<int> guideInfo;  // those finished
    int endStepId = 0;           // once this one is finished, the back key works at any level
};
