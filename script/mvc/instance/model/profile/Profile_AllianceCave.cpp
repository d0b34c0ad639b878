#include "profile/Profile_AllianceCave.h"

#include "AllianceCave.tables.h"
#include "base/Services.h"
#include "base/util/Records.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "profile/Profile.h"
#include "profile/Profile_Character.h"
#include "profile/Profile_Common.h"

static bool isOpen() {
    const auto& common = *l_profile->common;
    return common.isGameFuncOpen(kGameFuncType::kLianMengDongKu) && common.checkSysFuncIsOpen(kSysFuncTypeSwitch::ALLIANCE_CAVE);
}

Profile_AllianceCave::Profile_AllianceCave() {
    lights(kHomeFuncWarnType::kAlliance, [this] { return isOpen() && (attackTimesWarn() || dongkuSpecialWarn() || isDongKuWarn()); });
    on(GC_GUILD_CAVE_STATUS, [this](auto& news) { status = news; });
    on(GC_GUILD_CAVE_SELF_INFO, [this](auto& info) { selfInfo = info; });
    on(GC_GUILD_CAVE_PANEL, [this](auto& panel) { levels = panel.levels; });
    on(GC_GUILD_CAVE_VIEW_PRAY, [this](auto& prayers) { prayProcess[prayers.day] = prayers.process; });
}

static bool isOneLit(int redPoint, int other) {
    const auto& lit = l_profile->common->getGuildReadPoint();
    return lit.contains(redPoint) || lit.contains(other);
}

bool Profile_AllianceCave::attackTimesWarn() const { return status.status != 0 && l_profile->character->getLMDKAttackTimes() > 0; }

bool Profile_AllianceCave::isReached(int day) const {
    const double needed = allianceCave_GuildCaveLevelTemplateVO.getProcess(day);
    return needed > 0 && levels[day - 1].process >= needed;
}

bool Profile_AllianceCave::dongkuSpecialWarn() const {
    if (isOneLit(12, 13)) return true;
    for (int day = 1; day <= std::ssize(levels) && day <= 7; ++day)
        if (isReached(day) && !(selfInfo.processBonus & 1 << day)) return true;
    return false;
}

bool Profile_AllianceCave::isDongKuWarn() const {
    for (int day = 1; day <= std::ssize(levels); ++day)
        if (isBonusWaiting(day)) return true;
    return false;
}

bool Profile_AllianceCave::isBonusWaiting(int day) const {
    if (day == 3 || day == 6) return isPrayerBoxWaiting(day);
    const auto& taken = selfInfo.bonusMask;
    return isReached(day) && (day > std::ssize(taken) || taken[day - 1] == 0);
}

bool Profile_AllianceCave::isPrayerBoxWaiting(int day) const {
    const int prayers = valueOf(prayProcess, day);
    const auto isOpen = [&](int box) { return prayers >= allianceCave_GuildCavePrayProcessTemplateVO.getProcess(day * 100 + box); };
    if (!isOpen(1)) return isOneLit(10, 11);
    if (day > std::ssize(selfInfo.bonusMask)) return false;
    for (int box = 1; box <= 3; ++box)
        if (isOpen(box) && !(selfInfo.bonusMask[day - 1] & 1 << (box - 1))) return true;
    return false;
}
