#include "profile/Profile_SysBonus.h"

#include <algorithm>

#include "base/Services.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "network/item.h"
#include "profile/Profile.h"
#include "profile/Profile_Role.h"

Profile_SysBonus::Profile_SysBonus() {
    lights(kHomeFuncWarnType::kPresents, [] { return isOpen(); });
    on(GC_SYS_BONUS_ADD, [this] { hasNew = isIconShown = l_profile->role->IS_SHOW_BOUNS_BTN = true; });
    on(GC_SYS_BONUS_INFO, [this](auto& info) {
        boxes = info.boxList;
        inited = true;
        hasNew = false;
        emit(g_signal_Receive_SysBonus_UpDate);
    });
    on(GC_SYS_BONUS_REMOVE, [this](auto& box) {
        constexpr double longest = 2;  // what was in it may have come before, or its time is over and nothing comes
        opened.insert({box.bonusId, box.bonusType});
        removal.once(longest, [this] { refreshBonusList(); });
    });
    on(GC_GAIN_ITEM_POPUP, [this] { refreshBonusList(); });
}

bool Profile_SysBonus::isOpen() { return l_profile->role->IS_SHOW_BOUNS_BTN; }

void Profile_SysBonus::refreshBonusList() {
    if (opened.empty() || !inited) return;
    std::erase_if(opened, [this](const std::pair<int, int>& gone) {
        return std::erase_if(boxes, [&](const auto& box) { return std::pair(box.bonusId, box.bonusType) == gone; }) > 0;
    });
    if (boxes.empty() && !hasNew) l_profile->role->igNoreBounsBtn();
    emit(g_signal_Receive_SysBonus_UpDate);
}
