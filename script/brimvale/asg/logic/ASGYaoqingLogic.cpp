#include "ASGYaoqing.ui.h"
#include "brimvale/asg/model/ContestClock.h"
#include "brimvale/asg/model/ContestStage.h"
#include "profile/Profile_ASG.h"

class ASGYaoqingLogic : public ASGYaoqingBase {
    const Profile_ASG& contest = *l_profile->asg;

    void setView() override {
        on(g_signal_updateActInfo, [this] { updateView(); });
    }
    void updateView() override {
        view->Text_6->setVisible(contest.getInviteRank() > 0);
        view->Text_6->setString(l_lang->getText("ASGYaoqingLogic1", {contest.getInvitePlace(), contest.getInviteRank()}));
        showContestTime(view->Text_10, view->Text_11, ContestStage::championship);
    }
};
LOGIC(ASGYaoqing)
