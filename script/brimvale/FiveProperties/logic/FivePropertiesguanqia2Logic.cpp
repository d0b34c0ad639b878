#include <algorithm>

#include "FivePropertiesguanqia.ui.h"
#include "FivePropertiesguanqia2.ui.h"
#include "Property.tables.h"
#include "brimvale/FiveProperties/model/FivePropertiesFunc.h"
#include "brimvale/global/model/Locked.h"
#include "engine/platform/Log.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_BaguaZhen.h"

class FivePropertiesguanqia2Logic : public FivePropertiesguanqia2Base {
    Profile_BaguaZhen& trial = *l_profile->baguazhen;

    void updateView() override {
        const auto& rows = property_WxbgDifficultyTemplateVO;
        const int first = static_cast<int>(rows.getCheckPointLowerLimit(arg.difficulty));
        std::vector<int> stages;
        for (const int64_t stage : property_WxbgCheckpointTemplateVO.getKeyList())
            if (stage >= first && stage <= rows.getCheckPointUpperLimit(arg.difficulty)) stages.push_back(static_cast<int>(stage));
        view->Title->setString(FivePropertiesFunc::nameOf(arg.difficulty));
        view->CheckBox_1->setSelected(trial.getBoxState());
        const int shown = std::max(trial.getCurrentChapter().value_or(trial.getPanelInfo().maxCheckPointId) - first, 0);
        asynLoadListView(view->ListView_1, stages, [](int stage) { return create(FivePropertiesguanqiacell{stage}); },
                         {.onDone = [this, shown] { view->ListView_1->jumpToItem(static_cast<size_t>(shown)); }});
    }
    void destoryModule() override { trial.setCurrentChapter(); }

    void onCheckBox_1Click() override { trial.setBoxSelected(view->CheckBox_1->isSelected()); }
};
LOGIC(FivePropertiesguanqia2)

class FivePropertiesguanqiacellLogic : public FivePropertiesguanqiacellBase {
    void setView() override {
        on(g_signal_five_properties_databack, [this] { showLock(); });
    }
    void updateView() override {
        const auto& stages = property_WxbgCheckpointTemplateVO;
        view->Text_29->setString(l_lang->getText("PeerlessAttributeSceneLogic0", {arg.checkpoint}));
        view->Image_131->loadTexture(formatText("image/hero/halfbody/%d.png", {stages.getNpcId(arg.checkpoint)}));
        view->Text_30->setString(stages.getRaiderBonusBonusCount0(arg.checkpoint));
        view->Text_30_Copy->setString(stages.getNeedAtkDesc(arg.checkpoint));
        view->Text_30_Copy_Copy->setString(stages.getAddScore(arg.checkpoint));
        showLock();
    }
    void showLock() {
        const bool isLocked = arg.checkpoint > l_profile->baguazhen->getPanelInfo().maxCheckPointId + 1;
        view->Image_suo->setVisible(isLocked);
        showLocked(*view->Image_131, isLocked);
        view->Image_131->setOpacity(isLocked ? 110 : 255);
        view->Panel_1->setTouchEnabled(!isLocked);
    }
    void onPanel_1Click() override {
        l_profile->baguazhen->setEnterState(true);
        open(FivePropertiesguanqia{arg.checkpoint});
    }
};
LOGIC(FivePropertiesguanqiacell)
