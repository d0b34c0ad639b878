#include "profile/Profile_Invasion.h"

#include <algorithm>

#include "Invasion.tables.h"
#include "base/Json.h"
#include "base/Services.h"
#include "base/util/Records.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "profile/Profile.h"
#include "profile/Profile_Character.h"
#include "profile/Profile_Common.h"
#include "profile/Profile_Role.h"
#include "profile/ReachedRewards.h"

Profile_Invasion::Profile_Invasion() {
    lights(kHomeFuncWarnType::kInvasion, [this] { return warFunc(); });
    on(GC_INVASION_GET_POSITION, [this](auto& record) {
        positions = record;
        isOpen = json2tableOrNull(record.extraInfo)["status"].toText() != "close";
        holdsPosition =
            findBy(record.positionMsgBean, &GCInvasionGetPositionMessage::PositionMsgBean::charId, l_profile->role->getRoleUUID());
        emit(g_signal_yizu_data_back);
    });
    on(GC_INVASION_BATTLE_LOG, [this](auto& record) {
        log = record;
        emit(g_signal_yizu_record_back);
    });
    on(GC_INVASION_RANK_INFO, [this](auto& record) {
        ranking = record;
        emit(g_signal_yizu_rankData_back);
    });
    on(GC_INVASION_DETAIL, [this](auto& record) {
        detail = record;
        refreshWarn(kHomeFuncWarnType::kBattle);
    });
}

bool Profile_Invasion::isYizuFuncOpen() {
    const auto& common = *l_profile->common;
    return common.checkSysFuncIsOpen(kSysFuncTypeSwitch::Invasion) && common.isGameFuncOpen(kGameFuncType::kInvasion);
}

int Profile_Invasion::getInvasionBuyPrices(int count) {
    return Profile_Character::getBuyNextCountCost(DailyCounter::INVASION_BUY_TIMES, l_profile->character->getInvasionHadBuyTimes(), count);
}

void Profile_Invasion::setCDtime(int seconds) { restEnd = Profile_Role::getClientTimeStamp() + seconds; }

int Profile_Invasion::getCDtime() const { return static_cast<int>(std::max<int64_t>(restEnd - Profile_Role::getClientTimeStamp(), 0)); }

bool Profile_Invasion::bonusDot() const {
    const auto& tasks = invasion_InvasionTaskTemplateVO;
    return ReachedRewards::isOneReady(tasks, detail.dailyIds, detail.gainBonusCounts,
                                      [&](int64_t task) { return tasks.getAttackNum(task); });
}

bool Profile_Invasion::warFunc() const { return isYizuFuncOpen() && (getAtkTimes() > 0 || bonusDot()); }
