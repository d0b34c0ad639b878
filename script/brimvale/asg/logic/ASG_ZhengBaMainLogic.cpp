#include "ASGRank.ui.h"
#include "ASG_ZhengBaMain.ui.h"
#include "CShopMainView.ui.h"
#include "CounsellorListNone.ui.h"
#include "FormationMain.ui.h"
#include "brimvale/asg/model/ContestClock.h"
#include "brimvale/asg/model/ContestPurchase.h"
#include "brimvale/asg/model/ContestStage.h"
#include "brimvale/enum/kShopType.h"
#include "mvc/instance/command/ListLoader.h"
#include "network/player.h"
#include "profile/Profile_ASG.h"
#include "profile/Profile_Battle.h"

class ASG_ZhengBaMainLogic : public ASG_ZhengBaMainBase {
    Profile_ASG& contest = *l_profile->asg;

    void setView() override {
        on(g_signal_updateActInfo, [this] { showTime(); });
        on(g_signal_updateChampionMatchInfo, [this] { showRanks(); });
        on(GC_DAILY_DATA_INFO, [this] { showFights(); });
    }
    void updateView() override {
        contest.requestOpenChampionMatch();
        showTime();
        showRanks();
        showFights();
    }

    void showTime() { showContestTime(view->Text_155, view->Text_156, ContestStage::championship); }
    void showFights() { view->Text_332->setString(contest.getChampionMatchAttackRemainCount()); }

    void showRanks() {
        const int rank = contest.getChampionRank();
        view->Text_dangqianpaiming->setVisible(rank > 0);
        view->Text_dangqianpaiming->setString(rank);
        view->Text_NoRank->setVisible(rank < 1);
        const auto& rivals = contest.getChampionMatchChallengeList();
        view->Text_hint->setVisible(!rivals.empty());
        view->Node_none->setVisible(rivals.empty());
        asynLoadListView(view->neikuang2, rivals, [this](const auto& rival) {
            return create(ASG_ZhengbaEnemy{rival, [this, target = rival.rank, name = rival.name] { fight(target, name); }});
        });
    }

    void fight(int target, const std::string& name) {
        if (contest.getPhase() != Profile_ASG::CHAMPIONSHIP) return alert("ASGame_MainLogic6");
        if (contest.getChampionMatchAttackRemainCount() < 1) return onButton_28Click();
        if (l_profile->battle->expect(name)) contest.requestAttackChampionMatch(contest.getChampionRank(), target);
    }

    void onButton_28Click() override { buyContestFights(ContestStage::championship); }
    void onButton_29Click() override { open(CShopMainView{kShopType::kContestShop}); }
    void onBtn_paimingClick() override { open(ASGRank{}); }
    void onBtn_formationClick() override { open(FormationMain{}); }
    void onButton_11Click() override { help({"ASG_ZhengBaMainLogic0"}); }
};
LOGIC(ASG_ZhengBaMain)
