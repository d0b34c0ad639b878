#pragma once

#include "brimvale/global/model/Items.h"

// What the player's camp costs.
Items nextLevelCosts(int buildingId);  // stone and wood
Items banquetCosts(int kind);          // of the next one; the first simple one each day is free
