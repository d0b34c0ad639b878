#include "profile/Profile_Login.h"

#include <algorithm>

#include "AlertTxt.ui.h"
#include "base/GlobalConfig.h"
#include "base/HostConfig.h"
#include "base/Services.h"
#include "base/util/Tips.h"
#include "brimvale/scene/LoginScene.h"
#include "engine/platform/SecretStore.h"
#include "engine/platform/Settings.h"
#include "engine/scene/Director.h"
#include "mvc/framework/Session.h"
#include "mvc/instance/command/Command.h"
#include "mvc/instance/model/signal/Signal.h"
#include "network/LongText.h"
#include "network/MessageService.h"
#include "network/system.h"
#include "profile/Profile.h"

Profile_Login::Profile_Login() {
    on(g_signal_Socket_Connected, [this] {
        shookHands = false;
        send(CG_HANDSHAKE{});
    });

    on(GC_HANDSHAKE, [this] {
        shookHands = true;
        send(CG_PLAYER_LOGIN{
            .account = pUserName,
            .password = pPassword,
            .deviceType = 1,
            .appversion = hostConfig.AppVersion,
            .localeType = hostConfig.LOCALETYPE,
            .gameId = hostConfig.GAMEID,
            .serverId = l_global->server.serverId,
        });
    });

    on(GC_ROLE_LIST, [this](const GCRoleListMessage& list) { enterRole(list); });
    on(GC_LOGIN_NOTIC_FINISHED, [] {
        session.isServerDataSyncDone = true;
        emit(g_signal_GC_LOGIN_NOTIC_FINISHED);
    });
}

// The account

void Profile_Login::loadAccount(std::function<void()> done) {
    pUserName = settings().text("uname");
    secretStore().read(pUserName, [this, done](const std::string& secret) {
        pPassword = secret;
        done();
    });
}

void Profile_Login::login() {
    settings().setText("uname", pUserName);
    settings().flush();
    secretStore().write(pUserName, pPassword);
    l_messageService->init(l_global->server.serverIp, l_global->server.port);
}

void Profile_Login::forgetAccount() {
    secretStore().write(settings().text("uname"), "");
    settings().setText("uname", "");
    settings().flush();
    pUserName.clear();
    pPassword.clear();
}

void Profile_Login::showLoginScene() {
    l_profile->clear();
    l_messageService->disconnect();
    l_command->destoryModuleAll();
    ui::director().popToRootScene();
    ui::director().replaceScene(new LoginScene);
}

// The role

void Profile_Login::enterRole(const GCRoleListMessage& list) {
    if (list.roleList.empty()) return l_command->createModule("CreateMain");
    if (list.roleList.size() == 1) return send(CG_ROLE_ENTER{list.roleList.front().roleUUID});
    if (!hostConfig.RECORD_LOGIN_UUID.empty()) send(CG_ROLE_ENTER{textToLong(hostConfig.RECORD_LOGIN_UUID)});
}

// Answers on the login screens

void Profile_Login::setLoginResult(int act) {
    loginResult = act;
    emit(g_signal_Receive_Login_Back);
}

void Profile_Login::setRoleCreateResult(int status) {
    roleCreateResult = status;
    emit(g_signal_Role_Create_Result);
}

void Profile_Login::receiveGetAutoRoleNameSendMessage(const std::string& name) {
    autoRoleName = name;
    emit(g_signal_Role_Auto_RoleName_Result);
}

void Profile_Login::receiveCheckRoleNameSendMessage(int result) {
    checkRoleNameType = result;
    emit(g_signal_Role_Check_RoleName_Result);
}

// Notices, messages, tips

void Profile_Login::showSystenMessage(const std::string& text) {
    showSystemMessageList.insert(showSystemMessageList.begin(), text);
    if (showSystemMessageList.size() == 1) l_command->createModule(AlertTxt::module, AlertTxt{text});
}

void Profile_Login::addGCMsgTips(const std::string& text, int weight) {
    if (!session.isServerDataSyncDone || text.empty()) return;
    auto& tips = CommonUtil::showTipList;
    const auto lighter = [weight](const CommonUtil::Tip& tip) { return tip.weight < weight; };
    tips.insert(std::ranges::find_if(tips, lighter), {text, weight});
}
