#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/scene/Geometry.h"
#include "network/login.h"
#include "profile/Store.h"

struct SystemNotice {
    std::string text;
    ui::Color color;
};

struct LoginState {
    bool shookHands = false;  // the server has answered on this connection
    int loginResult = 0;
    int roleCreateResult = -1;
    std::string autoRoleName;
    int checkRoleNameType = 0;

    std::vector<SystemNotice> systemNoticList;       // newest first
    std::vector<std::string> showSystemMessageList;  // likewise
};

// The account, the way from the connection into the game, and what the server has to say to everybody there.
class Profile_Login : public Store<LoginState> {
public:
    Profile_Login();

    // Each new connection logs in with these, also when a lost one is taken up again. The password rests here and in the
    // system's safe, nowhere else.
    std::string pUserName, pPassword;
    std::string pLoginType, pSdk_userId;           // of a phone's store
    void loadAccount(std::function<void()> done);  // that of the last login, if there was one; `done` comes a little later
    void login();                                  // to the chosen server, l_global->server, and keeps the account for the next start
    void forgetAccount();

    void showLoginScene();  // leaves the game

    // What the server answered on the login screens: they set it here, and a signal tells that it is there.
    void setLoginResult(int act);
    int getLoginResult() const { return loginResult; }
    void setRoleCreateResult(int status);
    int getRoleCreateResult() const { return roleCreateResult; }  // -1: no answer yet
    void receiveGetAutoRoleNameSendMessage(const std::string& name);
    const std::string& getAutoRoleName() const { return autoRoleName; }
    void receiveCheckRoleNameSendMessage(int result);
    int getCheckRoleNameType() const { return checkRoleNameType; }

    // Notices run over the top of the game. Who shows one takes it off; g_signal_GC_SYS_NOTICE tells of the first.
    std::vector<SystemNotice>& getSystemNoticList() { return systemNoticList; }
    using LoginState::showSystemMessageList;  // likewise messages in its middle
    void showSystenMessage(const std::string& text);
    static void addGCMsgTips(const std::string& text, int weight = 0);  // a kTipsWeight

private:
    void enterRole(const GCRoleListMessage& list);
};
