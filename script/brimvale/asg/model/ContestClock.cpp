#include "brimvale/asg/model/ContestClock.h"

#include "base/Services.h"
#include "base/util/TimeUtil.h"
#include "brimvale/language/Lang.h"
#include "engine/text/Text.h"
#include "profile/Profile.h"
#include "profile/Profile_ASG.h"

void showContestTime(ui::Text* caption, ui::Text* time, int start, int stop) {
    const auto now = TimeUtil::getNowTimeStamp();
    const bool isYetToCome = now < start, isOver = now >= stop;
    caption->setString(l_lang->getText(isYetToCome ? "ASGame_MainLogic0" : isOver ? "ASGame_MainLogic2" : "ASGame_MainLogic1"));
    time->setString("");
    TimeUtil::tickView(time, isYetToCome ? start : stop, [time] {
        time->after(1, [] { l_profile->asg->requestOpenPanel(); });  // the server's clock may be a little behind
    });
}
