#include <algorithm>

#include "GlobalTab.ui.h"

class GlobalTabsLogic : public GlobalTabsBase {
    void updateView() override {
        view->Row_tabs->removeAllChildren();
        for (int tab = 1; tab <= std::ssize(arg.names); ++tab) {
            auto* button = view->Row_tabs->addChild(create(GlobalTab{arg.names[tab - 1], tab == arg.chosen, [this, tab] { choose(tab); }}));
            narrow(*button);
            if (arg.hasNews) dot(button, [this, tab] { return arg.hasNews(tab); });
        }
        view->setContentSize(view->Row_tabs->getContentSize());
    }

    // Many tabs share the width of their sheet.
    void narrow(GlobalTab::Control& tab) const {
        constexpr float margin = 16, gap = 8;
        const ui::Node* sheet = view->getParent();
        if (!sheet || !sheet->isNamed("Sheet")) return;
        const float room = sheet->getContentSize().width - 2 * margin + gap, count = static_cast<float>(arg.names.size());
        const ui::Size usual = tab.getContentSize(), size{std::min(usual.width, room / count - gap), usual.height};
        tab.setContentSize(size);
        tab.Button_1->setContentSize(size);
        tab.Button_1->setPosition(size.width / 2, size.height / 2);
    }

    void choose(int tab) {
        GlobalTabs next = arg;
        next.chosen = tab;
        view->update(next);  // also for when the client fills the screen again
        next.callback(tab);
    }
};
LOGIC(GlobalTabs)
