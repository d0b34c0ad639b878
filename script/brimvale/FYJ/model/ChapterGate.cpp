#include "brimvale/FYJ/model/ChapterGate.h"

#include "base/Services.h"
#include "brimvale/enum/kActStateType.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "profile/Profile.h"
#include "profile/Profile_Activity.h"
#include "profile/Profile_Alliance.h"
#include "profile/Profile_Babel.h"
#include "profile/Profile_Common.h"
#include "profile/Profile_World.h"

using Switch = kSysFuncTypeSwitch;

static bool isOn(int systemSwitch) { return l_profile->common->checkSysFuncIsOpen(systemSwitch); }

static bool isTowerOpen() {
    return isOn(Switch::BABEL) && l_profile->common->isGameFuncOpen(kGameFuncType::kBabel) && l_profile->babel->isOpenCheck();
}

static bool isOpen(int chapter) {
    constexpr int underWay = 1;
    switch (chapter) {
        case 12: return isOn(Switch::ASG);
        case 13: return isOn(Switch::GSWS);
        case 15: return l_profile->activity->getHuLaoActState() != kActStateType::DUMMY;
        case 21: return isTowerOpen();
        case 23: return isOn(Switch::KING_CRAFT);
        case 24: return isOn(Switch::ZHULU) && l_profile->world->getWorldGetWorldStatue() == underWay;
        default: return true;
    }
}

const char* closedGate(int chapter) {
    const bool needsGuild = chapter == 7 || chapter == 14 || chapter == 28;
    if (needsGuild && !Profile_Alliance::isPalyerJoinAlliance()) return "TQT_questCellLogic0";
    return isOpen(chapter) ? nullptr : "CommonUtil53";
}
