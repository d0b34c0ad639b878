#include "profile/Reconnection.h"

#include <algorithm>
#include <utility>

#include "Globalyesorno.ui.h"
#include "base/GlobalConfig.h"
#include "base/Json.h"
#include "base/Services.h"
#include "brimvale/common/model/LangUtil.h"
#include "brimvale/enum/kServerShowAlertBox.h"
#include "brimvale/guide/model/GuideModel.h"
#include "brimvale/homemain/model/LoadingView.h"
#include "brimvale/language/Lang.h"
#include "mvc/instance/command/Command.h"
#include "network/LoginProxy.h"
#include "network/MessageService.h"
#include "network/login.h"
#include "network/system.h"
#include "profile/Profile.h"
#include "profile/Profile_Battle.h"
#include "profile/Profile_Login.h"
#include "profile/Profile_Role.h"

Reconnection::Reconnection() {
    watch.every(1, [this] { watchLogin(); });
    on(g_signal_Socket_Connected, [this] { waited = 0; });
    on(g_signal_Socket_Failure, [this] { onConnectFailure(); });
    on(g_signal_Socket_Closed, [this] { onNetworkError(); });
    on(g_signal_Network_Error, [this] { onNetworkError(); });
    on(g_signal_device_network_close, [this] { onDeviceNetworkError(); });
    on(GC_ALERT_BOX, [this](auto& alert) { showAlertBox(alert); });
    on(GC_LOGIN_FAILED, [this](auto& failure) { leave(LangUtil::orUnknown(l_lang->getLanguageText(failure.errorMessage))); });
}

static void reconnect() {
    l_profile->login->onReLoginClear();
    l_messageService->reconnect();
}

std::string Reconnection::unread() const { return l_command->isOpen({Globalyesorno::module}) && !lastWord.empty() ? "\n" + lastWord : ""; }

void Reconnection::askToReconnect(const std::string& question, std::function<void()> yes, const std::string& yesTitle) {
    isAskingToWait = false;
    const std::string before = unread();
    lastWord.clear();
    const auto no = [this] {
        isAskingToWait = false;  // the next login may have come as far within a second
        waited = 0;
        l_profile->login->showLoginScene();
    };
    open(Globalyesorno{l_lang->getText(question) + before, yes, no, yesTitle});
    l_loadingView->removeLoading();
}

// Ports

// Moves on to the port behind the present one. False: that was the last, and the next attempt begins with the first again.
static bool changePort() {
    GlobalConfig::Server& server = l_global->server;
    const auto& ports = server.ports;
    if (ports.size() < 2) return false;
    const size_t next = ports.rend() - std::find(ports.rbegin(), ports.rend(), server.port);
    server.port = ports[next % ports.size()];
    return next % ports.size() > 0;
}

// Every second. How long the player takes to choose a role is his own affair.
void Reconnection::watchLogin() {
    const bool isLost = session.state == Session::offline && l_profile->role->getRoleUUID() != 0 && !l_guideModel->isRunning();
    if (isLost && !l_command->isOpen({Globalyesorno::module})) return askAfterLoss();  // another question has taken the place of the first
    const bool waits = session.state == Session::greeting || session.state == Session::loggingIn || session.state == Session::entering;
    if (std::exchange(watched, session.state) != session.state || !waits) {
        waited = 0;
        if (std::exchange(isAskingToWait, false)) close(Globalyesorno::module);
    }
    if (!waits || isAskingToWait) return;
    l_loadingView->addLoading(2);  // until the next look
    if (++waited >= 60) onSilence();
}

// Without a handshake this is no server, and another port may be one. With it, it may have let the player queue, and who leaves
// loses his place.
void Reconnection::onSilence() {
    if (session.state != Session::greeting) {
        askToReconnect("Profile_Login26", [this] {
            isAskingToWait = false;
            waited = 0;
        });
        isAskingToWait = true;
        return;
    }
    l_messageService->disconnect();
    if (l_global->server.ports.size() < 2) return onConnectFailure();
    changePort();
    l_profile->login->login();
}

void Reconnection::onConnectFailure() {
    if (changePort()) return l_profile->login->login();
    close("LoginNotice");
    if (reconnectUnasked()) return;
    askToReconnect("Profile_Login2", [] {
        l_profile->login->onReLoginClear();
        l_profile->login->login();
    });
}

// A lost connection

// A fight that can't go on without a connection: its screen, and what may be open with it.
template <class Dialog>
static void endFight(const std::vector<const char*>& modules, const char* text) {
    if (!l_command->isOpen({modules.front()}) || l_command->isOpen({Dialog::module})) return;
    const auto leave = [modules] {
        for (const char* module : modules) l_command->destoryModule(module);
    };
    l_command->createModule(Dialog::module, Dialog{.dis = l_lang->getText(text), .callback = leave, .oneBtn = true});
}

void Reconnection::onNetworkError() {
    close("LoginNotice");
    l_messageService->disconnect();
    if (l_command->isOpen({"Login"})) {
        if (l_guideModel->guideOpen) l_guideModel->guideId = 0;
        close("LoginRoles");
        alert("Profile_Login25");
        return l_profile->login->showLoginScene();  // forgets what of the player has come
    }
    if (reconnectUnasked()) return;
    endFight<GBRBoss>({"GBRLevel", "GBRTeam", "GBRLevelInfo"}, "Profile_Login16");
    endFight<BiographyRecovery>({"Biography_PlayeMain"}, "Profile_Login20");
    askAfterLoss();
}

// Whose result is still to come: reconnecting leaves it.
static bool isFighting() { return l_command->isOpen({"BattleView"}) && !l_profile->battle->getIsBattleResult(); }

void Reconnection::askAfterLoss() {
    askToReconnect(isFighting() ? "Profile_Login31" : "Profile_Login3", [] {
        l_guideModel->isReconnect = true;
        reconnect();
        l_guideModel->trigger(GuideModel::Condition::NETWORK_CONNECT);
        LoginProxy::requestAreaList();
    });
}

void Reconnection::onDeviceNetworkError() {
    if (!l_messageService->isConnected()) return;  // the player knows
    close("LoginNotice");
    l_messageService->disconnect();
    l_guideModel->isReconnect = true;
    if (reconnectUnasked()) return;
    askToReconnect(isFighting() ? "Profile_Login32" : "Profile_Login1", [] {
        reconnect();
        LoginProxy::requestAreaList();
    });
}

bool Reconnection::reconnectUnasked() {
    if (!l_guideModel->isRunning()) return false;
    l_guideModel->isReconnect = true;
    l_loadingView->addLoading();
    retry.every(5, [this] {
        if (!l_guideModel->isRunning()) return retry.stop();
        if (!l_messageService->hasNetwork()) return l_loadingView->addLoading();
        retry.stop();
        l_messageService->reconnect();
    });
    return true;
}

// The server ends it

void Reconnection::showAlertBox(const GCAlertBoxMessage& alert) {
    const std::string text = LangUtil::orUnknown(LangUtil::resolveLangBuilder(alert.content, alert.extraInfo));
    const std::string yesTitle = LangUtil::resolveSingleLang(alert.mainButtontText);
    if (alert.alertType != kServerShowAlertBox::kLoginAlert) {
        l_loadingView->removeLoading();
        const std::string before = unread();
        if ((before + "\n").find("\n" + text + "\n") == before.npos) lastWord = text + before;
        return open(Globalyesorno{.dis = lastWord, .callback = [this] { lastWord.clear(); }, .yesTitle = yesTitle, .oneBtn = true});
    }
    if (json2tableOrNull(alert.extraInfo)["extra"].toText() == "kicked") {
        l_profile->login->forgetAccount();
        return leave(text);
    }
    l_messageService->disconnect();
    if (l_guideModel->isRunning()) return retry.once(1, [] { l_messageService->reconnect(); });
    askToReconnect(
        text,
        [] {
            l_messageService->reconnect();
            l_guideModel->trigger(GuideModel::Condition::NETWORK_CONNECT);
        },
        yesTitle);
}

void Reconnection::leave(const std::string& reason) {
    const double delay = l_command->isOpen({"Login"}) ? 0 : 0.5;  // until the login scene is there
    l_profile->login->showLoginScene();
    message.once(delay, [reason] { alert(reason); });
}
