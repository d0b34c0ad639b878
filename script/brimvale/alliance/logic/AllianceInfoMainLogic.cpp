#include "AllianceDongtaiView.ui.h"
#include "AllianceInfoCity.ui.h"
#include "AllianceInfoMain.ui.h"
#include "AllianceInfoView.ui.h"
#include "AlliancePlayerListView.ui.h"
#include "network/guild.h"
#include "profile/Profile_AllianceCity.h"

class AllianceInfoMainLogic : public AllianceInfoMainBase {
    struct Tab {
        ui::Button* button;
        ui::Node* page;
    };
    std::vector<Tab> tabs;

    void setView() override {
        tabs = {{view->Button_xinxi, view->Page_info},
                {view->Button_city, view->Page_city},
                {view->Button_chengyuanliebiao, view->Page_members},
                {view->Button_lianmengdongtai, view->Page_news}};
        view->Button_city->setVisible(Profile_AllianceCity::isCityCampOpen());
        choose(view->Page_info);
    }

    void requestMsg() override {
        if (view->Page_members->isVisible()) send(CG_GUILD_MEMBER_PANEL{});
        if (view->Page_news->isVisible()) send(CG_GUILD_NOTICE_PANEL{});
    }

    void choose(const ui::Node* page) {
        for (const Tab& tab : tabs) {
            tab.button->setEnabled(tab.page != page);
            tab.page->setVisible(tab.page == page);
        }
    }

    void onButton_xinxiClick() override { choose(view->Page_info); }
    void onButton_cityClick() override { choose(view->Page_city); }
    void onButton_chengyuanliebiaoClick() override {
        choose(view->Page_members);
        requestMsg();
    }
    void onButton_lianmengdongtaiClick() override {
        choose(view->Page_news);
        requestMsg();
    }
};
LOGIC(AllianceInfoMain)
