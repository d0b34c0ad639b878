#include "profile/Profile_Recharge.h"

#include <algorithm>

#include "VIPPCClient.ui.h"
#include "Vip.tables.h"
#include "base/Json.h"
#include "base/Services.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "brimvale/homemain/model/LoadingView.h"
#include "engine/platform/Device.h"
#include "engine/platform/Settings.h"
#include "engine/scene/Director.h"
#include "mvc/instance/model/MsgSendAndRevFunc.h"
#include "network/Session.h"
#include "network/system.h"
#include "profile/EndOfLogin.h"
#include "profile/Profile.h"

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

    on(g_signal_GC_LOGIN_NOTIC_FINISHED, [this] { sendReceipts(); });
    on(GC_PLATFORM_RECIEPT_VERIFY_RESULT, [this](auto& answer) {
        onAnswer(answer.fullData);
        endPurchase(currentRole());
    });
    on({GC_FAILED_MSG, GC_LOGIC_OPERATE_FAIL}, [this] {
        if (asked.empty()) return;
        isSure = false;
        if (isAt(checking)) endPurchase(currentRole());
    });

    on(GC_REQUEST_WEB_PAY_URL, [this](auto& page) { showPage(page.url); });
}

// A server that goes wrong mustn't fill the player's screen with them.
void Profile_Recharge::showPage(const std::string& address) {
    constexpr double pause = 3;
    const double now = ui::director().clock();
    if (now < nextPage) return;
    nextPage = now + pause;
    if (device().isPhone())
        open(VIPPCClient{address});
    else
        device().openLink(address);
}

int Profile_Recharge::getVipNextExp(int level) {
    const auto& rows = vip_VipLevelTemplateVO.keysWith("vipLevel", level);
    return rows.empty() ? 0 : vip_VipLevelTemplateVO.getVipExp(rows.front());
}

// Receipts

static std::string keyOf(int64_t role) { return "receipts" + std::to_string(role); }

static void keep(int64_t role, const Value::List& receipts) {
    settings().setText(keyOf(role), receipts.empty() ? "" : table2json(receipts));
    settings().flush();
}

static Value::List readReceipts(int64_t role) {
    Value::List all;
    for (const auto& [place, receipt] : json2tableOrNull(settings().text(keyOf(role))).sequencePairs()) all.push_back(receipt);
    return all;
}

void Profile_Recharge::sendReceipt(const Value& receipt) {
    asked.push_back(receipt["data"].toText());
    Value check;
    check.set("sign", receipt["sign"]);
    check.set("orderId", receipt["orderId"]);
    l_msgSender->sendMessage(
        CG_PLATFORM_RECIEPT_VERIFY{static_cast<int>(receipt["platformId"].toInt()), receipt["data"].toText(), table2json(check)});
}

// Neither the store nor the server may ever answer, and the player still wants to buy something one day.
bool Profile_Recharge::isAt(Step step) const {
    constexpr double patience = 60;
    const Payment last = valueOf(payments, currentRole());
    return last.step == step && ui::director().clock() < last.since + patience;
}

void Profile_Recharge::take(int64_t role, Step step) { payments[role] = {step, ui::director().clock()}; }

// The player may have left the game before the store is done with him.
void Profile_Recharge::charge(const SdkManager::Purchase& order) {
    if (isAt(paying)) return;  // two offers were ordered, and both have heard the first answer
    take(currentRole(), paying);
    l_sdk->charge(order, [this, id = order.orderID, role = currentRole()](const auto& result) {
        l_loadingView->removeLoading();
        result.googlecharge ? checkReceipt(result, id, role) : endPurchase(role);
    });
}

void Profile_Recharge::checkReceipt(const SdkManager::PurchaseResult& result, const std::string& orderId, int64_t role) {
    if (!receipts.insert(orderId + result.purchaseData).second) return;  // the store says it twice
    Value receipt;
    receipt.set("platformId", l_sdk->getChargePlatform());
    receipt.set("data", result.purchaseData);
    receipt.set("sign", result.dataSignature);
    receipt.set("orderId", orderId);
    Value::List all = readReceipts(role);
    all.push_back(receipt);
    keep(role, all);
    take(role, checking);
    if (role == currentRole() && session.isServerDataSyncDone()) sendReceipt(receipt);  // else the end of the login does
}

void Profile_Recharge::endPurchase(int64_t role) {
    take(role, none);
    emit(g_signal_purchaseOver);
}

void Profile_Recharge::sendReceipts() {
    for (const Value& receipt : readReceipts(currentRole())) {
        take(currentRole(), checking);
        sendReceipt(receipt);
    }
}

// A receipt goes only with its own answer: the player has paid for it. Some servers don't repeat what they were sent, but they answer
// in order. Once they have refused something, be it a receipt or not, nobody can say any more whose turn it is: then all are asked again
// at the next login.
void Profile_Recharge::onAnswer(const std::string& data) {
    const std::string answered = data.empty() && isSure && !asked.empty() ? asked.front() : data;
    if (const auto place = std::ranges::find(asked, answered); place != asked.end()) asked.erase(place);
    Value::List all = readReceipts(currentRole());
    if (std::erase_if(all, [&](const Value& receipt) { return receipt["data"].toText() == answered; }) > 0) keep(currentRole(), all);
}
