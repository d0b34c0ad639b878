#include "GlobalTab.ui.h"
#include "Menofwar.tables.h"
#include "Plainsmanrank.ui.h"
#include "brimvale/asg/model/ASGFunc.h"
#include "brimvale/friend/model/Ranked.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_Luanshi.h"

// The main screen asks for the ranking each time it learns of a fight.
class PlainsmanrankLogic : public PlainsmanrankBase {
    enum Tab { rewards = 1, players };
    int tab = rewards;

    void setView() override {
        on(GC_LUANSHI_RANK, [this] { showChosen(); });
    }
    void updateView() override {
        view->Tabs->update({l_lang->getTexts("PlainsmanrankTab", 1, 2), [this](int chosen) { choose(chosen); }, tab});
        showChosen();
    }
    void choose(int chosen) {
        tab = chosen;
        view->ListView_1->jumpToTop();
        showChosen();
    }
    void showChosen() {
        const int own = l_profile->luanshi->getLuanShiRankData().selfRank;
        view->Text_52->setVisible(tab == rewards);
        view->Text_49->setVisible(tab == players);
        view->Text_51->setString(ASGFunc::getRankText(own));
        tab == rewards ? showRewards(own) : showPlayers();
    }
    void showRewards(int own) {
        const auto& bands = menofwar_LuanshiRankBonusTemplateVO;
        asynLoadListView(view->ListView_1, bandsOf(bands, bands.getKeyList(), own), [](auto& band) { return create(band); });
    }
    void showPlayers() {
        asynLoadListView(view->ListView_1, l_profile->luanshi->getLuanShiRankData().rank, [](auto& player, int index) {
            RankRow row = ranked(player, {{l_lang->getText("RankPower"), player.firstAtk}, {l_lang->getText("RankScore"), player.score}});
            row.rank = index + 1;
            return create(row);
        });
    }
};
LOGIC(Plainsmanrank)
