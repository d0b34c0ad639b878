#pragma once

#include "profile/Store.h"

class Profile_Kingdom : public BaseStore {
public:
    struct Info {
        int maxStar = 0;
    };
    Info getInfo() const { return {}; }
};
