/*
 * Lists battle logs under two tabs, the latest fight first. Choosing a tab only sends a request;
 * the list is filled when the signal for the answer arrives, from the log that the profile holds
 * by then.
 */
#include <algorithm>

#include "CounsellorListNone.ui.h"
#include "FightRow.ui.h"
#include "GlobalTab.ui.h"
#include "Riotinglog.ui.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_MixBattle.h"

class RiotinglogLogic : public RiotinglogBase {
    enum Tab { own = 1, all };
    int tab = own;

    void setView() override {
        on(g_signal_cross_battle_log_data_back, [this] { initLogData(l_profile->mixBattle->getBattleLog()); });
    }
    // The flag is false for tab 1 and true for tab 2, so choose() has to set tab before it calls
    // this.
    void requestMsg() override { send(CG_CROSS_BIG_RANGE_BATTLE_RANK_BATTLE_LOG{tab == all}); }
    void updateView() override {
        view->Tabs->update({l_lang->getTexts("RiotinglogTab", 1, 2), [this](int chosen) { choose(chosen); }, tab});
    }
    void choose(int chosen) {
        tab = chosen;
        view->ListView_1->jumpToTop();
        requestMsg();
    }
    // Takes its own copy, which it may sort and move from without disturbing the caller's log.
    void initLogData(std::vector<GCCrossBigRangeBattleRankBattleLogMessage::MemberList> fights) {
        std::ranges::stable_sort(fights, std::ranges::greater{}, [](auto& fight) { return fight.battleTime; });
        // Has to be asked before the fights are moved into the list below.
        view->Node_none->setVisible(fights.empty());
        asynLoadListView(view->ListView_1, std::move(fights), [](auto& fight) {
            return create(
                FightRow{fight.battleTime / 1000, l_lang->getText("RiotinglogLogic0", {fight.roleName, fight.defenceRoleName}), fight.win});
        });
    }
};
LOGIC(Riotinglog)
