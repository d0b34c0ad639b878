#pragma once

#include <string>

#include "TownStreet.ui.h"

// A building of the camp as one sees it, with its name; dark while the player can't enter it.
TownSite campHouse(int buildingId, float scale);

std::string campHouseModule(int buildingId);        // the screen within it
void enterCampHouse(const std::string& ownModule);  // for that screen: it is about its building from now on
