#include <algorithm>

#include "Globalyesorno.ui.h"

class GlobalyesornoLogic : public GlobalyesornoBase {
    void updateView() override {
        constexpr float highest = 300;
        view->Text_1->setString(arg.dis);
        view->ListView_1->setContentSize({400, std::min(view->Text_1->getContentSize().height, highest)});
        view->ListView_1->setShowScrollBar(true);
        view->ListView_1->jumpToTop();  // it may have been open with another text
        view->Button_no->setVisible(!arg.oneBtn);
        setTitle(view->Button_no, arg.noTitle, "Globalyesorno_Button_no");
        setTitle(view->Button_yes, arg.yesTitle, arg.oneBtn ? "GlobalyesornoLogic0" : "Globalyesorno_Button_yes");
    }
    static void setTitle(ui::Button* button, const std::string& title, const char* usual) {
        button->setString(title.empty() ? l_lang->getText(usual) : title);
    }

    void onButton_yesClick() override { answer(arg.callback); }
    void onButton_noClick() override { answer(arg.cancelback); }
    void answer(const std::function<void()>& then) {
        close();  // first: what follows may ask the next question
        if (then) then();
    }
};
LOGIC(Globalyesorno)
