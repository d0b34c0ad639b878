#include "profile/Profile_Recruit.h"

#include <algorithm>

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
        return l_profile->character->getRecruitFreeCnt().curCount > 0 ||
               std::ranges::any_of(recruit_RecruitCostTemplateVO.getKeyList(), hasLetters);
    });
    on(GC_RECRUIT_INFO, [this](auto& message) {
        info = message.recruitInfos;
        extraInfo = message.extraInfo;
        emit(g_signal_RESET_RECRUIT_TIME);
    });
}

bool Profile_Recruit::hasLetters(int64_t way) {
    const auto& costs = recruit_RecruitCostTemplateVO;
    const auto needed = costs.getCostItemCount(way);
    return needed > 0 && l_profile->bag->getItemCount(static_cast<int>(costs.getCostItemId(way))) >= needed;
}

RecruitState Profile_Recruit::getRecruitMsg(int recruitType) const {
    const auto* state = findBy(info, &RecruitState::recruitType, recruitType);
    return state ? *state : RecruitState();
}

void Profile_Recruit::recruitByToken(int need, std::function<void()> action) {
    const int missing = need - l_profile->role->getRecruitIcon();
    if (missing <= 0) return action();
    const auto pay = [missing, action = std::move(action)] { l_profile->role->getGold() < missing ? open("GlobalGoBuy") : action(); };
    open(Globalyesorno{.dis = l_lang->getText("Profile_Recruit0", {missing, missing}), .callback = pay});
}
