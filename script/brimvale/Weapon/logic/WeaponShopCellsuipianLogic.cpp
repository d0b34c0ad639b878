/*
 * One kind of weapon fragment in the shop, with the number held and the number needed. Depending
 * on whether they suffice, it offers either the page about the fragment or the button to compose.
 * Composing a weapon the player already has asks for confirmation first, and both ways end in the
 * same compose function.
 */
#include "Globalsuoyin.ui.h"
#include "Globalyesorno.ui.h"
#include "Item.tables.h"
#include "Item.ui.h"
#include "WeaponShopMain.ui.h"
#include "base/TagEnum.h"
#include "base/theme/Palette.h"
#include "brimvale/Weapon/model/WeaponModel.h"
#include "brimvale/global/model/ItemInfo.h"
#include "network/godWeapon.h"
#include "profile/Profile_Bag.h"

class WeaponShopCellsuipianLogic : public WeaponShopCellsuipianBase {
    int target() const { return item_ItemTemplateVO.getComposeTargetId(arg.fragment.templateId); }

    void updateView() override {
        const int id = arg.fragment.templateId;
        const bool isEnough = WeaponModel::canCompose(arg.fragment);
        view->Panel_itemwithnumber->update({.type = TagEnum::ITEM, .id = id, .isshowcount = false, .isshowdetail = false});
        GlobalFunc::showName(view->Text_name, TagEnum::ITEM, id);
        // The class belongs to the finished weapon, so it is looked up by the target and not by
        // the fragment.
        view->Text_5->setString(WeaponModel::getClassNameByByWeaponId(target()));
        view->Text_number->setString(l_lang->getText("WeaponShopCellsuipianLogic0",
                                                     {l_profile->bag->getItemCount(id), item_ItemTemplateVO.getComposeNeedCount(id)}));
        view->Text_number->setTextColor(isEnough ? palette::white : palette::red);
        view->Text_now_Copy_Copy->setVisible(!isEnough);
        view->Button_1->setVisible(!isEnough);
        // Buttons 1 and 2 are shown by opposite conditions, so exactly one of them is visible.
        view->Button_2->setVisible(isEnough);
    }

    void onButton_1Click() override { open(Globalsuoyin{.templateId = arg.fragment.templateId}); }

    void onButton_2Click() override {
        // The fragment is copied and the cell held weakly, because the list may be rebuilt while
        // the question is open. The request can then still go out, and the button is touched only
        // if the cell lives.
        const auto compose = [this, fragment = arg.fragment, cell = ui::Weak<ui::Node>(view)] {
            const auto* now = l_profile->bag->getDataByIndex(fragment.index, Profile_Bag::WEAPONCHIP);
            if (!now || now->templateId != fragment.templateId) return;  // other fragments lie there meanwhile
            send(CG_GOD_WEAPON_DARK_GOLD_COMPOSITION{fragment.index});
            if (cell) rest(view->Button_2, GC_GOD_WEAPON_DARK_GOLD_COMPOSITION);
        };
        // Without such a weapon there is nothing to ask, so the request is made at once.
        if (!WeaponModel::checkHasWeapon(target())) return compose();
        open(Globalyesorno{.dis = l_lang->getText("WeaponShopCellsuipianLogic1"), .callback = compose});
    }
};
LOGIC(WeaponShopCellsuipian)
