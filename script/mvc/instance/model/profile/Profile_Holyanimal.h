#pragma once

#include "network/Message.h"
#include "profile/Store.h"

class Profile_Holyanimal : public BaseStore {
public:
    static bool isHolyAnimlayOpen();

    struct RecruitCount {
        int junior = 0, senior = 0;
    };
    RecruitCount getTotalRecruitCount() const { return {}; }

    // These ask the server only while there are beasts.
    void askAnimalMaster();
    void askAnimalRecruitInfo();
    void askHolyAnimalShopData();
    void openBeastHandBook();

private:
    static void sendIfOpen(const RequestRecord& request);
};
