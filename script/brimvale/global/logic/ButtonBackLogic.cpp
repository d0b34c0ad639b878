#include "GlobalHeadUP.ui.h"

class ButtonBackLogic : public ButtonBackBase {
    void onBtn_backClick() override { close(); }
};
LOGIC(ButtonBack)

class ButBackLogic : public ButBackBase {
    std::function<void()> callback;
    void updateView(const ButBack& arg) override { callback = arg._wsBzcallback; }
    void onBtn_backClick() override {
        const auto then = callback;
        close();
        if (then) then();
    }
};
LOGIC(ButBack)
