#pragma once

#include "profile/Store.h"

struct SaodangState {
    bool isautoaddstrength = false, isautokillenemy = false, isautouseingzt = false;
};

// What the player lets happen by itself during sweeps, until the next login.
class Profile_Saodang : public Store<SaodangState> {
public:
    using SaodangState::isautoaddstrength, SaodangState::isautokillenemy, SaodangState::isautouseingzt;
};
