/*
 * Keeps the client's picture of a contest that runs through a score match and then a championship.
 * The constructor registers a handler for each server message; a handler stores what came, has the
 * red dot judged again where it depends on that, and then emits a signal so that listeners read
 * the new state. Requests only send a message, and their results arrive later through those
 * handlers. Day counters, country and score are not stored here but read from other profiles on
 * demand.
 */
#include "profile/Profile_ASG.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "Contend.tables.h"
#include "base/GlobalConfig.h"
#include "base/Services.h"
#include "base/util/Records.h"
#include "brimvale/common/model/Country.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "brimvale/language/Lang.h"
#include "engine/platform/Log.h"
#include "profile/Profile.h"
#include "profile/Profile_Character.h"
#include "profile/Profile_Common.h"
#include "profile/Profile_Role.h"
#include "profile/ReachedRewards.h"

Profile_ASG::Profile_ASG() {
    // One dot stands for both halves of the contest. Its condition reads actInfo and receivedIds,
    // so the handlers that replace these call refreshWarn after the assignment.
    lights(kHomeFuncWarnType::kASG, [this] { return canShowScoreWarn() || canShowChampionWarn(); });
    on(GC_CONTEND_ACT_INFO, [this](auto& info) {
        actInfo = info;
        refreshWarn(kHomeFuncWarnType::kASG);
        emit(g_signal_updateActInfo);
    });
    on(GC_PROPERTY_CHANGED_NUMBER, [](auto& change) {
        // Without this check, front() on an empty list would be undefined behaviour.
        if (change.properties.empty()) return;
        const auto& first = change.properties.front();
        if (first.key == Profile_Role::CONTEND_COUNTRY && first.value != 0) emit(g_signal_onChosenCountry);
    });

    on(GC_CONTEND_SCORE_MATCH_OPPONENT_INFO, [this](auto& info) { hear(info); });
    on(GC_CONTEND_SCORE_MATCH_TOP_RANK_LIST, [this](auto& ranks) {
        scoreMatchRankList = ranks.challengeListOfCountry;
        emit(g_signal_scoreMatchRankList);
    });
    on(GC_CONTEND_SCORE_MATCH_COUNTRY_TOP_ONE, [this](auto& best) {
        top1s = best.topOne;
        // The sort is stable, so entries of the same country keep the order in which they came.
        std::ranges::stable_sort(top1s, {}, &ContendRankPlayer::country);
        emit(g_signal_scoreMatchTop1s);
    });
    on(GC_CONTEND_RECEIVED_WIN_COUNT_BONUS_IDS, [this](auto& prizes) {
        receivedIds = prizes.receivedIds;
        refreshWarn(kHomeFuncWarnType::kASG);
        emit(g_signal_onDrawPrize);
    });

    on(GC_CONTEND_ENTER_CHIMPIONSHIP_INFO, [this](auto& info) { hear(info); });
    on(GC_CONTEND_CHAMPIONSHIP_TOP_RANK_LIST, [this](auto& ranks) {
        championRankList = ranks.challengeList;
        // Only newestRank moves here; selfRank stays the rank that belongs to challengeList. A
        // player who isn't in this ranking keeps the newestRank he had.
        if (const auto* own = getChampionRankPlayer(l_profile->role->getRoleUUID())) newestRank = own->rank;
        emit(g_signal_championRankList);
    });
    on(GC_CONTEND_INTATION_LETTER, [this](auto& message) {
        *invitation = message.letter;
        emit(g_signal_invited);
    });
}

bool Profile_ASG::isFuncOpen() const { return l_profile->common->isGameFuncOpen(kGameFuncType::kCountryContest); }
bool Profile_ASG::isBigFuncOpen() const { return l_profile->common->checkSysFuncIsOpen(kSysFuncTypeSwitch::ASG); }

// The player

int Profile_ASG::getCountry() const { return l_profile->role->getASGCountry(); }
int Profile_ASG::getScore() const { return l_profile->role->getASGScore(); }
int Profile_ASG::getMedal() const { return l_profile->role->getASGMedal(); }
int Profile_ASG::getScoreMatchRank() const { return l_profile->role->getASGScoreMatchRank(); }
std::string Profile_ASG::getMyServerName() const { return l_global->server.name; }

std::string Profile_ASG::getCountryName() const {
    const int country = getCountry();
    // Countries are numbered 1 to 4; anything else, such as 0 before the choice, gets the fallback
    // text.
    const bool isChosen = country >= 1 && country <= 4;
    return isChosen ? countryName(country) : l_lang->getText("ChatBlackCellLogic0");
}

int Profile_ASG::most(int counter) { return l_profile->character->getDailyDataInfoByType(counter).maxCount; }
// Here curCount is what remains, and used() derives the rest: with maxCount 5 and curCount 2, 2
// are left and 3 are used. The win counter is the exception, as its curCount grows.
int Profile_ASG::left(int counter) { return l_profile->character->getDailyDataInfoByType(counter).curCount; }

// Score match

void Profile_ASG::hear(const GCContendScoreMatchOpponentInfoMessage& info) {
    // Must run before opponents is overwritten, since it compares the old list with the new one by
    // charId and position. The first message yields false because there is nothing to compare
    // with; after 7, 8, 9 a list 7, 9, 8 yields true.
    refresh =
        std::exchange(areOpponentsKnown, true) && !std::ranges::equal(opponents, info.opponets, {}, &Opponent::charId, &Opponent::charId);
    opponents = info.opponets;
    emit(g_signal_updateScoreMatchOpponents);
}

// Grows slower than the power: 10000 gives 44, 20000 gives 53 (44 * 1.212, cut off). Negative
// power is raised to 0 first, as pow would return NaN for it with this fractional exponent.
int Profile_ASG::getWinScore(double power) { return static_cast<int>(std::pow(std::max(power, 0.) / 10000, 5. / 18) * 44); }

const ContendRankPlayer* Profile_ASG::getScoreMatchRankPlayer(int64_t charId, int country) const {
    // Two lookups, first the country's ranking, then the player in it; null if either is absent.
    const auto* ranks = findBy(scoreMatchRankList, &CountryRanks::countryInex, country);
    return ranks ? findBy(ranks->challengeList, &ContendRankPlayer::charId, charId) : nullptr;
}

const ContendRankPlayer* Profile_ASG::getTopDataByCountry(int country) const { return findBy(top1s, &ContendRankPlayer::country, country); }

bool Profile_ASG::havePrizeCanDraw() const {
    const auto& prizes = contend_ContendScoreMatchWinCountBonusTemplateVO;
    return ReachedRewards::isOneReady(prizes, receivedIds, getScoreMatchWinTime(), [&](int64_t id) { return prizes.getWinCount(id); });
}

bool Profile_ASG::haveGottenPrize(int id) const { return contains(receivedIds, id); }

// Championship

void Profile_ASG::requestOpenChampionMatch(std::function<void()> callback) {
    // One callback is held at a time: a second request before the reply replaces it, and a request
    // without one clears it.
    championCallback = std::move(callback);
    send(CG_CONTEND_ENTER_CHIMPIONSHIP{});
}

void Profile_ASG::hear(const GCContendEnterChimpionshipInfoMessage& info) {
    challengeList = info.challengeList;
    newestRank = selfRank = info.selfRank;
    // The member is emptied before the call, so the callback runs once and may itself request
    // again without losing its new callback. List and ranks are already stored when it runs.
    if (const auto callback = std::exchange(championCallback, nullptr)) guarded(callback);
    emit(g_signal_updateChampionMatchInfo);
}

const Profile_ASG::Champion* Profile_ASG::getChampionMatchPlayerByRank(int rank) const {
    return findBy(challengeList, &Champion::rank, rank);
}

const ContendRankPlayer* Profile_ASG::getChampionRankPlayer(int64_t charId) const {
    return findBy(championRankList, &ContendRankPlayer::charId, charId);
}

bool Profile_ASG::isInvited() const {
    // getPhase() is actInfo.phase + 1, so this accepts phases 3 and 4, which the server sends as 2
    // and 3. The invitation thus counts already between score match and championship.
    return *invitation && actInfo.haveChampionship && getPhase() > SCORE_MATCH && getPhase() <= CHAMPIONSHIP;
}

std::string Profile_ASG::getInvitePlace() const {
    // The optional must be tested before it is dereferenced below; no invitation gives an empty
    // place.
    if (!*invitation) return "";
    return l_lang->getText((*invitation)->invationFromType == 1 ? "Profile_ASG5" : "Enum4");
}

// Red dots

bool Profile_ASG::canShowScoreWarn() const {
    // The phase limits only the attack part. A prize that can be drawn lights the dot in any
    // phase.
    return (getPhase() == SCORE_MATCH && isFuncOpen() && getScoreMatchAttackRemainCount() > 0) || havePrizeCanDraw();
}

bool Profile_ASG::canShowChampionWarn() const {
    // Narrower than isInvited(), which is also true in phase 3, when there is nothing to attack
    // yet.
    return getPhase() == CHAMPIONSHIP && isInvited() && isFuncOpen() && getChampionMatchAttackRemainCount() > 0;
}

bool Profile_ASG::canShowPrizeWarn() const { return isFuncOpen() && havePrizeCanDraw(); }

bool Profile_ASG::canShowFastPath() const {
    const bool isRunning = getPhase() >= SCORE_MATCH && getPhase() <= CHAMPIONSHIP;
    // A drawable prize can stand in for a running phase, but not for the remaining attacks or the
    // two switches.
    return (isRunning || havePrizeCanDraw()) && getScoreMatchAttackRemainCount() > 0 && isFuncOpen() && isBigFuncOpen();
}
