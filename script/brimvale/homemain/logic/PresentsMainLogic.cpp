#include "CounsellorListNone.ui.h"
#include "PresentsMain.ui.h"
#include "QuestRow.ui.h"
#include "brimvale/common/model/LangUtil.h"
#include "mvc/instance/command/ListLoader.h"
#include "network/item.h"
#include "profile/Profile_SysBonus.h"

class PresentsMainLogic : public PresentsMainBase {
    void setView() override {
        on(g_signal_Receive_SysBonus_UpDate, [this] {
            const bool hadSome = !view->Node_none->isVisible();
            hadSome && l_profile->sysBonus->getSysBonusList().empty() ? close() : updateView();
        });
    }
    void requestMsg() override { send(CG_SYS_BONUS_INFO{}); }
    void updateView() override {
        const auto& boxes = l_profile->sysBonus->getSysBonusList();
        view->Node_none->setVisible(boxes.empty());
        asynLoadListView(view->List_presents, boxes, [](const auto& box) {
            return create(QuestRow{.text = LangUtil::resolveLangBuilder(box.bonusLang, box.extraInfo),
                                   .rewards = box.bonusList,
                                   .take =
                                       [type = box.bonusType, id = box.bonusId] {
                                           send(CG_SYS_BONUS_GAIN{type, id});
                                       },
                                   .width = 740,
                                   .answer = GC_SYS_BONUS_REMOVE});
        });
    }
};
LOGIC(PresentsMain)
