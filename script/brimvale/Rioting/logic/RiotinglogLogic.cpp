#include <algorithm>

#include "CounsellorListNone.ui.h"
#include "FightRow.ui.h"
#include "Riotinglog.ui.h"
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
        asynLoadListView(view->ListView_1, std::move(fights), [](auto& fight) {
            return create(FightRow{fight.battleTime / 1000, l_lang->getText("RiotinglogLogic0", {fight.roleName, fight.defenceRoleName}), fight.win});
        });
    }
    void onButton_1Click() override { turnTo(false); }
    void onButton_2Click() override { turnTo(true); }
    void turnTo(bool all) {
        view->ListView_1->jumpToTop();
        choose(all);
    }
};
LOGIC(Riotinglog)
