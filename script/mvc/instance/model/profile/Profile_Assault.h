#pragma once

#include "profile/Store.h"

class Profile_Assault : public BaseStore {
public:
    bool openAssaultCShop = false;  // its shop counts fragments, too
};
