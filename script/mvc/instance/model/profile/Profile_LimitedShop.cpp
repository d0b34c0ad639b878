#include "profile/Profile_LimitedShop.h"

#include "base/Services.h"
#include "base/util/TimeUtil.h"
#include "brimvale/enum/kGameRedNotic.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "profile/Profile.h"
#include "profile/Profile_Common.h"

Profile_LimitedShop::Profile_LimitedShop() {
    lights(kHomeFuncWarnType::kLimitedShop, [this] { return checkGoodsRefreshWarn() || checkAllFuliWarn() || checkLismitedChargeWarn(); });
    on(GC_LIMIT_BUY, [this](auto& info) {
        shopPanelInfo = info;
        chargeEnd = info.leftChargeTimeInSeconds > 0 ? TimeUtil::getNowTimeStamp() + info.leftChargeTimeInSeconds : 0;
        emit(g_signale_GC_LIMIT_BUY);
    });

    on(GC_LIMIT_BUY_CHARGE_ID, [this](auto& offer) {
        chargeTemplateID = offer.chargeTemplateID;
        extraGold = offer.extraGold;
        refreshWarn(kHomeFuncWarnType::kLimitedShop);
    });
}

bool Profile_LimitedShop::checkGoodsRefreshWarn() {
    return l_profile->common->isShowWarn(kGameRedNotic::LIMIT_BUY_SHOP_ITEM_REFRESH) && getLimitShopHasShowed();
}

bool Profile_LimitedShop::checkAllFuliWarn() { return l_profile->common->isShowWarn(kGameRedNotic::LIMIT_BUY_BONUS); }

bool Profile_LimitedShop::getLimitShopHasShowed() { return !l_profile->common->LIMIT_BUY_SHOP_ITEM_REFRESH_BEENSHOW; }

void Profile_LimitedShop::limitShopWarnShowed() {
    l_profile->common->LIMIT_BUY_SHOP_ITEM_REFRESH_BEENSHOW = true;
    refreshWarn(kHomeFuncWarnType::kLimitedShop);
}
