/*
 * One weapon in the selling list, with a check box that the screen and the player can both set. A
 * click is reported through arg.callback, and the chosen set comes back by signal, so the screen
 * holds the choice and the cell only mirrors it.
 */
#include "Godweapon.tables.h"
#include "Item.ui.h"
#include "WeaponMainViewdetail.ui.h"
#include "WeaponSellMain.ui.h"
#include "base/TagEnum.h"
#include "brimvale/Weapon/model/StorageChoice.h"
#include "brimvale/global/model/ItemInfo.h"

class WeaponSellCellLogic : public WeaponSellCellBase {
    void setView() override {
        on(g_signal_onweapon_sell_select_update, [this](auto& chosen) { show(chosen); });
    }

    void updateView() override {
        const auto& weapon = arg.weapon;
        view->Panel_itemwithnumber->update({.type = TagEnum::ITEM, .id = weapon.templateId, .isshowcount = false, .callback = [this] {
                                                open(WeaponMainViewdetail{arg.weapon.uuid});
                                            }});
        GlobalFunc::showName(view->Text_name, TagEnum::ITEM, weapon.templateId);
        view->Text_number->setString(weapon.quality - 1);
        view->Text_number_Copy->setString(godweapon_GodWeaponStageTemplateVO.getSaleGiveSilver(weapon.quality));
        // The initial tick comes from the argument, as a new cell has not heard any signal yet.
        show(arg.selectdata);
    }

    void show(const std::set<std::string>& chosen) { view->CheckBox_1->setSelected(chosen.contains(arg.weapon.uuid)); }

    void onCheckBox_1Click() override {
        // The box has already changed when this runs, so isSelected() gives the new state.
        if (arg.callback) arg.callback(arg.weapon.uuid, view->CheckBox_1->isSelected());
    }
};
LOGIC(WeaponSellCell)
