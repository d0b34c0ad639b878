#pragma once

#include "profile/Profile_GuildGranary.h"

// What several screens of the food war offer.
namespace GranaryPurchase {

void open(Profile_GuildGranary::Purchase purchase);  // more attacks, acts of revenge or of help
void showHelp();

}  // namespace GranaryPurchase
