#pragma once

#include <map>
#include <string>

#include "profile/Profile_CangBaoGe.h"

std::string pictureOf(int treasure);

// Five steps fill one of its five stars.
inline double starsOf(const TreasureEntry& treasure) { return treasure.star / 5.0; }

// Pieces of treasures that the player gives up for a star: how many, by the treasure.
using Picks = std::map<int, int>;
int sumOf(const Picks& picks);
