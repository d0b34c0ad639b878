#pragma once

#include "network/totem.h"
#include "profile/Store.h"

class Profile_Totem : public BaseStore {
public:
    void asgOpenTotemPanel() { send(CG_OPEN_TOTEM_PANLE{}); }
};
