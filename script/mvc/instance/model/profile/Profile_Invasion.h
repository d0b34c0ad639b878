#pragma once

#include "network/invasion.h"
#include "profile/Store.h"

class Profile_Invasion : public BaseStore {
public:
    void requestMsgForAtkTimes() { send(CG_INVASION_DETAIL{}); }
};
