#include <algorithm>

#include "CounsellorListNone.ui.h"
#include "GSWSStraight.ui.h"
#include "GSWSUpEnd.ui.h"
#include "brimvale/battle/model/ARModel.h"
#include "brimvale/friend/model/PlayerHead.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "profile/EndOfLogin.h"
#include "profile/Profile_GSWS.h"

class GSWSStraightLogic : public GSWSStraightBase {
    Profile_GSWS& ladder = *l_profile->gsws;

    void setView() override {
        for (auto* cell : view->Node_enemy) cell->setVisible(false);
        on(g_signal_updata_straight_data, [this] { updateView(); });
        on(g_signal_GC_LOGIN_NOTIC_FINISHED, [this] { close(); });  // how the last fight ended is lost; asking again might begin a new rise
    }

    // Also after each fight, which brings the list anew.
    void updateView() override {
        const auto& enemies = ladder.getZhiShengData();
        view->Node_none->setVisible(enemies.empty());
        if (enemies.empty()) return;
        if (!ladder.getIsPlay()) Profile_GSWS::addBattleStart(view);
        ladder.setIsPlay(false);
        if (std::ranges::count(enemies, 1, &UnparalleledGroupMember::defeat) == view->Node_enemy.size())
            return after(1 / 30.f, [] { open(GSWSUpEnd{}); });
        const int count = static_cast<int>(enemies.size());
        for (int place = 0; place < view->Node_enemy.size(); ++place) {
            view->Node_enemy[place]->setVisible(place < count);
            if (place < count) view->Node_enemy[place]->update({enemies[place], place + 1});
        }
    }
    void destoryModule() override { ladder.setIsPlay(false); }  // whoever leaves begins anew the next time
};
LOGIC(GSWSStraight)

class GSWSStraightCellLogic : public GSWSStraightCellBase {
    void updateView() override {
        const UnparalleledGroupMember& enemy = arg.enemy;
        view->Text_1->setString(enemy.name);
        view->Text_1_Copy_Copy->setString(GlobalFunc::getBigNumberDec(enemy.firstAtk));
        view->Text_1_Copy_Copy_Copy->setString(l_lang->getText("GSWSStraightCellLogic0", {enemy.dayWins}));
        view->Panel_head->update({.isshowdetail = false, .icon = enemy.icon, .quality = enemy.quality});
        view->YZ_win->setVisible(enemy.defeat == 1);
        if (enemy.charId && enemy.defeat == 0 && !l_profile->gsws->getIsPlay()) fight();
    }
    // The first who isn't beaten yet: the others see that a fight is under way.
    void fight() {
        l_profile->gsws->setIsPlay(true);
        after(1.5f, [this] {
            ARModel::playShamFighting(
                view->Image_25, {-80, -40},
                [index = arg.index, id = arg.enemy.charId] {
                    send(CG_COUNTRY_UNPARALLELED_BATTLE{index, id});
                },
                0.6f);
        });
    }
};
LOGIC(GSWSStraightCell)
