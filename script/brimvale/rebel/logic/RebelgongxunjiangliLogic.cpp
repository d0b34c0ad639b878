#include "QuestRow.ui.h"
#include "Rebel.tables.h"
#include "Rebelgongxunjiangli.ui.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_Rebel.h"
#include "profile/Profile_Role.h"

class RebelgongxunjiangliLogic : public RebelgongxunjiangliBase {
    void setView() override {
        on(GC_RECEIVE_ACCUMULATIVE_DEMAGE_BONUS, [this] { updateView(); });
    }
    void updateView() override {
        asynLoadListView(view->ListView_1, l_profile->rebel->getRebelGiftList(), [](const Profile_Rebel::Gift& gift) {
            return create(QuestRow{.text = l_lang->getText("RebelgongxunjiangliLogic0", {GlobalFunc::getBigNumberDec(gift.needExploits)}),
                                   .have = l_profile->role->getMaxGongXun(),
                                   .need = gift.needExploits,
                                   .rewards = rebel_RebelAccumulativeDamageBonusTemplateVO.getBonusInfo(gift.id),
                                   .isTaken = gift.state == Profile_Rebel::taken,
                                   .take = [id = gift.id] { send(CG_RECEIVE_ACCUMULATIVE_DEMAGE_BONUS{static_cast<int>(id)}); },
                                   .answer = GC_RECEIVE_ACCUMULATIVE_DEMAGE_BONUS});
        });
    }
};
LOGIC(Rebelgongxunjiangli)
