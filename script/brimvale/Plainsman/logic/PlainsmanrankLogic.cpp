#include "Menofwar.tables.h"
#include "Plainsmanrank.ui.h"
#include "brimvale/asg/model/ASGFunc.h"
#include "brimvale/friend/model/Ranked.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_Luanshi.h"

// The main screen asks for the ranking each time it learns of a fight.
class PlainsmanrankLogic : public PlainsmanrankBase {
    void setView() override {
        on(GC_LUANSHI_RANK, [this] { view->Button_Fuben->isEnabled() ? showRewards() : showPlayers(); });
    }
    void updateView() override { showRewards(); }

    static int ownRank() { return l_profile->luanshi->getLuanShiRankData().selfRank; }
    void choose(bool isRewards) {
        view->Button_Level->setEnabled(!isRewards);
        view->Button_Fuben->setEnabled(isRewards);
        view->Text_52->setVisible(isRewards);
        view->Text_49->setVisible(!isRewards);
        view->Text_51->setString(ASGFunc::getRankText(ownRank()));
    }
    void showRewards() {
        choose(true);
        const auto& bands = menofwar_LuanshiRankBonusTemplateVO;
        asynLoadListView(view->ListView_1, bandsOf(bands, bands.getKeyList(), ownRank()), [](auto& band) { return create(band); });
    }
    void showPlayers() {
        choose(false);
        asynLoadListView(view->ListView_1, l_profile->luanshi->getLuanShiRankData().rank, [](auto& player, int index) {
            RankRow row = ranked(player, {{l_lang->getText("RankPower"), player.firstAtk}, {l_lang->getText("RankScore"), player.score}});
            row.rank = index + 1;
            return create(row);
        });
    }
    void onButton_LevelClick() override {
        view->ListView_1->jumpToTop();
        showRewards();
    }
    void onButton_FubenClick() override {
        view->ListView_1->jumpToTop();
        showPlayers();
    }
};
LOGIC(Plainsmanrank)
