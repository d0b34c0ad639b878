#pragma once

#include <cstdint>
#include <list>
#include <vector>

struct HeroRecord;

namespace HeroModel {

// As lists show heroes: the player's own, those who fight, those who help, the others; among them the best first.
std::vector<const HeroRecord*> sortHeroList(const std::list<HeroRecord>& heroes);

}  // namespace HeroModel
