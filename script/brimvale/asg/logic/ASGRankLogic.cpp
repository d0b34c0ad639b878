#include "ASGLibao.ui.h"
#include "ASGRank.ui.h"
#include "ASGzbRankView.ui.h"
#include "Contend.tables.h"
#include "RankNumber.ui.h"
#include "brimvale/asg/model/ASGFunc.h"
#include "brimvale/asg/model/ASGLocalData.h"
#include "brimvale/friend/model/PlayerHead.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "brimvale/global/model/ServerLabel.h"
#include "engine/layout/Layout.h"
#include "engine/platform/Log.h"
#include "engine/widget/ListView.h"
#include "profile/Profile_ASG.h"
#include "profile/Profile_Role.h"

class ASGRankLogic : public ASGRankBase {
    Profile_ASG& contest = *l_profile->asg;

    void setView() override {
        on(g_signal_championRankList, [this] {
            updateView();
            view->ListView_rank->removeAllItems();
            addRow(0);
        });
    }
    void requestMsg() override { contest.requestChampionMatchRankList(); }

    void updateView() override { view->Node_goal->update({ASGLocalData::getTargetBonusId(contest.getNewestChampionRank())}); }

    // One after the other, so that no frame has to make many.
    void addRow(size_t place) {
        after(0.1f, [this, place] {
            const auto& best = contest.getChampionMatchRankList();
            if (place >= best.size()) return;
            const ui::RowsFor rows(*view->ListView_rank);
            view->ListView_rank->pushBackCustomItem(create(ASGRankCell1{best[place]}));
            addRow(place + 1);
        });
    }
};
LOGIC(ASGRank)

class ASGRankCell1Logic : public ASGRankCell1Base {
    void updateView() override {
        const ContendRankPlayer& player = arg.player;
        const bool isHeld = player.charId != 0, isOwn = player.charId == l_profile->role->getRoleUUID();
        view->Node_player->setVisible(isHeld);
        view->Node_worth->setVisible(isHeld);
        view->Text_nobody->setVisible(!isHeld);

        GlobalFunc::markOwn(view->Image_frameBG, isHeld && isOwn);
        view->Node_paiming->update({player.rank});
        view->Panel_heroHead->update(PlayerHead::of(player));
        view->Image_country->loadTexture(formatText("image/ui/country/%d.png", {player.country}));
        view->Text_name->setString(player.name);
        view->Text_lv_juti->setString(player.level);
        showServerName(view->Text_serverName, player.serverId);
        view->Text_zl_juti->setString(GlobalFunc::getBigNumberDec(player.firstAtk));
        view->Text_LM_num->setString(GlobalFunc::getBigNumberDec(player.sorceMatchScore));
        if (view->Image_box) showBox();
        if (view->Image_reward1)
            ASGFunc::showRankBonuses(ASGLocalData::getRankBonusId(player.rank),
                                     {view->Image_reward1, view->Image_reward2, view->Image_reward3});
    }
    void showBox() {
        const auto& packs = contend_ContendGlobalServerRankBonusTemplateVO;
        for (const int64_t id : packs.keysWith("rank", arg.player.rank))
            view->Image_box->loadTexture(ASGFunc::getTreasureBoxFrame(static_cast<int>(packs.getBoxQuality(id))));
    }
    void onButton_1Click() override { open(ASGLibao{.type = 2, .rank = arg.player.rank}); }
};
LOGIC(ASGRankCell1)
