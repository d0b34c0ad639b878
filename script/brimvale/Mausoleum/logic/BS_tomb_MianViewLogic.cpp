#include "BS_tomb_MianView.ui.h"
#include "BattleResult.ui.h"
#include "MausoleumlLevel.ui.h"
#include "Rewards.ui.h"
#include "brimvale/Mausoleum/model/TombFloors.h"
#include "brimvale/global/model/GlobalFunc.h"

class BS_tomb_MianViewLogic : public BS_tomb_MianViewBase {
    void updateView() override {
        const bool hasWon = arg.result.win;
        view->pingxing->logic->updateUI(hasWon, false);
        view->tisheng->setVisible(!hasWon);
        view->Rays->setVisible(hasWon);
        view->Text_floor->setString(l_lang->getText("MausoleumMainViewcellLogic0", {arg.storey}));
        view->Row_bonuses->setVisible(!arg.result.finishBonus.empty());
        view->Row_bonuses->update({GlobalFunc::addUp(arg.result.finishBonus)});
    }

    void onBtn_okClick() override {
        const auto [result, storey, die, over] = arg;
        close();
        emit(g_signal_update_MausoLevel_MainView, {result.win, storey});
        if (die && !over) open(MausoleumlLevel{.die = true});  // the partner has played on
    }
};
LOGIC(BS_tomb_MianView)
