#include "Godweapon.tables.h"
#include "Item.ui.h"
#include "WeaponMainViewdetail.ui.h"
#include "Weaponsalelist.ui.h"
#include "base/TagEnum.h"
#include "brimvale/Weapon/model/WeaponModel.h"
#include "brimvale/global/model/ItemInfo.h"
#include "profile/Profile_Equip.h"
#include "profile/Profile_Formation.h"
#include "profile/Profile_Weapon.h"

class WeaponsalelistCellLogic : public WeaponsalelistCellBase {
    bool isWorn = false;                                 // by this hero
    std::optional<Profile_Weapon::AtlasSlot> atlasSlot;  // where it rests

    void updateView() override {
        view->Panel_ornaments->update(
            {.type = TagEnum::ITEM, .id = arg.weapon.templateId, .isshowcount = false, .callback = [this] { showWeapon(); }});
        GlobalFunc::showName(view->Text_name, TagEnum::ITEM, arg.weapon.templateId);
        view->Text_exp->setVisible(!arg.isAtlas);
        view->Text_exp_value->setVisible(!arg.isAtlas);
        arg.isAtlas ? showForAtlas() : showForHero();
    }

    void showForHero() {
        isWorn = WeaponModel::getWearedSWUId(arg.herouid) == arg.weapon.uuid;
        view->Text_1_value->setString(arg.weapon.quality - 1);
        view->Text_exp_value->setString(countFilled(WeaponRows(arg.weapon).prop));
        view->Button_16->setString(l_lang->getText(isWorn ? "FashionClothesViewLogic0" : "WeaponsalelistCellLogic0"));
    }

    void showForAtlas() {
        const auto& weapons = *l_profile->weapon;
        const auto resting = weapons.getAllIndexAtlas();
        const auto found = resting.find(arg.weapon.index);
        atlasSlot = found == resting.end() ? std::nullopt : std::optional(found->second);
        const bool isHere = atlasSlot && atlasSlot->atlasId == weapons.weapon_atlas_curatlasId;
        if (isHere && atlasSlot->slotIndex == arg.slotIndex)
            view->Text_name->setString(l_lang->getText("WeaponsalelistCellLogic4", {view->Text_name->getString()}));
        view->Text_1->setString(l_lang->getText("WeaponsalelistCellLogic5"));
        view->Text_1_value->setString(arg.weapon.starLv);
        view->Text_atlas->setVisible(atlasSlot.has_value());
        if (atlasSlot)
            view->Text_atlas->setString(
                l_lang->getText("WeaponsalelistCellLogic2", {godweapon_GodWeaponAtlasListTemplateVO.getImageName(atlasSlot->atlasId)}));
        view->Button_16->setVisible(!atlasSlot || isHere);
        view->Button_16->setString(l_lang->getText(atlasSlot ? "GeneralListCellLogic1" : "WeaponsalelistCellLogic3"));
    }

    void showWeapon() {
        if (!arg.isAtlas) return open(WeaponMainViewdetail{arg.weapon.uuid});
        WeaponModel::openHub(arg.weapon.uuid, "AJStar");
    }

    void onButton_16Click() override {
        if (arg.isAtlas) {
            emit(g_signal_godweapon_atlas_slot_operation, {arg.weapon, !atlasSlot, arg.slotIndex});
        } else if (const auto column = l_profile->formation->getIndexByUUID(arg.herouid)) {
            constexpr int worn = 10, bag = Profile_Bag::WEAPON;
            Profile_Equip::wearEquip(arg.weapon.index, 1, *column, isWorn ? worn : bag, isWorn ? bag : worn);
        }
        close("Weaponsalelist");
    }
};
LOGIC(WeaponsalelistCell)
