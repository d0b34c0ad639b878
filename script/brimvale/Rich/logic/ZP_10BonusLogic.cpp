#include "Item.ui.h"
#include "ZP_10Bonus.ui.h"
#include "base/TagEnum.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "brimvale/global/model/ItemInfo.h"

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
        view->Text_1->setString(GlobalFunc::getItemInfo(TagEnum::SPECIAL_PRIZE, arg.id).desc);
    }
};
LOGIC(ZPgolditem)
