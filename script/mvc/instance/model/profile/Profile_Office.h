#pragma once

#include "profile/Profile_Equip.h"

// The player's office: a rank of the realm, climbed step by step, five steps to a chapter.
class Profile_Office : public BaseStore {
public:
    struct Place {
        int chapter, step;  // steps from 1 to 5
    };
    static int getOfficeId();                               // the player's
    static Place getBigSubIndex();                          // of the player's office; chapter 0: none yet
    static std::vector<int64_t> getNextKeys(int officeId);  // all offices from the lowest; none when this one is the highest

    // What the skills of the offices give, up to this one
    static std::vector<AttributeLine> getAllAttrs(int skillId);

    // Attributes as the office counts them: a factor applies to what is there.
    using Attributes = CommonUtil::Attributes;
    static std::vector<AttributeLine> readKeys(const Attributes& attributes) { return CommonUtil::readKeys(attributes); }
    static std::string getCalculateSymbol(const std::string& code) { return Profile_Equip::getCalculateSymbol(code); }
    static Profile_Equip::Calculation getCalculateFunc(const std::string& code);  // null for a code without a sign
    static std::vector<AttributeLine> getEquipEnhanceAddAttributesWithDis(const std::string& uuid, int level, int bagId);
};
