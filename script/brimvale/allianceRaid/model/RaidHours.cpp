#include "brimvale/allianceRaid/model/RaidHours.h"

#include <cstdlib>

#include "AlertTxt.ui.h"
#include "base/Services.h"
#include "base/util/CommonUtil.h"
#include "brimvale/enum/kConstantsStringType.h"
#include "brimvale/language/Lang.h"
#include "mvc/instance/command/Command.h"
#include "profile/Profile.h"
#include "profile/Profile_Common.h"
#include "profile/Profile_Role.h"

// The server tells the hours, as in "10,22". Until then, or if it says them in another way, they are the usual ones.
RaidHours::Hours RaidHours::get() {
    const std::string told = l_profile->common->strConstantValue(kConstantsStringType::GUILD_RAID_OPEN_TIME);
    const size_t comma = told.find(',');
    const Hours hours = comma == std::string::npos ? Hours() : Hours{std::atoi(told.c_str()), std::atoi(told.c_str() + comma + 1)};
    return 0 <= hours.first && hours.first < hours.last && hours.last <= 24 ? hours : Hours{10, 22};
}

bool RaidHours::isOpen() {
    const auto [first, last] = get();
    const int hour = CommonUtil::getServerHour(Profile_Role::getClientTimeStamp());
    return first <= hour && hour < last;
}

bool RaidHours::requireOpen() {
    if (isOpen()) return true;
    const auto [first, last] = get();
    l_command->createModule(AlertTxt::module, AlertTxt{l_lang->getText("AR_LevelCityLogic2", {first, last})});
    return false;
}
