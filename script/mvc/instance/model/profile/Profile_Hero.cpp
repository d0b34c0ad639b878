/*
 * Keeps the player's heroes in step with the server and answers questions about them. The
 * constructor ties each message to its handler: heroes arrive through put and leave through
 * onDelHeroMessage, which change heroList, the index HeroDataMap and the property tables together,
 * because the index holds iterators into the list. Changed numbers go first into heroPropMap and
 * then, by way of follow, into the record and out to the screens. During a login the heroes named
 * by the server gather in listed, and when it ends those held but not named are dropped.
 */
#include "profile/Profile_Hero.h"

#include <algorithm>

#include "Globalyesorno.ui.h"
#include "Hero.tables.h"
#include "base/Json.h"
#include "base/Services.h"
#include "brimvale/enum/kHeroCombineStateType.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "brimvale/guide/model/GuideModel.h"
#include "brimvale/language/Lang.h"
#include "mvc/instance/command/Command.h"
#include "mvc/instance/command/Turns.h"
#include "network/Session.h"
#include "network/login.h"
#include "network/mail.h"
#include "network/player.h"
#include "profile/HeroTips.h"
#include "profile/Profile.h"
#include "profile/Profile_Role.h"

using enum kHomeFuncWarnType;

Profile_Hero::Profile_Hero() {
    lights(kHomeFuncWarnType::KEmail, [this] { return GAME_HAS_NEW_MAIL; });
    lights(kHomeFuncWarnType::KLegatus, HeroDots::wantsGoodAssistants);
    // Each list message adds to listed, so the heroes may come in several parts. put must run
    // before the guide is triggered, because getLeaderProp reads the table that put has just
    // built, under the leaderUUID set here.
    on(GC_HERO_LIST, [this](auto& list) {
        for (const auto& hero : list.heros) {
            put(hero);
            listed.insert(hero.heroUUID);
            if (!hero.leader) continue;
            leaderUUID = hero.heroUUID;
            l_guideModel->trigger(GuideModel::Condition::ROLE_LEVE, getLeaderProp()[HeroProperty::level]);
        }
    });
    on(GC_LOGIN_NOTIC_FINISHED, [this] { forgetUnlisted(); });
    on(GC_HERO_ADD, [this](auto& message) { onHeroAdd(message.hero); });
    on(GC_HERO_DELETE, [this](auto& message) { onDelHeroMessage(message.heroUUID); });
    // Only the record is replaced; heroPropMap keeps its values, and an update for a hero that
    // isn't held is ignored.
    on(GC_HERO_UPDATE, [this](auto& message) {
        if (auto* hero = findHero(message.hero.heroUUID)) *hero = message.hero;
    });

    on(GC_PROPERTY_CHANGED_NUMBER, [this](auto& change) { onHeroPropChangeMessage(change); });
    on(GC_HERO_COMBINE_UPDATE, [this](auto& update) { onHeroCombineUpdate(update); });
    on(GC_HERO_LEVEL_UP_TRAIN, [this](auto& training) { onTrainLevelUp(training); });
    on(GC_HERO_LEVEL_UP_FATE, [this](auto& levelUp) { onFateLevelUp(levelUp); });
    // The level goes to the hero on the screen, currentData. The signal goes out even if that hero
    // isn't held.
    on(GC_HERO_LEVEL_UP_GIFT, [this](auto& levelUp) {
        if (auto* hero = findHero(currentData)) hero->giftLevel = levelUp.giftLevel;
        emit(g_signal_Hero_Gift_Up);
    });
    on(GC_UPDATE_HERO_SKILL, [this](auto& update) {
        if (auto* hero = findHero(update.heroId)) hero->skillInfo = update.skillInfo;
        setHeroRebornByUUID(update.heroId);
    });

    on({GC_HAS_NEW_MAIL, GC_MAIL_UPDATE}, [this] {
        // The flag has to be set before the refresh, since the condition registered for KEmail
        // reads it.
        GAME_HAS_NEW_MAIL = true;
        refreshWarn(KEmail);
    });
}

void Profile_Hero::clear() {
    Store::clear();
    // dots is a member of this class and not part of HeroState, so it is cleared here on its own.
    dots.clear();
}

// Which heroes there are

void Profile_Hero::put(const HeroRecord& hero) {
    // A known hero is overwritten in place, which keeps its position in the list and the iterator
    // in HeroDataMap valid. A new one goes to the end.
    if (auto* held = findHero(hero.heroUUID))
        *held = hero;
    else
        HeroDataMap[hero.heroUUID] = heroList.insert(heroList.end(), hero);
    // The property table is rebuilt from the record, and a training result still waiting for the
    // player's decision is dropped with the old data.
    heroPropMap[hero.heroUUID] = HeroPropertyMap(hero.intProperties);
    heroTrainPropMap.erase(hero.heroUUID);
}

// Heroes may have left while the connection was lost.
void Profile_Hero::forgetUnlisted() {
    // Taking the set also empties it, which marks the login as over for onHeroAdd.
    const auto present = std::exchange(listed, {});
    // With no hero named there is nothing to compare with, and going on would delete them all.
    if (present.empty()) return;
    // The loop walks a copy because onDelHeroMessage erases from heroList. With A, B and C held
    // and A and C named, only B goes.
    const auto held = heroList;
    for (const auto& hero : held)
        if (!present.contains(hero.heroUUID)) onDelHeroMessage(hero.heroUUID);
}

void Profile_Hero::onHeroAdd(const HeroRecord& hero) {
    constexpr size_t comfortable = 200;
    put(hero);
    // A hero that joins while the list is being gathered must count as named, or forgetUnlisted
    // would drop it again. Outside a login the set has to stay empty: a single entry would make
    // the next forgetUnlisted take that hero for the whole list.
    if (!listed.empty()) listed.insert(hero.heroUUID);
    // put has already counted the new hero, so the notice comes from the 201st on, and again with
    // each further one.
    if (heroList.size() > comfortable)
        inTurn([] { open(Backpackfull{.dis = l_lang->getText("Profile_Hero5"), .callback = [] { open("RecoveryMainView"); }}); });
    refreshWarn(kRecover);
    refreshWarn(kFormation);
    emit(g_signal_Hero_Dot_CacheInfo, HeroDot::assistants);
    emit(g_signal_Hero_check_newinfo);
}

// Also called by forgetUnlisted. For an unknown hero it returns before any signal.
void Profile_Hero::onDelHeroMessage(int64_t heroUUID) {
    const auto held = HeroDataMap.find(heroUUID);
    if (held == HeroDataMap.end()) return;
    // The list entry goes first, because its iterator is stored in the map entry that the next
    // line destroys.
    heroList.erase(held->second);
    HeroDataMap.erase(held);
    heroPropMap.erase(heroUUID);
    heroTrainPropMap.erase(heroUUID);
    refreshWarn(kRecover);
    emit(g_signal_Hero_Dot_CacheInfo, HeroDot::assistants);
    emit(g_signal_Hero_check_newinfo);
}

// How they grow

void Profile_Hero::tellRank(int property) {
    // Each signal serves two neighbouring properties, counted from coloredGoldLevel: offsets 0 and
    // 1 give the first, 2 and 3 the second, 6 and 7 the last. Offset 8 is out of range.
    static constexpr Signal<> ranks[] = {g_signal_Hero_ColorGlod_Change, g_signal_Hero_GildGlod_Change, g_signal_Hero_MetaGlod_Change,
                                         g_signal_Hero_FireGlod_Change};
    const int place = property - HeroProperty::coloredGoldLevel;
    // The test for a negative place is needed because -1 / 2 is 0 in C++, which would pick the
    // first signal for the property just below the range.
    if (place >= 0 && place / 2 < std::ssize(ranks)) emit(ranks[place / 2]);
}

void Profile_Hero::onHeroPropChangeMessage(const GCPropertyChangedNumberMessage& change) {
    constexpr int pet = 3;
    const auto found = heroPropMap.find(change.roleUUID);
    if (found == heroPropMap.end() || change.roleType == pet) return;
    auto& properties = found->second;
    auto* hero = findHero(change.roleUUID);
    // While the login data is still coming, or one of these two views is open, the table is
    // updated but neither the record nor the tips follow.
    const bool isFollowed = hero && session.isServerDataSyncDone() && !l_command->isOpen({"GeneralIBagua", "ViceHelpView"});
    for (const auto& property : change.properties) {
        // replace hands back the value held until now, from which tellRank and follow see what has
        // changed.
        const int before = properties.replace(property.key, property.value);
        if (before != property.value) tellRank(property.key);
        if (isFollowed) follow(*hero, property.key, before, property.value);
    }

    // These go out once for each message, after all its properties are in the table, whichever of
    // them changed.
    emit(g_signal_HERO_Dark_GOLD_UP);
    for (const auto signal : {g_signal_Hero_Level_Up, g_signal_Hero_Awake_Up, g_signal_Hero_GodLike_Succ}) emit(signal);
    using enum GuideModel::Condition;
    const bool isLeader = change.roleUUID == leaderUUID;
    l_guideModel->trigger(isLeader ? ROLE_GIFTLEVEL : HERO_LEVEL, properties[HeroProperty::giftLevel]);
    if (isLeader) l_guideModel->trigger(ROLE_LEVE, properties[HeroProperty::level]);
}

// Carries one changed number over to the record and the screens. The order of the tests matters:
// attributes and quality are handled before the check for an unchanged value, so they are passed
// on even when the number is the same.
void Profile_Hero::follow(HeroRecord& hero, int property, int before, int now) {
    // The screens get the difference: property 301 going from 120 to 150 is told as 30.
    if ((property >= 301 && property <= 318) || property == 417) return tellAttribute(hero, property, now - before);
    if (property >= 617 && property <= 620 && now > before) return tellTalent(property, now);
    if (property == HeroProperty::quality) {
        setHeroQulityByUUID(hero.heroUUID, now);
        if (hero.leader) emit(g_signal_MODULE_RESULT, std::as_const(hero));
    }
    if (now == before) return;
    switch (property) {
        case HeroProperty::level:
            // The leader's level and a falling level are neither announced nor counted as growth
            // for a rebirth.
            if (hero.leader || now < before) return;
            tellLevel(hero, now);
            hero.rebornFlag = 1;
            return;
        case HeroProperty::transformid:
        case HeroProperty::transformlevel: return void(emit(g_signal_Hero_fashion_update_newinfo));
        case HeroProperty::flagid:
        case HeroProperty::flaglevel: return void(emit(g_signal_Hero_wing_update_newinfo));
        case HeroProperty::stage:
        case HeroProperty::stagelevel: return void(emit(g_signal_Hero_Shilian_Update_shilian));
    }
}

void Profile_Hero::onHeroCombineUpdate(const GCHeroCombineUpdateMessage& update) {
    constexpr int amongHeroes = 2;
    auto* hero = findHero(update.heroId);
    if (!hero || update.combineType != amongHeroes) return;
    // Taken by value, because the state may be rewritten below before the bond is stored.
    for (auto bond : update.combineList) {
        auto* held = findBy(hero->karmaList, &KarmaLink::combineId, bond.combineId);
        if (bond.combineState != kHeroCombineStateType::kActivated) {
            // Any state other than activated or about to activate is stored as inactive.
            if (bond.combineState != kHeroCombineStateType::kWillActive) bond.combineState = kHeroCombineStateType::kInactive;
            putBy(hero->karmaList, &KarmaLink::combineId, bond);
        } else {
            if (held && held->combineState == kHeroCombineStateType::kActivated) return;  // all of this is known
            // The state is written before isHeroNair is looked at, so a held bond counts as active
            // even when the screen does the telling.
            if (held) held->combineState = kHeroCombineStateType::kActivated;
            if (isHeroNair) return;
            tellBond(bond.combineId);
        }
        emit(g_signal_Hero_Combine_Update);
    }
}

// Turns the pairs of the training message into the form that HeroPropertyMap and the hero's record
// take; the keys are narrowed to 16 bits.
static std::vector<IntProperty> toProperties(const std::vector<IntKeyValue>& values) {
    std::vector<IntProperty> properties;
    for (const auto& value : values) properties.push_back({static_cast<int16_t>(value.key), value.value});
    return properties;
}

void Profile_Hero::onTrainLevelUp(const GCHeroLevelUpTrainMessage& training) {
    auto* hero = findHero(training.heroId);
    if (!hero) return;
    // The current result waits here until onCleanTrain, a new record or the hero's departure
    // removes it. The totals go into the record at once.
    heroTrainPropMap[training.heroId] = HeroPropertyMap(toProperties(training.curTrainProperties));
    hero->trainProperties = toProperties(training.totalTrainProperties);
    hero->rebornFlag = 1;
    emit(g_signal_Heor_Update_Train);
}

void Profile_Hero::onFateLevelUp(const GCHeroLevelUpFateMessage& levelUp) {
    auto* hero = findHero(levelUp.heroId);
    if (!hero) return;
    // Only the first entry is used, and it must exist before it is assigned.
    if (hero->fateInfo.empty()) hero->fateInfo.emplace_back();
    hero->fateInfo[0] = levelUp.fateLevel;
    // Level 1 doesn't count as growth; from level 2 on a rebirth returns something.
    if (levelUp.fateLevel.fateLevel > 1) hero->rebornFlag = 1;
    if (currentData) emit(g_signal_Hero_Fate_Up);
}

void Profile_Hero::askDarkGoldSoulOneKey(int64_t heroUUID, int targetLevel, KDarkOneKeyCostType costs) {
    // The orange fragments travel as JSON in the last field, while the souls and red fragments
    // have fields of their own.
    const auto more = table2json(Value::Map{{"useOrange", costs.orangeFragments}});
    send(CG_HERO_DARK_GOLD_ONE_KEY_SOUL_COLLECT{heroUUID, targetLevel, costs.heroSoul, costs.redFragments, more});
}

// Questions

HeroRecord* Profile_Hero::findHero(int64_t heroUUID) const {
    // A const method can hand out a changeable record because the map stores plain list iterators.
    // The pointer stays good while other heroes come and go, since list nodes don't move, but not
    // after this hero is erased.
    const auto held = HeroDataMap.find(heroUUID);
    return held == HeroDataMap.end() ? nullptr : &*held->second;
}

int Profile_Hero::getHeroLevelByUUID(int64_t heroUUID) const {
    // The level comes from the property table, which is current even when follow was skipped.
    // findHero is asked first because the table outlives clear and may still hold the previous
    // player's heroes.
    return findHero(heroUUID) ? getPropertyTblByUUID(heroUUID)[HeroProperty::level] : 0;
}

std::string Profile_Hero::getHeroNameByUUID(int64_t heroUUID) const {
    const auto* hero = findHero(heroUUID);
    if (!hero) return "";
    return hero->leader ? l_profile->role->getName() : hero_HeroTemplateVO.getName(hero->heroTempID);
}

int Profile_Hero::getQualityByUUID(int64_t heroUUID) const {
    const auto* hero = findHero(heroUUID);
    return hero ? hero->quality : 0;
}

void Profile_Hero::setHeroQulityByUUID(int64_t heroUUID, int quality) {
    if (auto* hero = findHero(heroUUID)) hero->quality = static_cast<int8_t>(quality);
}

void Profile_Hero::setHeroRebornByUUID(int64_t heroUUID) {
    if (auto* hero = findHero(heroUUID)) hero->rebornFlag = 1;
}

const HeroRecord& Profile_Hero::getLeaderHero() const {
    // Returned when there is no leader, so callers get an empty record and never a dangling
    // reference.
    static const HeroRecord none;
    const auto* hero = findHero(leaderUUID);
    return hero ? *hero : none;
}

int Profile_Hero::getCurHaveHeroCount(int templateId) const {
    return static_cast<int>(std::ranges::count(heroList, templateId, &HeroRecord::heroTempID));
}

const HeroRecord* Profile_Hero::getHeroDataByTemplateId(int templateId) const {
    // Of several heroes with the same template in battle, the one that arrived first is returned.
    const auto found =
        std::ranges::find_if(heroList, [&](const HeroRecord& hero) { return hero.heroTempID == templateId && hero.battleState == 1; });
    return found == heroList.end() ? nullptr : &*found;
}

std::vector<HeroRecord> Profile_Hero::getCurrentList() const {
    std::vector<HeroRecord> heroes;
    // The tags start at 1 for all, so S_TAG_SHU, which is 3, becomes country 2, and 0 lets every
    // hero through.
    const int country = listTag - S_TAG_ALL;
    for (const auto& hero : heroList)
        if (country == 0 || hero_HeroTemplateVO.getCountry(hero.heroTempID) == country) heroes.push_back(hero);
    return heroes;
}

std::string Profile_Hero::getCountryPicNameById(int country) {
    return country >= 1 && country <= 4 ? "image/ui/Common/Display/country" + std::to_string(country) + ".png" : "";
}

int64_t Profile_Hero::getTrainMeta(int quality, int level, int heroType) {
    const auto& limits = hero_HeroTrainPropTemplateVO;
    // The table is narrowed by quality first; level and type are then compared row by row, and the
    // first match wins.
    for (const auto row : limits.keysWith("quality", quality))
        if (limits.getLevel(row) == level && limits.getHeroType(row) == heroType) return row;
    return 0;
}

int Profile_Hero::choiceOf(const std::unordered_map<int64_t, int>& choices, int64_t key) {
    const auto choice = choices.find(key);
    // A hero without a stored choice counts as 1, for the times as well as for the type of
    // training.
    return choice == choices.end() ? 1 : choice->second;
}
