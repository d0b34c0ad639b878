/*
 * Holds the state of the camp level that the server last sent, and works out from it which points
 * are passed and whether the next level can be reached. A point's key is made of level, row and
 * column, and the lookups by index and the search for the furthest point rest on that. Separately,
 * it lists what a drop box can contain.
 */
#include "profile/Profile_Camp.h"

#include <algorithm>
#include <array>

#include "Counsellor.tables.h"
#include "Dropgroup.tables.h"
#include "base/Services.h"
#include "base/util/Records.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "profile/Profile.h"
#include "profile/Profile_Character.h"
#include "profile/Profile_Common.h"

enum Status { PASSED = 1, WAY_OUT = 3 };  // the second is passed, too, and leads to the next level

Profile_Camp::Profile_Camp() {
    on(GC_SWIPE_RESULT, [this](auto& result) {
        swipData = result;
        emit(g_signal_swip_end_shenji);
    });
    on(GC_OPEN_CAMP_PANEL, [this](auto& panel) {
        currCheckPointId = panel.currCheckPointId;
        leftTime = panel.leftTime;
        currCostTemplateId = panel.currCostTemplateId;
        // The panel brings the whole level. Points left over from another one would mislead
        // getMaxPassPointTemplateId.
        campInfos.clear();
        for (const auto& point : panel.campInfos) campInfos[point.pointTemplateId] = point;
    });
    on(GC_RECEIVE_CHECK_POINT_BONUS, [this](auto& next) { currCostTemplateId = next.currCostTemplateId; });
}

const Profile_Camp::CampPointEntry* Profile_Camp::getCampLevelInfoById(int64_t point) const { return findIn(campInfos, point); }

int64_t Profile_Camp::getPointTemplateIdByIndex(int index) const {
    // Indexes run row by row, three to a row. In level 3, index 5 gives row 7 / 3 = 2 and column 4
    // % 3 + 1 = 2, so the key is 3202; index 12 gives 3403.
    const int row = (index + 2) / 3, column = (index - 1) % 3 + 1;
    return int64_t{currCheckPointId} * 1000 + row * 100 + column;
}

int64_t Profile_Camp::getMaxPassPointTemplateId() const {
    int64_t last = -1;
    // The map goes through its keys in ascending order, so the last match is the highest passed
    // point, even if points before it aren't passed.
    for (const auto& [key, point] : campInfos)
        if (point.status == PASSED || point.status == WAY_OUT) last = key;
    return last;
}

int Profile_Camp::getMaxVerticalId() const {
    return static_cast<int>(counsellor_CampTemplateVO.getVerticalId(getMaxPassPointTemplateId()));
}

bool Profile_Camp::checkCanPassCurBigLev() const {
    // Indexes 10 to 12 are the fourth row. One point there with WAY_OUT is enough; PASSED alone
    // doesn't do, and a point that the panel lacks counts as closed.
    return std::ranges::any_of(std::array{10, 11, 12}, [this](int index) {
        const auto* point = getCampLevelInfoById(getPointTemplateIdByIndex(index));
        return point && point->status == WAY_OUT;
    });
}

bool Profile_Camp::checkIsShowFastPath() {
    const auto& common = *l_profile->common;
    return common.checkSysFuncIsOpen(kSysFuncTypeSwitch::CAMP) && common.isGameFuncOpen(kGameFuncType::kCamp) &&
           l_profile->character->getCampResetTime() > 0;
}

std::vector<Profile_Camp::DropItem> Profile_Camp::getDropGroupItemListInfo(int boxId) {
    const auto& things = dropgroup_SingleDropBoxTemplateVO;
    const auto number = [](double cell) { return static_cast<int>(cell); };
    const auto isSure = [&](int64_t key) { return things.getRatio(key) >= 100; };
    const auto& keys = things.keysWith("boxId", boxId);
    // A single unsure item has no rival and is marked sure as well. Ratios 100, 60 and 40 leave
    // two unsure items, so only the first is sure; with 100 and 40, both are.
    const bool hasChoice = std::ranges::count_if(keys, std::not_fn(isSure)) > 1;
    std::vector<DropItem> items;
    for (const auto key : keys)
        items.push_back({number(things.getBonusType(key)), number(things.getBonusId(key)), number(things.getMinCount(key)),
                         number(things.getMaxCount(key)), !hasChoice || isSure(key)});
    return items;
}
