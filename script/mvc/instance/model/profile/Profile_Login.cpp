#include "profile/Profile_Login.h"

#include <algorithm>
#include <utility>

#include "Globalyesorno.ui.h"
#include "Login.ui.h"
#include "base/GlobalConfig.h"
#include "base/HostConfig.h"
#include "base/Json.h"
#include "base/ServerSwitches.h"
#include "base/Services.h"
#include "base/util/ColorNumber.h"
#include "base/util/Records.h"
#include "base/util/StringUtil.h"
#include "brimvale/common/model/LangUtil.h"
#include "brimvale/enum/kServerStatus.h"
#include "brimvale/guide/model/GuideModel.h"
#include "brimvale/homemain/model/LoadingView.h"
#include "brimvale/language/Lang.h"
#include "brimvale/scene/LoginScene.h"
#include "engine/platform/Device.h"
#include "engine/platform/SecretStore.h"
#include "engine/platform/Settings.h"
#include "engine/scene/Director.h"
#include "mvc/framework/Tips.h"
#include "mvc/instance/command/Command.h"
#include "mvc/instance/command/Turns.h"
#include "mvc/instance/model/MsgSendAndRevFunc.h"
#include "network/LoginProxy.h"
#include "network/LongText.h"
#include "network/MessageService.h"
#include "network/Session.h"
#include "network/system.h"
#include "profile/Profile.h"
#include "profile/Profile_Activity.h"
#include "profile/Profile_Role.h"
#include "sdk/SdkManager.h"

static CG_PLAYER_LOGIN makeLogin(const Profile_Login& login);

Profile_Login::Profile_Login() {
    on(g_signal_Socket_Connected, [] { send(CG_HANDSHAKE{}); });
    on(GC_HANDSHAKE, [this] {
        l_sdk->onLogout([this] {
            forgetAccount();
            showLoginScene();
        });
        send(makeLogin(*this));
    });
    on(g_signal_Load_ServerList_Finish, [this] {
        if (!listTimer.isRunning() || !LoginProxy::hasServer()) return;
        listTimer.stop();
        login();
    });
    on(GC_ROLE_LIST, [this](auto& list) {
        keepAccount();
        l_sdk->reportLogin(pUserName, l_global->server.serverId, pSdk_userId);
        enterRole(list.roleList);
    });

    on(GC_SYSTEM_NOTICE, [this](auto& notice) {
        constexpr size_t systemNoticMaxNum = 100;
        const SystemNotice newest{LangUtil::resolveRichText(notice.content, notice.extraInfo), tocolor(notice.color)};
        if (newest.text.empty()) return;
        if (systemNoticList.size() < systemNoticMaxNum)
            systemNoticList.insert(systemNoticList.begin(), newest);
        else
            systemNoticList.back() = newest;
        if (systemNoticList.size() == 1) emit(g_signal_GC_SYS_NOTICE, systemNoticList.front());
    });
    on(GC_SYSTEM_MESSAGE, [this](auto& news) { showSystenMessage(LangUtil::resolveLangBuilder(news.content, news.extraInfo)); });
    on(GC_SYSTEM_MESSAGES, [this](auto& all) {
        for (const auto& news : all.systemMsgInfos) showSystenMessage(LangUtil::resolveLangBuilder(news.content, all.extraInfo));
    });
    on(GC_NOTIFY_EXCEPTION, [this](auto& fault) { showSystenMessage(LangUtil::resolveSingleLang(fault.message)); });
    on(GC_WEIXIN_BINDING_NOTICE, [this] {
        asksToBind = true;
        weiXinHandleRole();
    });
}

void Profile_Login::clear() {
    Store::clear();
    l_messageService->dropEvents();
    l_msgSender->dropRequests();
    turns::clear();
    CommonUtil::showTipList.clear();
    playTime.stop();
    messageTimer.stop();
    listTimer.stop();
}

// The account

static std::string secretName(const std::string& account) { return "brimvale/" + account; }

// Earlier versions kept the password among the settings.
static std::string takeOldPassword() {
    const std::string password = settings().text("password");
    if (password.empty()) return "";
    secretStore().write(secretName(settings().text("uname")), password);
    settings().setText("password", "");
    settings().flush();
    return password;
}

// Whoever can change the list of servers must not get the password that the safe keeps.
static std::string hostsKey(const std::string& account) { return account + "hosts"; }

static bool knowsPassword(const std::string& account, const std::string& host) {
    const auto hosts = StringUtil::split(settings().text(hostsKey(account)), ' ');
    return std::ranges::find(hosts, host) != hosts.end();
}

static void rememberHost(const std::string& account, const std::string& host) {
    if (!knowsPassword(account, host)) settings().setText(hostsKey(account), settings().text(hostsKey(account)) + host + " ");
}

void Profile_Login::loadAccount(std::function<void()> done) {
    const std::string last = settings().text("uname");
    if (std::exchange(pUserName, last) != last || pPassword.empty()) {
        pPassword = takeOldPassword();
        kept = {last, pPassword};
    }
    if (!pPassword.empty()) return done();
    secretStore().read(secretName(pUserName), [this, done, last](const std::string& secret) {
        kept = {last, secret};
        if (pUserName == last && pPassword.empty()) pPassword = secret;  // else the player was faster
        done();
    });
}

void Profile_Login::keepAccount() {
    settings().setText("uname", pUserName);
    rememberHost(pUserName, l_messageService->getHost());  // the list may name another one by now
    if (const int id = l_global->server.serverId) LoginProxy::keepServer(std::to_string(id), l_global->server.currentArea);
    settings().flush();
    const std::pair account{pUserName, pPassword};
    if (std::exchange(kept, account) != account) secretStore().write(secretName(pUserName), pPassword);
}

void Profile_Login::forgetAccount() {
    secretStore().write(secretName(settings().text("uname")), "");
    settings().setText("uname", "");
    settings().flush();
    kept = {};
    pUserName.clear();
    pPassword.clear();
}

// Who opens the game offline has no list of servers. Without one, nobody else gets the password.
void Profile_Login::awaitServer() {
    constexpr float patience = 5;
    LoginProxy::requestAreaList();
    l_loadingView->addLoading(patience + 1);
    listTimer.once(patience, [] { emit(g_signal_Socket_Failure); });
}

void Profile_Login::login() {
    if (!LoginProxy::hasServer()) return awaitServer();
    const std::string host = l_global->server.serverIp;
    const auto connect = [host, port = l_global->server.port] { l_messageService->init(host, port); };
    const bool isTyped = kept.second != pPassword;
    if (pPassword.empty() || isTyped || knowsPassword(kept.first, host)) return connect();
    l_loadingView->removeLoading();
    open(Globalyesorno{l_lang->getText("Profile_Login27", {host}), connect});
}

static int deviceType() {
    const Platform platform = device().platform();
    return platform == Platform::iOS ? 3 : platform == Platform::Android ? 2 : 1;
}

static CG_PLAYER_LOGIN makeLogin(const Profile_Login& login) {
    const std::string openId = l_sdk->getOpenUDID(), deviceId = openId.empty() ? device().advertisingId() : openId;
    const Value extra = Value::Map{
        {"platform", 20},
        {"channelId", hostConfig.PQCHANNELID},
        {"appId", hostConfig.PQAPPID},
        {"loginServerId", l_global->server.serverIndex},
        {"mac", deviceId},
        {"imei", deviceId},
        {"coopid", l_sdk->getMetadata("VIDUDUROD_UREV_IR")},
        {"bundleid", l_sdk->getBundleID()},
    };
    return {
        .account = login.pUserName,
        .password = login.pPassword,
        .cookieValue = "",
        .deviceType = deviceType(),
        .deviceModel = device().model(),
        .deviceOSVersion = device().systemVersion(),
        .deviceUUID = deviceId,
        .appversion = hostConfig.AppVersion,
        .localeType = hostConfig.LOCALETYPE,
        .gameId = hostConfig.GAMEID,
        .serverId = l_global->server.serverId,
        .extraInfo = table2json(extra),
    };
}

// The role

// New players make their role, or begin with the tutorial's battle, which leads them there.
static void beginTutorial() {
    if (l_guideModel->isupdate) return;
    const auto fight = [] {
        l_guideModel->isupdate = true;
        l_guideModel->showOpeningBattle();
    };
    if (SHOW_GUIDE_BATTLE != Switch::on) return fight();
    const auto skip = [] {
        l_guideModel->isupdate = true;
        l_guideModel->guideInfo.insert(l_guideModel->guideInfo.end(), {6, 1});
        l_sdk->sendReport("skipguideBattle", 0, Value::Map{{"setp", 1}});
        l_command->createModule("CreateMain");
    };
    l_loadingView->removeLoading();
    l_command->createModule(Globalyesorno::module, Globalyesorno{.dis = l_lang->getText("Profile_Login13"),
                                                                 .callback = fight,
                                                                 .cancelback = skip,
                                                                 .yesTitle = l_lang->getText("Profile_Login14"),
                                                                 .noTitle = l_lang->getText("Profile_Login15")});
}

void Profile_Login::enterRole(const std::vector<RoleInfo>& roles) {
    if (roles.size() == 1) return send(CG_ROLE_ENTER{roles.front().roleUUID});
    if (const auto recorded = textToLong(hostConfig.RECORD_LOGIN_UUID); recorded && !roles.empty()) return send(CG_ROLE_ENTER{recorded});
    const auto* played = findBy(roles, &RoleInfo::roleUUID, l_profile->role->getRoleUUID());  // until the connection was lost
    if (played) return send(CG_ROLE_ENTER{played->roleUUID});
    if (!roles.empty()) return open(LoginRoles{roles});
    if (l_global->server.status == kServerStatus::kFull) {
        l_profile->clear();
        l_messageService->disconnect();
        alert("Profile_Login0");
        return l_loadingView->removeLoading();
    }
    l_guideModel->guideId = -1;
    l_guideModel->guideInfo.clear();
    if (l_guideModel->guideOpen) return beginTutorial();
    l_loadingView->removeLoading();
    open("CreateMain");
}

void Profile_Login::onReLoginClear() { l_profile->activity->clear(); }

// The list of areas stays: it serves when the service that gives it is out of order.
void Profile_Login::showLoginScene() {
    l_profile->clear();
    l_messageService->disconnect();
    l_loadingView->removeLoading();
    endOfLogin.clear();
    if (l_command->getModuleByName("Login")) return;
    l_guideModel->guideId = -1;
    l_guideModel->guideInfo.clear();
    l_command->destoryModuleAll();
    ui::director().popToRootScene();
    ui::director().replaceScene(new LoginScene);
}

// Answers on the login screens

template <class Answer>
void Profile_Login::hear(Answer& place, const Answer& answer, Signal<> signal) {
    place = answer;
    emit(signal);
}

void Profile_Login::setLoginResult(int act) { hear(loginResult, act, g_signal_Receive_Login_Back); }
void Profile_Login::setRoleCreateResult(int status) { hear(roleCreateResult, status, g_signal_Role_Create_Result); }
void Profile_Login::receiveGetAutoRoleNameSendMessage(const std::string& name) {
    hear(autoRoleName, name, g_signal_Role_Auto_RoleName_Result);
}
void Profile_Login::receiveCheckRoleNameSendMessage(int type) { hear(checkRoleNameType, type, g_signal_Role_Check_RoleName_Result); }
void Profile_Login::receiveSendTagStrMessage(const std::string& serverTag) { hear(tag, serverTag, g_signal_GC_SEND_TAG); }
void Profile_Login::receiveGetIconFlashingSendMessage(const std::vector<int>& icons) { hear(iconlist, icons, g_signal_GC_ICON_FLASHING); }
void Profile_Login::setResServerTime(int64_t curTimestamp) { hear(serverTime, curTimestamp, g_signal_GC_RES_SERVER_TIME); }

// Messages, tips, questions

void Profile_Login::showSystenMessage(const std::string& text) {
    if (text.empty()) return;
    showSystemMessageList.insert(showSystemMessageList.begin(), text);
    if (showSystemMessageList.size() == 1) showNextMessage();
}

// One after the other, each for as long as a line floats. The line itself may go earlier, when a fight begins or ends.
void Profile_Login::showNextMessage() {
    constexpr double time = 2;
    alert(showSystemMessageList.back());
    messageTimer.once(time, [this] {
        showSystemMessageList.pop_back();
        if (!showSystemMessageList.empty()) showNextMessage();
    });
}

void Profile_Login::addGCMsgTips(CommonUtil::Tip tip) {
    if (!session.isServerDataSyncDone() || tip.text.empty()) return;
    auto& tips = CommonUtil::showTipList;
    const auto lighter = [weight = tip.weight](const CommonUtil::Tip& other) { return other.weight < weight; };
    tips.insert(std::ranges::find_if(tips, lighter), std::move(tip));
}

void Profile_Login::weiXinHandleRole() {
    if (!asksToBind) return;
    inTurn([] {
        if (l_profile->login->asksToBind) l_profile->login->askToBind();
    });
}

void Profile_Login::askToBind() {
    const auto answer = [this](int conform) {
        return [this, conform] {
            send(CG_WEIXIN_BINDING_CONFORM{conform});
            asksToBind = false;
        };
    };
    open(Globalyesorno{l_lang->getText("Profile_Login24", {l_profile->role->getName()}), answer(1), answer(0)});
}
