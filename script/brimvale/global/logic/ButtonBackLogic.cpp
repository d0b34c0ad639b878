#include "GlobalHeadUP.ui.h"
#include "mvc/instance/command/Leaving.h"

class ButtonBackLogic : public ButtonBackBase {
    void onBtn_backClick() override { leaveModule(moduleName); }
};
LOGIC(ButtonBack)

class ButBackLogic : public ButBackBase {
    void onBtn_backClick() override {
        close();
        if (arg._wsBzcallback) arg._wsBzcallback();
    }
};
LOGIC(ButBack)
