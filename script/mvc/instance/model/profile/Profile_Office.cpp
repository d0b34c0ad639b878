/*
 * Works out where the player stands among the offices and which attributes skills and enhanced
 * equipment give. No state is kept: each call reads the role, the tables or Profile_Equip again.
 * Codes that end in '*' get a formula of their own here, while other codes use that of
 * Profile_Equip.
 */
#include "profile/Profile_Office.h"

#include <algorithm>
#include <cstdlib>

#include "Item.tables.h"
#include "Office.tables.h"
#include "Skill.tables.h"
#include "base/Services.h"
#include "profile/Profile.h"
#include "profile/Profile_Role.h"

static const auto& offices = office_CharacterOfficeTemplateVO;

int Profile_Office::getOfficeId() { return l_profile->role->getOfficeId(); }

Profile_Office::Place Profile_Office::getBigSubIndex() {
    constexpr int steps = 5;
    const int reached = getOfficeId();
    // Counts the offices up to the player's own that belong to a chapter, then splits the count
    // into fives. 5 gives chapter 1, step 5, not chapter 2, step 0; 6 gives chapter 2, step 1.
    const auto count =
        std::ranges::count_if(offices.getKeyList(), [&](auto key) { return key <= reached && offices.getChapterId(key) > 0; });
    const int done = static_cast<int>(count);
    return {(done + steps - 1) / steps, done % steps == 0 ? steps : done % steps};
}

std::vector<int64_t> Profile_Office::getNextKeys(int officeId) {
    auto keys = offices.getKeyList();
    std::ranges::sort(keys);
    // The search comes first, so back() isn't reached when the table is empty.
    return !std::ranges::binary_search(keys, officeId) || keys.back() == officeId ? std::vector<int64_t>() : keys;
}

std::vector<AttributeLine> Profile_Office::getAllAttrs(int skillId) {
    constexpr int first = 400000;
    const auto& skills = skill_PassiveSkillTemplateVO;
    Attributes sums;
    // Both ends are included; a skillId below 400000 adds nothing.
    for (const auto skill : skills.getKeyList())
        if (skill >= first && skill <= skillId)
            CommonUtil::addAttributes(sums, {{skills.getParams(skill, 0), std::atof(skills.getParams(skill, 1).c_str())}});
    return readKeys(sums);
}

Profile_Equip::Calculation Profile_Office::getCalculateFunc(const std::string& code) {
    if (!code.ends_with('*')) return Profile_Equip::getCalculateFunc(code, true);
    // The factor grows with the level and isn't compounded: base 200, value 0.05 and level 4 give
    // 200 * 1.2 = 240.
    return [](double base, double value, double level) { return base * (1 + value * level); };
}

std::vector<AttributeLine> Profile_Office::getEquipEnhanceAddAttributesWithDis(const std::string& uuid, int level, int bagId) {
    auto attributes = Profile_Equip::getEquipAttributes(uuid, bagId);
    const auto& piece = Profile_Equip::getEquipByUid(uuid, bagId);
    // The rows change a copy of the piece's attributes one after the other. A code without a
    // calculation is passed over.
    for (const auto& [code, value] : item_ItemTemplateVO.getEnhancePerLevelAddArrtribute(piece.templateId))
        if (const auto calculate = getCalculateFunc(code)) attributes[code] = calculate(attributes[code], value, level);
    return readKeys(attributes);
}
