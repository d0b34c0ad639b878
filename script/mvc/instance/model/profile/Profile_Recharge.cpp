#include "profile/Profile_Recharge.h"

#include "VIPPCClient.ui.h"
#include "Vip.tables.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "engine/platform/Device.h"

Profile_Recharge::Profile_Recharge() {
    lights(kHomeFuncWarnType::kRecharge, [this] { return getDingyueRedDot(); });
    on(GC_MONTH_CARD_STATUS_LIST, [this](auto& list) { monthCard = list.cards; });

    on(GC_MONTH_CARD_STATUS, [this](auto& status) {
        putBy(monthCard, &MonthCardStatus::cardId, status.cards);
        emit(g_signal_onUpdateMonthCardStatus);
    });

    on(GC_RESPONSE_SUBSCRIBE_INFO, [this](auto& info) {
        subscribeInfo = info;
        emit(g_signal_update_subscribe_info);
        refreshWarn(kHomeFuncWarnType::kRecharge);
    });

    on(GC_REQUEST_WEB_PAY_URL, [](auto& page) {
        if (device().isPhone())
            open(VIPPCClient{page.url});
        else
            device().openLink(page.url);
    });
}

int Profile_Recharge::getVipNextExp(int level) {
    const auto& rows = vip_VipLevelTemplateVO.keysWith("vipLevel", level);
    return rows.empty() ? 0 : vip_VipLevelTemplateVO.getVipExp(rows.front());
}
