#include "brimvale/activity/model/ActTime.h"

#include "base/Services.h"
#include "base/util/CommonUtil.h"
#include "base/util/TimeUtil.h"
#include "brimvale/language/Lang.h"
#include "engine/text/Text.h"
#include "profile/GmActInfo.h"

static std::string timeLeft(long long seconds) {
    return seconds > 0 ? l_lang->getText("ActTime0", {TimeUtil::formatTimeInterval4(seconds)}) : "00:00:00";
}

void showActEnd(ui::Text* label, const GmActInfo& activity) {
    if (!activity.isCountDown) return label->setString(l_lang->getText("ActTime1", {CommonUtil::timeStampConvertToDate(activity.endTime)}));
    TimeUtil::countdown(
        label, activity.endTime, [label] { label->setString(timeLeft(0)); }, timeLeft);
}
