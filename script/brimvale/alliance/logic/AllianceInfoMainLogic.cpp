/*
 * Switches the guild window between its pages by showing one and hiding the others. Members and
 * news are requested each time their page is turned to.
 */
#include "AllianceDongtaiView.ui.h"
#include "AllianceInfoCity.ui.h"
#include "AllianceInfoMain.ui.h"
#include "AllianceInfoView.ui.h"
#include "AlliancePlayerListView.ui.h"
#include "GlobalTab.ui.h"
#include "network/guild.h"
#include "profile/Profile_Alliance.h"
#include "profile/Profile_AllianceCity.h"

class AllianceInfoMainLogic : public AllianceInfoMainBase {
    // These numbers serve as tab numbers and must match the order of pages in turnTo.
    enum Page { info = 1, members, news, city };

    void setView() override {
        const auto hasNews = [](int page) { return page == info && Profile_Alliance::isHaveApplyers(); };
        // The city is last so that it can be cut off: 3 tabs while the camp is closed, else 4.
        const int last = Profile_AllianceCity::isCityCampOpen() ? city : news;
        view->Tabs->update({l_lang->getTexts("AllianceInfoMainTab", info, last), [this](int page) { turnTo(page); }, info, hasNews});
    }
    void requestMsg() override {
        if (view->Page_members->isVisible()) send(CG_GUILD_MEMBER_PANEL{});
        if (view->Page_news->isVisible()) send(CG_GUILD_NOTICE_PANEL{});
    }
    void turnTo(int chosen) {
        ui::Node* const pages[] = {view->Page_info, view->Page_members, view->Page_news, view->Page_city};
        for (int page = info; page <= city; ++page) pages[page - 1]->setVisible(page == chosen);
        // Comes after the loop because requestMsg goes by which page is visible.
        requestMsg();
    }
};
LOGIC(AllianceInfoMain)
