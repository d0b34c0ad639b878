#pragma once

#include "profile/Store.h"

class Profile_Weapon : public BaseStore {
public:
    bool weapon_jiangli_dot = false;  // a reward for refining waits
};
