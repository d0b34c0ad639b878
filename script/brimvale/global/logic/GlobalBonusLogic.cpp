#include <algorithm>

#include "GlobalBonus.ui.h"
#include "Item.ui.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "engine/scene/Director.h"
#include "engine/widget/Panel.h"
#include "mvc/instance/command/Command.h"

class GlobalBonusLogic : public GlobalBonusBase {
    void setView() override { l_command->pushModule(GlobalBonus::module, true); }  // the back key closes it, not the screen beneath
    void updateView() override {
        constexpr size_t columns = 6;
        constexpr float highest = 292;
        const auto bonuses = GlobalFunc::addUp(arg.bonuses);
        auto* icons = new ui::Box(ui::Box::column);
        ui::Box* row = nullptr;
        for (size_t place = 0; place < bonuses.size(); ++place) {
            if (place % columns == 0) row = icons->addChild(new ui::Box(ui::Box::row));
            row->addChild(create(GlobalBonusCell{bonuses[place], arg.isShowName}));
        }
        const ui::Size size = icons->getContentSize();
        view->ListView_1->setContentSize({size.width, std::min(size.height, highest)});
        view->ListView_1->removeAllItems();
        view->ListView_1->pushBackCustomItem(icons);

        after(5, [this] {
            coverLayer();
            close();
        });
    }
    // It goes by itself. A tap that was still meant for it would reach what lies beneath, such as a price.
    void coverLayer() {
        auto* cover = view->getParent()->addChild(new ui::Panel);
        cover->setContentSize(ui::director().screen.size());
        cover->setTouchEnabled(true);
        cover->after(0.5f, [cover] { cover->removeFromParent(); });
    }
    void onPanel_1Click() override { close(); }
};
LOGIC(GlobalBonus)

class GlobalBonusCellLogic : public GlobalBonusCellBase {
    void updateView() override {
        const auto& [type, id, count, extraInfo] = arg.bonus;
        constexpr bool showsDetail = false;  // a tap goes on, also here
        view->ProjectNode_1->update({.type = type, .id = id, .count = count, .isshowname = arg.isShowName, .isshowdetail = showsDetail});
    }
};
LOGIC(GlobalBonusCell)
