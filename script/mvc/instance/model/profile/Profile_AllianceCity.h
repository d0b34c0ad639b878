#pragma once

#include "profile/Store.h"

class Profile_AllianceCity : public BaseStore {
public:
    static bool isCityCampOpen();
};
