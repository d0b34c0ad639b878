#pragma once

#include "network/guildCamp.h"
#include "profile/Store.h"

class Profile_AllianceCity : public BaseStore {
public:
    static bool isCityCampOpen();
    void asgGuildCampInfor(int position) { send(CG_OPEN_GUILD_CAMP_PANEL{position}); }
};
