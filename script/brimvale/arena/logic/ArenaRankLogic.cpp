#include <algorithm>

#include "ArenaRank.ui.h"
#include "Person.ui.h"
#include "RankNumber.ui.h"
#include "base/util/CommonUtil.h"
#include "brimvale/arena/model/ArenaModel.h"
#include "brimvale/friend/model/PlayerHead.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_Role.h"

static std::string guildOf(const ArenaChallenger& player) {
    return player.guildName.empty() ? l_lang->getText("ArenaCell1Logic0") : player.guildName;
}

class ArenaRankLogic : public ArenaRankBase {
    void setView() override {
        on(GC_TOP_RANK_LIST, [this](auto& best) { onUpdateRank(best.challengeList); });
    }
    void requestMsg() override { send(CG_TOP_RANK_LIST{}); }

    void updateView() override {
        const int target = std::max(1, ArenaModel::getTargetRank(arg.rank));
        view->Text_mubiao_juti->setString(target);
        view->ProjectNode_3->update({target});
        showPlayer(*l_profile->role);
    }

    void showPlayer(const Profile_Role& role) {
        view->Node_own->update({arg.rank});
        view->Node_head->update({.isshowdetail = false, .icon = role.getIcon(), .quality = role.getQuality()});
        view->Text_name->setString(role.getName());
        view->Text_power->setString(GlobalFunc::getBigNumberDec(role.getBattlePower()));
    }

    void onUpdateRank(std::vector<ArenaChallenger> best) {
        CommonUtil::tableSortAsc(best, &ArenaChallenger::rank);
        view->Node_best->setVisible(!best.empty());
        if (!best.empty()) view->Node_best->update({best[0].icon, best[0].name, guildOf(best[0])});
        asynLoadListView(view->ListView_rank, std::move(best), [](auto& entry) { return create(ArenaRankCell1{entry}); });
    }
};
LOGIC(ArenaRank)

class ArenaRankCell1Logic : public ArenaRankCell1Base {
    void updateView() override {
        const ArenaChallenger& entry = arg.entry;
        GlobalFunc::markOwn(view->Image_1, entry.charId == l_profile->role->getRoleUUID());
        view->Node_paiming->update({entry.rank});
        view->Panel_1->update(PlayerHead::of(entry));
        view->Text_xm->setString(entry.name);
        view->Text_lv_juti->setString(entry.level);
        view->Text_lm_juti->setString(guildOf(entry));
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
