#pragma once

#include <functional>
#include <string>
#include <utility>
#include <vector>

#include "engine/scene/Geometry.h"
#include "mvc/framework/Tips.h"
#include "network/Session.h"
#include "network/login.h"
#include "profile/EndOfLogin.h"
#include "profile/Notifications.h"
#include "profile/PlayTime.h"
#include "profile/Reconnection.h"
#include "profile/Store.h"

struct SystemNotice {
    std::string text;
    ui::Color color;
};
inline constexpr Signal<SystemNotice> g_signal_GC_SYS_NOTICE{10015};

struct LoginState {
    int loginResult = 0, roleCreateResult = -1, checkRoleNameType = 0;
    std::string autoRoleName, tag;
    std::vector<int> iconlist;
    int64_t serverTime = 0;

    std::vector<SystemNotice> systemNoticList;       // newest first
    std::vector<std::string> showSystemMessageList;  // likewise
    bool asksToBind = false;                         // the role to a messenger
};

inline constexpr Signal<> g_signal_Receive_Login_Back{10001};
inline constexpr Signal<> g_signal_Role_Create_Result{10003};
inline constexpr Signal<> g_signal_Role_Auto_RoleName_Result{10004};
inline constexpr Signal<> g_signal_Role_Check_RoleName_Result{10005};
inline constexpr Signal<> g_signal_GC_SEND_TAG{10006};
inline constexpr Signal<> g_signal_GC_ICON_FLASHING{10007};
inline constexpr Signal<> g_signal_GC_RES_SERVER_TIME{10013};
inline constexpr Signal<> g_signal_rigester_account{10019};

// The account, the way from the connection into the game, and what the server has to say to everybody there.
class Profile_Login : public Store<LoginState> {
public:
    Profile_Login();
    void clear() override;

    // Each new connection logs in with these, also when a lost one is taken up again. The password rests here and in the
    // system's safe, nowhere else.
    std::string pUserName, pPassword;
    std::string pLoginType;                        // chosen on the login screens
    std::string pSdk_userId;                       // in a phone's store
    void loadAccount(std::function<void()> done);  // that of the last login; its password may take until `done`
    void login();                                  // to the chosen server, l_global->server; asks before a new one gets the password
    void forgetAccount();
    void showLoginScene();  // leaves the game
    void onReLoginClear();  // before a lost connection is taken up again: what the next login tells anew

    // What the server answered on the login screens: they set it here, and a signal tells that it is there.
    void setLoginResult(int act);
    int getLoginResult() const { return loginResult; }
    void setRoleCreateResult(int status);
    int getRoleCreateResult() const { return roleCreateResult; }  // -1: no answer yet
    void receiveGetAutoRoleNameSendMessage(const std::string& name);
    const std::string& getAutoRoleName() const { return autoRoleName; }
    void receiveCheckRoleNameSendMessage(int type);
    int getCheckRoleNameType() const { return checkRoleNameType; }
    void receiveSendTagStrMessage(const std::string& serverTag);
    const std::string& getTag() const { return tag; }
    void receiveGetIconFlashingSendMessage(const std::vector<int>& icons);
    const std::vector<int>& getIconFlashing() const { return iconlist; }
    void setResServerTime(int64_t curTimestamp);
    void updateServerTime(int64_t time) { serverTime = time; }  // tells nobody
    int64_t getResServerTime() const { return serverTime; }

    // Notices run over the top of the game. Who shows one takes it off; g_signal_GC_SYS_NOTICE tells of the first.
    std::vector<SystemNotice>& getSystemNoticList() { return systemNoticList; }
    using LoginState::showSystemMessageList;  // messages in its middle, the newest first; each goes when its time is over
    void showSystenMessage(const std::string& text);
    static void addGCMsgTips(CommonUtil::Tip tip);  // its weight is a kTipsWeight
    void weiXinHandleRole();                        // asks whether to bind the role to a messenger, if that is still to be answered

    bool isConfigDataErro = false;  // the game's tables can't be read
    PlayTime playTime;

    // Other names for what has a home elsewhere
    static constexpr auto& showTipList = CommonUtil::showTipList;
    static bool isServerDataSyncDone() { return session.isServerDataSyncDone(); }
    static void setupNotification(const std::string& kind, long long seconds) { ::setupNotification(kind, seconds); }
    void savePlayTime() { playTime.savePlayTime(); }
    static std::string getServerIp() { return ""; }  // nobody is to know it

    // For the host, which may want to look at files
    std::function<void(const std::string&)> md5func;
    void setMd5Func(std::function<void(const std::string&)> check) { md5func = std::move(check); }
    void runMd5Func(const std::string& file) const {
        if (md5func) md5func(file);
    }

private:
    template <class Answer>
    void hear(Answer& place, const Answer& answer, Signal<> signal);
    void enterRole(const std::vector<RoleInfo>& roles);
    void keepAccount();
    void awaitServer();
    void askToBind();
    void showNextMessage();

    std::pair<std::string, std::string> kept;  // account and password, as the safe has them
    Reconnection reconnection;
    EndOfLogin endOfLogin;
    ui::OwnedTimer messageTimer, listTimer;
};
