#pragma once

#include <algorithm>
#include <string>
#include <vector>

#include "base/Services.h"
#include "mvc/instance/command/Command.h"

// The tutorial (l_guideModel). There is none yet: it hears what happens, and is off.
class GuideModel {
public:
    enum class Condition {
        VIEW_SHOW,  // these three with the name of a module
        PANEL_OPEN,
        PANEL_CLOSE,
        NETWORK_CONNECT,
        ENTER_CITY,
        HERO_EQUIP_ENHANCE,  // with the level
        ONEQUIPWEAR,         // with the item
        ROLE_LEVE,           // with the level of the hero that is the player
        ROLE_GIFTLEVEL,      // likewise
        HERO_LEVEL,          // of another hero, with its gift level
    };
    void trigger(Condition, const std::string& /*moduleName*/) {}
    void trigger(Condition, int /*number*/ = 0) {}

    void showOpeningBattle() { l_command->createModule("CreateMain"); }  // which leads to the new role

    bool guideOpen = false;      // it is on; while it isn't, new players need not wait for it, with the back key for example
    int guideId = 0;             // the step that runs; 0 or less: none
    int endStepId = 1;           // the last one
    std::vector<int> guideInfo;  // those finished
    bool isupdate = false;       // the opening battle has been shown or skipped
    bool isReconnect = false;

    bool isRunning() const { return guideOpen && guideId > 0; }
    bool isFinished() const { return !guideOpen || std::ranges::count(guideInfo, endStepId); }
};
