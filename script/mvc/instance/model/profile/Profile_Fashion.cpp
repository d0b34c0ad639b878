#include "profile/Profile_Fashion.h"

#include <algorithm>

#include "Hero.tables.h"
#include "base/Services.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "network/item.h"
#include "profile/Profile.h"
#include "profile/Profile_Bag.h"
#include "profile/Profile_Common.h"
#include "profile/Profile_Hero.h"
#include "profile/Profile_Role.h"

static constexpr int spirit = 36;

static const auto& transforms = hero_TransformTemplateVO;
static const auto& heroes = hero_HeroTemplateVO;
static const auto& steps = hero_HeroAttachTemplateVO;

Profile_Fashion::Profile_Fashion() {
    on(GC_TRANSFORM_LIST, [this](auto& list) { fashions.fill(transforms, list.transforms, {.attachLevelId = 1}); });
    on(GC_TRANSFORM_INFO, [this](auto& info) { fashions.put(info.transforms); });
    on({GC_TRANSFORM_INFO, GC_ITEM_UPDATE, g_signal_SilverUpdate, g_signal_Hero_fashion_update_newinfo}, [this] { updateFashionWarn(); });
}

std::vector<Profile_Fashion::Fashion> Profile_Fashion::getColourFashionList() const {
    std::vector<Fashion> coloured;
    for (const auto& fashion : getFashionList())
        if (transforms.getQuality(fashion.id) >= 8) coloured.push_back(fashion);
    return coloured;
}

int Profile_Fashion::getHeroJLID() { return l_profile->hero->getLeaderProp()[HeroProperty::transformid]; }
int Profile_Fashion::getHeroJLLevel() { return l_profile->hero->getLeaderProp()[HeroProperty::transformlevel]; }

// How the leader looks

int Profile_Fashion::getFashionHeroId(int heroTemplateId) {
    const int hero = transforms.getHeroId(getHeroJLID());
    return hero ? hero : heroTemplateId;
}

int Profile_Fashion::getFashionBodyIconId(int heroTemplateId) { return heroes.getBodyId(getFashionHeroId(heroTemplateId)); }
int Profile_Fashion::getFashionHeadIconId(int heroTemplateId) { return heroes.getHeadId(getFashionHeroId(heroTemplateId)); }

Profile_Fashion::Models Profile_Fashion::getFashionModelsIconId(int heroTemplateId) {
    const int hero = getFashionHeroId(heroTemplateId);
    return {heroes.getRideModelId(hero), heroes.getBattleBodyId(hero)};
}

// Prices

static int qualityOf(int transformId) { return heroes.getHeroQuality(transforms.getHeroId(transformId)); }

static std::optional<Profile_Fashion::Price> priceOf(int transformId, int level, int count) {
    const auto& levels = hero_TransformLevelTemplateVO;
    std::optional<Profile_Fashion::Price> sum;
    forLevels(levels, qualityOf(transformId), level, count, [&](int64_t row) {
        if (!sum) sum.emplace();
        sum->spirit += levels.getCostSpirit(row);
        sum->silver += levels.getCostSilver(row);
    });
    return sum;
}

std::optional<Profile_Fashion::Price> Profile_Fashion::getFashionEnhanceCost(int transformId) const {
    const auto* fashion = getFashionDataById(transformId);
    return fashion ? priceOf(transformId, fashion->level, 1) : std::nullopt;
}

int Profile_Fashion::getFashionFuLingCost(int transformId) const {
    const auto* fashion = getFashionDataById(transformId);
    return fashion ? steps.getBonusInfoBonusCount0(fashion->attachLevelId) : 0;
}

Profile_Fashion::Rebirth Profile_Fashion::getFashionChongShengBonus(int transformId) const {
    const auto* fashion = getFashionDataById(transformId);
    if (!fashion) return {};
    Rebirth returned{priceOf(transformId, 0, fashion->level).value_or(Price())};
    for (const auto step : steps.getKeyList())
        if (step < fashion->attachLevelId) returned.attach += steps.getBonusInfoBonusCount0(step);
    return returned;
}

// The red dot

bool Profile_Fashion::isShowFashionWarn() const {
    const auto& common = *l_profile->common;
    if (!common.isGameFuncOpen(kGameFuncType::fashion) || !common.checkSysFuncIsOpen(kSysFuncTypeSwitch::FASHION)) return false;
    if (!l_profile->hero->getLeaderHero().heroUUID) return false;

    const int worn = getHeroJLID();
    if (!worn) return checkHasFashionInfo();
    const auto isBetter = [&](const Fashion& fashion) { return fashion.ishas && qualityOf(fashion.id) > qualityOf(worn); };
    if (std::ranges::any_of(getFashionList(), isBetter)) return true;
    const auto price = getFashionEnhanceCost(worn);
    return price && l_profile->bag->getItemCount(spirit) >= price->spirit && l_profile->role->getSilver() >= price->silver;
}

void Profile_Fashion::updateFashionWarn() {
    warnTimer.once(0.5, [] { emit(g_signal_update_fashion_warn); });
}

std::vector<Suit> Profile_Fashion::getFashionGroupList() { return readSuits(hero_TransformSuitTemplateVO); }
std::optional<Suit> Profile_Fashion::getGroupAttachById(int transformId) { return findSuitOf(hero_TransformSuitTemplateVO, transformId); }
