#include "mvc/instance/model/MsgSendAndRevFunc.h"

#include <utility>

#include "AlertTxt.ui.h"
#include "base/HostConfig.h"
#include "base/Json.h"
#include "base/Services.h"
#include "brimvale/homemain/model/LoadingView.h"
#include "brimvale/language/Lang.h"
#include "engine/platform/Log.h"
#include "mvc/framework/Framework.h"
#include "mvc/instance/command/Command.h"
#include "mvc/instance/model/RefreshLimit.h"
#include "network/EventRecord.h"
#include "network/MessageService.h"
#include "network/battle.h"
#include "network/countryContest.h"
#include "network/login.h"
#include "network/system.h"
#include "profile/Profile.h"
#include "profile/Profile_Role.h"

void MsgSendAndRevFunc::connectionEnded() {
    entering = false;
    held.clear();
    unanswered = 0;
    l_profile->connectionEnded();
}

// What is asked without a connection goes out behind the next login, if the player is in the game: he will be there again.
bool MsgSendAndRevFunc::mustWait(int type) const {
    if (type == CG_PING::messageType || type == CG_ENTER_GAME::messageType) return false;
    return entering || (!l_messageService->isConnected() && l_profile->role->getRoleUUID() != 0);
}

void MsgSendAndRevFunc::sendMessage(const RequestRecord& request) {
    const int type = request.messageType;
    if (!request.complete) return;
    if (mustWait(type)) return held.push_back(request);
    if (type == CG_ROLE_ENTER::messageType) entering = true;
    if (type == unanswered) {
        l_command->createModule(AlertTxt::module, AlertTxt{l_lang->getText("MsgSendAndRevFunc0")});
        l_loadingView->addLoading();
        return;
    }
    if (type == CG_CONTEND_ATTACK_SCORE_MATCH_OPPONENT::messageType) unanswered = type;
    if (!countRefresh(request)) return;
    if (hostConfig.LOG_MESSAGES) printInfo("> %s %s", request.messageName, request.marks.secret ? "" : table2json(request.toValue()));
    l_messageService->sendMessage(request);
}

void MsgSendAndRevFunc::receiveMessage(const EventRecord& event) {
    const int type = event.messageType;
    if (hostConfig.LOG_MESSAGES) printInfo("< %s %d", event.messageName, type);
    if (entering && type == GC_LOGIN_NOTIC_FINISHED) releaseRequests();
    if (type != GC_PING) unanswered = 0;
    if (type == GC_BATTLE_VS_INFO) l_loadingView->addLoading();
    l_framework->emit(event);
}

void MsgSendAndRevFunc::releaseRequests() {
    entering = false;
    l_loadingView->addLoading();
    for (const RequestRecord& request : std::exchange(held, {})) sendMessage(request);
}
