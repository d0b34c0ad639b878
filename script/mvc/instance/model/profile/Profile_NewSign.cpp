/*
 * Answers which days can be signed and which boxes opened, from the last panel the server sent. A
 * new panel replaces the old one and is rid of repeated days before the red dot is refreshed and
 * the signal goes out. Nothing else is stored: each question is worked out from newSignInfo.
 */
#include "profile/Profile_NewSign.h"

#include <algorithm>

#include "Dailyregist.tables.h"
#include "base/Services.h"
#include "base/util/Records.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "profile/Profile.h"
#include "profile/Profile_Character.h"

Profile_NewSign::Profile_NewSign() {
    lights(kHomeFuncWarnType::kNewSign, [this] { return newSignWarn() || newSignBoxWarn(); });
    on(GC_EXPEDITION_REGIST_PANEL, [this](auto& panel) {
        newSignInfo = panel;
        auto& days = newSignInfo.registedDays;  // whose number opens boxes, so each counts once
        std::ranges::sort(days);
        // unique only drops equal neighbours, so the sort must come first: 3, 1, 3 becomes 1, 3.
        days.erase(std::ranges::unique(days).begin(), days.end());
        refreshWarn(kHomeFuncWarnType::kNewSign);
        emit(g_signal_FRESH_NEWSIGN_PANEL);
    });
}

Profile_NewSign::Day Profile_NewSign::getChkinState(int day) const {
    const int today = newSignInfo.curDay;
    if (today <= 0 || day > today) return notYet;
    if (contains(newSignInfo.registedDays, day)) return hasSigned;
    return day == today ? canSign : missed;
}

Profile_NewSign::Box Profile_NewSign::getBoxState(int boxId) const {
    const auto& boxes = dailyregist_ExpeditionTotalRegistTemplateVO;
    // How many days were signed matters, not which: days 1, 3 and 7 open a box that needs 3.
    if (newSignInfo.registedDays.size() < boxes.getDays(boxId)) return closed;
    return contains(newSignInfo.givenRegistTotalBoxs, boxId) ? drawn : canDraw;
}

bool Profile_NewSign::newSignWarn() const {
    const auto& sign = newSignInfo;
    if (getChkinState(sign.curDay) == canSign) return true;
    // An unsigned today has returned above, so a gap here is an earlier day: on day 5 with 3 days
    // signed, two were missed.
    const bool hasMissed = sign.curDay > static_cast<int>(sign.registedDays.size());
    return hasMissed && sign.retroactiveCount > 0 && l_profile->character->getNewSignCount().curCount > 0;
}

bool Profile_NewSign::newSignBoxWarn() const {
    const auto& boxes = dailyregist_ExpeditionTotalRegistTemplateVO.keysWith("gmId", newSignInfo.gmId);
    return std::ranges::any_of(boxes, [this](int64_t boxId) { return getBoxState(static_cast<int>(boxId)) == canDraw; });
}
