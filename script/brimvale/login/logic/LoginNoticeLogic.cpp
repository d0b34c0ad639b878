#include "LoginNotice.ui.h"
#include "engine/platform/Device.h"

class LoginNoticeLogic : public LoginNoticeBase {
    void onButton_readClick() override {
        device().openLink(arg.address);
        close();
    }
};
LOGIC(LoginNotice)
