#include "profile/Profile_Office.h"

#include <algorithm>
#include <cstdlib>

#include "Office.tables.h"
#include "Skill.tables.h"
#include "base/Services.h"
#include "profile/Profile.h"
#include "profile/Profile_Role.h"

static const auto& offices = office_CharacterOfficeTemplateVO;

Profile_Office::Place Profile_Office::getBigSubIndex() {
    constexpr int steps = 5;
    const int reached = l_profile->role->getOfficeId();
    const auto count =
        std::ranges::count_if(offices.getKeyList(), [&](auto key) { return key <= reached && offices.getChapterId(key) > 0; });
    const int done = static_cast<int>(count);
    return {(done + steps - 1) / steps, done % steps == 0 ? steps : done % steps};
}

std::vector<int64_t> Profile_Office::getNextKeys(int officeId) {
    auto keys = offices.getKeyList();
    std::ranges::sort(keys);
    return !std::ranges::binary_search(keys, officeId) || keys.back() == officeId ? std::vector<int64_t>() : keys;
}

std::vector<AttributeLine> Profile_Office::getAllAttrs(int skillId) {
    constexpr int first = 400000;
    const auto& skills = skill_PassiveSkillTemplateVO;
    Profile_Equip::Attributes sums;
    for (const auto skill : skills.getKeyList()) {
        if (skill < first || skill > skillId) continue;
        for (int i = 0; !skills.getParams(skill, i).empty(); i += 2)
            sums[skills.getParams(skill, i)] += std::atof(skills.getParams(skill, i + 1).c_str());
    }
    return Profile_Equip::readKeys(sums);
}
