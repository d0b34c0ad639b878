/*
 * Decides whether the return and the recovery are running and when their red dot is lit. Two
 * server messages fill bonusInfo and chargeInfo and refresh the dot, whose condition combines them
 * with the marks set by the screens. The shop is looked into at once if its data is held,
 * otherwise when its next message comes.
 */
#include "profile/Profile_HeroBack.h"

#include <algorithm>
#include <utility>

#include "Heroback.tables.h"
#include "base/Json.h"
#include "base/Services.h"
#include "base/util/Records.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "brimvale/enum/kShopType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "engine/platform/Device.h"
#include "profile/Profile.h"
#include "profile/Profile_Common.h"
#include "profile/Profile_CommonShop.h"

Profile_HeroBack::Profile_HeroBack() {
    lights(kHomeFuncWarnType::kHeroBack,
           [this] { return checkHeroBackIsOpen() && (isShowFreeGiftRedWarn() || isShowChargeGiftRedWarn() || isButton4Warn()); });
    on(GC_BONUS_BACK_INFO, [this](auto& info) {
        bonusInfo = info;
        // Kept together with bonusInfo, because getIWBBLeftTime counts down from this moment.
        arrival = device().time();
        refreshWarn(kHomeFuncWarnType::kHeroBack);
    });
    on(GC_OPEN_CHARGE_DISCOUNT_PANEL, [this](auto& info) {
        chargeInfo = info;
        refreshWarn(kHomeFuncWarnType::kHeroBack);
    });
    on(GC_BATTLE_SHOP_INFO, [this](auto& shop) {
        // The type is tested first, so a message about another shop doesn't use up the request.
        // The exchange makes one request good for one answer.
        if (shop.shopType == kShopType::kHeroBack && std::exchange(awaitsShop, false)) lookInto(shop);
    });
}

int Profile_HeroBack::getBonusTemplateId() const {
    return static_cast<int>(json2tableOrNull(bonusInfo.extraInfo)["heroBackDayTemplateId"].toInt());
}

// With 3600 seconds left on arrival at 1000, a clock of 1600 gives 3000.
long long Profile_HeroBack::getIWBBLeftTime() const { return bonusInfo.leftTime - (device().time() - arrival); }

bool Profile_HeroBack::isRunning(kBackType type, int gameFunc) const {
    // The kind sent by the server must match, and both the system switch and the game function
    // must be open.
    return bonusInfo.backType == type && l_profile->common->checkSysFuncIsOpen(kSysFuncTypeSwitch::HERO_BACK) &&
           l_profile->common->isGameFuncOpen(gameFunc);
}

bool Profile_HeroBack::checkHeroBackIsOpen() const { return isRunning(kBack, kGameFuncType::kHeroBack); }
bool Profile_HeroBack::checkRecoverIsOpen() const { return isRunning(kRecover, kGameFuncType::kFreeBack); }

Profile_HeroBack::AddBonus Profile_HeroBack::getAddBonusInfo(int key) {
    const auto& bonuses = heroback_HeroBackFuncBonusTemplateVO;
    return {static_cast<int>(bonuses.getCurrencyType(key)), bonuses.getParam(key)};
}

// Red dots

bool Profile_HeroBack::isShowFreeGiftRedWarn() const { return bonusInfo.backType == kBack && contains(bonusInfo.dayBonusReceive, 1); }

bool Profile_HeroBack::isShowChargeGiftRedWarn() const {
    const auto& gifts = heroback_HeroBackChargeBonusTemplateVO;
    return std::ranges::any_of(gifts.getKeyList(), [&](int64_t gift) {
        const double type = gifts.getChargeType(gift), amount = gifts.getAmount(gift);
        // Type 1 is measured against the largest fitting single charge, onceCharge, and type 2
        // against the sum. A type 2 gift of 500 is reached at a total of 600, and lights the dot
        // until its id is among those received.
        const bool isReached = (type == 1 && amount <= chargeInfo.onceCharge) || (type == 2 && amount <= chargeInfo.totalCharge);
        return isReached && !contains(chargeInfo.totalBonusReceiveIds, gift);
    });
}

// Both marks start as true, so the dot shows while the return runs until a screen takes one of
// them back.
bool Profile_HeroBack::isButton4Warn() const { return checkHeroBackIsOpen() && getBuyWarn() && getTouchWarn(); }

void Profile_HeroBack::isPageFourCanBuy() {
    // The request goes out before the held data is read. If there is none yet, awaitsShop leaves
    // the look to the message handler.
    l_profile->commonshop->getShopDataByType(kShopType::kHeroBack);
    if (const auto* shop = l_profile->commonshop->getShopDataByShopType(kShopType::kHeroBack))
        lookInto(*shop);
    else
        awaitsShop = true;
}

void Profile_HeroBack::lookInto(const GCBattleShopInfoMessage& shop) {
    // Picks the column of limits: 3 days away or fewer give 0, 10 days give 7, and 15 or more give
    // 12.
    const int column = std::clamp(bonusInfo.offLineDay - 3, 0, 12);  // after 15 days the limits rise no more
    // One item bought less often than its limit is enough. The hint is only switched on here;
    // nothing in this method switches it off.
    if (std::ranges::any_of(shop.buyInfoList, [column](const ShopBuyInfo& goods) {
            return goods.curCount < heroback_HeroBackShopCountTemplateVO.getOffLineDay(goods.goodsId, column);
        }))
        setBuyWarn(true);
}
