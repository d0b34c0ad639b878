#include "profile/Profile_Groupon.h"

#include <utility>

#include "base/util/Records.h"
#include "brimvale/enum/kActStateType.h"
#include "brimvale/enum/kActType.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "engine/platform/Log.h"
#include "network/activity.h"

Profile_Groupon::Profile_Groupon() {
    lights(kHomeFuncWarnType::kGroupon, [this] { return isActionOpen() && haveReward(); });
    on(GC_GROUP_BUY_INFO, [this](auto& info) {
        groupBuyInfo = info;
        if (const auto callback = std::exchange(panelCallback, nullptr)) guarded(callback);
        emit(g_signal_onOpenPanel);
    });
    on(GC_UPDATE_GROUP_ITEM, [this](auto& update) {
        const auto& item = update.sellItemInfos;
        if (auto* old = findBy(groupBuyInfo.sellItemInfos, &GroupBuyItem::templateId, item.templateId)) *old = item;
        groupBuyInfo.receiveBuyNum = update.receiveBuyNum;
        emit(g_signal_onUpdateGroupItem);
    });
    on(GC_OPEN_NUM_PANEL, [this](auto& panel) {
        numPanelInfo = panel;
        if (const auto callback = std::exchange(numPanelCallback, nullptr)) guarded(callback);
        emit(g_signal_onOpenNumPanel);
    });
    on(GC_ACTIVITY_STATE, [this](auto& change) {
        if (change.actType != kActType::GROUP_BUY) return;
        actState = change.actState;
        refreshWarn(kHomeFuncWarnType::kGroupon);
    });
}

void Profile_Groupon::requestGroupBuyInfo(std::function<void()> callback) {
    panelCallback = std::move(callback);
    send(CG_OPEN_PANEL{});
}

void Profile_Groupon::requestOpenNumPanel(std::function<void()> callback) {
    numPanelCallback = std::move(callback);
    send(CG_OPEN_NUM_PANEL{});
}

bool Profile_Groupon::isActionOpen() const { return actState == kActStateType::OPEN || canRetrieveGold(); }
bool Profile_Groupon::canRetrieveGold() const { return actState == kActStateType::STAY; }
