#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "Item.ui.h"

// Who can stay in a hall of the camp: a hero, a beast or an advisor, all of them in the team.
struct CampUnit {
    int64_t id;
    std::string name;
    int quality = 0, level = 0, stars = 0;
    std::string picture;  // all of him
    Item icon;
    std::string helps;  // the name of the hero; a hero himself helps nobody
};

std::vector<CampUnit> campUnits(int buildingId);  // who can stay there now
