#include <algorithm>

#include "CounsellorListNone.ui.h"
#include "Riotinglog.ui.h"
#include "base/util/TimeUtil.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_MixBattle.h"

class RiotinglogLogic : public RiotinglogBase {
    void setView() override {
        on(g_signal_cross_battle_log_data_back, [this] { initLogData(l_profile->mixBattle->getBattleLog()); });
    }
    void requestMsg() override { choose(false); }
    void choose(bool all) {
        view->Button_1->setEnabled(all);
        view->Button_2->setEnabled(!all);
        send(CG_CROSS_BIG_RANGE_BATTLE_RANK_BATTLE_LOG{all});
    }
    void initLogData(std::vector<GCCrossBigRangeBattleRankBattleLogMessage::MemberList> fights) {
        std::ranges::stable_sort(fights, std::ranges::greater{}, [](auto& fight) { return fight.battleTime; });
        view->Node_none->setVisible(fights.empty());
        asynLoadListView(view->ListView_1, std::move(fights), [](auto& fight) { return create(RiotinglogCell{fight}); });
    }
    void onButton_1Click() override { turnTo(false); }
    void onButton_2Click() override { turnTo(true); }
    void turnTo(bool all) {
        view->ListView_1->jumpToTop();
        choose(all);
    }
};
LOGIC(Riotinglog)

class RiotinglogCellLogic : public RiotinglogCellBase {
    void updateView() override {
        view->Text_questname->setString(TimeUtil::formatTime3(arg.fight.battleTime / 1000));
        view->Text_rewardT->setString(l_lang->getText("RiotinglogCellLogic0", {arg.fight.roleName, arg.fight.defenceRoleName}));
        l_lang->setString(view->Text_result, arg.fight.win ? "RiotinglogCellLogic1" : "RiotinglogCellLogic2");
    }
};
LOGIC(RiotinglogCell)
