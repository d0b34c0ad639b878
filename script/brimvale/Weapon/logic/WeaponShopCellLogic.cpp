/*
 * One owned weapon in the shop list, with its class, heroes, rows and wearer. In choosing mode its
 * button hands the weapon to an open recovery screen and then closes the shop; a tap on the item
 * opens its details.
 */
#include "Godweapon.tables.h"
#include "Item.ui.h"
#include "WeaponMainViewdetail.ui.h"
#include "WeaponShopMain.ui.h"
#include "base/TagEnum.h"
#include "brimvale/Weapon/model/StorageChoice.h"
#include "brimvale/Weapon/model/WeaponModel.h"
#include "brimvale/global/model/ItemInfo.h"
#include "mvc/instance/command/Command.h"
#include "profile/Profile_Formation.h"
#include "profile/Profile_Hero.h"
#include "profile/Profile_Weapon.h"

class WeaponShopCellLogic : public WeaponShopCellBase {
    void updateView() override {
        const auto& weapon = arg.weapon;
        GlobalFunc::showName(view->Text_name, TagEnum::ITEM, weapon.templateId);
        view->Text_5->setString(WeaponModel::getClassNameByByWeaponId(weapon.templateId));
        view->Text_now_Copy_Copy->setString(l_lang->getText("WeaponShopCellLogic0", {WeaponModel::getHeroNames(weapon.templateId)}));
        // Shown one below the stored quality, so quality 6 reads 5.
        view->Text_number->setString(weapon.quality - 1);
        view->Text_number_Copy->setString(countFilled(WeaponRows(weapon).prop));
        view->Panel_itemwithnumber->update({.type = TagEnum::ITEM, .id = weapon.templateId, .isshowcount = false, .callback = [this] {
                                                open(WeaponMainViewdetail{arg.weapon.uuid});
                                            }});
        // columnIndex is used just for a worn weapon; otherwise the null pointer hides the
        // wearer's line.
        const auto* column = weapon.weared ? l_profile->formation->getHeroByIndex(weapon.columnIndex) : nullptr;
        view->Text_55->setVisible(column);
        if (column)
            view->Text_55->setString(l_lang->getText("WeaponShopCellLogic1", {l_profile->hero->getHeroNameByUUID(column->heroUuid)}));
        // Choosing is offered for weapons that are not worn and have reached darkGold.
        view->Button_1->setVisible(arg.canChoose && !weapon.weared && weapon.quality >= WeaponModel::darkGold);
    }

    void onButton_1Click() override {
        if (l_command->isOpen({"RecoveryMainView"})) {
            const auto resting = l_profile->weapon->getAllIndexAtlas();
            // A weapon placed in an atlas is refused with the name of that atlas. The return
            // leaves the shop open, so another weapon can be picked straight away.
            if (const auto found = resting.find(arg.weapon.index); found != resting.end())
                return alert(
                    l_lang->getText("WeaponShopCellLogic2", {godweapon_GodWeaponAtlasListTemplateVO.getImageName(found->second.atlasId)}));
            emit(g_signal_SET_RECOVER_SHENWU, arg.weapon);
        }
        // Reached after the weapon was handed over and also when no recovery screen is open; then
        // nothing is emitted and the shop just closes.
        close(WeaponShopMain::module);
    }
};
LOGIC(WeaponShopCell)
