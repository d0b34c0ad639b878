#include <algorithm>

#include "GlobalTab.ui.h"
#include "RankPages.ui.h"
#include "mvc/instance/command/ListLoader.h"

class RankPagesLogic : public RankPagesBase {
    enum Page { guilds = 1, players, forGuilds, forPlayers };
    int page = guilds;

    void updateView() override {
        view->Tabs->update({l_lang->getTexts("RankPagesLogic", guilds, forPlayers), [this](int tab) { turnTo(tab); }, page});
        show();
    }
    void turnTo(int tab) {
        page = tab;
        view->List_ranks->jumpToTop();
        show();
    }
    void show() {
        const bool isOfGuilds = page == guilds || page == forGuilds;
        const auto& rows = isOfGuilds ? arg.guilds : arg.players;
        const auto own = std::ranges::find(rows, true, &RankRow::isOwn);
        const int64_t rank = own == rows.end() ? 0 : own->rank;
        l_lang->setString(view->Text_c1, isOfGuilds ? "AllianceCaveRankLogic0" : "AllianceCaveRankLogic3");
        l_lang->setString(view->Text_c2, isOfGuilds ? "AllianceCaveRankLogic1" : "AllianceCaveRankLogic4");
        view->Text_rank->setString(rank ? std::to_string(rank) : l_lang->getText("AllianceRankLogic1"));
        view->Text_score->setString(isOfGuilds ? arg.guildScore : arg.score);
        if (page == guilds || page == players) return asynLoadListView(view->List_ranks, rows, [](auto& row) { return create(row); });
        asynLoadListView(view->List_ranks, isOfGuilds ? arg.forGuilds : arg.forPlayers, [rank](RankBand band) {
            band.isOwn = band.min <= rank && rank <= band.max;
            return create(band);
        });
    }
};
LOGIC(RankPages)
