#include "mvc/instance/model/MsgSendAndRevFunc.h"

#include <algorithm>
#include <utility>

#include "AlertTxt.ui.h"
#include "base/HostConfig.h"
#include "base/Json.h"
#include "base/Services.h"
#include "brimvale/homemain/model/LoadingView.h"
#include "brimvale/language/Lang.h"
#include "engine/platform/Log.h"
#include "engine/platform/Settings.h"
#include "engine/scene/Director.h"
#include "mvc/framework/Framework.h"
#include "mvc/instance/command/Command.h"
#include "mvc/instance/model/RefreshLimit.h"
#include "network/ByteArray.h"
#include "network/EventFields.h"
#include "network/EventRecord.h"
#include "network/MessageService.h"
#include "network/Session.h"
#include "network/battle.h"
#include "network/chat.h"
#include "network/countryContest.h"
#include "network/login.h"
#include "network/payment.h"
#include "network/system.h"
#include "profile/EndOfLogin.h"
#include "profile/Profile.h"
#include "profile/Profile_Battle.h"
#include "profile/Profile_Role.h"

bool MsgSendAndRevFunc::mayConnect() {
    if (settings().text("isreadprivacy") == "true") return true;
    l_command->createModule(AlertTxt::module, AlertTxt{l_lang->getText("请阅读并同意用户协议和隐私政策")});
    if (ui::Scene* scene = ui::director().runningScene()) scene->after(1 / 30.f, [] { l_loadingView->removeLoading(); });
    return false;
}

void MsgSendAndRevFunc::reconnecting() {
    l_profile->battle->clearlasttime();
    if (session.isConnected() || !l_command->getModuleByName("BattleView")) return;
    l_profile->battle->destoryModule();
    l_command->showGameMain();
}

void MsgSendAndRevFunc::addWaiting(float longest) {
    waitsSince = ui::director().clock();
    l_loadingView->addLoading(longest);
}
void MsgSendAndRevFunc::removeWaiting() { l_loadingView->removeLoading(); }

void MsgSendAndRevFunc::connectionEnded() {
    unanswered.clear();
    purchases.clear();
    l_profile->connectionEnded();
}

// While a role enters, the server hears nothing else. And what somebody asks whose connection was lost goes out when he is back.
bool MsgSendAndRevFunc::mustWait(int type) {
    if (type == CG_PING::messageType || type == CG_ENTER_GAME::messageType) return false;
    if (session.state >= Session::choosing) return session.state == Session::entering;
    const bool leadsBack = type == CG_HANDSHAKE::messageType || type == CG_PLAYER_LOGIN::messageType || type == CG_ROLE_ENTER::messageType;
    return !leadsBack && l_profile->role->getRoleUUID() != 0;
}

// The same request twice within a second comes from two parts of the client, not from two taps: both go out.
bool MsgSendAndRevFunc::isUnanswered(const RequestRecord& request) const {
    const bool isFight =
        request.messageType == CG_CONTEND_ATTACK_SCORE_MATCH_OPPONENT::messageType;  // one at a time, whoever it is against
    const double justNow = ui::director().clock() - 1;
    return std::ranges::any_of(unanswered, [&](const Asked& asked) {
        return asked.type == request.messageType && (isFight || (asked.fields == request.fields && asked.since < justNow));
    });
}

static void tellToWait() { l_command->createModule(AlertTxt::module, AlertTxt{l_lang->getText("MsgSendAndRevFunc0")}); }

// Nothing is bought without a connection: one that was lost may have cost the player the answer to the same purchase.
bool MsgSendAndRevFunc::sendPurchase(const Purchase& purchase, const std::function<void()>& buy) {
    constexpr int anything = 0;
    if (mustWait(anything)) return tellToWait(), false;
    offered = purchase;
    hasBought = false;
    buy();
    offered.reset();
    return hasBought;
}

void MsgSendAndRevFunc::sendMessage(const RequestRecord& request) {
    const int type = request.messageType;
    if (!request.complete) return;
    const auto purchase = std::exchange(offered, {});
    if (purchases.has(request)) {
        if (purchase && purchase->answer == SignalKey(GC_BATTLE_VS_INFO)) l_profile->battle->expectNone();
        return tellToWait();
    }
    if (mustWait(type)) return held.push_back(request);
    if (isUnanswered(request)) {
        tellToWait();
        return l_loadingView->addLoading();
    }
    if (!countRefresh(request)) return;
    hasBought = hasBought || purchase;
    if (purchase)
        purchases.add(request, *purchase, unanswered.empty());
    else if (!request.marks.quiet)
        unanswered.push_back({type, request.fields, ui::director().clock()});
    if (hostConfig.LOG_MESSAGES) printInfo("> %s %s", request.messageName, request.marks.secret ? "" : table2json(request.toValue()));
    l_messageService->sendMessage(request);
}

// Chat lines of others and running notices come unasked, so they don't end the waiting. After a while anything does: some requests have
// no answer.
bool MsgSendAndRevFunc::mayAnswer(const EventRecord& event) const {
    constexpr double patience = 3;
    if (ui::director().clock() > waitsSince + patience) return true;
    if (event.messageType == GC_CHAT_MSG) return fieldsOf(event)["fromRole"]["charId"] == Value(l_profile->role->getRoleUUID());
    return event.messageType != GC_SYSTEM_NOTICE;
}

void MsgSendAndRevFunc::receiveMessage(const EventRecord& event) {
    const int type = event.messageType;
    const bool isSecret = type == GC_THIRD_PLATFORM_LOGIN_SUCCESS || type == GC_ORDER_ID;  // with a password and a token
    if (hostConfig.LOG_MESSAGES) printInfo("< %s %d %s", event.messageName, type, isSecret ? "" : table2json(fieldsOf(event)));
    if (type == GC_LOGIN_NOTIC_FINISHED && session.isServerDataSyncDone()) releaseRequests();
    if (type != GC_PING && mayAnswer(event)) unanswered.clear();
    if (type == GC_BATTLE_VS_INFO) l_loadingView->addLoading();
    l_framework->emit(event);
    purchases.hear(event);
    if (type == GC_LOGIN_NOTIC_FINISHED) EndOfLogin::askAgain();
    // Whatever was asked for has failed, too.
    if (type == GC_NOTIFY_EXCEPTION) receiveMessage(*readEvent(GC_LOGIC_OPERATE_FAIL, ByteWindow("")));
}

void MsgSendAndRevFunc::releaseRequests() {
    l_loadingView->addLoading();
    for (const RequestRecord& request : std::exchange(held, {})) sendMessage(request);
}
