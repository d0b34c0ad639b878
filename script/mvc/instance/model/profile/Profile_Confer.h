#pragma once

#include "network/fiefCity.h"
#include "profile/Store.h"

class Profile_Confer : public BaseStore {
public:
    void sendConferCityBagData() { send(CG_CITY_KNAPSACK_INFO{}); }
};
