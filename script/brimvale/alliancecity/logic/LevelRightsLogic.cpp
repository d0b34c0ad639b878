#include "LevelRights.ui.h"

class LevelRightsLogic : public LevelRightsBase {
    void setView() override {
        view->PageView_1->onTurned([this] { showLevel(); });
    }

    // Who has turned to another level stays there when the screen is filled again.
    void updateView() override {
        if (view->PageView_1->getPageCount() == 0) {
            for (const auto& rights : arg.rights) addPage(rights);
            view->PageView_1->scrollToPage(arg.level - 1);
        }
        showLevel();
    }
    void addPage(const std::vector<std::string>& rights) {
        auto* page = view->PageView_1->addPage(new ui::ListView(view->PageView_1->getContentSize()));
        page->setItemsMargin(8);
        for (const std::string& right : rights) page->pushBackCustomItem(create(LevelRight{right}));
    }

    void showLevel() {
        const int page = view->PageView_1->getCurPageIndex();
        view->Button_left->setVisible(page > 0);
        view->Button_right->setVisible(page + 1 < view->PageView_1->getPageCount());
        if (arg.showTitle) arg.showTitle(view->Text_title, page + 1);
    }

    void onButton_leftClick() override { view->PageView_1->scrollToPage(view->PageView_1->getCurPageIndex() - 1); }
    void onButton_rightClick() override { view->PageView_1->scrollToPage(view->PageView_1->getCurPageIndex() + 1); }
};
LOGIC(LevelRights)

class LevelRightLogic : public LevelRightBase {
    void updateView() override {
        view->Text_1->setString(arg.text);
        view->setContentSize(view->Text_1->getContentSize());
    }
};
LOGIC(LevelRight)
