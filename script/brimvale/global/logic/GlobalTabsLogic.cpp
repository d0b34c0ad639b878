#include "GlobalTab.ui.h"

class GlobalTabsLogic : public GlobalTabsBase {
    void updateView() override {
        view->Row_tabs->removeAllChildren();
        for (int tab = 1; tab <= std::ssize(arg.names); ++tab) {
            auto* button = view->Row_tabs->addChild(create(GlobalTab{arg.names[tab - 1], tab == arg.chosen, [this, tab] { choose(tab); }}));
            if (arg.hasNews) dot(button, [this, tab] { return arg.hasNews(tab); });
        }
        view->setContentSize(view->Row_tabs->getContentSize());
    }

    void choose(int tab) {
        GlobalTabs next = arg;
        next.chosen = tab;
        view->update(next);  // also for when the client fills the screen again
        next.callback(tab);
    }
};
LOGIC(GlobalTabs)
