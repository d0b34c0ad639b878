/*
 * Keeps the client's copy of a boss war and answers questions about it. The constructor subscribes
 * to the server's messages: its handlers store what comes in, then emit a signal or refresh a red
 * dot, while the rankings are passed on without being kept. Rewards are read from the template
 * tables and joined with that stored state on each call. The red dot tests read the same state,
 * and hasCharges() may also send a request, whose answer arrives later through the handler for the
 * charges.
 */
#include "profile/Profile_Tiger.h"

#include <algorithm>
#include <tuple>

#include "Worldboss.tables.h"
#include "base/Json.h"
#include "base/Services.h"
#include "base/util/Records.h"
#include "brimvale/enum/kActStateType.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "profile/FuncHints.h"
#include "profile/Profile.h"
#include "profile/Profile_Activity.h"
#include "profile/Profile_Common.h"
#include "profile/Profile_Role.h"

Profile_Tiger::Profile_Tiger() {
    using enum kHomeFuncWarnType;
    lights(kAlliance, [this] { return hasCharges() || isCanGetTigerWarBonus(); });  // the newer mode has no house in the guild
    lights(kTigerPass, [this] { return isCanBattle(); });
    // The boss
    on(GC_HULAO_BOSS_INFO, [this](auto& info) {
        // The cast assigns the message part alone, so heroName and heroQuality from the last hit
        // survive a new boss info.
        static_cast<GCHulaoBossInfoMessage&>(boosInfo) = info;
        emit(g_signal_HuLaoBossInfo, boosInfo);
    });
    on(GC_HULAO_BOSS_HP_UPDATE, [this](auto& hit) {
        boosInfo.curHp = hit.hp;
        boosInfo.heroName = hit.name;
        boosInfo.heroQuality = hit.quality;
        emit(g_signal_hulaoBossHpUpdate);
    });
    on(GC_HULAO_ACTIVITY_REMAIN_TIMES, [this](auto& time) {
        nRemainTimes = time.actStateRemainSeconds;
        emit(g_signal_remainTimes);
    });
    on(GC_HULAO_CHARGE_TIME_RECOVER_INFO, [this](auto& info) {
        ChargeTimeRecoverInfo = info;
        emit(g_signal_chargeTimeRecoverInfo);
        CommonUtil::refreshHomeFuncWarn(kTigerPass, info.curChargeTimes > 0 || newHuLaoRedDot());
    });
    on(GC_INSPIRING_INFO, [this](auto& info) {
        tInspiringInfoList = info.inspiringInfo;
        emit(g_signal_inspiringInfoUpdate);
    });

    // Ranks and rewards
    on(GC_HULAO_RANKING, [](auto& ranks) { emit(g_signal_hulaoRank, ranks); });
    on(GC_HULAO_WUSHUANG_BONUS_STATE, [this](auto& state) {
        // Replaces the whole list of this kind, so hearing the message twice leaves no duplicates.
        // The update handler below appends single ids to it.
        tHaveReceiveGiftList[state.achieveentBonusType] = state.receivedIds;
        if (const Value kills = json2tableOrNull(state.extraInfo)["killCount"]; !kills.isNull())
            killCount = static_cast<int>(kills.toInt());  // without it they stay: nobody's kills are undone
        emit(g_signal_hulaoBonusState);
    });
    on(GC_HULAO_WUSHUANG_BONUS_STATE_UPDATE, [this](auto& state) {
        tHaveReceiveGiftList[state.achieveentBonusType].push_back(state.receivedId);
        emit(g_signal_hulaoBonusState);
    });
    on(GC_HULAO_RED_SPOT_MSG, [this](auto& spots) {
        redSpots = spots.redSpots;
        refreshWarn(kBattle);
    });

    // Who has hit the boss
    on(GC_HULAO_BIG_WAR_REPORT_PANEL, [this](auto& report) {
        tBattleLog = report.hulaoBattleProgress;
        emit(g_signal_hulaoBattleLog, tBattleLog);
    });
    on(GC_BATTLE_REPORT_UPDATE, [this](auto& report) {
        constexpr size_t longest = 50;
        // The new entries go in before the cut, so the oldest are the ones that fall out: with 48
        // held and 5 new there are 53, and the first 3 are erased. The panel message above
        // replaces the log without this limit.
        tBattleLog.insert(tBattleLog.end(), report.hulaoBattleProgress.begin(), report.hulaoBattleProgress.end());
        if (tBattleLog.size() > longest) tBattleLog.erase(tBattleLog.begin(), tBattleLog.end() - longest);
        emit(g_signal_hulaoBattleLog, tBattleLog);
    });

    on(GC_NEW_HULAO_INFO, [this](auto& info) {
        newMode = info;  // all of it at once, so that whoever hears a signal finds nothing old beside what is new
        for (const auto signal : {g_signal_new_hulao_switch, g_signal_new_hulao_challengeCount, g_signal_new_hulao_boughtChallengeCount,
                                  g_signal_new_hulao_nextChallengeCountRecoverTime, g_signal_new_hulao_hurtSum})
            emit(signal);
        CommonUtil::refreshHomeFuncWarn(kTigerPass, newHuLaoRedDot());
    });
}

// Rewards

std::vector<GameTable::Bonus> Profile_Tiger::getGiftInfo(int rankType, int rank) {
    const auto& ranks = worldboss_HuLaoBigWarRankTemplateVO;
    // Both ends of a range belong to it, so a row for ranks 2 to 5 matches 2 and 5. The first row
    // that fits wins, and a rank outside all rows gets an empty list.
    for (const auto key : ranks.keysWith("rankType", rankType))
        if (ranks.getRankRangeLow(key) <= rank && rank <= ranks.getRankRangeHight(key)) return ranks.getBonusInfo(key);
    return {};
}

const std::vector<int>& Profile_Tiger::getHuLaoBonusState(int kind) const { return valueOf(tHaveReceiveGiftList, kind); }

std::vector<Profile_Tiger::Achievement> Profile_Tiger::getHuLaoBonusLocalTemplateInfo(int kind) const {
    const auto& achievements = worldboss_HuLaoBigWarAchievementTemplateVO;
    // One number serves every row of the list. Any kind other than 1 is measured by kills.
    const int reached = kind == 1 ? l_profile->role->getHuLaoPropertyInfo().nWushuangValue : killCount;
    std::vector<Achievement> list;
    for (const auto key : achievements.keysWith("achievementType", kind)) {
        const int id = static_cast<int>(key), needed = static_cast<int>(achievements.getReachValue(key));
        const auto bonuses = achievements.getBonus(key);
        // The values fill Achievement by position, so they must follow the order of its fields.
        // isCanGet says just that the threshold is reached and stays true after the reward was
        // taken, so look at isGet too. Of several bonuses the first is kept.
        list.push_back({id, needed, reached, needed <= reached, std::ranges::count(getHuLaoBonusState(kind), id) > 0,
                        bonuses.empty() ? GameTable::Bonus() : bonuses.front()});
    }
    // False sorts before true, so the key puts open rewards first, then those out of reach, then
    // those received. The first two groups rise by threshold and the last one falls: with 100
    // reached, 20 and 50 received, and 80 and 200 not, the order is 80, 200, 50, 20.
    std::ranges::sort(list, {}, [](const Achievement& achievement) {
        const auto& [id, needed, has, isCanGet, isGet, bonus] = achievement;
        return std::tuple(isGet, !isGet && !isCanGet, isGet ? -needed : needed);
    });
    return list;
}

// Red dots

static bool isFuncOpen() { return l_profile->common->isGameFuncOpen(kGameFuncType::kHuLaoBigWar); }

bool Profile_Tiger::isShowNewHuLaoEnter() { return l_profile->common->checkSysFuncIsOpen(kSysFuncTypeSwitch::NEWHULAO); }
bool Profile_Tiger::newHuLaoRedDot() const { return isShowNewHuLaoEnter() && newMode.open && newMode.challengeCount > 0; }

static bool isRunning() { return isFuncOpen() && l_profile->activity->getHuLaoActState() == kActStateType::OPEN; }

bool Profile_Tiger::hasCharges() const {
    // Tested first, so that no request goes out while the war is closed.
    if (!isRunning()) return false;
    // exchange() hands back the old flag and sets it, so the first call without data sends and
    // later ones don't. That call still returns false. Nothing here clears the flag, even if no
    // answer comes.
    if (!ChargeTimeRecoverInfo && !std::exchange(hasAsked, true)) send(CG_OPEN_HULAO_BIGWAR_PANEL_MSG{});
    return ChargeTimeRecoverInfo && ChargeTimeRecoverInfo->curChargeTimes > 0;
}
// hasCharges() stands first and so sends the request if need be. Charges of the newer mode count
// here only while the war runs and after the older mode's charge info has come.
bool Profile_Tiger::isCanBattle() const { return hasCharges() || (isRunning() && ChargeTimeRecoverInfo && newHuLaoRedDot()); }

bool Profile_Tiger::getTigerBonusRedStatus(int place) const {
    // Places count from 1 and the vector from 0: place 2 reads redSpots[1]. Place 0 or one past
    // the end is false, as is everything before the first message.
    return place >= 1 && place <= static_cast<int>(redSpots.size()) && redSpots[place - 1] == 1;
}

bool Profile_Tiger::isCanGetTigerWarBonus() const { return isFuncOpen() && (getTigerBonusRedStatus(1) || getTigerBonusRedStatus(2)); }
