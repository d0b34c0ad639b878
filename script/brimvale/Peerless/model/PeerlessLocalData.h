#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "mvc/instance/model/cfg2profile/GameTable.h"

// The elite levels of the peerless stages, in their order.
namespace PeerlessLocalData {

GameTable::Row& getLevelData(int level);  // its row by column name; an empty one if there is no such level
const std::vector<int64_t>& getLevelList();

struct LevelHero {
    int head, hero;
};
std::optional<LevelHero> getLevelHeroHeadIdByLevel(int level);

}  // namespace PeerlessLocalData
