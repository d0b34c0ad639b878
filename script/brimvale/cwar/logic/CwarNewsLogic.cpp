#include "AllianceDongtaiView.ui.h"
#include "CounsellorListNone.ui.h"
#include "CwarNews.ui.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_Cwar.h"

class CwarNewsLogic : public CwarNewsBase {
    void requestMsg() override {
        l_profile->cwar->getCwarDetail(OnAnswer<GCWorldPopNoticePanelMessage>(view, [this](auto& panel) { showNews(panel.notices); }));
    }
    void showNews(const std::vector<NoticeEntry>& news) {
        view->Node_none->setVisible(news.empty());
        asynLoadListView(view->ListView_1, news, [](auto& entry) { return create(AllianceDongtaiCell{entry}); });
    }
};
LOGIC(CwarNews)
