#include "Globalyesorno.ui.h"
#include "brimvale/global/model/GlobalFunc.h"

class GlobalyesornoLogic : public GlobalyesornoBase {
    void updateView() override {
        GlobalFunc::showWords(view->ListView_1, view->Text_1, arg.dis, {400, 300});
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
