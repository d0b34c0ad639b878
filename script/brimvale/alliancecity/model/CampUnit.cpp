#include "brimvale/alliancecity/model/CampUnit.h"

#include "Counsellor.tables.h"
#include "Hero.tables.h"
#include "Holyanimals.tables.h"
#include "base/Services.h"
#include "base/TagEnum.h"
#include "brimvale/global/model/ItemInfo.h"
#include "brimvale/hero/model/PetModel.h"
#include "engine/platform/Log.h"
#include "profile/Profile.h"
#include "profile/Profile_AllianceCityExt.h"
#include "profile/Profile_Fashion.h"
#include "profile/Profile_Formation.h"
#include "profile/Profile_Hero.h"
#include "profile/Profile_Holyanimal.h"
#include "profile/Profile_Role.h"

static std::string bodyPicture(double body) { return formatText("image/hero/halfbody/%d.png", {body}); }

static CampUnit unitOf(const HeroRecord& hero) {
    CampUnit unit{.id = hero.heroUUID, .name = l_profile->hero->getHeroNameByUUID(hero.heroUUID), .quality = hero.quality};
    if (hero.giftLevel > 0 && !hero.leader) unit.name += formatText(" +%d", {hero.giftLevel});
    unit.level = hero.leader ? l_profile->role->getLevel() : l_profile->hero->getHeroLevelByUUID(hero.heroUUID);
    const int looksLike = hero.leader ? Profile_Fashion::getFashionHeroId(hero.heroTempID) : hero.heroTempID;
    unit.picture = bodyPicture(hero_HeroTemplateVO.getBodyId(looksLike));
    unit.icon = {.type = TagEnum::HERO, .id = looksLike, .isshowdetail = false, .quality = hero.quality};
    return unit;
}

static CampUnit unitOf(const BeastInfo& beast) {
    const int id = beast.beastTemplateId;
    const auto& beasts = holyanimals_BeastTemplateVO;
    return {.id = id,
            .name = beasts.getNameKey(id),
            .quality = beast.quality ? beast.quality : static_cast<int>(beasts.getQualityIndex(id)),
            .level = beast.soulForceLevel,
            .stars = beast.star,
            .picture = GlobalFunc::getItemInfo(TagEnum::HOLY_ANIMAL, id).icon,
            .icon = {.type = TagEnum::HOLY_ANIMAL, .id = id, .isshowdetail = false},
            .helps = Profile_AllianceCityExt::getNameByType(6, id)};
}

static std::string heroWithAdvisor(int64_t advisor) {
    for (const auto& column : l_profile->formation->getColumnList())
        if (column.assistantPet == advisor) return l_profile->hero->getHeroNameByUUID(column.heroUuid);
    return "";
}

static CampUnit unitOf(const PetView& advisor) {
    return {.id = advisor.petUUID,
            .name = counsellor_PetTemplateVO.getNameKey(advisor.petTempID),
            .quality = advisor.quality,
            .level = advisor.level,
            .stars = advisor.magic_compute_level,
            .blessing = advisor.connect_god_level,
            .picture = bodyPicture(hero_HeroTemplateVO.getBodyId(advisor.heroId)),
            .icon = {.type = TagEnum::HERO, .id = advisor.heroId, .isshowdetail = false, .quality = advisor.quality},
            .helps = heroWithAdvisor(advisor.petUUID)};
}

enum { heroStation = 5, beastStation, advisorStation };

std::vector<CampUnit> campUnits(int buildingId) {
    std::vector<CampUnit> units;
    if (buildingId == heroStation)
        for (const auto& hero : HeroQueries::getAllSZHerosList()) units.push_back(unitOf(hero));
    if (buildingId == beastStation)
        for (const int id : Profile_Holyanimal::getAnimalInHero())
            if (const auto* beast = l_profile->holyanimal->getAnimalByTempId(id)) units.push_back(unitOf(*beast));
    if (buildingId == advisorStation)
        for (const auto& advisor : PetModel::getOrderPetsList())
            if (constexpr int assists = 2; advisor.battleState == assists) units.push_back(unitOf(advisor));
    return units;
}

std::optional<CampUnit> campUnit(int buildingId, int64_t id) {
    if (Profile_AllianceCityExt::isFree(id)) return std::nullopt;
    if (buildingId == beastStation) {
        const int beast = static_cast<int>(id);
        if (holyanimals_BeastTemplateVO.getNameKey(beast).empty()) return std::nullopt;
        const auto* owned = l_profile->holyanimal->getAnimalByTempId(beast);
        return unitOf(owned ? *owned : BeastInfo{.beastTemplateId = beast});
    }
    if (buildingId == advisorStation) {
        const auto advisor = PetModel::getPetByUUID(id);
        return advisor ? std::optional(unitOf(*advisor)) : std::nullopt;
    }
    const auto* hero = l_profile->hero->getHeroDataByUUID(id);
    return hero ? std::optional(unitOf(*hero)) : std::nullopt;
}
