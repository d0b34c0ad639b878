#pragma once

#include <cstdint>
#include <string>

#include "network/shared.h"

// Grain that was taken, from the player or from another member of his guild who asks for help.
struct Robbery {
    RoleBriefWithServer robber;
    int gain = 0;
    int64_t guildId = 0;   // the robber's
    int64_t helpId = 0;    // 0: the player was robbed himself
    std::string helpName;  // who asks

    bool isOwn() const { return helpId == 0; }
};
