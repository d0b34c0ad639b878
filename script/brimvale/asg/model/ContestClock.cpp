#include "brimvale/asg/model/ContestClock.h"

#include "base/Services.h"
#include "base/util/TimeUtil.h"
#include "brimvale/asg/model/ContestStage.h"
#include "brimvale/language/Lang.h"
#include "engine/text/Text.h"
#include "profile/Profile.h"
#include "profile/Profile_ASG.h"

void showContestTime(ui::Text* caption, ui::Text* time, int stage) {
    const auto& info = l_profile->asg->getActInfo();
    const bool isScoreMatch = stage == ContestStage::scoreMatch;
    const int start = isScoreMatch ? info.scoreStartTimestamp : info.champtionshipStartTimestamp;
    const int stop = isScoreMatch ? info.scoreStopTimestamp : info.champtionshipStopTimestamp;
    const auto now = TimeUtil::getNowTimeStamp();
    const bool isYetToCome = now < start, isOver = now >= stop;
    caption->setString(l_lang->getText(isYetToCome ? "ASGame_MainLogic0" : isOver ? "ASGame_MainLogic2" : "ASGame_MainLogic1"));
    time->setString("");
    TimeUtil::tickView(time, isYetToCome ? start : stop, [time] {
        time->after(1, [] { l_profile->asg->requestOpenPanel(); });  // the server's clock may be a little behind
    });
}
