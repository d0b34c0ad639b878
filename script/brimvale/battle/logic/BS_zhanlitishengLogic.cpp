#include "BattleResult.ui.h"
#include "brimvale/homemain/model/House.h"
#include "engine/scene/Director.h"
#include "mvc/framework/TouchBinding.h"
#include "mvc/instance/ModuleConfig.h"
#include "profile/Profile_Common.h"

class BS_zhanlitishengLogic : public BS_zhanlitishengBase {
    void setView() override {
        bool hasWay = false;
        for (const auto& button : view->Row_ways->getChildren()) {
            const std::string screen = button->getName().text();
            button->setVisible(isOpen(screen));
            hasWay |= button->isVisible();
            bindEventCallBack(static_cast<ui::Widget*>(button.get()), [this, screen] { goTo(screen); });
        }
        if (!hasWay) view->setContentSize({});
        view->Text_tip->setVisible(hasWay);
    }

    static bool isOpen(const std::string& screen) {
        const House* house = houseOf(screen);
        return house && house->isOpen();
    }

    // The screen belongs to the game behind the fight.
    void goTo(const std::string& screen) {
        const auto enter = [screen] { open(screen); };
        close();
        Profile_Battle::destoryModule();
        ui::director().afterChange(enter);
    }
};
LOGIC(BS_zhanlitisheng)
