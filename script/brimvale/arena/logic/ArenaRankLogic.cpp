#include <algorithm>

#include "ArenaRank.ui.h"
#include "base/util/CommonUtil.h"
#include "brimvale/arena/model/ArenaModel.h"
#include "brimvale/friend/model/PlayerHead.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "brimvale/global/model/NumberLabel.h"
#include "mvc/instance/command/ListLoader.h"

class ArenaRankLogic : public ArenaRankBase {
    void setView() override {
        on(GC_TOP_RANK_LIST, [this](auto& best) { onUpdateRank(best.challengeList); });
    }
    void requestMsg() override { send(CG_TOP_RANK_LIST{}); }

    void updateView() override {
        const int target = std::max(1, ArenaModel::getTargetRank(arg.rank));
        view->Text_mubiao_juti->setString(target);
        view->ProjectNode_3->update({target});
    }

    void onUpdateRank(std::vector<ArenaChallenger> best) {
        CommonUtil::tableSortAsc(best, &ArenaChallenger::rank);
        asynLoadListView(view->ListView_rank, std::move(best), [](auto& entry) { return create(ArenaRankCell1{entry}); });
    }
};
LOGIC(ArenaRank)

class ArenaRankCell1Logic : public ArenaRankCell1Base {
    void updateView() override {
        const ArenaChallenger& entry = arg.entry;
        refill(view->Node_paiming, createLabelAtlas(entry.rank))->setPosition(35, 18);
        view->Panel_1->update(PlayerHead::of(entry));
        view->Text_xm->setString(entry.name);
        view->Text_lv_juti->setString(entry.level);
        view->Text_lm_juti->setString(entry.guildName.empty() ? l_lang->getText("ArenaCell1Logic0") : entry.guildName);
        view->Text_zl_juti->setString(entry.firstAtk);
        view->ProjectNode_1->update({entry.rank});
    }
};
LOGIC(ArenaRankCell1)

class ArenaRewardsLogic : public ArenaRewardsBase {
    void updateView() override {
        view->GoldNumber->setString(ArenaModel::get12RwdCntByRank(arg.rank));
        view->CoinNumber->setString(ArenaModel::get3RwdCntByRank(arg.rank));
        view->RankItemNumber->setString(ArenaModel::get20RwdCntByRank(arg.rank));
    }
};
LOGIC(ArenaRewards)
