#include "FivePropertiesMainView.ui.h"
#include "FivePropertiesguanqia2.ui.h"
#include "MapPlace.ui.h"
#include "Npc.tables.h"
#include "Property.tables.h"
#include "brimvale/FiveProperties/model/FivePropertiesFunc.h"
#include "engine/platform/Log.h"
#include "profile/Profile_BaguaZhen.h"
#include "profile/Profile_Battle.h"

class FivePropertiesMainViewLogic : public FivePropertiesMainViewBase {
    Profile_BaguaZhen& trial = *l_profile->baguazhen;
    int reached() const { return trial.getPanelInfo().difficulty; }
    int next() const { return reached() + 1; }

    void setView() override {
        on(g_signal_five_properties_databack, [this] { showPanel(); });
    }
    void updateView() override {
        send(CG_WXBG_OPEN{});
        send(CG_WXBG_RANK{2});
        showPanel();
    }

    void showPanel() {
        static constexpr const char* signs[] = {"tree", "fish", "ingot", "moon", "mountain", "fire"};
        const auto& rows = property_WxbgDifficultyTemplateVO;
        for (int i = 1; i <= view->Place_.size(); ++i)
            view->Place_[i - 1]->update(
                {FivePropertiesFunc::nameOf(i), signs[i - 1],
                 l_lang->getText("FivePropertiesMainViewLogic9", {rows.getCheckPointLowerLimit(i), rows.getCheckPointUpperLimit(i)}),
                 i <= reached()});
        showGuardian();
    }
    void showGuardian() {
        const auto& rows = property_WxbgDifficultyTemplateVO;
        view->Panel_boss->setVisible(trial.isPanelKnown && next() <= view->Place_.size());
        const double guardian = npc_NpcPackageTemplateVO.getShowNpc(rows.getNpcId(next()));
        view->ProjectNode_6->loadTexture(formatText("image/hero/halfbody/%d.png", {npc_NpcTemplateVO.getIcon(guardian)}));
        view->Text_next->setString(l_lang->getText("FivePropertiesMainViewLogic8", {FivePropertiesFunc::nameOf(next())}));
        view->Text_winnum->setString(rows.getDifficultyDesc(next()));
    }

    bool isCounted() const {
        const bool is = trial.getStatus().status == Profile_BaguaZhen::settlement;
        if (is) alert("HomeMainViewLogic0");
        return is;
    }
    void enter(int difficulty) {
        if (isCounted()) return;
        if (difficulty > reached()) return alert("FivePropertiesMainViewLogic0");
        open(FivePropertiesguanqia2{difficulty});
    }
    void onPlace_1Click() override { enter(1); }
    void onPlace_2Click() override { enter(2); }
    void onPlace_3Click() override { enter(3); }
    void onPlace_4Click() override { enter(4); }
    void onPlace_5Click() override { enter(5); }
    void onPlace_6Click() override { enter(6); }

    void onButton_bossClick() override {
        if (isCounted() || !l_profile->battle->expect()) return;
        trial.setAtkNpcId(formatText("-1,%d", {next()}));
        send(CG_WXBG_START_BATTLE{-1, next()});
    }
};
LOGIC(FivePropertiesMainView)
