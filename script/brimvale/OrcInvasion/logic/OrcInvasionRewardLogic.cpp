#include "Invasion.tables.h"
#include "OrcInvasionReward.ui.h"
#include "QuestRow.ui.h"
#include "base/util/Records.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_Invasion.h"

class OrcInvasionRewardLogic : public OrcInvasionRewardBase {
    void setView() override {
        on(GC_INVASION_DETAIL, [this] { updateView(); });
    }
    void updateView() override {
        asynLoadListView(view->ListView_1, invasion_InvasionTaskTemplateVO.getKeyList(), [](int64_t task) {
            const auto& tasks = invasion_InvasionTaskTemplateVO;
            const auto& done = l_profile->invasion->getGainBonusData();
            const int id = static_cast<int>(task);
            const auto need = static_cast<int64_t>(tasks.getAttackNum(task));
            return create(QuestRow{.text = l_lang->getText("OrcInvasionRewardCellLogic0", {need}),
                                   .have = done.gainBonusCounts,
                                   .need = need,
                                   .rewards = tasks.getRankBonus(task),
                                   .isTaken = contains(done.dailyIds, id),
                                   .take = [id] { send(CG_INVASION_DAILY_ACHIEVEMENT{id}); }});
        });
    }
};
LOGIC(OrcInvasionReward)
