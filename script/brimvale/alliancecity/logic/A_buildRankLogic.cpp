#include <algorithm>

#include "A_buildRank.ui.h"
#include "brimvale/friend/model/Ranked.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_AllianceCityExt.h"

class A_buildRankLogic : public A_buildRankBase {
    static Profile_AllianceCityExt& city() { return *l_profile->alliancecityext; }

    void setView() override {
        on(g_signal_alliancecityext_ranklist, [this] { updateView(); });
    }
    void requestMsg() override { city().requestProsperityRank(); }

    void updateView() override {
        const auto best = city().getProsperityRank();
        const int64_t self = l_profile->role->getRoleUUID();
        asynLoadListView(view->ListView_1, best, [self](auto& player) {
            RankRow row = ranked(player, {{l_lang->getText("A_buildUpLogic13"), player.rankValue}});
            row.isOwn = player.charId == self;
            return create(row);
        });
        const auto own = std::ranges::find(best, self, &GeneralRankPlayerInfo::charId);
        view->Text_rank_num->setString(own == best.end() ? l_lang->getText("AllianceRankLogic1") : std::to_string(own->rank));
        view->Text_info_num->setString(city().getBuildNumberValue().prosperity);
    }
};
LOGIC(A_buildRank)
