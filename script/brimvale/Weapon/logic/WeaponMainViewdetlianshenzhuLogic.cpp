/*
 * Asks for one casting on an owned weapon and shows its price in ore. The price depends on how
 * many rows of the weapon are still empty, and the request goes out through checkHasAttrCache and
 * payNow.
 */
#include "Godweapon.tables.h"
#include "Item.ui.h"
#include "Price.ui.h"
#include "WeaponMainViewdetlianshenzhu.ui.h"
#include "base/TagEnum.h"
#include "brimvale/Weapon/model/WeaponModel.h"
#include "brimvale/global/model/Payment.h"
#include "network/godWeapon.h"
#include "network/item.h"

class WeaponMainViewdetlianshenzhuLogic : public WeaponMainViewdetlianshenzhuBase {
    static constexpr int ore = 30, casting = 4;
    const BagItem& weapon() const { return WeaponModel::getWeapon(arg.uuid); }

    int64_t price() const {
        const auto& costs = godweapon_GodWeaponCostTemplateVO;
        const int empty = countEmpty(WeaponRows(weapon()).prop);
        int64_t price = 0;
        // The price stays 0 if no casting row matches; if several match, the last key wins. With
        // two empty rows, the row whose extra parameter is 2 counts.
        for (const auto key : costs.getKeyList())
            if (costs.getCostCatalog(key) == casting && costs.getExtraParam(key) == empty) price = costs.getCostBonusBonusCount0(key);
        return price;
    }

    void updateView() override {
        view->Image_1bg->update({.type = TagEnum::ITEM, .id = ore, .isshowcount = false});
        view->Text_42num->update({{TagEnum::ITEM, ore, price()}});
    }

    void onButton_1Click() override {
        const auto cast = [this, page = ui::Weak<ui::Node>(view)] {
            // The callback may run after the page is gone; page is then empty and this must not be
            // touched.
            if (!page) return;
            if (payNow({}, {GC_ITEM_UPDATE, {}, arg.uuid}, [this] { send(CG_GOD_WEAPON_CAST{weapon().index, arg.uuid}); })) close();
        };
        WeaponModel::checkHasAttrCache(weapon(), l_lang->getText("WeaponMainViewupLogic6"), cast);
    }
};
LOGIC(WeaponMainViewdetlianshenzhu)
