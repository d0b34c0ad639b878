#include "profile/HeroDots.h"

#include <algorithm>

#include "Hero.tables.h"
#include "Soldier.tables.h"
#include "base/ServerSwitches.h"
#include "base/Services.h"
#include "brimvale/Weapon/model/WeaponModel.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kGameRedNotic.h"
#include "brimvale/enum/kHeroCombineStateType.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "brimvale/enum/kQuality.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "brimvale/hero/model/HeroModel.h"
#include "mvc/instance/model/cfg2profile/TableRow.h"
#include "network/formation.h"
#include "network/item.h"
#include "profile/FuncHints.h"
#include "profile/ItemCount.h"
#include "profile/Profile.h"
#include "profile/Profile_Bag.h"
#include "profile/Profile_Common.h"
#include "profile/Profile_Equip.h"
#include "profile/Profile_Formation.h"
#include "profile/Profile_Hero.h"
#include "profile/Profile_Role.h"
#include "profile/Profile_Shilian.h"
#include "profile/Profile_Weapon.h"

template <class Condition>
static HeroDotList fightersWith(Condition condition) {
    HeroDotList dots;
    for (const auto& hero : HeroQueries::getAllSZHerosList())
        if (condition(hero)) dots.push_back({hero.heroUUID});
    return dots;
}

static int levelOf(const HeroRecord& hero) { return l_profile->hero->getHeroLevelByUUID(hero.heroUUID); }

// Equipment

namespace {
struct Spares {  // what nobody wears in a slot
    bool areThere = false, haveGrown = false;
    int quality = 0;
};
}  // namespace

static bool hasGrown(const BagItem& piece) { return piece.quality == kQuality::kRed && Profile_Equip::getGrownTemplateId(piece); }

static Spares sparesFor(int slot, int bagId) {
    Spares spares;
    for (const auto& piece : Profile_Equip::getUnEquipListByType(slot, bagId)) {
        spares.areThere = true;
        spares.haveGrown |= hasGrown(piece);
        spares.quality = std::max<int>(spares.quality, piece.quality);
    }
    return spares;
}

static bool areBetter(const Spares& spares, const BagItem& worn, int bagId) {
    const bool isOrnament = bagId == Profile_Bag::TREASURE;
    if (isOrnament && spares.quality > worn.quality) return true;
    const bool isGrownBetter = spares.haveGrown && (!isOrnament || worn.quality < kQuality::kDarkGold);
    return !hasGrown(worn) && (isGrownBetter || spares.quality > worn.quality);
}

static HeroDotList findEquipment() {
    constexpr int slots = 6, ornaments = 5;  // from this slot on
    const bool areOrnamentsOpen = l_profile->common->isGameFuncOpen(kGameFuncType::kShiPin);
    HeroDotList dots;
    for (int slot = 1; slot <= (areOrnamentsOpen ? slots : ornaments - 1); ++slot) {
        const int bagId = slot < ornaments ? Profile_Bag::EQUIP : Profile_Bag::TREASURE;
        const auto spares = sparesFor(slot, bagId);
        for (const auto& column : l_profile->formation->getColumnList()) {
            if (!column.heroUuid || slot > std::ssize(column.equipUuids)) continue;
            const auto& worn = Profile_Equip::getEquipByUid(column.equipUuids[slot - 1], bagId);
            int& lowest = l_profile->hero->equipweardqulity.try_emplace(slot, worn.quality).first->second;
            lowest = std::min<int>(lowest, worn.quality);
            if (spares.areThere && (worn.templateId == 0 || areBetter(spares, worn, bagId))) dots.push_back({column.heroUuid, slot});
        }
    }
    return dots;
}

// Soldiers

static bool canPromoteSoldiers(const HeroRecord& hero) {
    constexpr int highest = 25;
    const int stage = l_profile->hero->getPropertyTblByUUID(hero.heroUUID)[HeroProperty::hero_jinjie_lv];
    if (stage < 1 || stage >= highest) return false;
    const auto soldier = soldier_HeroAndSoldierTemplateVO.getSoldierIdOfLevels(hero.heroTempID, stage - 1);
    return soldier_SoldierTemplateVO.getLevelUpNeedHeroLevel(soldier) <= levelOf(hero) &&
           soldier_SoldierStageLevelUpTemplateVO.getCostItemCount(stage) <= l_profile->role->getSoliderSoual();
}

static HeroDotList findSoldiers() { return fightersWith(canPromoteSoldiers); }

// Assistants

static bool isForTheBest(int slot) { return slot == 4 || slot == 8; }

static bool isGood(int64_t vice) {
    return hero_HeroTemplateVO.getHeroQuality(HeroQueries::getHeroTemplateIdByUUID(vice)) >= static_cast<int>(kQuality::kOrange);
}

// Four bonds are active, and good heroes are where they count.
static bool isWellHelped(const HeroRecord& hero, int openSlots) {
    const auto isActive = [](const KarmaLink& bond) {
        return bond.combineState == kHeroCombineStateType::kActivated && hero_HeroKarmaTemplateVO.getKaramType(bond.combineId) == 2;
    };
    if (std::ranges::count_if(hero.karmaList, isActive) < 4) return false;
    for (int slot = 1; slot <= openSlots; ++slot)
        if (isForTheBest(slot) && !isGood(HeroQueries::getViceByIndex(hero.heroUUID, slot))) return false;
    return true;
}

struct AssistantDots {
    HeroDotList dots;
    bool isOnHomeScreen = false;
};
static AssistantDots checkAssistants() {
    auto [dots, isOnHomeScreen] = AssistantDots();
    for (const auto& hero : HeroQueries::getAllSZHerosListWithoutLeader()) {
        const int openSlots = HeroQueries::getOpenViceSlots(levelOf(hero));
        if (hero.quality < kQuality::kPurple || isWellHelped(hero, openSlots)) continue;
        const auto candidates = HeroQueries::getAllCanBeViceListNoRepeat(hero.heroUUID);  // the most useful first
        const bool isOneUseful = !candidates.empty() && candidates.front().karamCount > 0;
        const bool isOneGood = std::ranges::any_of(candidates, [](const auto& one) { return one.hero.quality >= kQuality::kOrange; });
        for (int slot = 1; slot <= openSlots; ++slot) {
            const auto vice = HeroQueries::getViceByIndex(hero.heroUUID, slot);
            if (HeroQueries::getKarmaCountByViceHero(hero.heroUUID, HeroQueries::getHeroTemplateIdByUUID(vice)) > 0) continue;
            const bool wantsGood = isOneGood && isForTheBest(slot) && !isGood(vice);
            if (isOneUseful || wantsGood) dots.push_back({hero.heroUUID, slot});
            isOnHomeScreen |= wantsGood && !isOneUseful;
        }
    }
    return {dots, isOnHomeScreen};
}

static HeroDotList findAssistants() {
    const auto [dots, isOnHomeScreen] = checkAssistants();
    CommonUtil::refreshHomeFuncWarn(kHomeFuncWarnType::KLegatus, isOnHomeScreen);
    return dots;
}

bool HeroDots::wantsGoodAssistants() { return checkAssistants().isOnHomeScreen; }

// Awakening

static bool canAwake(const HeroRecord& hero) {
    constexpr int dew = 34, stars = 6;
    const auto& steps = hero_HeroAwakeTemplateVO;
    const auto& properties = l_profile->hero->getPropertyTblByUUID(hero.heroUUID);
    const int star = properties[HeroProperty::awake_star];
    const int64_t step = hero.heroTempID * 100LL + star * 10 + properties[HeroProperty::awake_level] + 1;
    if ((!hero.leader && hero.quality < kQuality::kOrange) || star >= stars || steps.getRowData(step).isEmpty()) return false;

    for (int i = 0; i < 4; ++i) {
        const int item = steps.getFormula(step, i);
        const bool isIn = properties[HeroProperty::awake_equip_mask] >> i & 1;
        if (item && !isIn && l_profile->bag->getItemCount(item) < 1) return false;
    }
    // A step may take several copies of the hero.
    return l_profile->role->getSilver() >= steps.getCostSilverCount(step) && levelOf(hero) >= steps.getRequireLevel(step) &&
           l_profile->bag->getItemCount(dew) >= steps.getCostItemCount(step) &&
           HeroQueries::getHeroCountByHeroUpNeed(hero.heroUUID, hero.heroTempID) >= steps.getCostHeroCount(step);
}

static HeroDotList findAwakening() {
    constexpr int openLevel = 50;
    if (l_profile->role->getLevel() < openLevel) return {};
    auto dots = fightersWith(canAwake);
    const auto& leader = l_profile->hero->getLeaderHero();  // also when he doesn't fight
    if (leader.battleState != 1 && canAwake(leader)) dots.push_back({leader.heroUUID});
    return dots;
}

static HeroDotList findPets() {
    const bool canGrow = l_profile->common->isShowWarn(kGameRedNotic::ASSISTANT_PET_CAN_UP);
    return fightersWith([&](const HeroRecord&) { return canGrow; });
}

// Later forms

static bool canPay(const std::vector<GameTable::Bonus>& costs) {
    return std::ranges::all_of(costs, [](const auto& cost) { return ShopFunc::getItemCount(cost.id, cost.type) >= cost.count; });
}

static bool canBeGodLike(const HeroRecord& hero) {
    const auto& steps = hero_HeroGodLikeCostTemplateVO;
    const int step = HeroModel::getNextGodLikeStep(hero.heroUUID);
    if (step == 0) return false;
    const auto costs = steps.getCosts(step);
    const int fragment = HeroQueries::getHeroFragmentIdByHeroId(hero.heroTempID);
    return canPay(costs) && (costs.size() == 3 || l_profile->bag->getItemCount(fragment) >= steps.getCostPiece(step));
}

static HeroDotList findGodLike() {
    return l_profile->common->checkSysFuncIsOpen(kSysFuncTypeSwitch::GOD_LIKE) ? fightersWith(canBeGodLike) : HeroDotList();
}

// God weapons

static HeroDotList findWeapons() {
    const bool isForAll = WeaponModel::checkCanCompound() || l_profile->weapon->isRedDot();
    return fightersWith([&](const HeroRecord& hero) {
        return WeaponModel::checkHasSwSystem(hero.heroUUID) && (isForAll || WeaponModel::canWearBetter(hero.heroUUID));
    });
}

static HeroDotList findTrials() {
    if (!l_profile->common->checkSysFuncIsOpen(kSysFuncTypeSwitch::SHILIAN)) return {};
    return fightersWith([](const HeroRecord& hero) {
        return HeroModel::checkHeroCanShiLianByUUID(hero.heroUUID) && l_profile->shilian->checkCanRecieveTask(hero.heroUUID);
    });
}

// All of them

HeroDots::HeroDots() {
    on(g_signal_Hero_check_newinfo, [this] { checkDot(); });
    on(g_signal_Hero_Dot_CacheInfo, [this](HeroDot list) { clearDotResultCache(list); });
    on({GC_BATTLE_COLUMN_LIST, GC_BATTLE_COLUMN_UPDATE, GC_TAKE_OFF_EQUIP, g_signal_equip_wear}, [this] { clear(); });
}

void HeroDots::clearDotResultCache(HeroDot list) {
    switch (list) {
        case HeroDot::equipment: return results.equipment.clear();
        case HeroDot::assistants: return results.assistants.clear();
        case HeroDot::weapons: return results.weapons.clear();
        default: return clear();
    }
}

const HeroDotList& HeroDots::refresh(HeroDotList& list, Find find, Signal<HeroDotList> signal) {
    list = find();
    emit(signal, std::as_const(list));
    return list;
}

// These take longest. While a dot is lit, only what is told with g_signal_Hero_Dot_CacheInfo can put it out.
const HeroDotList& HeroDots::refreshKept(HeroDotList& list, Find find, Signal<HeroDotList> signal) {
    if (list.empty()) list = find();
    emit(signal, std::as_const(list));
    return list;
}

const HeroDotList& HeroDots::checkEquipDot() {
    return refreshKept(results.equipment, findEquipment, g_signal_Hero_check_equipment_newinfo);
}
const HeroDotList& HeroDots::checkBingZhongDot() { return refresh(results.soldiers, findSoldiers, g_signal_Hero_check_bingzhong_newinfo); }
const HeroDotList& HeroDots::checkToPoDot() { return refresh(results.awakening, findAwakening, g_signal_Hero_check_juexing_newinfo); }
const HeroDotList& HeroDots::checkJunShiDot() { return refresh(results.pets, findPets, g_signal_Hero_check_junshi_newinfo); }
const HeroDotList& HeroDots::checkGodLikeDot() { return refresh(results.godLike, findGodLike, g_signal_Hero_check_GodLike_newinfo); }
const HeroDotList& HeroDots::checkWeaponDot() { return refreshKept(results.weapons, findWeapons, g_signal_Hero_check_weapon_newinfo); }
const HeroDotList& HeroDots::checkShiLianDot() { return refresh(results.trials, findTrials, g_signal_Hero_check_shilian_newinfo); }

HeroDotList HeroDots::checkFuJiangDot(int64_t heroUUID) {
    auto dots = refreshKept(results.assistants, findAssistants, g_signal_Hero_check_fujiangs_newinfo);
    if (heroUUID) std::erase_if(dots, [heroUUID](const HeroDotEntry& dot) { return dot.herouuid != heroUUID; });
    return dots;
}

const std::vector<WingDot>& HeroDots::checkWingDot() {
    results.wings = findWingDots();
    emit(g_signal_Hero_swing_wings_newinfo, std::as_const(results.wings));
    return results.wings;
}

void HeroDots::checkDot() {
    if (!LOCAL_CHECKDOT_SWITCH) return;
    checkEquipDot();
    checkBingZhongDot();
    checkFuJiangDot();
    checkToPoDot();
    checkJunShiDot();
    checkGodLikeDot();
    checkWeaponDot();
    checkWingDot();
    checkShiLianDot();
    refresh(results.darkGold, HeroGrowth::homeDarkGoldWarn, g_signal_Hero_check_yuesheng_newinfo);
    emit(g_signal_Hero_check_all_newinfo, std::as_const(results));
}
