#include "profile/Profile_Cwar.h"

#include <algorithm>

#include "CwarKingRank.ui.h"
#include "base/Services.h"
#include "base/util/Records.h"
#include "brimvale/enum/kChatScope.h"
#include "brimvale/enum/kConstantsNumberType.h"
#include "mvc/instance/command/Command.h"
#include "mvc/instance/command/Turns.h"
#include "network/login.h"
#include "network/player.h"
#include "profile/Profile.h"
#include "profile/Profile_Common.h"
#include "profile/Profile_Role.h"

Profile_Cwar::Profile_Cwar() {
    // Entering
    on(GC_CHOOSE_COUNTRY, [this](auto& choice) {
        if (isTooLate()) return;
        countries = choice.countries;
        cwarEndData.reset();
        open("CwarChoose");
    });
    on(GC_CHOOSE_COUNTRY_SUCC, [this] {
        emit(g_signal_onDestroyChoose);
        emit(g_signal_ClearCountryScope);
        clear();
    });
    on(GC_WORLD_INFO_LIST, [this](auto& list) { hear(list); });
    on(GC_LOGIN_NOTIC_FINISHED, [this] { reconnected(); });

    // The war
    on(GC_WORLD_ACT_COUNTDOWN, [this](auto& countdown) {
        cwarEndData = countdown;
        emit(g_signal_updateEndTime);
    });
    on(GC_WORLD_COUNTRY_INFO, [this](auto& update) {
        if (auto* country = findBy(worldInfoList.countries, &WorldCountry::country, update.country.country))
            country->dead = update.country.dead;
        emit(g_signal_updateEndTime);
    });
    on(GC_WORLD_KING_BONUS, [](auto& bonus) { inTurn([bonus] { open(CwarKingRank{bonus}); }); });
    on(GC_WORLD_POP_NOTICE_PANEL, [this](auto& panel) { noticePanelCallback(panel); });

    // Cities
    on(GC_WORLD_CITY_INFO, [this](auto& update) { hear(update.city); });
    on(GC_CITY_DETECT_LIST, [this](auto& list) {
        cityDetectInfoList = list.citys;
        std::ranges::sort(cityDetectInfoList, {}, &CityDetect::cityId);
        if (getCharacterWorldInfo()) emit(g_signal_onCwarMsgCityDetectList);
    });
    on(GC_CITY_DETECT_INFO, [this](auto& update) {
        if (auto* city = findBy(cityDetectInfoList, &CityDetect::cityId, update.citys.cityId)) city->progress = update.citys.progress;
        emit(g_signal_onFinishCityDetectFight, update.citys.cityId);
    });
    on(GC_WORLD_CITY_DETAIL, [this](auto& detail) {
        if (!cityDetailCallback(detail)) emit(g_signal_onCityDetailInfo, detail);
    });
    on(GC_VIEW_DEFENCERS, [this](auto& list) { defencersCallback(list); });

    // The player
    on(GC_CHARACTER_WORLD_INFO, [this](auto& info) {
        characterWorldInfo = info;
        emit(g_signal_updateCharacter);
    });
    on(GC_START_MOVE, [this](auto& move) {
        characterWorldInfo.cityId = move.targetCityId;
        moveCallback({true, move.startCityId, move.targetCityId});
    });
    on(GC_STOP_MOVE, [this] { moveCallback({false}); });
    on(GC_DAILY_DATA_INFO, [this](auto& counters) {
        constexpr int recovery = 23;  // comes alone; the list of all at the login has it, too, but not first
        if (!isInWorld || counters.dailyDatas.empty() || counters.dailyDatas[0].dailyDataType != recovery) return;
        characterWorldInfo.actionPoints += l_profile->common->numberConstantValue(kConstantsNumberType::WORLD_WAR_RECOVERY);
        emit(g_signal_updateCharacter);
    });
    hearQuests();
}

// The war

// The player does something else by now.
bool Profile_Cwar::isTooLate() const { return *hasLeft && !l_command->isOpen({"CwarMainView"}); }

void Profile_Cwar::hear(const GCWorldInfoListMessage& list) {
    if (!list.lastDay && isTooLate()) return;
    auto& kept = list.lastDay ? lastDayWorldInfoList : worldInfoList;
    kept = list;
    std::ranges::sort(kept.citys, {}, &WorldCity::cityId);
    emit(g_signal_updateWorldPoint, list.lastDay);
    if (list.lastDay) return;
    const bool isEntering = !std::exchange(isInWorld, true);
    if (!l_command->isOpen({"CwarMainView"})) open("CwarMainView");
    if (isEntering) emit(g_signal_ChangeScope, kChatScope::COUNTRY);
    emit(g_signal_updateEndTime);
}

// Who was in the war when he lost the connection enters it again.
void Profile_Cwar::reconnected() {
    if (!isInWorld) return;
    clear();
    isInWorld = true;
    send(CG_ENTER_WORLD{});
}

void Profile_Cwar::sendQuit() {
    isInWorld = false;
    *hasLeft = true;
    emit(g_signal_ChangeScope, kChatScope::EVERYBODY);
    send(CG_LEAVE_WORLD{});
}

bool Profile_Cwar::isCwarFinished() const { return cwarEndData && cwarEndData->finishTime <= Profile_Role::getClientTimeStamp(); }

void Profile_Cwar::getCwarDetail(OnAnswer<GCWorldPopNoticePanelMessage> callback) {
    noticePanelCallback = std::move(callback);
    send(CG_WORLD_POP_NOTICE_PANEL{});
}

// Countries and cities

const WorldCountry* Profile_Cwar::getCountryStatueByid(int country) const {
    return findBy(worldInfoList.countries, &WorldCountry::country, country);
}
const WorldCity* Profile_Cwar::getCityStatusById(int cityId) const { return findBy(worldInfoList.citys, &WorldCity::cityId, cityId); }
const CityDetect* Profile_Cwar::getCityDetectInfo(int cityId) const { return findBy(cityDetectInfoList, &CityDetect::cityId, cityId); }

void Profile_Cwar::hear(const WorldCity& update) {
    if (auto* city = findBy(worldInfoList.citys, &WorldCity::cityId, update.cityId)) *city = update;
    emit(g_signal_updateGaiKuangCountryView);
    emit(g_signal_updateCityViewAfterFight, update);
    emit(g_signal_onCityInfoViewMayNeedUpdate, update);
}

void Profile_Cwar::requireCityDetail(const CG_WORLD_CITY_DETAIL& request, OnAnswer<GCWorldCityDetailMessage> callback) {
    cityDetailCallback = std::move(callback);
    send(request);
}

void Profile_Cwar::requestDefencers(const CG_VIEW_DEFENCERS& request, OnAnswer<GCViewDefencersMessage> callback) {
    defencersCallback = std::move(callback);
    send(request);
}

// The player

int Profile_Cwar::getCountry() const {
    const auto* player = getCharacterWorldInfo();
    return player ? player->country : 0;
}

int Profile_Cwar::getCharacterNowCity() const {
    const auto* player = getCharacterWorldInfo();
    return player ? player->cityId : 0;
}

bool Profile_Cwar::isKing() const {
    const auto* country = getCountryStatueByid(getCountry());
    return country && country->king == l_profile->role->getName();
}

void Profile_Cwar::sendStartMove(const CG_START_MOVE& request, OnAnswer<MoveAnswer> callback) {
    moveCallback = std::move(callback);
    send(request);
}

void Profile_Cwar::requestDuel(const CG_WORLD_SWIPE& request) {
    CWAR_IS_IN_DUEL = true;
    send(request);
}
