#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "Item.ui.h"

// Who can stay in a hall of the camp: a hero, a beast or an advisor, all of them in the team.
struct CampUnit {
    int64_t id;
    std::string name;
    int quality = 0, level = 0, stars = 0, blessing = 0;
    std::string picture;  // all of him
    Item icon;
    std::string helps;  // the name of the hero; a hero himself helps nobody
};

std::vector<CampUnit> campUnits(int buildingId);               // who can stay there now
std::optional<CampUnit> campUnit(int buildingId, int64_t id);  // who stays there, also if he has left the team since
