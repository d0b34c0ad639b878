#include "CounsellorListNone.ui.h"
#include "GSWSRank.ui.h"
#include "GlobalTab.ui.h"
#include "Gsws.tables.h"
#include "brimvale/asg/model/ASGFunc.h"
#include "brimvale/friend/model/Ranked.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_GSWS.h"

// The main screen asks for the rankings.
class GSWSRankLogic : public GSWSRankBase {
    Profile_GSWS& ladder = *l_profile->gsws;
    int shown = Profile_GSWS::byDan;

    void setView() override {
        on(g_signal_updata_rank_info, [this] { show(shown); });
    }
    void updateView() override {
        view->Tabs->update(
            {{l_lang->getText("GSWSRankLogic0"), l_lang->getText("GSWSRankLogic1")}, [this](int tab) { choose(tab - 1); }, shown + 1});
        show(shown);
    }

    void show(int ranking) {
        shown = ranking;
        const bool isByDan = ranking == Profile_GSWS::byDan;
        view->Text_help1->setVisible(isByDan);
        view->Text_help2->setVisible(!isByDan);
        view->Text_info_num->setString(gsws_CountryUnparalleledDanTemplateVO.getDanName(ladder.getPanelData().dan));

        const auto& players = isByDan ? ladder.getDanRankData() : ladder.getKuaRankData();
        view->Text_rank_num->setString(ASGFunc::getRankText(ladder.getOwnRank(ranking)));
        view->Node_none->setVisible(players.empty());
        asynLoadListView(view->ListView_1, players, [isByDan](auto& player, int place) {
            RankRow row = ranked(player, {{l_lang->getText("RankPower"), player.firstAtk}});
            row.rank = place + 1;
            if (isByDan) {
                row.note = gsws_CountryUnparalleledDanTemplateVO.getDanName(player.dan);
                row.rewards = rewardsOf(place + 1);
            }
            return create(row);
        });
    }
    static Items rewardsOf(int rank) {
        const auto& bands = gsws_CountryUnparalleledRankTemplateVO;
        for (const int64_t band : bands.getKeyList())
            if (bands.getGroupFromRank(band) <= rank && rank <= bands.getGroupToRank(band)) return bands.getBonuses(band);
        return {};
    }
    void choose(int ranking) {
        view->ListView_1->jumpToTop();
        show(ranking);
    }
};
LOGIC(GSWSRank)
