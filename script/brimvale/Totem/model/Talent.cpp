#include "brimvale/Totem/model/Talent.h"

#include "Totem.tables.h"
#include "base/Services.h"
#include "brimvale/language/Lang.h"
#include "profile/Profile_Totem.h"

std::string conditionOf(int talent) {
    const auto& talents = totem_TotemTalentTemplateVO;
    return l_lang->getText("Totem_chapterLogic0", {talents.getEquipLevel(talent), talents.getEquipCount(talent)});
}

std::string giftsOf(int talent) {
    std::string gifts;
    for (const AttributeLine& line : Profile_Totem::getTianFuAttrs(talent))
        gifts += (gifts.empty() ? "" : ", ") + line.name + " " + line.valuestr();
    return l_lang->getText("Totem_chapterLogic2", {gifts});
}
