#include "QuestRow.ui.h"
#include "Tigerjiangli.ui.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_Tiger.h"

class TigerjiangliLogic : public TigerjiangliBase {
    enum { damage = 1, beaten };

    void setView() override {
        on(g_signal_hulaoBonusState, [this] { updateView(); });
    }
    void requestMsg() override {
        for (const int kind : {damage, beaten}) send(CG_HULAO_ACHIEVEENT_BONUS_STATE{kind});
    }
    void updateView() override {
        std::vector<QuestRow> rows;
        for (const int kind : {damage, beaten})
            for (const auto& goal : l_profile->tiger->getHuLaoBonusLocalTemplateInfo(kind))
                rows.push_back({.text = l_lang->getText(kind == damage ? "TigerjiangliLogic1" : "TigerjiangliLogic2", {goal.reachValue}),
                                .have = goal.hasNum,
                                .need = goal.reachValue,
                                .rewards = {goal.bonus.type, goal.bonus.id, goal.bonus.count},
                                .isTaken = goal.isGet,
                                .take =
                                    [kind, id = goal.id] {
                                        send(CG_DRAW_WUSHUANG_BONUS{kind, id});
                                    },
                                .answer = GC_HULAO_WUSHUANG_BONUS_STATE_UPDATE});
        asynLoadListView(view->ListView_1, rows, [](auto& row) { return create(row); });
    }
};
LOGIC(Tigerjiangli)
