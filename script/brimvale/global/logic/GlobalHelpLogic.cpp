#include <algorithm>

#include "GlobalHelp.ui.h"

class GlobalHelpLogic : public GlobalHelpBase {
    void updateView() override {
        constexpr float highest = 340;
        std::string all;
        for (const std::string& text : arg.texts) all += (all.empty() ? "" : "\n\n") + text;
        view->Text_help->setContentSize({arg.width, 0});
        view->Text_help->setString(all);
        view->ListView_1->setContentSize({arg.width, std::min(view->Text_help->getContentSize().height, highest)});
        view->ListView_1->setShowScrollBar(true);
    }
};
LOGIC(GlobalHelp)
