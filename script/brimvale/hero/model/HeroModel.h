#pragma once

#include <cstdint>
#include <list>
#include <vector>

struct HeroRecord;

namespace HeroModel {

// As lists show heroes: the player's own, those who fight, those who help, the others; among them the best first.
std::vector<HeroRecord> sortHeroList(const std::list<HeroRecord>& heroes);

// What leads a hero on, once its time has come
int getNextGodLikeStep(int64_t heroUUID);          // the row of hero_HeroGodLikeCostTemplateVO; 0: it has no such form, or is at the end
bool checkHeroCanShiLianByUUID(int64_t heroUUID);  // it is good enough for its next trial

}  // namespace HeroModel
