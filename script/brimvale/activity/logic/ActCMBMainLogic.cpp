#include "ActCMBMain.ui.h"
#include "base/GlobalConfig.h"
#include "base/ServerSwitches.h"
#include "base/theme/Palette.h"
#include "engine/platform/Http.h"
#include "profile/Profile_Role.h"
#include "sdk/SdkManager.h"

// Asks the bank about the player. `done` is called only if the view still exists and there is an answer.
static void askBank(const std::string& address, ui::Node* view, std::function<void(const std::string& answer)> done) {
    httpPost(address,
             {{"roleid", std::to_string(l_profile->role->getRoleCharacterId())}, {"serverurl", std::to_string(l_global->server.serverId)}},
             [view = ui::Weak<ui::Node>(view), done = std::move(done)](const HttpAnswer& answer) {
                 if (view && answer.status == 200) done(answer.body);
             });
}

class ActCMBMainLogic : public ActCMBMainBase {
    void requestMsg() override {
        askBank(CMB_URL_STATE, view, [this](const std::string& state) {
            const size_t colon = state.find(':');
            if (colon == std::string::npos) return;
            view->Button_1->setString(state.substr(colon + 1));
            view->Button_1->setEnabled(colon == 0);  // what stands before it says why not
        });
    }
    void onButton_1Click() override { open("ActCMBwebMain"); }
};
LOGIC(ActCMBMain)

class ActCMBwebMainLogic : public ActCMBwebMainBase {
    void requestMsg() override {
        askBank(CMB_URL1, view, [this](const std::string& end) { showPage(CMB_URL2 + end); });
    }
    void showPage(const std::string& address) {
        if (auto* page = l_sdk->createWebView(address)) {
            page->setContentSize(view->Panel_rongqi->getContentSize());
            refill(view->Panel_rongqi, page);
            return;
        }
        view->Text_message->setTextColor(palette::red);
        view->Text_message->setString(l_lang->getText("ActCMBwebMainLogic0", {address}));
    }
};
LOGIC(ActCMBwebMain)
