#include "ASGChenghao.ui.h"
#include "ASGLibao.ui.h"
#include "ASGzbRankView.ui.h"
#include "ASGzbjiangli.ui.h"
#include "Contend.tables.h"
#include "Item.ui.h"
#include "Title.tables.h"
#include "Titlecell.ui.h"
#include "brimvale/asg/model/ASGFunc.h"
#include "brimvale/asg/model/ASGLocalData.h"
#include "brimvale/asg/model/ContestStage.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "brimvale/global/model/NumberLabel.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_ASG.h"
#include "profile/Profile_Title.h"

class ASGzbRankViewLogic : public ASGzbRankViewBase {
    void setView() override {
        on(g_signal_championRankList, [this] { updateView(); });
    }
    void requestMsg() override { l_profile->asg->requestChampionMatchRankList(); }  // which tells the player's rank

    void updateView() override {
        const bool isChampionship = arg.stage == ContestStage::championship;
        const int rank = isChampionship ? l_profile->asg->getNewestChampionRank() : l_profile->asg->getScoreMatchRank();
        view->Button_8->setEnabled(isChampionship);
        view->Button_42->setEnabled(!isChampionship);
        view->Text_46->setString(ASGFunc::getRankText(rank));
        asynLoadListView(view->ListView_1, contend_ContendRankBonusTemplateVO.keysWith("bonusType", arg.stage), [rank](int64_t id) {
            return create(ASGRankViewCell2{static_cast<int>(id), rank});
        });
    }
    void show(int stage) { view->update({stage}); }

    void onButton_8Click() override { show(ContestStage::scoreMatch); }
    void onButton_42Click() override { show(ContestStage::championship); }
    void onButton_43Click() override { open(ASGzbjiangli{}); }
};
LOGIC(ASGzbRankView)

class ASGRankViewCell2Logic : public ASGRankViewCell2Base {
    int title = 0;

    void updateView() override {
        const auto& bands = contend_ContendRankBonusTemplateVO;
        const bool isOwn = bands.getLevelLow(arg.id) <= arg.rank && arg.rank <= bands.getLevelHight(arg.id);
        title = ASGLocalData::getTitleIdByRankBonusId(arg.id);
        GlobalFunc::markOwn(view->Image_frameBG, isOwn);
        view->Node_band->update({arg.id});
        view->Image_box->loadTexture(ASGFunc::getTreasureBoxFrame(static_cast<int>(bands.getBoxQuality(arg.id))));
        view->ProjectNode_1->update({title});
        view->ProjectNode_1->setVisible(title);
        view->Text_LM_num->setVisible(title);
        view->Text_LM_num->setString(l_lang->getText("ASGRankViewCell2Logic0") +
                                     ASGFunc::getDaysText(static_cast<int>(title_TitleTemplateVO.getDuration(title))));
    }

    void onImage_frameBGClick() override {
        if (title) open(ASGChenghao{title, l_profile->title->isOwn(title)});
    }
    void onButton_1Click() override { open(ASGLibao{.type = 1, .id = arg.id}); }
};
LOGIC(ASGRankViewCell2)

class ASGRankViewCell3Logic : public ASGRankViewCell3Base {
    void updateView() override {
        const auto& bands = contend_ContendRankBonusTemplateVO;
        auto* ranks = getRankNum(static_cast<int>(bands.getLevelLow(arg.id)), static_cast<int>(bands.getLevelHight(arg.id)));
        refill(view->Image_frameBG, ranks)->setPosition(90, 18);
        ranks->setScale(0.6f);
        ASGFunc::showRankBonuses(arg.id, {view->Panel_4, view->Panel_3});
    }
};
LOGIC(ASGRankViewCell3)
