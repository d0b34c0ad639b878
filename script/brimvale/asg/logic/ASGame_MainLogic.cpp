#include "ASGYaoqing.ui.h"
#include "ASG_JiFenHuigu.ui.h"
#include "ASG_JiFenMain.ui.h"
#include "ASG_SelectCountry.ui.h"
#include "ASG_ZhengBaMain.ui.h"
#include "ASGame_Main.ui.h"
#include "ASGzbjiangli.ui.h"
#include "CShopMainView.ui.h"
#include "brimvale/asg/model/ContestClock.h"
#include "brimvale/asg/model/ContestStage.h"
#include "brimvale/enum/kShopType.h"
#include "mvc/instance/command/Command.h"
#include "mvc/instance/command/Turns.h"
#include "network/player.h"
#include "profile/Profile_ASG.h"

class ASGame_MainLogic : public ASGame_MainBase {
    Profile_ASG& contest = *l_profile->asg;
    bool isLetterNew = false;

    void setView() override {
        on(g_signal_updateActInfo, [this] {
            updateView();
            showLetter();
        });
        showWhile(view->Image_18, [this] { return contest.canShowScoreWarn(); });
        showWhile(view->Image_19, [this] { return contest.canShowChampionWarn(); });
        on(g_signal_invited, [this] {
            isLetterNew = true;
            showLetter();
        });
        on(g_signal_onChosenCountry, [this] {
            updateView();
            onImage_JifenSaiClick();
        });
    }
    void requestMsg() override { contest.requestOpenPanel(); }

    void updateView() override {
        showContestTime(view->Text_Time1_1, view->Text_Time1_2, ContestStage::scoreMatch);
        showContestTime(view->Text_Time2_1, view->Text_Time2_2, ContestStage::championship);
        view->Text_country->setString(contest.getCountry() ? l_lang->getText("ASGame_MainLogic3", {contest.getCountryName()})
                                                           : l_lang->getText("ASGame_MainLogic4"));
    }

    // The letter and the stage in which it counts come in any order. After a lost connection the letter comes again.
    void showLetter() {
        if (!isLetterNew || !contest.isInvited()) return;
        isLetterNew = false;
        if (!l_command->isOpen({ASG_ZhengBaMain::module})) inTurn([] { open(ASGYaoqing{}); });
    }

    void onImage_JifenSaiClick() override {
        if (contest.getPhase() != Profile_ASG::SCORE_MATCH) return open(ASG_JiFenHuigu{});
        if (!contest.getCountry()) return open(ASG_SelectCountry{});
        open(ASG_JiFenMain{});
    }
    void onImage_ZhengBaSaiClick() override {
        const bool isRunning = contest.getPhase() == Profile_ASG::CHAMPIONSHIP;
        if (contest.isInvited()) return isRunning ? open(ASG_ZhengBaMain{}) : open(ASGYaoqing{});
        alert(isRunning ? "ASGame_MainLogic7" : "ASGame_MainLogic6");
    }

    void onButton_ASGshopClick() override { open(CShopMainView{kShopType::kContestShop}); }
    void onButton_6Click() override { open(ASGzbjiangli{}); }
    void onButton_HelpClick() override { help({"ASGame_MainLogic8"}); }
};
LOGIC(ASGame_Main)
