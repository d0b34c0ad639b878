#include "Item.ui.h"
#include "ZP_10Bonus.ui.h"
#include "brimvale/global/model/GlobalFunc.h"

class ZP_10BonusLogic : public ZP_10BonusBase {
    void updateView() override {
        view->Panel_bonus->removeAllChildren();
        for (const BonusEntry& prize : arg.prizes) view->Panel_bonus->addChild(GlobalFunc::getItemView(prize));
    }
};
LOGIC(ZP_10Bonus)

class ZPgolditemLogic : public ZPgolditemBase {
    void updateView() override {
        if (arg.id == 6 || arg.id == 7) view->Image_1->loadTexture("image/costitem/capital_1.png");
        if (const std::string text = about(); !text.empty()) view->Text_1->setString(text);
    }
    std::string about() const {
        switch (arg.id) {
            case 4: return l_lang->getText("ZPgolditemLogic1");
            case 5: return l_lang->getText("ZPgolditemLogic2");
            case 6: return l_lang->getText("ZPgolditemPot", {70});
            case 7: return l_lang->getText("ZPgolditemPot", {30});
            case 8: return l_lang->getText("ZPgolditemLogic5");
            case 9: return l_lang->getText("ZPgolditemLogic6");
            default: return "";
        }
    }
};
LOGIC(ZPgolditem)
