#pragma once

#include <cstdint>
#include <optional>
#include <vector>

// The elite levels of the peerless stages, in their order.
namespace PeerlessLocalData {

const std::vector<int64_t>& getLevelList();

struct LevelHero {
    int head, hero;
};
std::optional<LevelHero> getLevelHeroHeadIdByLevel(int level);

}  // namespace PeerlessLocalData
