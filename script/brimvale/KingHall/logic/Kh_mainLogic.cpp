#include "Kh_main.ui.h"
#include "Kh_rank.ui.h"
#include "brimvale/enum/kGameFuncType.h"
#include "profile/Profile_Common.h"
#include "profile/Profile_KingHall.h"

class Kh_mainLogic : public Kh_mainBase {
    Profile_KingHall& hall = *l_profile->kinghall;
    int shown = 0;  // the tab; 0: none yet

    static bool canGuess() { return l_profile->common->isGameFuncOpen(kGameFuncType::kKingGuess); }
    static bool canSeeRanks() { return l_profile->common->isGameFuncOpen(kGameFuncType::kKingRank); }

    void setView() override {
        on(g_signal_GET_KINFHSLL_PANEL_INFO, [this] {
            if (shown != Profile_KingHall::ranks) show(Profile_KingHall::judgeShowPanel());
        });
    }
    void requestMsg() override {
        if (canGuess()) hall.askOpenPanel();
    }
    void updateView() override {  // with a guess, its panel comes first
        if (!shown && !canGuess() && canSeeRanks()) show(Profile_KingHall::ranks);
    }

    void show(int tab) {
        shown = tab;
        const bool isGuess = tab == Profile_KingHall::guessing;
        view->Button_guess->setEnabled(!isGuess);
        view->Button_rank->setEnabled(isGuess);
        if (isGuess)
            refill(view->Panel_1, create(Kh_mainCell1{}));
        else
            refill(view->Panel_1, create(Kh_mainCell3{}));
    }
    void onButton_guessClick() override {
        if (!canGuess()) return alert("Kh_mainLogic3");
        show(Profile_KingHall::guessing);
        if (hall.getKingPanelInfo().leftTime == 0) hall.askOpenPanel();  // it may have been decided behind the rankings
    }
    void onButton_rankClick() override { show(Profile_KingHall::ranks); }
    void onButton_helpClick() override { help({"Kh_mainLogic0", "Kh_mainLogic1", "Kh_mainLogic2"}); }
};
LOGIC(Kh_main)
