#include "GlobalDetailBg.ui.h"

class GlobalDetailBgLogic : public GlobalDetailBgBase {
    void updateView() override { refill(view, arg.control.get()); }
    void destoryModule() override {
        if (arg.control) arg.control->destoryModule();
    }
};
LOGIC(GlobalDetailBg)
