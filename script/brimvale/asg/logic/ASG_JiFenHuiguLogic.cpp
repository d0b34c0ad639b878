#include "ASGChenghao.ui.h"
#include "ASG_JiFenHuigu.ui.h"
#include "ASG_JiFenMain.ui.h"
#include "Title.tables.h"
#include "brimvale/asg/model/ASGLocalData.h"
#include "brimvale/asg/model/ContestClock.h"
#include "brimvale/asg/model/ContestStage.h"
#include "brimvale/global/model/HeroView.h"
#include "brimvale/global/model/ServerLabel.h"
#include "profile/Profile_ASG.h"
#include "profile/Profile_Title.h"

class ASG_JiFenHuiguLogic : public ASG_JiFenHuiguBase {
    Profile_ASG& contest = *l_profile->asg;

    void setView() override {
        on(g_signal_updateActInfo, [this] { contest.getPhase() == Profile_ASG::SCORE_MATCH ? goOnToMatch() : showTime(); });
        on(g_signal_scoreMatchTop1s, [this] {
            showBest();
            view->Text_97->setVisible(contest.getScoreMatchTop1s().empty());
        });
    }
    void requestMsg() override { contest.requestTop1s(); }
    void updateView() override {
        showTime();
        showBest();
    }

    void goOnToMatch() {
        open(ASG_JiFenMain{});
        close();
    }

    void showTime() { showContestTime(view->Text_time, view->Text_time1, ContestStage::scoreMatch); }
    void showBest() {
        view->Row_best->removeAllChildren();
        for (int country = 1; country <= 4; ++country)
            if (const auto* best = contest.getTopDataByCountry(country)) view->Row_best->addChild(create(ASG_JiFenHuiguCell{*best}));
    }

    void onButton_HelpClick() override { help({"ASG_JiFenHuiguLogic0"}); }
};
LOGIC(ASG_JiFenHuigu)

class ASG_JiFenHuiguCellLogic : public ASG_JiFenHuiguCellBase {
    int title() const { return ASGLocalData::getTitleIdByCountry(arg.best.country); }

    void updateView() override {
        const auto& best = arg.best;
        view->Text_name->setString(best.name);
        view->Text_jiangli->setString(title_TitleTemplateVO.getNameKey(title()));
        view->Text_score->setString(best.sorceMatchScore);
        showServerName(view->Text_server, best.serverId);
        refill(view->Image_1, new HeroView(best.masterTempId))->setPosition(100, 0);
    }

    void onImage_1Click() override { open(ASGChenghao{title(), l_profile->title->isOwn(title())}); }
};
LOGIC(ASG_JiFenHuiguCell)
