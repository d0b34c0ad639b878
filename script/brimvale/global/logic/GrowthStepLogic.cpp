#include "AttributeList.ui.h"
#include "GrowthStep.ui.h"
#include "Price.ui.h"
#include "brimvale/global/model/Payment.h"

class GrowthStepLogic : public GrowthStepBase {
    void updateView() override {
        view->Node_attributes->update({arg.now, arg.isHighest ? std::vector<AttributeLine>{} : arg.next});
        view->Text_highest->setVisible(arg.isHighest);
        view->Node_price->setVisible(!arg.isHighest);
        view->Button_raise->setVisible(!arg.isHighest);
        view->Node_price->update({arg.costs, [this](bool isEnough) { view->Button_raise->setEnabled(isEnough); }});
        view->setContentSize(view->Column_step->getContentSize());
    }
    void onButton_raiseClick() override {
        if (!arg.raise) return;  // its host hasn't filled it yet
        payNow(arg.costs, {arg.answer, view->Button_raise}, std::function(arg.raise));
    }
};
LOGIC(GrowthStep)
