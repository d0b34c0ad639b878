#include "brimvale/hero/model/HeroModel.h"

#include <utility>

#include "Hero.tables.h"
#include "base/Services.h"
#include "base/util/CommonUtil.h"
#include "profile/Profile.h"
#include "profile/Profile_Hero.h"
#include "profile/Profile_Shilian.h"

namespace HeroModel {

std::vector<HeroRecord> sortHeroList(const std::list<HeroRecord>& heroes) {
    using CommonUtil::highFirst, CommonUtil::lowFirst;
    std::vector<HeroRecord> sorted(heroes.begin(), heroes.end());
    const auto level = [](const HeroRecord& hero) { return l_profile->hero->getHeroLevelByUUID(hero.heroUUID); };
    CommonUtil::tableSort(sorted, highFirst(&HeroRecord::leader), lowFirst(&HeroRecord::battleState), highFirst(&HeroRecord::quality),
                          highFirst(level), lowFirst(&HeroRecord::heroTempID));
    return sorted;
}

int getNextGodLikeStep(int64_t heroUUID) {
    const auto& heroes = hero_HeroTemplateVO;
    const auto& steps = hero_HeroGodLikeCostTemplateVO;
    const auto& properties = l_profile->hero->getPropertyTblByUUID(heroUUID);
    const auto form = heroes.getGodlikeId(HeroQueries::getHeroOriginalTemplateId(HeroQueries::getHeroTemplateIdByUUID(heroUUID)));
    if (form == 0) return 0;
    const std::pair reached(properties[HeroProperty::godPeriod], properties[HeroProperty::godLevel]);
    for (const auto step : steps.keysWith("qualityValue", heroes.getHeroQuality(form)))  // in order
        if (std::pair(steps.getGodPeriod(step), steps.getGodLevel(step)) > reached) return static_cast<int>(step);
    return 0;
}

bool checkHeroCanShiLianByUUID(int64_t heroUUID) {
    const int quest = Profile_Shilian::getStageID(heroUUID) * 100 + Profile_Shilian::getStageLevel(heroUUID);
    return l_profile->hero->getQualityByUUID(heroUUID) >= hero_HeroGoldQuestTemplateVO.getQuality(quest);
}

}  // namespace HeroModel
