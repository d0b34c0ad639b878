#include "profile/Profile_TQT.h"

#include <algorithm>

#include "Stage.tables.h"
#include "base/Services.h"
#include "base/util/Records.h"
#include "brimvale/enum/kActGainStateType.h"
#include "brimvale/enum/kActStateType.h"
#include "brimvale/enum/kActType.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "profile/Profile.h"
#include "profile/Profile_Activity.h"
#include "profile/Profile_Role.h"

constexpr int terrace = kActType::BRONZE_TERRACE;

// The store of activities has heard of its lists and updates before.
Profile_TQT::Profile_TQT() {
    lights(kHomeFuncWarnType::kTQT, [this] { return isOpen() && (getAcountNum() || canAccent() || buildBox()); });
    on(GC_ACTIVITY_LIST, [](auto& list) {
        if (list.activityType == terrace) emit(g_signal_actList_Back);
    });
    on(GC_UPDATE_ACTIVITY, [](auto& update) {
        if (update.activityType != terrace) return;
        emit(g_signal_UPDATE_TQT_RED);
        emit(g_signal_UPDATE_RED_POINT, update);
    });
    on(GC_TONGQUE_PANEL, [this](auto& news) {
        panel = news;
        emit(g_signal_UPDATE_TQT_RED);
    });
    on(GC_TONGQUE_DRAW_BUILDBOX_SUCCEED, [this](auto& box) {
        if (!contains(panel.curLevelGivenBuildBoxs, box.boxId)) panel.curLevelGivenBuildBoxs.push_back(box.boxId);
        emit(g_signal_UPDATE_TQT_RED);
    });
    on(GC_TONGQUE_QUEST_RECOVER_LIST, [this](auto& list) {
        recoverQuests = list.recoverQuests;
        std::ranges::sort(recoverQuests);
    });
    on(GC_TONGQUE_QUEST_RECOVER_SUCCEED, [this](auto& recovery) { std::erase(recoverQuests, recovery.questId); });
}

const GCActivityListMessage* Profile_TQT::getActList() { return l_profile->activity->getActivityMsgInfoByType(terrace); }

const std::vector<ActivityTargetState>& Profile_TQT::getActData() {
    static const std::vector<ActivityTargetState> none;
    const auto* activity = l_profile->activity->getFirstActivity(terrace);
    return activity ? activity->targetList : none;
}

int Profile_TQT::getCurState(int targetId) {
    const auto* target = findBy(getActData(), &ActivityTargetState::targetId, targetId);
    return target ? target->curState : kActGainStateType::UNFINISH;
}

bool Profile_TQT::isRunning() {
    const auto* activity = l_profile->activity->getFirstActivity(terrace);
    return activity && activity->actState == kActStateType::OPEN;
}

bool Profile_TQT::isOpen() { return isRunning() && l_profile->role->getLevel() >= 90; }

bool Profile_TQT::canAccent() { return findBy(getActData(), &ActivityTargetState::curState, kActGainStateType::FINISH); }

bool Profile_TQT::buildBox() const {
    const auto& boxes = stage_TongQueBuildBoxTemplateVO;
    return std::ranges::any_of(boxes.keysWith("platformLevel", panel.platformLevel), [&](int64_t box) {
        return boxes.getBuildVal(box) <= panel.buildVal &&
               std::ranges::find(panel.curLevelGivenBuildBoxs, box) == panel.curLevelGivenBuildBoxs.end();
    });
}
