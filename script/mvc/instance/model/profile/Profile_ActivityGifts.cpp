// What Profile_Activity knows of gifts for each day, for top-ups and for buyers of the fund.
#include <algorithm>
#include <cmath>

#include "Activity.tables.h"
#include "base/Services.h"
#include "base/util/TimeUtil.h"
#include "brimvale/enum/kActGainStateType.h"
#include "brimvale/enum/kActStateType.h"
#include "brimvale/enum/kActType.h"
#include "brimvale/enum/kGameRedNotic.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "network/Session.h"
#include "profile/Profile.h"
#include "profile/Profile_Activity.h"
#include "profile/Profile_Character.h"
#include "profile/Profile_Common.h"
#include "profile/Profile_Role.h"

void Profile_Activity::hearOfGifts() {
    on(GC_DAILY_REGIEST_INFO, [this](auto& news) {
        // Other flags leave the stored check-ins alone. Each kind overwrites only its own, so a
        // message that brings one keeps the other.
        if (news.updateFlag == 0 || news.updateFlag == 1)
            for (const auto& checkIn : news.regiestInfos) {
                if (checkIn.regiestType == 0) normalCheckIn = checkIn;
                if (checkIn.regiestType == 1) paidCheckIn = checkIn;
            }
        refreshWarn(kHomeFuncWarnType::kSignIn);
    });

    on(GC_MAMMON_INFO, [this](auto& bowl) {
        mammonInfo = bowl;
        const auto& prayers = l_profile->character->getDailyDataInfoByType(DailyCounter::MAMMON_COUNT);
        // The update holds references, one of them to the member stored just above and not to the
        // message. A listener that wants the values later has to copy them.
        emit(g_signal_UpdateMammonInfo, MammonUpdate{mammonInfo, prayers});
        refreshWarn(kHomeFuncWarnType::kActivity);
    });

    on(GC_FOUNDATION_GET_BONUS_LIST, [this](auto& list) { tFundGetBonusList = list.bonusIds; });
    on(GC_FOUNDATION_SERVER_COUNT, [this](auto& buyers) {
        nFundBuyNum = buyers.count;
        emit(g_signal_GetFundServerCount, buyers.count);
        refreshWarn(kHomeFuncWarnType::kActivity);
    });
    on(GC_FOUNDATION_GET_BONUS, [this](auto& bonus) {
        // Added before the signal and the refresh, so that hasGetBonus already counts it as taken
        // when they are handled.
        tFundGetBonusList.push_back(bonus.bonusId);
        emit(g_signal_GetFundBonusSucc, bonus.bonusId);
        refreshWarn(kHomeFuncWarnType::kActivity);
    });

    on(GC_FIRST_CHARGE_BONUS_STATE, [this](auto& state) {
        firstChargeState = state;
        refreshWarn(kHomeFuncWarnType::kFirstCharge);
        if (session.isServerDataSyncDone()) emit(g_signale_InitTopBtns);
    });
    on(GC_FIRST_CHARGE_IDS, [this](auto& charges) { cellFirstCharge = charges; });
}

// The daily check-in

int Profile_Activity::getChkinState(int day, int kind) const {
    const auto& checkIn = kind == 0 ? normalCheckIn : paidCheckIn;
    if (!checkIn) return 0;
    // Widened before adding, so the largest int doesn't overflow. With regiestDay 4, today is 5:
    // day 5 gets the server's state, day 4 gets 2, and day 6 gets 0 in the normal check-in and 3
    // in the paid one.
    const int64_t today = int64_t{checkIn->regiestDay} + 1;  // the server counts from 0
    if (day == today) return checkIn->regiestState;
    if (day < today) return 2;
    return kind == 0 ? 0 : 3;
}

// The two kinds use different values: the dot is lit by state 1 here and by state 0 in the paid
// one. Before any news has come, both are off.
bool Profile_Activity::getNormalChkinWarn() const { return normalCheckIn && normalCheckIn->regiestState == 1; }
bool Profile_Activity::getSuperChkinWarn() const { return paidCheckIn && paidCheckIn->regiestState == 0; }
bool Profile_Activity::getNewSuperChkinWarn() { return !l_profile->role->isOpenNewHaoHua; }
bool Profile_Activity::getYShopState() { return !l_profile->role->isOpendYSopInside; }

// The treasure bowl

bool Profile_Activity::isBowlFull() const { return mammonInfo.curCount >= 6; }

bool Profile_Activity::isShowJuBaoPenWarn() const {
    const auto nextPrayer = l_profile->role->getCdInfoByType(Profile_Role::MAMMON);
    // Without a time for the next prayer the answer is no, even for a full bowl. With one, a full
    // bowl lights regardless of prayers; below 6, the time must have come and today's count must
    // be under its maximum.
    if (!nextPrayer) return false;
    if (isBowlFull()) return true;
    const auto& prayers = l_profile->character->getDailyDataInfoByType(DailyCounter::MAMMON_COUNT);
    return *nextPrayer <= Profile_Role::getClientTimeStamp() && prayers.curCount < prayers.maxCount;
}

// The fund

bool Profile_Activity::hasGetBonus(int64_t bonusId) const {
    return std::ranges::find(tFundGetBonusList, bonusId) != tFundGetBonusList.end();
}

bool Profile_Activity::canGainFundBonus(int type, int reached) const {
    const auto& fund = activity_FoundationActivityTemplateVO;
    // Equality is enough: a condition of 30 is met at 30. The callers choose what is compared, the
    // player's level for type 0 and the number of buyers for type 1, and only type 0 needs a
    // purchase.
    return std::ranges::any_of(fund.keysWith("type", type),
                               [&](int64_t bonus) { return fund.getCondition(bonus) <= reached && !hasGetBonus(bonus); });
}

bool Profile_Activity::isShowSingleFoundationWarn() const {
    return l_profile->role->haveFundBought() && canGainFundBonus(0, l_profile->role->getLevel());
}

bool Profile_Activity::isShowQuanMinFoundationWarn() const { return canGainFundBonus(1, nFundBuyNum); }

// Red dots of more tabs

static bool canGain(const ActivityTargetState& target) { return target.curState == kActGainStateType::FINISH; }

bool Profile_Activity::isShowDinnerWarn() const {
    const auto* feast = getFirstActivity(kActType::FOOD_SUPPLY);
    return feast && feast->actState < kActStateType::STAY && !feast->targetList.empty() && canGain(feast->targetList.front());
}

bool Profile_Activity::isShowLuxuryDinnerWarn() {
    return l_profile->common->checkSysFuncIsOpen(kSysFuncTypeSwitch::LUXURY_DINNER) &&
           l_profile->common->isShowWarn(kGameRedNotic::LUXURY_DINNER);
}

bool Profile_Activity::isShowOpenServerRaceWarn() const {
    return !isRaceSeen && getActivityMsgInfoByType(kActType::OPEN_SERVER_RACE) &&
           l_profile->common->checkSysFuncIsOpen(kSysFuncTypeSwitch::OPEN_SERVER_RACE);
}

int Profile_Activity::getRebateDay() const {
    const auto* rebate = getActivityMsgInfoByType(kActType::TIANTIAN_FANLI);
    if (!rebate || rebate->activityTempList.empty()) return 0;
    constexpr double aDay = 86400;
    // Rounds up, so the first day runs from just after the start to 86400 seconds, and 86401 gives
    // 2. Dividing by a double keeps the fraction that this needs. At the start itself the result
    // is 0, and before it 0 or less.
    return static_cast<int>(std::ceil((TimeUtil::getNowTimeStamp() - rebate->activityTempList.front().startTime) / aDay));
}

// A day that is over can't be made up for. Its targets are known by their place in the order of their ids.
bool Profile_Activity::isShowTianTianFanliRedWarn() const {
    const auto* rebate = getFirstActivity(kActType::TIANTIAN_FANLI);
    if (!rebate || !l_profile->common->checkSysFuncIsOpen(kSysFuncTypeSwitch::TIANTIAN_GM_FANLI)) return false;
    constexpr int days = 7;
    // A copy, because sorting and erasing must leave the stored list as it is.
    auto targets = rebate->targetList;
    std::ranges::sort(targets, {}, &ActivityTargetState::targetId);
    // On day 3 the first 2 targets go and the rest are tested. The lower limit makes day 0 erase
    // nothing, and the upper one keeps the range within the list. With 7 targets, none is left
    // from day 8 on.
    targets.erase(targets.begin(),
                  targets.begin() + std::clamp<ptrdiff_t>(getRebateDay() - 1, 0, std::min<ptrdiff_t>(days, std::ssize(targets))));
    return std::ranges::any_of(targets, canGain);
}
