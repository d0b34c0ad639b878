#include "Price.ui.h"
#include "Rebel.tables.h"
#include "RebelMain.ui.h"
#include "Rewards.ui.h"
#include "mvc/instance/command/ListLoader.h"
#include "network/battle.h"
#include "profile/Profile_Battle.h"

class RebelAttackLogic : public RebelAttackBase {
    void setView() override {
        on(GC_BATTLE_VS_INFO, [this] { close(); });
    }
    void updateView() override {
        asynLoadListView(view->ListView_1, rebel_RebelBattleTypeCostAndBonusTemplateVO.getKeyList(), [army = arg.army](int64_t kind) {
            return create(RebelAttackCell{army, kind});
        });
    }
};
LOGIC(RebelAttack)

class RebelAttackCellLogic : public RebelAttackCellBase {
    const Rebel_RebelBattleTypeCostAndBonusTemplateVO& kinds = rebel_RebelBattleTypeCostAndBonusTemplateVO;

    void updateView() override {
        view->Text_name->setString(kinds.getDescKey(arg.kind));
        view->Row_rewards->update({kinds.getBonusInfo(arg.kind)});
        view->Node_price->update({kinds.getCostInfo(arg.kind)});
    }
    void onBtn_fightClick() override {
        pay(kinds.getCostInfo(arg.kind), GC_BATTLE_VS_INFO, [army = arg.army, kind = arg.kind] {
            if (l_profile->battle->expect()) send(CG_ATTACK_REBEL{army, static_cast<int8_t>(kind)});
        });
    }
};
LOGIC(RebelAttackCell)
