#include "ASGRankView.ui.h"
#include "ASG_JiFenHuigu.ui.h"
#include "ASG_JiFenMain.ui.h"
#include "ASG_Prize.ui.h"
#include "CShopMainView.ui.h"
#include "FormationMain.ui.h"
#include "brimvale/asg/model/ASGFunc.h"
#include "brimvale/asg/model/ContestClock.h"
#include "brimvale/asg/model/ContestPurchase.h"
#include "brimvale/asg/model/ContestStage.h"
#include "brimvale/enum/kShopType.h"
#include "network/player.h"
#include "profile/Profile_ASG.h"
#include "profile/Profile_Battle.h"
#include "profile/Profile_Role.h"

class ASG_JiFenMainLogic : public ASG_JiFenMainBase {
    Profile_ASG& contest = *l_profile->asg;

    void setView() override {
        on(g_signal_updateActInfo, [this] { contest.getPhase() == Profile_ASG::SCORE_MATCH ? showTime() : goOnToReview(); });
        on(g_signal_updateScoreMatchOpponents, [this] {
            showOpponents();
            rest(view->Button_AddRefresh);
        });
        on(GC_DAILY_DATA_INFO, [this] { showCounts(); });
    }
    void updateView() override {
        contest.requestOpenPanel();  // the match may have ended during a fight
        contest.requestOpenScoreMatch();
        showTime();
        showOpponents();
        showCounts();
    }
    void goOnToReview() {
        open(ASG_JiFenHuigu{});
        close();
    }

    void showTime() { showContestTime(view->Text_time, view->Text_time1, ContestStage::scoreMatch); }
    void showCounts() {
        view->Text_RefreshCount->setString(contest.getScoreMatchFreeRefreshRemainCount());
        view->Text_FightCount->setString(contest.getScoreMatchAttackRemainCount());
    }
    void showOpponents() {
        const auto& opponents = contest.getScoreMatchOpponents();
        for (size_t i = 0; i < 3; ++i) {
            view->Node_enemy[i]->setVisible(i < opponents.size());
            if (i < opponents.size())
                view->Node_enemy[i]->update(
                    {opponents[i], [this, place = i + 1, name = opponents[i].name] { fight(static_cast<int>(place), name); }});
        }
    }

    void fight(int place, const std::string& name) {
        if (contest.getScoreMatchAttackRemainCount() < 1) return onButton_AddcountClick();
        if (l_profile->battle->expect(name)) contest.requestScoreMatchAttack(place);
    }

    void onButton_AddcountClick() override { buyContestFights(ContestStage::scoreMatch); }
    void onButton_AddRefreshClick() override {
        if (contest.getScoreMatchFreeRefreshRemainCount() < 1) return alert("ASG_JiFenMainLogic0");
        contest.requestRefreshOpponents();
    }
    void onButton_buzhenClick() override { open(FormationMain{}); }
    void onButton_HelpClick() override { help({"ASG_JiFenMainLogic1"}); }
};
LOGIC(ASG_JiFenMain)

class ASG_JiFenStandingLogic : public ASG_JiFenStandingBase {
    void setView() override {
        on(g_signal_Property_change_number, [this] { updateView(); });
    }
    void updateView() override {
        const auto& contest = *l_profile->asg;
        view->Text_rank->setString(contest.getScore());
        view->Text_rank_Copy->setString(ASGFunc::getRankText(contest.getScoreMatchRank()));
        view->Text_yanwulingshuxing->setString(contest.getMedal());
    }
};
LOGIC(ASG_JiFenStanding)

class ASG_JiFenWaysLogic : public ASG_JiFenWaysBase {
    void setView() override {
        showWhile(view->warn, [] { return l_profile->asg->canShowPrizeWarn(); });
    }

    void onButton_FlagClick() override { open(ASG_Prize{}); }
    void onButton_RankClick() override { open(ASGRankView{}); }
    void onButton_ShopClick() override { open(CShopMainView{kShopType::kContestShop}); }
};
LOGIC(ASG_JiFenWays)
