#include <tuple>

#include "Login.ui.h"
#include "base/GlobalConfig.h"
#include "base/util/StringUtil.h"
#include "brimvale/login/model/ServerLook.h"
#include "network/LoginProxy.h"
#include "profile/Profile_Login.h"

class LoginLogic : public LoginBase {
    void setView() override {
        view->Text_logo->setFontSize(74);
        view->Text_logo->setShadow(true);
        view->TextField_account->onEnter([this] { view->TextField_password->takeFocus(); });
        view->TextField_password->onEnter([this] { onButton_playClick(); });
        view->run(ui::eachFrame([this](float) { markField(); }));
        on({g_signal_Load_ServerList_Finish, g_signal_Change_Current_Server}, [this] { showServer(); });
        LoginProxy::requestAreaList();
        l_profile->login->loadAccount([this, screen = ui::Weak<ui::Node>(view)] {
            if (screen) showAccount();
        });
        showAccount();
    }
    void updateView() override { showServer(); }

    void showAccount() {
        const auto& [name, password] = std::tie(l_profile->login->pUserName, l_profile->login->pPassword);
        const std::string& written = view->TextField_account->getString();
        if (!view->TextField_password->getString().empty() || (!written.empty() && written != name)) return;  // the player was faster
        view->TextField_account->setString(name);
        view->TextField_password->setString(password);
        view->Text_hint->setVisible(name.empty());
    }
    // The one that listens to the keyboard.
    void markField() {
        view->Img_account->setVisible(ui::TextField::focused() == view->TextField_account);
        view->Img_password->setVisible(ui::TextField::focused() == view->TextField_password);
    }
    void onImage_accountClick() override { view->TextField_account->takeFocus(); }
    void onImage_passwordClick() override { view->TextField_password->takeFocus(); }

    void showServer() {
        view->Img_server->setVisible(!l_global->server.name.empty());  // else there is no list to choose from
        view->Text_server->setString(l_global->server.name);
        const ServerLook look = serverLook(l_global->server.status);
        view->Img_status->setColor(look.color);
        view->Text_status->setString(look.name);
    }

    void onImg_serverClick() override { open(LoginServers{}); }

    void onButton_playClick() override {
        const std::string &account = view->TextField_account->getString(), &password = view->TextField_password->getString();
        const bool isKnown = account == l_profile->login->pUserName;  // it may be from before accounts needed a password
        if (StringUtil::trim(account).empty()) return askFor(view->TextField_account, "LoginLogic0");
        if (password.empty() && !isKnown) return askFor(view->TextField_password, "LoginLogic1");
        l_profile->login->pUserName = account;
        l_profile->login->pPassword = password;
        view->TextField_password->setString(l_profile->login->pPassword);  // if it is refused, the next one is written anew
        l_profile->login->login();
    }
    static void askFor(ui::TextField* field, const char* words) {
        field->takeFocus();
        alert(words);
    }
};
LOGIC(Login)
