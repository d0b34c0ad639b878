#pragma once

#include "profile/Store.h"

struct GuildGranaryState {
    bool beAttacked = false;  // and the player hasn't looked at the records yet
};

class Profile_GuildGranary : public Store<GuildGranaryState> {
public:
    void setBeAttackRecord(bool attacked) { beAttacked = attacked; }
    bool getBeAttackWarn() const { return beAttacked; }
};
