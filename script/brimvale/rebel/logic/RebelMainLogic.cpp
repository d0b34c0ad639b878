#include "CShopMainView.ui.h"
#include "CounsellorListNone.ui.h"
#include "GlobalTab.ui.h"
#include "Rebel.tables.h"
#include "RebelMain.ui.h"
#include "Rebelgongxunjiangli.ui.h"
#include "Rewards.ui.h"
#include "brimvale/asg/model/ASGFunc.h"
#include "brimvale/enum/kShopType.h"
#include "brimvale/friend/model/Ranked.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Jump.h"
#include "profile/Profile_Rebel.h"

class RebelMainLogic : public RebelMainBase {
    enum Tab { armies = 1, exploits, blows };
    Profile_Rebel& rebels = *l_profile->rebel;
    int tab = armies;

    void setView() override {
        view->Node_none->update({[] { Jump("GL_MainView").go(); }});
        on({GC_FIND_REBEL_PANEL_MSG, GC_REBEL_DEAD_UPDATE, GC_SHARE_REBEL_ARMY_SECCESSED}, [this] {
            if (tab == armies) showTab(tab);
        });
        on(g_signal_UPDATE_RANK_INFO, [this] { showOwn(); });
        dot(view->Button_gift, [this] { return rebels.checkHasBonus(); });
    }
    void updateView() override {
        view->Tabs->update({l_lang->getTexts("RebelMainTab", 0, 2), [this](int chosen) { choose(chosen); }, tab});
        showTab(tab);
    }
    void choose(int chosen) {
        view->ListView_1->jumpToTop();
        showTab(chosen);
    }

    void showTab(int chosen) {
        tab = chosen;
        showOwn();
        view->Node_none->setVisible(false);
        if (tab == armies) rebels.getRebelList({view, [this](auto& found) { showArmies(found); }});
        if (tab == exploits) rebels.getRebelGXRankList({view, [this](auto& best) { showRanking(exploits, best); }});
        if (tab == blows) rebels.getRebelSHRankList({view, [this](auto& best) { showRanking(blows, best); }});
    }

    void showOwn() {
        const auto& role = *l_profile->role;
        const int rank = tab == blows ? role.getShangHaiRank() : role.getGongXunRank();
        view->Text_sum->setString(GlobalFunc::getBigNumberDec(role.getMaxGongXun()));
        view->Text_max->setString(GlobalFunc::getBigNumberDec(role.getMaxHeart()));
        view->Text_rank->setString(ASGFunc::getRankText(rank));
        view->Row_own->setVisible(tab >= exploits);
        view->Row_rewards->update({rewards(tab, rank)});
    }
    template <class Table>
    static Items addUp(const Table& table, const std::vector<int64_t>& bands) {
        Items all;
        for (const auto band : bands)
            for (const Item& thing : Items(table.getBonusInfo(band))) all.push_back(thing);
        return all;
    }
    static Items rewards(int tab, int rank) {
        return tab == exploits ? addUp(rebel_RebelAccumulativeDamageRankBonusTemplateVO, Profile_Rebel::getRebelGXGift(rank))
                               : addUp(rebel_RebelMaxDamageRankBonusTemplateVO, Profile_Rebel::getRebelSHGift(rank));
    }

    void showArmies(const RebelState::Armies& found) {
        l_profile->role->isFindRebel = false;  // the player knows of them
        if (tab != armies) return;
        view->Node_none->setVisible(found.empty());
        asynLoadListView(view->ListView_1, found, [](auto& army) { return create(RebelArmy{army}); });
    }
    void showRanking(int of, const RebelState::Ranking& best) {
        if (tab != of) return;
        view->Node_none->setVisible(best.empty());
        asynLoadListView(view->ListView_1, best, [of](const RebelDamageRankRow& player, int place) {
            const int64_t damage = of == exploits ? player.accumulateDamager : player.maxDamager;
            RankRow row = ranked(player, {{l_lang->getText(of == exploits ? "RebelMain_Text_exploits" : "RebelMain_Text_blow"), damage}},
                                 rewards(of, place + 1));
            row.rank = place + 1;
            return create(row);
        });
    }

    void onButton_giftClick() override { open(Rebelgongxunjiangli{}); }
    void onButton_shopClick() override { open(CShopMainView{kShopType::kRebelShop}); }
    void onButton_helpClick() override { help({"RebelMainLogic0", "RebelMainLogic1", "RebelMainLogic2"}); }
};
LOGIC(RebelMain)
