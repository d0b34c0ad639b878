#include "GlobalHelp.ui.h"
#include "brimvale/global/model/GlobalFunc.h"

class GlobalHelpLogic : public GlobalHelpBase {
    void updateView() override {
        std::string all;
        for (const std::string& text : arg.texts) all += (all.empty() ? "" : "\n\n") + text;
        GlobalFunc::showWords(view->ListView_1, view->Text_help, all, {arg.width, 340});
    }
};
LOGIC(GlobalHelp)
