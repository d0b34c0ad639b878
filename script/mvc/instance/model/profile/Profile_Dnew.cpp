#include "profile/Profile_Dnew.h"

#include <algorithm>

#include "DailyRaidNew.tables.h"
#include "base/Services.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "profile/Profile.h"
#include "profile/Profile_DailyRaid.h"
#include "profile/Profile_Role.h"

Profile_Dnew::Profile_Dnew() {
    lights(kHomeFuncWarnType::kDailyRaid, [this] { return isShowDailyRaidWarn() || Profile_DailyRaid::isShowDailyRaidWarn(); });
    on(GC_DAILY_NEW_RAID_STATE, [this](auto& state) {
        opened = state.todayOpendRaidId;
        finished = state.todayFiniedRaidId;
        emit(g_signal_dnew_update_state);
        refreshWarn(kHomeFuncWarnType::kDailyRaid);
    });
}

bool Profile_Dnew::levelNotEnough(int raid) {
    const auto& difficulties = dailyRaidNew_DailyNewRaidDetailTemplateVO;
    return std::ranges::none_of(difficulties.keysWith("raidId", raid),
                                [&](int64_t difficulty) { return difficulties.getNeedLevel(difficulty) <= l_profile->role->getLevel(); });
}

bool Profile_Dnew::isShowDailyRaidWarn() const {
    return std::ranges::any_of(opened, [this](int raid) { return !std::ranges::count(finished, raid) && !levelNotEnough(raid); });
}
