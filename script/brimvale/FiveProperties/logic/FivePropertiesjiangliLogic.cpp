#include "FivePropertiesjiangli.ui.h"
#include "Property.tables.h"
#include "QuestRow.ui.h"
#include "brimvale/global/model/ItemInfo.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_BaguaZhen.h"
#include "profile/ReachedRewards.h"

class FivePropertiesjiangliLogic : public FivePropertiesjiangliBase {
    void setView() override {
        on(g_signal_five_properties_databack, [this] { updateView(); });
    }
    void updateView() override {
        const auto& taken = l_profile->baguazhen->getPanelInfo().taskAwardReceive;
        asynLoadListView(view->ListView_1, ReachedRewards::inOrder(property_WxbgTaskTemplateVO, taken), [](int task) {
            const auto& tasks = property_WxbgTaskTemplateVO;
            const auto& panel = l_profile->baguazhen->getPanelInfo();
            const auto reward = GlobalFunc::getItemInfo(tasks.getBonusInfoBonusType0(task), tasks.getBonusInfoBonusId0(task));
            return create(
                QuestRow{.text = l_lang->getText("FivePropertiesjiangliCellLogic0", {tasks.getTaskRequireId(task), reward.itemname}),
                         .have = panel.maxCheckPointId,
                         .need = static_cast<int64_t>(tasks.getTaskRequireId(task)),
                         .rewards = tasks.getBonusInfo(task),
                         .isTaken = contains(panel.taskAwardReceive, task),
                         .take = [task] {
                             send(CG_WXBG_TASK_RECEIVE_AWARD{0, task});
                         }});
        });
    }
};
LOGIC(FivePropertiesjiangli)
