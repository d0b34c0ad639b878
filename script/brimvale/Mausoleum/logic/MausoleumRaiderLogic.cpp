#include "Item.ui.h"
#include "MausoleumlLevel.ui.h"
#include "brimvale/Mausoleum/model/TombRaider.h"
#include "brimvale/enum/kQualityFontColor3b.h"
#include "brimvale/global/model/GlobalFunc.h"

class MausoleumRaiderLogic : public MausoleumRaiderBase {
    void updateView() override {
        const TombRaiderEntry& raider = arg.raider;
        const int weapons = TombRaider::countWeapons(raider);
        view->Panel_4->update({.isshowdetail = false, .icon = raider.icon, .quality = raider.quality});
        view->Panel_4->itemimg->setGray(raider.curHp <= 0);
        view->Text_75->setString(raider.name);
        view->Text_75->setTextColor(kQualityFontColor3b(raider.quality));
        view->Text_blood_number->setString(GlobalFunc::getBigNumberDec(raider.curHp));
        view->Image_316->setGray(weapons <= 0);
        view->Text_73->setString(weapons);
        view->Image_274->setVisible(TombRaider::countsSteps(raider));
    }
};
LOGIC(MausoleumRaider)
