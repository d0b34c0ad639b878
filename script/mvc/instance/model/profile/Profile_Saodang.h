#pragma once

#include "profile/Store.h"

struct SaodangState {
    bool isautoaddstrength = false, isautokillenemy = false, isautouseingzt = false;
};

// What the player lets happen by itself during sweeps, until the next login.
class Profile_Saodang : public Store<SaodangState> {
public:
    void initVars() { clear(); }
    void setAutoaddStrengthState(bool isOn) { isautoaddstrength = isOn; }
    bool getAutoaddStrengthState() const { return isautoaddstrength; }
    void setAutokillEnemyState(bool isOn) { isautokillenemy = isOn; }
    bool getAutokillEnemyState() const { return isautokillenemy; }
    void setAutoUseingZTState(bool isOn) { isautouseingzt = isOn; }
    bool getAutoUseingZTState() const { return isautouseingzt; }
};
