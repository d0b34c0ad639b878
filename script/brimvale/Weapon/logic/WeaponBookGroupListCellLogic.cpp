#include "WeaponBookGroupMainIN.ui.h"
#include "WeaponPicture.ui.h"
#include "Weaponsalelist.ui.h"
#include "network/item.h"
#include "profile/Profile_Weapon.h"

class WeaponBookGroupListCellLogic : public WeaponBookGroupListCellBase {
    int index = -1;     // of the place
    std::string shown;  // the weapon in the picture, whose light would begin anew

    void down(int slotIndex) override {
        index = slotIndex;
        showWeapon(false);
    }
    void up(int bagIndex) override {
        const auto* weapon = Profile_Weapon::getWeaponDataByIndex(bagIndex);
        if (!weapon) return;
        showWeapon(true);
        view->Text_72->setString(l_lang->getText("WeaponBookGroupListCellLogic0", {weapon->starLv}));
        if (std::exchange(shown, weapon->uuid) != weapon->uuid) view->Image_63->update({.uuid = weapon->uuid});
        view->Image_63->Image_namebg->setVisible(false);
    }
    void showWeapon(bool isThere) {
        view->Image_63->setVisible(isThere);
        view->Text_72->setVisible(isThere);
        view->Button_9->setVisible(!isThere);
    }

    void onImage_141Click() override {
        if (index >= 0) open(Weaponsalelist{.isAtlas = true, .slotIndex = index});
    }
    void onButton_9Click() override {}  // the tap goes on to the place
};
LOGIC(WeaponBookGroupListCell)
