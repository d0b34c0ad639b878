#pragma once

#include <optional>
#include <string_view>

#include "brimvale/enum/kHomeFuncWarnType.h"

// What the home screen has to know of a feature besides its button.
struct HomeFeature {
    std::string_view module;                // the screen
    int func = 0;                           // the function of the game that opens it (kGameFuncType); 0: it is always open
    int sysFunc = -1;                       // what the server can switch off (kSysFuncTypeSwitch); -1: nothing
    std::optional<kHomeFuncWarnType> warn;  // of its red dot
};
const HomeFeature& homeFeature(std::string_view module);
