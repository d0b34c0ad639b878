#include "profile/HeroQueries.h"

#include <algorithm>
#include <climits>
#include <set>

#include "Bagua.tables.h"
#include "Hero.tables.h"
#include "Item.tables.h"
#include "base/Services.h"
#include "base/util/CommonUtil.h"
#include "brimvale/enum/kQuality.h"
#include "profile/Profile.h"
#include "profile/Profile_Equip.h"
#include "profile/Profile_Formation.h"
#include "profile/Profile_Hero.h"
#include "profile/Profile_Role.h"

static const auto& templates = hero_HeroTemplateVO;

using Heroes = HeroQueries::Heroes;

template <class Condition>
static Heroes heroesWith(Condition condition) {
    Heroes heroes;
    for (const auto& hero : l_profile->hero->heroList)
        if (condition(hero)) heroes.push_back(hero);
    return heroes;
}

static int templateOf(int64_t heroUUID) {
    const auto* hero = l_profile->hero->getHeroDataByUUID(heroUUID);
    return hero ? hero->heroTempID : 0;
}

static bool isFighting(const HeroRecord& hero) { return hero.battleState == 1; }
bool HeroQueries::isFree(const HeroRecord& hero) { return hero.battleState == 3 && !hero.leader; }

// Those who fight

Heroes HeroQueries::getAllSZHerosList() { return heroesWith(isFighting); }

Heroes HeroQueries::getAllSZHerosListWithoutLeader() {
    return heroesWith([](const HeroRecord& hero) { return isFighting(hero) && !hero.leader; });
}

Heroes HeroQueries::getAllSZHerosListWithOutCharacter() {
    return heroesWith([](const HeroRecord& hero) { return isFighting(hero) && !hero.leader && hero.quality >= kQuality::kPurple; });
}

std::vector<int64_t> HeroQueries::getAllUUIDList() {
    std::vector<int64_t> uuids;
    for (const auto& hero : getAllSZHerosListWithoutLeader()) uuids.push_back(hero.heroUUID);
    return uuids;
}

// Forms

int HeroQueries::getHeroOriginalTemplateId(int templateId) {
    constexpr int firstHero = 61000;
    if (templateId == 0) return 0;
    if (templateId >= firstHero && templates.getHeroQuality(templateId) >= 6) return templates.getBodyId(templateId);
    const auto& earlier = templates.keysWith("godlikeId", templateId);
    return earlier.empty() ? templateId : static_cast<int>(earlier.front());
}

bool HeroQueries::checkTwoHeroIsSame(int templateId, int other) {
    return templateId && other && getHeroOriginalTemplateId(templateId) == getHeroOriginalTemplateId(other);
}

int HeroQueries::getHeroTemplateIdByUUID(int64_t heroUUID) {
    const auto* hero = l_profile->hero->getHeroDataByUUID(heroUUID);
    if (!hero) return 0;
    const auto& properties = l_profile->hero->getPropertyTblByUUID(heroUUID);
    for (const int before : {HeroProperty::stageBeforeHeroId, HeroProperty::godBeforeHeroId})
        if (properties[before]) return properties[before];
    return hero->heroTempID;
}

int HeroQueries::getHeroBodyIdBuUUID(int64_t heroUUID) { return templates.getBodyId(getHeroTemplateIdByUUID(heroUUID)); }

int HeroQueries::getHeroFragmentIdByHeroId(int templateId) { return getHeroFragmentIdByHeroIdExt(getHeroOriginalTemplateId(templateId)); }

int HeroQueries::getHeroFragmentIdByHeroIdExt(int templateId) {
    const auto& fragments = item_ItemTemplateVO.keysWith("composeTargetId", templateId);
    return templateId == 0 || fragments.empty() ? 0 : static_cast<int>(fragments.front());
}

int HeroQueries::getHeroCountByHeroUpNeed(int64_t heroUUID, int templateId) {
    const auto& properties = l_profile->hero->getPropertyTblByUUID(heroUUID);
    for (const int before : {HeroProperty::stageBeforeHeroId, HeroProperty::godBeforeHeroId})
        if (properties[before]) templateId = properties[before];
    const auto isSpare = [&](const HeroRecord& hero) {
        return hero.heroUUID != heroUUID && hero.heroTempID == templateId && isFree(hero) && hero.rebornFlag == 0 && hero.giftLevel == 0;
    };
    return static_cast<int>(std::ranges::count_if(l_profile->hero->heroList, isSpare));
}

int HeroQueries::getBlueAndGreenAndCanRecoveryNum() {
    const auto isCounted = [](const HeroRecord& hero) { return isFree(hero) && hero.quality <= kQuality::kPurple; };
    return static_cast<int>(std::ranges::count_if(l_profile->hero->heroList, isCounted));
}

// Heroes who help

int HeroQueries::getOpenViceSlots(int heroLevel) { return std::clamp(heroLevel / 10 - 1, 0, 8); }

int64_t HeroQueries::getViceByIndex(int64_t heroUUID, int slot) {
    const auto& vices = l_profile->formation->getAllViceList(heroUUID);
    return slot >= 1 && slot <= std::ssize(vices) ? vices[slot - 1] : 0;
}

int HeroQueries::getKarmaCountByViceHero(int64_t heroUUID, int templateId) {
    constexpr int withVices = 2;
    const auto& bonds = hero_HeroKarmaTemplateVO;
    const auto* hero = l_profile->hero->getHeroDataByUUID(heroUUID);
    const int helper = getHeroOriginalTemplateId(templateId);
    if (!hero || helper == 0) return 0;
    return static_cast<int>(std::ranges::count_if(hero->karmaList, [&](const KarmaLink& link) {
        const int bond = link.combineId;
        if (bonds.getKaramType(bond) != withVices) return false;
        for (int i = 1; i <= 4; ++i)  // the first place stays empty
            if (bonds.getNeedIds(bond, i) == helper) return true;
        return false;
    }));
}

bool HeroQueries::heroInHeroViceList(int templateId, const std::vector<int64_t>& vices) {
    return std::ranges::none_of(vices, [&](int64_t vice) { return checkTwoHeroIsSame(templateOf(vice), templateId); });
}

// Nobody has the same hero twice at his side, nor himself.
static Heroes freeFor(int64_t heroUUID, const Heroes& alsoTaken = {}) {
    std::set<int> taken{HeroQueries::getHeroOriginalTemplateId(templateOf(heroUUID))};
    for (const auto vice : l_profile->formation->getAllViceList(heroUUID))
        taken.insert(HeroQueries::getHeroOriginalTemplateId(templateOf(vice)));
    for (const auto& hero : alsoTaken) taken.insert(HeroQueries::getHeroOriginalTemplateId(hero.heroTempID));
    return heroesWith([&](const HeroRecord& hero) {
        return HeroQueries::isFree(hero) && !taken.contains(HeroQueries::getHeroOriginalTemplateId(hero.heroTempID));
    });
}

static std::vector<ViceCandidate> sortByKarmaCount(int64_t heroUUID, const Heroes& heroes) {
    std::vector<ViceCandidate> candidates;
    for (const auto& hero : heroes)
        candidates.push_back(
            {hero, HeroQueries::getKarmaCountByViceHero(heroUUID, hero.heroTempID), l_profile->hero->getHeroLevelByUUID(hero.heroUUID)});
    const auto quality = [](const ViceCandidate& candidate) { return candidate.hero.quality; };
    CommonUtil::tableSortDesc(candidates, &ViceCandidate::karamCount, quality, &ViceCandidate::lv);
    return candidates;
}

std::vector<ViceCandidate> HeroQueries::getAllCanBeViceList(int64_t heroUUID, int64_t viceUUID) {
    auto heroes = freeFor(heroUUID);
    const auto* vice = l_profile->hero->getHeroDataByUUID(viceUUID);
    if (vice && !findBy(heroes, &HeroRecord::heroUUID, viceUUID)) heroes.insert(heroes.begin(), *vice);
    return sortByKarmaCount(heroUUID, heroes);
}

std::vector<ViceCandidate> HeroQueries::getAllCanBeViceListNoRepeat(int64_t heroUUID) {
    auto heroes = freeFor(heroUUID, getAllSZHerosListWithoutLeader());
    std::set<int> busy;
    for (const auto& hero : l_profile->hero->heroList)
        if (!HeroQueries::isFree(hero)) busy.insert(hero.heroTempID);
    std::erase_if(heroes, [&](const auto& hero) { return busy.contains(hero.heroTempID); });
    return sortByKarmaCount(heroUUID, heroes);
}

// The mirror

Heroes HeroQueries::getBaguaHero() {
    const int level = l_profile->role->getLevel();
    const int best = level < redCardChangeLevel ? kQuality::kOrange : level < goldCardChangeLevel ? kQuality::kRed : INT_MAX;
    auto heroes =
        heroesWith([&](const HeroRecord& hero) { return isFree(hero) && hero.quality >= kQuality::kOrange && hero.quality <= best; });
    const auto isRare = [](const HeroRecord& hero) { return isRareHero(hero.heroTempID); };
    const auto levelOf = [](const HeroRecord& hero) { return l_profile->hero->getHeroLevelByUUID(hero.heroUUID); };
    using CommonUtil::highFirst, CommonUtil::lowFirst;
    CommonUtil::tableSort(heroes, highFirst(&HeroRecord::quality), highFirst(isRare), lowFirst(&HeroRecord::heroTempID),
                          highFirst(levelOf));
    return heroes;
}

bool HeroQueries::isRareHero(int templateId) {
    const auto& rows = bagua_BaguaMirrorTemplateVO.keysWith("heroId", templateId);
    return !rows.empty() && bagua_BaguaMirrorTemplateVO.getIsRare(rows.front()) > 0;
}

// What is worn

static std::vector<BagItem> wornItems(const std::vector<std::string>& uuids, size_t first, size_t last, int bagId) {
    std::vector<BagItem> items;
    for (size_t slot = first; slot <= last && slot <= uuids.size(); ++slot)
        if (const auto& item = Profile_Equip::getEquipByUid(uuids[slot - 1], bagId); item.templateId) items.push_back(item);
    return items;
}

std::vector<BagItem> HeroQueries::getFourEquipData(const std::vector<std::string>& equipUuids) {
    return wornItems(equipUuids, 1, 4, Profile_Bag::EQUIP);
}

std::vector<BagItem> HeroQueries::getTowOrnamentData(const std::vector<std::string>& equipUuids) {
    return wornItems(equipUuids, 5, 6, Profile_Bag::TREASURE);
}

int HeroQueries::getHeroAwakeMaxSatr() {
    static const int highest = static_cast<int>(hero_HeroAwakeTemplateVO.getMaxValueColumn("star", 0));
    return highest;
}

std::vector<int> HeroQueries::getHeroGiftSkillListByTemplateId(int templateId) {
    std::vector<int> skills;
    for (const auto row : hero_HeroGiftTemplateVO.keysWith("heroId", templateId))
        if (const auto skill = hero_HeroGiftTemplateVO.getGiftSkill(row)) skills.push_back(static_cast<int>(skill));
    return skills;
}
