#pragma once

#include "profile/Store.h"

class Profile_Alliance : public BaseStore {
public:
    struct GuildInfo {
        int level = 0;  // 0: in no guild
    };
    GuildInfo getGuildInfo() const { return {}; }
    struct GuildCityInfo {
        int cityLevel = 0;
    };
    GuildCityInfo getGuildCityInfo() const { return {}; }
};
