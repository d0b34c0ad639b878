// The red dots of the holy beasts.
#include <algorithm>

#include "Holyanimals.tables.h"
#include "Item.tables.h"
#include "base/Services.h"
#include "profile/Profile.h"
#include "profile/Profile_Bag.h"
#include "profile/Profile_Character.h"
#include "profile/Profile_CommonShop.h"
#include "profile/Profile_Holyanimal.h"
#include "profile/Profile_Role.h"

bool Profile_Holyanimal::isHolyAnimalWarn() const {
    // Not for handbook, master and support, which no screen offers yet
    return isHolyAnimlayOpen() &&
           (isRececruitWarn() || isPieceWarn() || allAnimalLevelUpWarn() || allAnimalStarWarn() || isHolyAnimalShopWarn());
}

bool Profile_Holyanimal::anmialListWarn() const {
    return isPieceWarn() || allAnimalLevelUpWarn() || allAnimalStarWarn() || allAnimalYuanHuWarn() || allAnimalZhuLiWarn();
}

bool Profile_Holyanimal::isRececruitWarn() { return isCardRececruitWarn(juniorRecruits) || isCardRececruitWarn(seniorRecruits); }

bool Profile_Holyanimal::isCardRececruitWarn(int counter) {
    return isHolyAnimlayOpen() && l_profile->character->getDailyDataInfoByType(counter).curCount > 0;
}

bool Profile_Holyanimal::isPieceWarn() const {
    const auto completes = [this](const BagItem& piece) {
        const int beast = item_ItemTemplateVO.getComposeTargetId(piece.templateId);
        return beast && !isHaveThisAnimal(beast) && piece.count >= item_ItemTemplateVO.getComposeNeedCount(piece.templateId);
    };
    return isHolyAnimlayOpen() && std::ranges::any_of(l_profile->bag->getBagListDataByType(Profile_Bag::ANIMAL).getItems(), completes);
}

// Levels and stars

static int highestLevelOf(int quality) { return quality < 6 ? 100 : quality == 6 ? 120 : 150; }

bool Profile_Holyanimal::animalLevelUpWarn(const BeastInfo& beast) const {
    const int highest = std::min(highestLevelOf(beast.quality), getBeastMaxLevelByBeastTemplateId(beast.beastTemplateId));
    if (!isHolyAnimlayOpen() || beast.soulForceLevel >= highest) return false;
    double exp = beast.soulForceCurExp;
    for (const Food& food : getAnimalFoods(beast.beastTemplateId)) exp += static_cast<double>(food.count) * food.exp;
    const double need = getLevelUpNeedExp(beast.soulForceLevel, beast.quality);
    return need > 0 && exp >= need;
}

bool Profile_Holyanimal::animalStarWarn(const BeastInfo& beast) const {
    if (!isHolyAnimlayOpen() || beast.star >= 5) return false;
    const auto& prices = holyanimals_BeastStartLevelTemplateVO;
    const int64_t id = beast.beastTemplateId, row = id * 10 + beast.star;
    return l_profile->bag->getItemCount(getPieceOf(beast.beastTemplateId)) >= prices.getCostSelfFragment(row) &&
           l_profile->role->getSilver() >= prices.getUpStarCostSilver(row);
}

// Support. One beast can support another in each of two places.

struct Profile_Holyanimal::Support {
    int leastQuality;               // of a beast that has the place
    int fromQuality, toQuality;     // of those that can support it there
    int BeastInfo::*supporter;      // the one that does
    int BeastInfo::*supportsOther;  // not 0: it does so for another one
};

bool Profile_Holyanimal::hasBetterSupport(const BeastInfo& beast, const Support& support) const {
    if (!isHolyAnimlayOpen() || beast.quality < support.leastQuality || !isAnimalInFormat(beast.beastTemplateId)) return false;
    const int supporter = beast.*support.supporter;
    return std::ranges::any_of(beasts, [&](const BeastInfo& other) {
        return other.quality >= support.fromQuality && other.quality <= support.toQuality && other.*support.supportsOther == 0 &&
               (!supporter || other.star > getAnimalStar(supporter)) && !isAnimalInFormat(other.beastTemplateId);
    });
}

bool Profile_Holyanimal::animalYuanHuWarn(const BeastInfo& beast) const {
    return hasBetterSupport(beast, {6, 5, 6, &BeastInfo::equippedBeast, &BeastInfo::helpedBeast});
}

bool Profile_Holyanimal::animalZhuLiWarn(const BeastInfo& beast) const {
    return hasBetterSupport(beast, {7, 6, 6, &BeastInfo::darkEquippedBeast, &BeastInfo::darkHelpedBeast});
}

// Any beast

bool Profile_Holyanimal::allAnimalLevelUpWarn() const {
    return std::ranges::any_of(beasts, [this](const auto& beast) { return animalLevelUpWarn(beast); });
}

bool Profile_Holyanimal::allAnimalStarWarn() const {
    return std::ranges::any_of(beasts, [this](const auto& beast) { return animalStarWarn(beast); });
}

bool Profile_Holyanimal::allAnimalYuanHuWarn() const {
    return std::ranges::any_of(beasts, [this](const auto& beast) { return beast.quality == 6 && animalYuanHuWarn(beast); });
}

bool Profile_Holyanimal::allAnimalZhuLiWarn() const {
    return std::ranges::any_of(beasts, [this](const auto& beast) { return beast.quality == 7 && animalZhuLiWarn(beast); });
}

// Handbook, master, shop

bool Profile_Holyanimal::isHandBookCanLevelUp(int handbookId) const {
    const auto& pairs = holyanimals_BeastHandbookTemplateVO;
    const auto hasStars = [&](double beast) { return getAnimalStar(static_cast<int>(beast)) > pairs.getHandbookLevel(handbookId); };
    return isHandBookActivity(handbookId) && hasStars(pairs.getMonsterId0(handbookId)) && hasStars(pairs.getMonsterId1(handbookId));
}

bool Profile_Holyanimal::handBookCanLevelUpWarn() const {
    return isHolyAnimlayOpen() &&
           std::ranges::any_of(handBookLocal, [this](const auto& pair) { return isHandBookCanLevelUp(pair.second); });
}

bool Profile_Holyanimal::animalTrainWarn() const {
    return master.soulForceCanUse >= 2 && master.level < std::ssize(holyanimals_BeastTameLevelTemplateVO.getKeyList());
}

bool Profile_Holyanimal::isHolyAnimalShopWarn() {
    return l_profile->commonshop->isHolyAnimalShopWarn(3) || l_profile->commonshop->isHolyAnimalShopWarn(4);
}
