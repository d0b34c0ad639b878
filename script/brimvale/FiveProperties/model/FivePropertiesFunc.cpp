#include "brimvale/FiveProperties/model/FivePropertiesFunc.h"

#include <algorithm>

#include "base/Services.h"
#include "base/util/TimeUtil.h"
#include "brimvale/language/Lang.h"
#include "engine/text/Text.h"
#include "profile/Profile.h"
#include "profile/Profile_BaguaZhen.h"

std::string FivePropertiesFunc::nameOf(int difficulty) {
    static constexpr const char* names[] = {"FivePropertiesElement1", "FivePropertiesElement2", "FivePropertiesElement3",
                                            "FivePropertiesElement4", "FivePropertiesElement5", "FivePropertiesElement6"};
    return l_lang->getText(names[std::clamp(difficulty, 1, 6) - 1]);
}

std::string FivePropertiesFunc::rankText(int rank) { return rank > 0 ? std::to_string(rank) : l_lang->getText("AllianceRankLogic1"); }

void FivePropertiesFunc::showEnd(ui::Text* label) {
    const int64_t end = l_profile->baguazhen->getStatus().settlementTime / 1000;
    if (end == 0) return;  // not known yet
    const auto tellOver = [label] { label->setString(l_lang->getText("GrouponMainLogic2")); };
    end > TimeUtil::getNowTimeStamp() ? TimeUtil::countdown(label, end, tellOver) : tellOver();
}
