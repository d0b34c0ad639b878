// The quest of all countries, and the orders of their kings

#include <algorithm>

#include "base/Json.h"
#include "base/Services.h"
#include "base/util/TimeUtil.h"
#include "brimvale/enum/kConstantsNumberType.h"
#include "brimvale/enum/kConstantsStringType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "profile/Profile.h"
#include "profile/Profile_Common.h"
#include "profile/Profile_Cwar.h"

enum Status { running = 1, done };                        // of the quest
enum { won = 1, lost };                                   // of a country in a round
static constexpr int barbarianRound = 4, arrowRound = 6;  // those with the reward

void Profile_Cwar::hearQuests() {
    on(GC_WORLD_QUEST_STATUS, [this](auto& status) {
        questState = status;
        emit(g_signal_questState);
    });
    on(GC_WORLD_QUEST_DETAIL, [this](auto& detail) {
        questDetail = detail;
        emit(g_signal_questDetail);
        questDetailCallback();
    });
    on(GC_KINGSORDER_LIST, [this](auto& list) {
        kingOrerList = list.kingsorders;
        emit(g_signal_refreshKingOrders);
    });
    on(GC_MINE_STATUS, [this](auto& status) {
        mineStatus = status;
        emit(g_signal_mineState);
    });
}

bool Profile_Cwar::isCWarQuestBigFuncOpen() { return l_profile->common->checkSysFuncIsOpen(kSysFuncTypeSwitch::WORLD_WAR_QUEST); }
bool Profile_Cwar::isWorldQuestOpen() const { return questState.questStatus == running || questState.questStatus == done; }
bool Profile_Cwar::isWorldQuestNotFinish() const { return questState.questStatus == running; }

void Profile_Cwar::requireWorldQuestDetail(OnAnswer<> callback) {
    questDetailCallback = std::move(callback);
    send(CG_WORLD_QUEST_DETAIL{});
}

// Rounds

static int param(const std::vector<int>& params, int place) { return place >= 1 && place <= std::ssize(params) ? params[place - 1] : 0; }

static int targetParam(const GCWorldQuestDetailMessage::Rounds* round, int country, int place) {
    const bool isThere = round && country >= 1 && country <= std::ssize(round->targets);
    return isThere ? param(round->targets[country - 1].targetParams, place) : 0;
}

const Profile_Cwar::Round* Profile_Cwar::roundAt(int place) const {
    return place >= 1 && place <= std::ssize(questDetail.rounds) ? &questDetail.rounds[place - 1] : nullptr;
}

Profile_Cwar::RoundNow Profile_Cwar::getRound() const {
    const auto now = TimeUtil::getNowTimeStamp();
    int place = 0;
    for (const auto& round : questDetail.rounds) {
        ++place;
        if (round.roundFinishTime > now) return {place, questDetail.maxRound, round.roundFinishTime};
    }
    return {0, questDetail.maxRound, 0};
}

const Profile_Cwar::Round* Profile_Cwar::roundNowOr(const Round* otherwise) const {
    const auto* round = roundAt(getRound().round);
    return round ? round : otherwise;
}

bool Profile_Cwar::isOver(const Round& round) const {
    const int now = getRound().round;
    return now == 0 || round.round < now;
}

int Profile_Cwar::ownStatus(const Round* round) const {
    const int country = getCountry();
    const bool isThere = round && country >= 1 && country <= std::ssize(round->targets);
    return isThere ? round->targets[country - 1].status : 0;
}

// Rewards

bool Profile_Cwar::canGetReward() const {
    const auto isOneReady = [this](auto hasEarned) {
        return std::ranges::any_of(questDetail.rounds,
                                   [&](const Round& round) { return isRewardLeft(&round) && isOver(round) && hasEarned(round); });
    };
    const bool isAllOver = getRound().round == 0;
    switch (questDetail.questType) {
        case cities: return isOneReady([this](auto& round) { return ownStatus(&round) != lost; });
        case barbarians: return isCwarFinished() ? isRewardLeft(lastRound()) : isAllOver && isRewardLeft(roundAt(barbarianRound));
        case arrows: return isAllOver && isRewardLeft(roundAt(arrowRound));
        case mine: return isOneReady([this](auto& round) { return param(round.roundParams, 3) == getCountry(); });
    }
    return false;
}

std::optional<Profile_Cwar::Reward> Profile_Cwar::getFirstCanGetReward() const {
    const int now = getRound().round;
    const auto findFirst = [&](auto concernsPlayer) -> std::optional<Reward> {
        for (const auto& round : questDetail.rounds)
            if (isRewardLeft(&round) && concernsPlayer(round)) return Reward{round.round, now, ownStatus(&round) == won};
        return {};
    };
    switch (questDetail.questType) {
        case cities: return findFirst([](auto&) { return true; });
        case barbarians: {
            int last = static_cast<int>(questDetail.rounds.size());
            while (last > 0 && !isRewardLeft(roundAt(last))) --last;
            return Reward{last, now, ownStatus(roundAt(barbarianRound)) == won};
        }
        case arrows: return Reward{arrowRound, now, ownStatus(roundAt(arrowRound - 1)) == won};
        case mine: return findFirst([this](auto& round) { return param(round.roundParams, 3) == getCountry(); });
    }
    return {};
}

// What each kind of quest counts

int Profile_Cwar::getTarget(int round, int country) const {
    const auto* found = roundAt(round);
    return targetParam(found ? found : lastRound(), country, 1);
}

std::array<int, 3> Profile_Cwar::getMission1CityCount() const {
    const auto* round = roundNowOr(questDetail.questType == cities ? lastRound() : roundAt(barbarianRound));
    return {targetParam(round, 1, 2), targetParam(round, 2, 2), targetParam(round, 3, 2)};
}

Profile_Cwar::BarbarianCity Profile_Cwar::getBarbarianCityInfo(int place) const {
    if (place < 1 || place > 3) return {};
    const auto* round = roundNowOr(isCwarFinished() ? lastRound() : roundAt(barbarianRound));
    const auto read = [&](int number) { return targetParam(round, getCountry(), 4 * (place - 1) + number); };
    return {read(1), read(2), read(3), read(4)};
}

std::pair<int, int> Profile_Cwar::getArrowNowAndTarget() const {
    const auto* round = roundNowOr(roundAt(arrowRound));
    return {targetParam(round, getCountry(), 2), targetParam(round, getCountry(), 1)};
}

int Profile_Cwar::getArrowCD() const { return json2tableOrNull(questDetail.extraInfo)["boatcd"].toInt(); }

int Profile_Cwar::getMineCityId() { return l_profile->common->numberConstantValue(kConstantsNumberType::WORLD_WAR_MINE); }

std::pair<int, int> Profile_Cwar::getMineNowAndTarget(int country) const {
    const auto* round = roundNowOr(nullptr);
    const auto count = [&](int each) { return targetParam(round, each, 1); };
    return {count(country), country >= 1 && country <= 3 ? std::max({count(1), count(2), count(3)}) : 0};
}

int Profile_Cwar::mineParam(int place) const {
    const auto* round = roundNowOr(nullptr);
    return round ? param(round->roundParams, place) : 0;
}

// The king's orders

std::vector<Profile_Cwar::Order> Profile_Cwar::getKingOrders() const {
    auto orders = kingOrerList;
    std::erase_if(orders, [now = TimeUtil::getNowTimeStamp()](auto& order) { return order.stopTime <= now; });
    return orders;
}

bool Profile_Cwar::cityHasBeenTarget(int cityId) const { return std::ranges::count(getKingOrders(), cityId, &Order::targetCity) > 0; }

std::string Profile_Cwar::getAcceptKingOrderBonus() { return l_profile->common->strConstantValue(kConstantsStringType::KING_ORDER_BONUS); }
