#include "brimvale/allianceGranary/model/GranaryPurchase.h"

#include "GlobalHelp.ui.h"
#include "base/Services.h"
#include "brimvale/global/model/Payment.h"
#include "mvc/instance/command/Command.h"
#include "profile/Profile.h"

void GranaryPurchase::open(Profile_GuildGranary::Purchase purchase) {
    buyAttempts(
        Profile_GuildGranary::getMaxNum(purchase), [purchase](int count) { return Profile_GuildGranary::getBuyNumValue(purchase, count); },
        [purchase](int count) { l_profile->guildGranary->buyFoodWarAddTime(purchase, count); });
}

void GranaryPurchase::showHelp() { l_command->createModule(GlobalHelp::module, GlobalHelp{Profile_GuildGranary::getHelpText()}); }
