#include "GlobalHeadUP.ui.h"

class ButtonBackLogic : public ButtonBackBase {
    void onBtn_backClick() override { close(); }
};
LOGIC(ButtonBack)

class ButBackLogic : public ButBackBase {
    void onBtn_backClick() override {
        close();
        if (arg._wsBzcallback) arg._wsBzcallback();
    }
};
LOGIC(ButBack)
