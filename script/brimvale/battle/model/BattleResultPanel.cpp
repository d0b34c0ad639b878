#include "brimvale/battle/model/BattleResultPanel.h"

#include "BattleResult.ui.h"
#include "base/Services.h"
#include "brimvale/enum/kBattleSmallType.h"
#include "mvc/instance/command/Command.h"

void showBattleResultPanel(const BattleEnd& end) {
    switch (end.result.battleSmallType) {
        case kBattleSmallType::CROSS_CONTEND_SCORE_MATCH:
        case kBattleSmallType::CROSS_CONTEND_CHAMPTIONSHIP_BATTLE:
            return l_command->createModule(ASG_jifenzhengbaMianView::module, ASG_jifenzhengbaMianView{end});
        default: return l_command->createModule(BattleResult::module, BattleResult{end});
    }
}

void showCrossBattleResultPanel(const GCCrossTeamBattleResultMessage& result) {
    showBattleResultPanel({.result = {.victoryType = result.win}, .crossTeam = result});
}
