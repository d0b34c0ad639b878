#include <algorithm>

#include "GlobalBonus.ui.h"
#include "Item.ui.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "mvc/instance/command/Command.h"

class GlobalBonusLogic : public GlobalBonusBase {
    void setView() override { l_command->pushModule(GlobalBonus::module, true); }  // the back key closes it, not the screen beneath
    void updateView() override {
        constexpr int columns = 6;
        constexpr float highest = 290;
        auto* icons = new ui::Box(ui::Box::grid, 0, columns);
        for (const BonusEntry& bonus : GlobalFunc::addUp(arg.bonuses)) icons->addChild(create(GlobalBonusCell{bonus, arg.isShowName}));
        const ui::Size size = icons->getContentSize();
        view->ListView_1->setContentSize({size.width, std::min(size.height, highest)});
        view->ListView_1->removeAllItems();
        view->ListView_1->pushBackCustomItem(icons);

        after(5, [] { close("GlobalBonus"); });
    }
    void onPanel_1Click() override { close(); }
};
LOGIC(GlobalBonus)

class GlobalBonusCellLogic : public GlobalBonusCellBase {
    void updateView() override {
        const auto& [type, id, count, extraInfo] = arg.bonus;
        view->ProjectNode_1->update({.type = type, .id = id, .count = count, .isshowname = arg.isShowName});
    }
};
LOGIC(GlobalBonusCell)
