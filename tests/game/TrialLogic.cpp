#include "Trial.ui.h"

class TrialLogic : public TrialBase {
    int taps = 0;
    void updateView() override { view->Txt_Rank->setString("rank"); }
    void onPanel_TapClick() override {
        view->Txt_Rank->setString(++taps);
        view->Cell_1->update({taps});
    }
};
LOGIC(Trial)

class TrialCellLogic : public TrialCellBase {
    void updateView(const TrialCell& arg) override { view->Txt_Number->setString(arg.number); }
};
LOGIC(TrialCell)

class TrialDialogLogic : public TrialDialogBase {};
LOGIC(TrialDialog)
