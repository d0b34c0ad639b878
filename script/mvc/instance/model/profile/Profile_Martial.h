#pragma once

#include "network/martial.h"
#include "profile/Store.h"

class Profile_Martial : public BaseStore {
public:
    void sendMartialMsg() {
        send(CG_MARTIAL_PAVILION_INFO{1});  // arts
        send(CG_MARTIAL_PAVILION_INFO{2});  // attributes
    }
};
