#include "VIPPCClient.ui.h"
#include "engine/platform/Device.h"
#include "sdk/SdkManager.h"

class VIPPCClientLogic : public VIPPCClientBase {
    void updateView() override {
        ui::Node* page = l_sdk->createWebView(arg.url);
        view->Text_browser->setVisible(!page);
        view->Btn_open->setVisible(!page);
        if (!page) return;
        view->Panel_page->setContentSize({840, 340});
        page->setContentSize(view->Panel_page->getContentSize());
        refill(view->Panel_page, page);
    }
    void onBtn_openClick() override {
        device().openLink(arg.url);
        close();
    }
};
LOGIC(VIPPCClient)
