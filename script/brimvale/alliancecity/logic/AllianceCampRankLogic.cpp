#include <algorithm>

#include "AllianceCampRank.ui.h"
#include "brimvale/friend/model/Ranked.h"
#include "mvc/instance/command/ListLoader.h"
#include "network/rankHall.h"
#include "profile/Profile_AllianceCity.h"

class AllianceCampRankLogic : public AllianceCampRankBase {
    static constexpr int ofCamps = 3;  // among rankings
    std::vector<GeneralRankPlayerInfo> best;

    void setView() override {
        on(GC_CROSS_GENERAL_RANK_LIST, [this](auto& list) {
            if (list.rankOfFunctionType != ofCamps) return;
            best = list.generalRankPlayerInfo;
            updateView();
        });
        on({g_signal_OPEN_CAMP_PANEL, g_signal_FRESH_GUILD_CAMP}, [this] { showOwn(); });
    }
    void requestMsg() override {
        send(CG_CROSS_GENERAL_RANK_LIST{ofCamps});
        l_profile->allianceCity->askGuildCampList();
        l_profile->allianceCity->askOwnCamp();
    }

    void updateView() override {
        showOwn();
        asynLoadListView(view->ListView_1, best, [](auto& player) {
            return create(ranked(player, {{l_lang->getText("AllianceCampRankCell_Text_lianmeng"), player.rankValue}}));
        });
    }

    // Who isn't among the best knows his merit from his camp.
    void showOwn() {
        const auto own = std::ranges::find(best, l_profile->role->getRoleUUID(), &GeneralRankPlayerInfo::charId);
        const bool isListed = own != best.end() && own->rank > 0;
        view->Text_rank_num->setString(isListed ? std::to_string(own->rank) : l_lang->getText("AllianceRankLogic1"));
        view->Text_info_num->setString(
            GlobalFunc::getBigNumberDec(own != best.end() ? own->rankValue : l_profile->allianceCity->getTotalMerit()));
    }
};
LOGIC(AllianceCampRank)
