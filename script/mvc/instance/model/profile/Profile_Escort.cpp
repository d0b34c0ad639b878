/*
 * Keeps the player's convoy cities, skills and friends, and passes answers from the server on to
 * whoever asked. A request stores its callback and sends a message; the handler in the constructor
 * finds that callback when the answer comes. There is one callback for each kind of request, so a
 * newer one takes the place of an older one. Cities, skills and friends stay in the state, where
 * the lists of free heroes and the red dots read them. The caravans sent last are kept in the
 * local settings instead.
 */
#include "profile/Profile_Escort.h"

#include <algorithm>

#include "Convoy.tables.h"
#include "Hero.tables.h"
#include "base/GlobalConfig.h"
#include "base/Services.h"
#include "base/util/Records.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "engine/platform/Settings.h"
#include "profile/Profile.h"
#include "profile/Profile_Character.h"
#include "profile/Profile_Common.h"
#include "profile/Profile_Hero.h"
#include "profile/Profile_Role.h"

Profile_Escort::Profile_Escort() {
    lights(kHomeFuncWarnType::kBattle, [this] { return isOpen() && isWarn(); });
    // charId 0 marks the player's own list, which is kept. Somebody else's goes straight to the
    // callback and must not overwrite cities, because the red dots and the choice of heroes depend
    // on it.
    on(GC_CONVOY_CITY_LIST, [this](auto& list) {
        if (list.charId == 0)
            cities = list.cities;
        else
            onOtherCities(list);
    });
    on(GC_CONVOY_CITY_CHANGE, [this](auto& change) {
        if (!isOpen()) return;
        // Replaces a city that is already in the list; one that isn't there is not added.
        if (auto* city = findBy(cities, &ConvoyCity::cityId, change.city.cityId)) *city = change.city;
        emit(g_signal_onConvoyCityChange);
        refreshWarn(kHomeFuncWarnType::kBattle);
    });
    on(GC_REQUEST_CONVOY_DETAIL, [this](auto& caravan) { onDetail(caravan); });
    on(GC_GAIN_ITEM_POPUP, [this](auto& gifts) { onGift(gifts); });
    on(GC_ALL_CONVOY_BONUS_PANEL, [this](auto& gifts) { onAllGifts(gifts); });
    // friends has to be set before onWarn is called, since isWarn reads it. Clearing asksForWarn
    // marks the question as answered. Both callbacks hear of the list, whichever of the two
    // requests brought it.
    on(GC_CONVOY_FRIEND_LIST, [this](auto& list) {
        friends = list.friends;
        asksForWarn = false;
        onFriends(list);
        onWarn(isWarn());
    });
    on(GC_CONVOY_SKILL_LIST, [this](auto& list) {
        skills = list;
        onSkills();
    });
    on(GC_CONVOY_SKILL_UPDATE, [this](auto& update) {
        if (auto* skill = findBy(skills.skills, &ConvoySkill::cityId, update.skill.cityId)) *skill = update.skill;
        emit(g_signal_skillUpgrade);
    });
}

bool Profile_Escort::isOpen() { return l_profile->common->isGameFuncOpen(kGameFuncType::kConvoy); }

// Requests

void Profile_Escort::getotherCityList(int64_t roleId, OnAnswer<GCConvoyCityListMessage> callback) {
    // The callback is stored before the message is sent, so it is in place whenever the answer
    // comes. The other requests keep to the same order.
    onOtherCities = std::move(callback);
    send(CG_VIEW_FRIEND_CONVOY{roleId});
}

void Profile_Escort::getEscortDetail(int cityId, int64_t roleId, OnAnswer<GCRequestConvoyDetailMessage> callback) {
    onDetail = std::move(callback);
    send(CG_REQUEST_CONVOY_DETAIL{roleId, cityId});
}

void Profile_Escort::getCityGift(OnAnswer<GCGainItemPopupMessage> callback, int cityId) {
    onGift = std::move(callback);
    send(CG_GET_CONVOY_BONUS{cityId});
}

void Profile_Escort::getAllCityGift(OnAnswer<GCAllConvoyBonusPanelMessage> callback) {
    onAllGifts = std::move(callback);
    send(CG_ALL_CONVOY_BONUS_PANEL{});
}

void Profile_Escort::getEscortFriendList(OnAnswer<GCConvoyFriendListMessage> callback) {
    onFriends = std::move(callback);
    send(CG_OPEN_CONVOY_FRIEND_LIST{});
}

void Profile_Escort::requestEsortSkillList(OnAnswer<> callback) {
    onSkills = std::move(callback);
    send(CG_CONVOY_SKILL_LIST{});
}

// Cities and heroes

int Profile_Escort::getEscortCityId(int place) {
    // Place 1 gives city 10 and place 6 gives city 4. Places outside that range, such as 0 or 7,
    // give 0.
    constexpr int ids[] = {10, 9, 8, 7, 6, 4};
    return place >= 1 && place <= std::ssize(ids) ? ids[place - 1] : 0;
}

// The status of a route that can be used. With heroId 0 it is free, otherwise a caravan is on it.
enum { openRoute = 2 };

bool Profile_Escort::haveEmptyTradeRoute() const {
    return std::ranges::any_of(cities, [](const auto& city) { return city.status == openRoute && city.heroId == 0; });
}

static bool isOnTheWay(int hero, const std::vector<ConvoyCity>& cities) {
    const auto& heroes = hero_HeroTemplateVO;
    // Templates with the same head count as the same hero, so he can't leave a second time in
    // another form. The test for 0 skips cities without a caravan, whose heroId names nobody.
    return std::ranges::any_of(cities, [&](const auto& city) {
        return city.heroId != 0 && (city.heroId == hero || heroes.getHeadId(city.heroId) == heroes.getHeadId(hero));
    });
}

std::vector<HeroRecord> Profile_Escort::getCanEscortHerosList() const {
    constexpr int lowestQuality = 2;
    std::vector<HeroRecord> list;
    for (const auto& hero : l_profile->hero->heroList)
        if (!hero.leader && hero.quality >= lowestQuality && !isOnTheWay(hero.heroTempID, cities)) list.push_back(hero);
    // The stable sort puts the highest quality first and leaves heroes of equal quality in the
    // order of heroList.
    std::ranges::stable_sort(list, std::greater(), &HeroRecord::quality);
    return list;
}

// Caravans that were sent last

static std::string keyOf(int cityId, const char* field) {
    // Server, player and city are part of the key, so accounts on one device don't share their
    // caravans. Server 3, player 12 and city 7 give vu3127heroId. Saving and loading both go
    // through here; another format would no longer find what was saved before.
    return "vu" + std::to_string(l_global->server.serverId) + std::to_string(l_profile->role->getUserId()) + std::to_string(cityId) + field;
}

void Profile_Escort::saveEscortData(const Caravan& caravan) {
    settings().setInteger(keyOf(caravan.cityId, "heroId"), caravan.heroId);
    settings().setInteger(keyOf(caravan.cityId, "teamId"), caravan.teamId);
    settings().setInteger(keyOf(caravan.cityId, "convoyTypeId"), caravan.convoyTypeId);
}

Profile_Escort::Caravan Profile_Escort::loadEscortData(int cityId) {
    const auto read = [cityId](const char* field) { return static_cast<int>(settings().integer(keyOf(cityId, field))); };
    return {cityId, read("heroId"), read("teamId"), read("convoyTypeId")};
}

// What can be won

std::vector<int64_t> Profile_Escort::getDropGiftList(int bagId) { return convoy_ConvoyDropTemplateVO.keysWith("bagId", bagId); }

std::vector<Profile_Escort::Drop> Profile_Escort::getDropGiftList1(int cityId) {
    constexpr int most = 10;
    const auto& table = convoy_ConvoyCityTemplateVO;
    std::vector<Drop> drops;
    // A type of 0 is skipped and doesn't end the search, so all ten places are looked at even if
    // one in between is empty.
    for (int i = 0; i < most; ++i)
        if (const int type = static_cast<int>(table.getDropsBonusType(cityId, i)))
            drops.push_back({type, static_cast<int>(table.getDropsBonusId(cityId, i))});
    return drops;
}

// Red dots

bool Profile_Escort::checkHasBonus() const {
    // The arrival time is compared with the client's clock, so a bonus becomes ready as time
    // passes, without a message from the server.
    const auto now = Profile_Role::getClientTimeStamp();
    return std::ranges::any_of(cities,
                               [now](const auto& city) { return city.status == openRoute && city.heroId != 0 && city.seconds <= now; });
}

bool Profile_Escort::isWarn() const {
    if (checkHasBonus()) return true;
    // A friend counts only if the list has come, the player has help left to give, and somebody in
    // it has a robCount above 0.
    return friends && l_profile->character->getHusongTime() > 0 &&
           std::ranges::any_of(*friends, [](const auto& one) { return one.robCount > 0; });
}

// If the friends are known, the answer comes at once. Otherwise the list is requested, and
// exchange makes sure that this happens just once: a second call before the answer replaces the
// callback but sends nothing.
void Profile_Escort::needShowWarn(OnAnswer<bool> callback) {
    if (!isOpen()) return;
    onWarn = std::move(callback);
    if (friends)
        onWarn(isWarn());
    else if (!std::exchange(asksForWarn, true))
        send(CG_OPEN_CONVOY_FRIEND_LIST{});
}
