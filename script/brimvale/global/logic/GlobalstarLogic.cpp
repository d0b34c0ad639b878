#include "Globalstar.ui.h"
#include "engine/platform/Settings.h"
#include "sdk/SdkManager.h"

class GlobalstarLogic : public GlobalstarBase {
    // "Later" is counted in logins, from now on.
    void answer(bool asksLater) {
        const std::string account = settings().text("uname");
        settings().setInteger(account + "ignoreComment", asksLater);
        settings().setInteger(account + "enterTime", 0);
        settings().flush();
        close();
    }
    void onBtn_laterClick() override { answer(true); }
    void onBtn_rateClick() override {
        l_sdk->showStorePage();
        answer(false);
    }
};
LOGIC(Globalstar)
