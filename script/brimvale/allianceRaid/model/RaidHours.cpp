#include "brimvale/allianceRaid/model/RaidHours.h"

#include <cstdio>
#include <utility>

#include "AlertTxt.ui.h"
#include "base/Services.h"
#include "base/util/CommonUtil.h"
#include "brimvale/enum/kConstantsStringType.h"
#include "brimvale/language/Lang.h"
#include "mvc/instance/command/Command.h"
#include "profile/Profile.h"
#include "profile/Profile_Common.h"
#include "profile/Profile_Role.h"

// The server tells the hours, as in "10,22". Until then they are the usual ones.
static std::pair<int, int> hours() {
    int first = 10, last = 22;
    std::sscanf(l_profile->common->strConstantValue(kConstantsStringType::GUILD_RAID_OPEN_TIME).c_str(), "%d,%d", &first, &last);
    return {first, last};
}

bool RaidHours::isOpen() {
    const auto [first, last] = hours();
    const int hour = CommonUtil::getServerHour(Profile_Role::getClientTimeStamp());
    return first <= hour && hour < last;
}

bool RaidHours::requireOpen() {
    if (isOpen()) return true;
    const auto [first, last] = hours();
    l_command->createModule(AlertTxt::module, AlertTxt{l_lang->getText("AR_LevelCityLogic2", {first, last})});
    return false;
}
