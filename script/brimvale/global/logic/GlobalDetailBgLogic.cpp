#include "GlobalDetailBg.ui.h"

class GlobalDetailBgLogic : public GlobalDetailBgBase {
    ui::Ref<BaseControl> control;

    void updateView(const GlobalDetailBg& arg) override {
        control = arg.control;
        refill(view, control.get());
    }
    void destoryModule() override {
        if (control) control->destoryModule();
    }
};
LOGIC(GlobalDetailBg)
