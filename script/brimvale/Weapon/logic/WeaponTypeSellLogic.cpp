#include "WeaponSellMain.ui.h"
#include "brimvale/enum/kQualityChinese.h"
#include "brimvale/enum/kQualityFontColor3b.h"

class WeaponTypeSellLogic : public WeaponTypeSellBase {
    std::set<int> chosen;  // qualities

    void updateView() override {
        constexpr int lowest = 2, highest = 6;
        view->ListView_1->removeAllChildren();
        for (int quality = lowest; quality <= highest; ++quality)
            view->ListView_1->addChild(create(WeaponTypeSellCell{
                quality, [this](int stage, bool isChosen) { isChosen ? (void)chosen.insert(stage) : (void)chosen.erase(stage); }}));
    }

    void onButton_okClick() override { close(); }
    void destoryModule() override {  // however the player leaves
        if (arg.callback) arg.callback(chosen);
    }
};
LOGIC(WeaponTypeSell)

class WeaponTypeSellCellLogic : public WeaponTypeSellCellBase {
    void updateView() override {
        view->Text_type->setString(l_lang->getText(
            "WeaponTypeSellCellLogic0", {l_lang->getText("OrnamentsUpgrade1Logic0", {arg.quality - 1}), kQualityChinese(arg.quality)}));
        view->Text_type->setTextColor(kQualityFontColor3b(arg.quality));
    }
    void onCheckBox_1Click() override {
        if (arg.callback) arg.callback(arg.quality, view->CheckBox_1->isSelected());
    }
};
LOGIC(WeaponTypeSellCell)
