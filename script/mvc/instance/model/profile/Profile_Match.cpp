#include "profile/Profile_Match.h"

#include "base/Json.h"
#include "base/Services.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "profile/Profile.h"
#include "profile/Profile_Character.h"
#include "profile/Profile_Common.h"

Profile_Match::Profile_Match() {
    lights(kHomeFuncWarnType::kMatch, [] { return getRewardTimes(); });
    on(GC_LEITAI_PANEL, [this](auto& info) {
        panel = info;
        if (const auto own = json2tableOrNull(info.extraInfo)["myStage"].toInt()) ownStage = static_cast<int>(own);
        emit(g_signal_panel_data_back);
    });
    on(GC_RESPONSE_LEITAI_INFO, [this](auto& record) {
        stage = record;
        setEveryLeizhuInfo(record);
        emit(g_signal_leitai_data_back, record);
    });
}

bool Profile_Match::getRewardTimes() {
    const auto& common = *l_profile->common;
    return common.isGameFuncOpen(kGameFuncType::kLeiTai) && common.checkSysFuncIsOpen(kSysFuncTypeSwitch::LEITAI) &&
           l_profile->character->getLeiTaiRewardTimes() > 0;
}

// A record without a name doesn't wipe the one that is known.
void Profile_Match::setEveryLeizhuInfo(const GCResponseLeitaiInfoMessage& record) {
    const Holder holder{record.roleInfo.name, record.roleInfo.quality};
    if (holder.name.empty())
        holders.try_emplace(record.stageInfo.templateId, holder);
    else
        holders[record.stageInfo.templateId] = holder;
}
