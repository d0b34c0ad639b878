#include "Trial.ui.h"
#include "network/arena.h"

bool trialHasNews = false;

class TrialLogic : public TrialBase {
    int taps = 0;
    void setView() override {
        dot(view->Btn_Send, [] { return trialHasNews; });
    }
    void updateView() override { view->Txt_Rank->setString("rank"); }
    void onBtn_HelpClick() override { help({"TrialLogic0", "TrialLogic1"}); }
    void onBtn_SendClick() override {
        view->Txt_Rank->setString("sent");
        rest(view->Btn_Send, GC_RANK_CHANGE);
    }
    void onPanel_TapClick() override {
        view->Txt_Rank->setString(++taps);
        for (auto* cell : view->Cell_) cell->update({taps});
        alert(taps == 1 ? "TrialLogic0" : "TrialLogic1");
    }
};
LOGIC(Trial)

class TrialCellLogic : public TrialCellBase {
    int getNumber() override { return arg.number; }
    void updateView() override {
        view->Txt_Number->setString(arg.number);
        if (view->Txt_More) view->Txt_More->setString(-arg.number);
    }
};
LOGIC(TrialCell)

std::string& trialLife() {
    static std::string log;
    return log;
}

class TrialLifeLogic : public TrialLifeBase {
    void setView() override { trialLife() += "view "; }
    void requestMsg() override { trialLife() += "requests "; }
    void addSlot() override { trialLife() += "enters "; }
    void removeSlot() override { trialLife() += "leaves "; }
    void destoryModule() override { trialLife() += "closes "; }
    void updateView() override {
        trialLife() += "filled ";
        on(Signal<>{"trial"}, [] { trialLife() += "hears "; });
        after(0.1f, [] { trialLife() += "later "; });
    }
};
LOGIC(TrialLife)

class TrialPanelLogic : public TrialPanelBase {
    void updateView() override { trialLife() += "filled "; }
};
LOGIC(TrialPanel)
