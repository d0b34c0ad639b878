#include "brimvale/Totem/model/Talent.h"

#include "Totem.tables.h"
#include "base/Services.h"
#include "base/util/AttributeText.h"
#include "brimvale/language/Lang.h"
#include "profile/Profile_Totem.h"

std::string conditionOf(int talent) {
    const auto& talents = totem_TotemTalentTemplateVO;
    return l_lang->getText("Totem_chapterLogic0", {talents.getEquipLevel(talent), talents.getEquipCount(talent)});
}

std::string giftsOf(int talent) { return l_lang->getText("Totem_chapterLogic2", {inWords(Profile_Totem::getTianFuAttrs(talent))}); }
