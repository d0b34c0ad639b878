#include "profile/Profile_AllianceCity.h"

#include "base/Services.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "profile/Profile.h"
#include "profile/Profile_Common.h"

bool Profile_AllianceCity::isCityCampOpen() {
    const auto& common = *l_profile->common;
    return common.checkSysFuncIsOpen(kSysFuncTypeSwitch::ALLIANCE_CITY) && common.isGameFuncOpen(kGameFuncType::kGuild);
}
