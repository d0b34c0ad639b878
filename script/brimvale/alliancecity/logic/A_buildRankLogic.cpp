#include <algorithm>

#include "A_buildRank.ui.h"
#include "brimvale/friend/model/Ranked.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_AllianceCityExt.h"

class A_buildRankLogic : public A_buildRankBase {
    void setView() override {
        on(g_signal_alliancecityext_ranklist, [this] { updateView(); });
    }
    void requestMsg() override { city().requestProsperityRank(); }

    void updateView() override {
        const auto best = city().getProsperityRank();
        asynLoadListView(view->ListView_1, best, [](auto& player) {
            return create(ranked(player, {{l_lang->getText("A_buildUpLogic13"), player.rankValue}}));
        });
        const auto own = std::ranges::find(best, l_profile->role->getRoleUUID(), &GeneralRankPlayerInfo::charId);
        view->Text_rank_num->setString(own == best.end() ? l_lang->getText("AllianceRankLogic1") : std::to_string(own->rank));
        view->Text_info_num->setString(city().getBuildNumberValue().prosperity);
    }
};
LOGIC(A_buildRank)
