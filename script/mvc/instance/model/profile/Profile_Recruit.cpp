#include "profile/Profile_Recruit.h"

#include "Globalyesorno.ui.h"
#include "Recruit.tables.h"
#include "base/Services.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "brimvale/language/Lang.h"
#include "profile/Profile.h"
#include "profile/Profile_Bag.h"
#include "profile/Profile_Character.h"
#include "profile/Profile_Role.h"

Profile_Recruit::Profile_Recruit() {
    lights(kHomeFuncWarnType::kRecruit, [] {
        constexpr int inn = 1, royalTable = 2;
        return l_profile->character->getRecruitFreeCnt().curCount > 0 || hasLetter(inn) || hasLetter(royalTable);
    });
    on(GC_RECRUIT_INFO, [this](auto& message) {
        info = message.recruitInfos;
        extraInfo = message.extraInfo;
        emit(g_signal_RESET_RECRUIT_TIME);
    });
}

bool Profile_Recruit::hasLetter(int way) {
    const auto& costs = recruit_RecruitCostTemplateVO;
    const int letter = static_cast<int>(costs.getCostItemId(way));
    return letter && l_profile->bag->getItemCount(letter) >= costs.getCostItemCount(way);
}

RecruitState Profile_Recruit::getRecruitMsg(int recruitType) const {
    const auto* state = findBy(info, &RecruitState::recruitType, recruitType);
    return state ? *state : RecruitState();
}

void Profile_Recruit::recruitByToken(int need, std::function<void()> action) {
    const int missing = need - l_profile->role->getRecruitIcon();
    if (missing <= 0) return action();
    const auto pay = [missing, action = std::move(action)] {
        l_profile->role->getGold() < missing ? open("GlobalGoBuy") : action();
    };
    open(Globalyesorno{.dis = l_lang->getText("Profile_Recruit0", {missing, missing}), .callback = pay});
}
