#include "GlobalTab.ui.h"

class GlobalTabLogic : public GlobalTabBase {
    void updateView() override {
        view->Button_1->setString(arg.name);
        view->Button_1->setEnabled(!arg.chosen);
    }
    void onButton_1Click() override { arg.callback(); }
};
LOGIC(GlobalTab)
