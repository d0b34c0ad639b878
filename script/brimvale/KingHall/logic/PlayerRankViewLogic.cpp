#include <algorithm>

#include "Babel.tables.h"
#include "CounsellorListNone.ui.h"
#include "GlobalTab.ui.h"
#include "King.tables.h"
#include "PlayerRankView.ui.h"
#include "brimvale/asg/model/ASGFunc.h"
#include "brimvale/friend/model/Ranked.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_King.h"
#include "profile/Profile_KingHall.h"
#include "profile/RankKind.h"

class PlayerRankViewLogic : public PlayerRankViewBase {
    enum Kind { assault = 4, king, tower, generals = 8, beasts = 13, levels = 23, power };  // as the hall numbers them
    enum { ofThisServer = 1, ofAllServers };
    struct Page {
        int kind, number = 1;
        std::string title() const { return l_lang->getText(RankKind::find(kind)->getPage(number)->title); }
        std::string value() const { return l_lang->getText(RankKind::find(kind)->values.front()); }
    };

    Profile_KingHall& hall = *l_profile->kinghall;
    std::vector<Page> pages;
    int chosen = 1;
    const Page& page() const { return pages[chosen - 1]; }

    static std::vector<Page> both(Kind kind) { return {{kind, ofThisServer}, {kind, ofAllServers}}; }
    void setView() override {
        const struct {
            const char *module, *title;
            std::vector<Page> pages;
        } rankings[] = {
            {PlayerRankView::module, "PlayerRankViewLogic0", {{levels}, {power}}},
            {AssaultRank::module, "WarElementLogic13", both(assault)},
            {KingRankView::module, "WarElementLogic8", both(king)},
            {BabelRankView::module, "WarElementLogic11", both(tower)},
            {HolyanimalsRankView::module, "HolyanimalsMasterLevelUp1Logic1", both(beasts)},
            {AdvancedImageRankView::module, "AdvancedImageMainLogic2", both(generals)},
        };
        const auto& own = *std::ranges::find(rankings, ownName, [](auto& ranking) { return ranking.module; });
        view->Title->setString(l_lang->getText(own.title));
        pages = own.pages;
        on(g_signal_OPEN_All_RANK, [this] { showRows(); });
    }

    void requestMsg() override {
        if (page().kind == king) l_profile->king->openKingMain();  // which tells the player's own ranks
        hall.setFuncId(page().kind);
        hall.setIndex(page().number);
        if (page().number == ofThisServer)
            hall.sendPage1Meg();
        else
            hall.sendPage2Meg();
    }
    void updateView() override {
        std::vector<std::string> titles;
        for (const Page& one : pages) titles.push_back(one.title());
        view->Tabs->update({titles, [this](int tab) { choose(tab); }, chosen});
    }
    void choose(int tab) {
        chosen = tab;
        view->ListView_1->jumpToTop();
        requestMsg();
    }

    void showRows() {
        const auto& players = hall.getBreachRankList();
        view->Node_none->setVisible(players.empty());
        view->Text_own->setString(ASGFunc::getRankText(players.empty() ? 0 : players.front().myRank));
        asynLoadListView(view->ListView_1, players, [page = page()](auto& player) {
            return create(ranked(player, {{page.value(), player.rankValue}}, rewardsOf(page, player.rank)));
        });
    }
    static Items rewardsOf(const Page& page, int rank) {
        const auto& floors = babel_TowerRankTemplateVO;
        if (page.kind == tower)
            for (const int64_t band : floors.keysWith("rankType", page.number))
                if (floors.getRankMin(band) <= rank && rank <= floors.getRankMax(band)) return floors.getBonuses(band);
        const auto& crowns = king_KingCraftRankBonusVO;
        if (page.kind == king && page.number == ofAllServers)
            for (const int64_t band : crowns.getKeyList())
                if (crowns.getMinLevel(band) <= rank && rank <= crowns.getMaxLivel(band)) return crowns.getAchieveBonus(band);
        return {};
    }
};
LOGIC(PlayerRankView)
