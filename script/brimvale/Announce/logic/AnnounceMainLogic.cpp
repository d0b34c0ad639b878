#include "AnnounceMain.ui.h"
#include "base/HostConfig.h"
#include "engine/platform/Device.h"
#include "engine/platform/Settings.h"

class AnnounceMainLogic : public AnnounceMainBase {
    void onButton_11Click() override {
        settings().setBoolean("readperssion", true);
        settings().flush();
        if (arg.callback) arg.callback();
        close();
    }
    void onButton_11_CopyClick() override { device().quit(); }

    void onText_41_Copy_CopyClick() override { openPage(hostConfig.SDKCONFIG.notice, "https://www.example.com/notice"); }
    void onText_41_Copy_Copy_CopyClick() override { openPage(hostConfig.SDKCONFIG.privacy, "https://www.example.com/privacy"); }

    void openPage(const std::string& set, const char* standard) {
        const std::string address = set.empty() ? standard : set;
        device().openLink(address);
        view->Text_page->setString(l_lang->getText("AnnounceMainLogic0", {address}));  // nobody tells whether there is a browser
    }
};
LOGIC(AnnounceMain)
