#include "brimvale/vip/model/VipPresents.h"

#include "Charge.tables.h"
#include "Vip.tables.h"
#include "base/Services.h"
#include "base/util/TimeUtil.h"
#include "brimvale/activity/model/ActivityModel.h"
#include "brimvale/language/Lang.h"
#include "mvc/instance/model/MsgSendAndRevFunc.h"
#include "network/payment.h"
#include "network/player.h"
#include "profile/Profile.h"
#include "profile/Profile_Activity.h"
#include "profile/Profile_Recharge.h"
#include "profile/Profile_Role.h"

static void addDaily(std::vector<QuestRow>& rows) {
    const auto& presents = vip_VipDailyBonusTemplateVO;
    for (const int64_t row : presents.keysWith("vipLevel", l_profile->role->getVip()))
        rows.push_back({.text = l_lang->getText("VipMainViewLogic3", {presents.getName(row)}),
                        .rewards = presents.getBonus(row),
                        .isTaken = !l_profile->role->getMeirifuliWarn(),
                        .take = [] { l_msgSender->sendMessage(CG_GET_VIP_DAILY_BONUS{}); },
                        .answer = GC_DAILY_DATA_INFO});
}

// The last day's gold may still wait when the card is over.
static void addCard(std::vector<QuestRow>& rows, const MonthCardStatus* card) {
    if (!card || (card->todayStatus != 0 && card->endTime > 0 && card->endTime <= TimeUtil::getNowTimeStamp())) return;
    rows.push_back({.text = l_lang->getText("VipMainViewLogic4", {charge_ChargeTemplateVO.getProductName(card->chargeId)}),
                    .rewards = Items::gold(charge_ChargeTemplateVO.getDailyGain(card->chargeId)),
                    .isTaken = card->todayStatus != 0,
                    .take = [id = card->cardId] { l_msgSender->sendMessage(CG_GET_MONTH_CARD{id}); },
                    .answer = GC_MONTH_CARD_STATUS});
}

static void addFirstTopUp(std::vector<QuestRow>& rows) {
    const auto& state = l_profile->activity->getFirstChargeState();
    if (!state.showOrHide) return;
    rows.push_back({.text = l_lang->getText("VipMainViewLogic5"),
                    .have = state.canDraw,
                    .need = 1,
                    .rewards = ActivityModel::getFirstChargeBonus(),
                    .take = [] { l_msgSender->sendMessage(CG_DRAW_FIRST_CHARGE_BONUS{}); },
                    .answer = GC_FIRST_CHARGE_BONUS_STATE});
}

// The packages of a subscription are for growing levels.
static void addSubscription(std::vector<QuestRow>& rows) {
    const auto& running = l_profile->recharge->getSubscribeInfo();
    if (!running || running->status != 1) return;
    const auto& packages = charge_ChargeSubscribePackageTemplateVO;
    int64_t package = 0;
    for (const int64_t row : packages.getKeyList())
        if (packages.getMinLevel(row) <= l_profile->role->getLevel()) package = row;
    rows.push_back({.text = l_lang->getText("VipMainViewLogic6"),
                    .rewards = packages.getBonusInfo(package),
                    .isTaken = running->gain,
                    .take = [package] { l_msgSender->sendMessage(CG_CLAIM_SUBSCRIBE_BONUS{static_cast<int>(package)}); },
                    .answer = GC_RESPONSE_SUBSCRIBE_INFO});
}

std::vector<QuestRow> listVipPresents() {
    std::vector<QuestRow> rows;
    addDaily(rows);
    addCard(rows, l_profile->recharge->get25MonthCardState());
    addCard(rows, l_profile->recharge->get50MonthCardState());
    addFirstTopUp(rows);
    addSubscription(rows);
    return rows;
}
