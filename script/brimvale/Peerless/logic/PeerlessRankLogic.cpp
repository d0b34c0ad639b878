#include "PeerlessRank.ui.h"
#include "RankNumber.ui.h"
#include "base/util/CommonUtil.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_Kingdom.h"
#include "profile/Profile_Role.h"

class PeerlessRankLogic : public PeerlessRankBase {
    static constexpr uint8_t peerless = 3;  // rankings of stars also exist for other stages

    void setView() override {
        on(GC_STAR_RANK_LIST, [this](auto& best) { refreshView(best); });
    }
    void requestMsg() override { send(CG_REQUEST_STAR_RANK{peerless}); }
    void updateView() override { view->Node_xingshu->setString(l_profile->kingdom->getInfo().maxStar); }

    void refreshView(const GCStarRankListMessage& best) {
        const int rank = best.ownRank.rank;
        view->Text_paiming->setString(rank ? l_lang->getText("PeerlessRankLogic0", {rank}) : l_lang->getText("PeerlessRankLogic1"));
        auto ranks = best.ranks;
        CommonUtil::tableSortAsc(ranks, &StarRankRow::rank);
        asynLoadListView(view->ListView, std::move(ranks), [](auto& entry) { return create(PeerlessRankCell{entry}); });
    }
};
LOGIC(PeerlessRank)

class PeerlessRankCellLogic : public PeerlessRankCellBase {
    void updateView() override {
        GlobalFunc::markRow(view->Image_bg, arg.entry.name == l_profile->role->getName());
        view->Node_paiming->update({arg.entry.rank});
        view->Text_1->setString(arg.entry.name);
        view->Text_6->setString(arg.entry.star);
    }
};
LOGIC(PeerlessRankCell)
