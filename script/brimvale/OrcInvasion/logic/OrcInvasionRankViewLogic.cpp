#include "GlobalTab.ui.h"
#include "Invasion.tables.h"
#include "OrcInvasionRankView.ui.h"
#include "brimvale/asg/model/ASGFunc.h"
#include "brimvale/friend/model/Ranked.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_Invasion.h"

class OrcInvasionRankViewLogic : public OrcInvasionRankViewBase {
    Profile_Invasion& invasion = *l_profile->invasion;
    enum Tab { players = 1, rewards };
    int tab = players;

    void setView() override {
        on(g_signal_yizu_rankData_back, [this] { showChosen(); });
    }
    void requestMsg() override { send(CG_INVASION_RANK_INFO{}); }
    void updateView() override {
        view->Tabs->update({l_lang->getTexts("OrcInvasionRankViewTab", 1, 2), [this](int chosen) { choose(chosen); }, tab});
        showChosen();
    }
    void choose(int chosen) {
        tab = chosen;
        view->ListView_1->jumpToTop();
        showChosen();
    }
    void showChosen() {
        const auto& own = invasion.getRankAllData();
        view->Text_own->setString(ASGFunc::getRankText(own.rank));
        view->Text_LM_num->setString(own.atkSum);
        tab == rewards ? showRewards(own.rank) : showPlayers();
    }
    void showPlayers() {
        asynLoadListView(view->ListView_1, invasion.getRankData(), [](auto& player) {
            return create(ranked(player, {{l_lang->getText("RankScore"), player.rankValue}}));
        });
    }
    void showRewards(int own) {
        asynLoadListView(view->ListView_1, invasion_InvasionRankTemplateVO.getKeyList(), [own](int64_t band) {
            const auto& bands = invasion_InvasionRankTemplateVO;
            const int64_t best = bands.getRankMax(band), last = bands.getRankMin(band);
            return create(RankBand{best, last, bands.getRankBonus(band), best <= own && own <= last});
        });
    }
};
LOGIC(OrcInvasionRankView)
