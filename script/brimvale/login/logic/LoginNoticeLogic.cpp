#include "LoginNotice.ui.h"
#include "engine/platform/Device.h"

class LoginNoticeLogic : public LoginNoticeBase {
    std::string address;
    void updateView(const LoginNotice& arg) override { address = arg.address; }
    void onButton_laterClick() override { close(); }
    void onButton_readClick() override {
        device().openLink(address);
        close();
    }
};
LOGIC(LoginNotice)
