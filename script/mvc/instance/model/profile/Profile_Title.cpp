/*
 * Answers which titles the player can wear, activate or count as owned, from the server's list of
 * activated titles, the worn title kept by the role, the bag and the template table. The list is
 * replaced whole when the server sends it; a successful activation only emits a signal and leaves
 * the list as it was.
 */
#include "profile/Profile_Title.h"

#include "Title.tables.h"
#include "base/Services.h"
#include "base/util/Records.h"
#include "base/util/TimeUtil.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "profile/Profile.h"
#include "profile/Profile_Bag.h"
#include "profile/Profile_Common.h"
#include "profile/Profile_Role.h"

Profile_Title::Profile_Title() {
    on(GC_TITLE_ACTIVATE_STATUS_LIST, [this](auto& list) {
        stateList = list.titleInfo;
        emit(g_signal_onStateList);
    });
    on(GC_TITLE_ACTIVATE_SUCCESS, [] { emit(g_signal_onActivateTitle); });
}

int Profile_Title::getCurrentTitle() const { return l_profile->role->getCurrentTitle(); }

bool Profile_Title::canEquipTitle(int titleId) const {
    const auto* title = findBy(stateList, &TitleInfo::titleId, titleId);
    // Despite its name, remainTimeSec is compared as a point in time, not as a span. 0 never runs
    // out, and a title that ends exactly now is already invalid.
    const auto isValid = [](int end) { return end == 0 || end > TimeUtil::getNowTimeStamp(); };
    return title && !isCurTitle(titleId) && isValid(title->remainTimeSec);
}

bool Profile_Title::canActivateTitle(int titleId) const {
    return !isCurTitle(titleId) && l_profile->bag->getItemById(title_TitleTemplateVO.getCostItemId(titleId));
}

// A title that has run out drops out of this unless it is still worn or its cost item is in the
// bag.
bool Profile_Title::isOwn(int titleId) const { return isCurTitle(titleId) || canEquipTitle(titleId) || canActivateTitle(titleId); }

std::vector<int> Profile_Title::getOwnTitles() const {
    std::vector<int> own;
    for (const int64_t title : title_TitleTemplateVO.getKeyList())
        if (isOwn(static_cast<int>(title))) own.push_back(static_cast<int>(title));
    return own;
}

int Profile_Title::getTitleEndTime(int titleId) const {
    const auto* title = findBy(stateList, &TitleInfo::titleId, titleId);
    return title ? title->remainTimeSec : title_TitleTemplateVO.getDuration(titleId);
}

bool Profile_Title::isBigFuncOpen() const { return l_profile->common->checkSysFuncIsOpen(kSysFuncTypeSwitch::TITLE); }
bool Profile_Title::isPlayerFuncOpen() const { return l_profile->common->isGameFuncOpen(kGameFuncType::kTitle); }
