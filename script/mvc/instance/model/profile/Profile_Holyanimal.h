#pragma once

#include <string>
#include <vector>

#include "network/Message.h"
#include "profile/Store.h"

// An attribute of heroes by the number of its property: what is added to it, and what it is multiplied by.
struct AttributeSum {
    int id;
    double amount = 0, ratio = 0;
};

struct HolyanimalState {
    std::vector<AttributeSum> attributes{{301}, {303}, {304}, {305}, {306}, {307}, {308}, {309}, {310}, {311}, {317}, {318}};
};

class Profile_Holyanimal : public Store<HolyanimalState> {
public:
    static bool isHolyAnimlayOpen();

    struct RecruitCount {
        int junior = 0, senior = 0;
    };
    RecruitCount getTotalRecruitCount() const { return {}; }

    std::string getAttName(int id) const;  // "": it isn't one of these

    // Screens add up here what several things give. Up to 1 a value is a ratio.
    void clearTuqianAtt() { attributes = HolyanimalState().attributes; }
    void setTuqianAtt(int id, double value);
    const std::vector<AttributeSum>& getTuqianAtt() const { return attributes; }

    // These ask the server only while there are beasts.
    void askAnimalMaster();
    void askAnimalRecruitInfo();
    void askHolyAnimalShopData();
    void openBeastHandBook();

private:
    static void sendIfOpen(const RequestRecord& request);
};
