#include "ASGRank.ui.h"
#include "ASGRankView.ui.h"
#include "ASGzbjiangli.ui.h"
#include "Contend.tables.h"
#include "base/util/Records.h"
#include "brimvale/asg/model/ASGFunc.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_ASG.h"

class ASGzbjiangliLogic : public ASGzbjiangliBase {
    void setView() override {
        on(g_signal_championRankList, [this] { updateView(); });
    }
    void requestMsg() override { l_profile->asg->requestChampionMatchRankList(); }

    void updateView() override {
        view->Text_33->setString(ASGFunc::getRankText(l_profile->asg->getNewestChampionRank()));
        const auto& packs = contend_ContendGlobalServerRankBonusTemplateVO;
        asynLoadListView(view->ListView_1, packs.getKeyList(), [&packs](int64_t id) {
            const int rank = static_cast<int>(packs.getRank(id));
            const auto* holder = findBy(l_profile->asg->getChampionMatchRankList(), &ContendRankPlayer::rank, rank);
            return create(ASGzbjianglicell{holder ? *holder : ContendRankPlayer{.rank = rank}});
        });
    }

    void onButton_3Click() override { open(ASGRankViewzb{}); }
};
LOGIC(ASGzbjiangli)
