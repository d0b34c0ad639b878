#include "AllianceLiveMainView.ui.h"
#include "AllianceLivelianmeng.ui.h"
#include "GlobalTab.ui.h"
#include "brimvale/allianceLive/model/LiveSignals.h"
#include "profile/Profile_Alliance.h"
#include "profile/Profile_CommonShop.h"

class AllianceLiveMainViewLogic : public AllianceLiveMainViewBase {
    enum Tab { personal = 1, alliance, bonus, shop };
    bool hasPage = false;  // which fills itself again

    void setView() override {
        on(g_signal_allianceLiveBonus, [this](int tab) { updateDisplay(tab); });
    }
    void updateView() override {
        if (!hasPage) updateDisplay(personal);
    }

    void updateDisplay(int tab) {
        hasPage = true;
        std::vector<std::string> names;
        for (const char* key : {"AllianceLiveMainView1", "AllianceLiveMainView2", "AllianceLiveMainView3", "AllianceLiveMainView4"})
            names.push_back(l_lang->getText(key));
        view->Tabs->update({std::move(names), [this](int chosen) { updateDisplay(chosen); }, tab,
                            [](int page) { return page == personal && l_profile->alliance->checkGuildActWarn(); }});
        refill(view->innerpanel, page(tab));
    }
    static BaseControl* page(int tab) {
        switch (tab) {
            case alliance: return create(AllianceLivelianmeng{});
            case bonus: return create(AllianceLivejiangli{});
            case shop: return create(AllianceLiveshangdian{});
            default: return create(AllianceLivegeren{});
        }
    }
};
LOGIC(AllianceLiveMainView)
