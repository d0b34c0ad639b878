#include <algorithm>

#include "Menofwar.tables.h"
#include "Plainsmanjiangli.ui.h"
#include "QuestRow.ui.h"
#include "base/util/Records.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_Luanshi.h"
#include "profile/ReachedRewards.h"

class PlainsmanjiangliLogic : public PlainsmanjiangliBase {
    enum Tab { daily = 1, tiers };
    Profile_Luanshi& ladder = *l_profile->luanshi;
    int tab = daily;

    void setView() override {
        on(GC_LUANSHI_OPEN_BONUS_SUCCEED, [this](auto& opened) { showTab(opened.bonusType); });
        on(g_signal_luanshi_data_back, [this] { showTab(tab); });
        dot(view->Button_geren, [this] { return ladder.setDailyBonusWarn(); });
        dot(view->Button_quanfu, [this] { return ladder.setDanWarn(); });
    }
    void updateView() override { showTab(tab); }

    void showTab(int chosen) {
        tab = chosen == daily ? daily : tiers;
        view->Button_geren->setEnabled(tab != daily);
        view->Button_quanfu->setEnabled(tab != tiers);
        view->Text_7->setVisible(tab == tiers);
        asynLoadListView(view->ListView, boxes(), [this](int box) { return create(row(box)); });
    }

    const std::vector<int>& taken() const { return tab == daily ? ladder.getDailyBonus() : ladder.getDanBonus(); }
    std::vector<int> boxes() const {
        if (tab == daily) return ReachedRewards::inOrder(menofwar_LuanshiDailyBonusTemplateVO, taken());
        auto list = ReachedRewards::inOrder(menofwar_LuanshiDanTemplateVO, taken());
        std::erase(list, static_cast<int>(menofwar_LuanshiDanTemplateVO.getKeyList().front()));  // there everybody begins
        return list;
    }
    int64_t need(int box) const {
        return tab == daily ? menofwar_LuanshiDailyBonusTemplateVO.getBattleCount(box) : menofwar_LuanshiDanTemplateVO.getNeedScore(box);
    }
    int64_t have() const { return tab == daily ? ladder.getLuanShiPanelData().battleCount : ladder.getLuanShiPanelData().score; }

    QuestRow row(int box) {
        const auto& dans = menofwar_LuanshiDanTemplateVO;
        return {.text = tab == daily ? l_lang->getText("PlainsmanjiangliCell1Logic0", {need(box)})
                                     : l_lang->getText("Plainsmanjianglicell2Logic0", {dans.getDanName(box), need(box)}),
                .have = have(),
                .need = need(box),
                .rewards = tab == daily ? Items(menofwar_LuanshiDailyBonusTemplateVO.getBonuses(box)) : Items(dans.getBreakBonuses(box)),
                .isTaken = contains(taken(), box),
                .take = [this, box] { take({box}); }};
    }
    void take(std::vector<int> due) { send(CG_LUANSHI_OPEN_BONUS{tab, std::move(due)}); }

    void choose(int chosen) {
        view->ListView->jumpToTop();
        showTab(chosen);
    }
    void onButton_gerenClick() override { choose(daily); }
    void onButton_quanfuClick() override { choose(tiers); }
    void onButton_2Click() override {
        auto due = boxes();
        std::erase_if(due, [this](int box) { return need(box) > have() || contains(taken(), box); });
        if (due.empty()) return alert("PlainsmanjiangliLogic0");
        take(std::move(due));
        rest(view->Button_2, GC_LUANSHI_OPEN_BONUS_SUCCEED);
    }
};
LOGIC(Plainsmanjiangli)
