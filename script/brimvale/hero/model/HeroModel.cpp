#include "brimvale/hero/model/HeroModel.h"

#include "base/Services.h"
#include "base/util/CommonUtil.h"
#include "profile/Profile.h"
#include "profile/Profile_Hero.h"

namespace HeroModel {

std::vector<const HeroRecord*> sortHeroList(const std::list<HeroRecord>& heroes) {
    using CommonUtil::highFirst, CommonUtil::lowFirst;
    std::vector<const HeroRecord*> sorted;
    for (const HeroRecord& hero : heroes) sorted.push_back(&hero);
    const auto level = [](const HeroRecord* hero) { return l_profile->hero->getHeroLevelByUUID(hero->heroUUID); };
    CommonUtil::tableSort(sorted, highFirst(&HeroRecord::leader), lowFirst(&HeroRecord::battleState), highFirst(&HeroRecord::quality),
                          highFirst(level), lowFirst(&HeroRecord::heroTempID));
    return sorted;
}

}  // namespace HeroModel
