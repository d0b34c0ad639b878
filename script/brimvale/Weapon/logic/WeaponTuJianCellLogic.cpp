#include "Godweapon.tables.h"
#include "Item.tables.h"
#include "WeaponMainViewdetail.ui.h"
#include "WeaponShopMain.ui.h"
#include "base/theme/Palette.h"
#include "brimvale/Weapon/model/WeaponModel.h"
#include "brimvale/global/model/Locked.h"

class WeaponTuJianCell2Logic : public WeaponTuJianCell2Base {
    void updateView() override {
        const auto& handbook = godweapon_GodWeaponHandbookTemplateVO;
        std::vector<int> weapons;
        for (int i = 0; i < 3; ++i) weapons.push_back(static_cast<int>(handbook.getNeedGodWeaponIds(arg.set, i)));
        view->Node_Hero1->update({weapons[0]});
        view->Node_Hero2->update({weapons[1]});
        view->Node_Hero3->update({weapons[2]});
        view->Text_title->setString(handbook.getNameKey(arg.set));
        for (const auto& line : WeaponModel::getTuJianAttrs(arg.set)) view->Text_att01->setString(line.name + " " + line.valuestr());
        view->Text_att01->setTextColor(WeaponModel::checkHasWeaponGroup(weapons) ? palette::green : palette::white);
    }
};
LOGIC(WeaponTuJianCell2)

class WeaponTuJianCellLogic : public WeaponTuJianCellBase {
    void updateView() override {
        view->Text_11->setString(item_ItemTemplateVO.getName(arg.weapon));
        view->HeroImg->loadTexture("image/GodWeapon/" + WeaponModel::getModelIconByweaponId(arg.weapon) + ".png");
        showLocked(*view->HeroImg, !WeaponModel::checkHasWeapon(arg.weapon));
    }
    void onPanel_HeroClick() override { open(WeaponMainViewdetail{.tid = arg.weapon}); }
};
LOGIC(WeaponTuJianCell)
