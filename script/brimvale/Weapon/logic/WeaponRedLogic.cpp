/*
 * Lists the tiers of the red refine table for one weapon, one cell per tier. Each cell shows how
 * many red rows its tier needs and what it gives, and is coloured by whether the weapon has that
 * many.
 */
#include <algorithm>

#include "Godweapon.tables.h"
#include "WeaponRed.ui.h"
#include "base/theme/Palette.h"
#include "base/util/AttributeText.h"
#include "brimvale/Weapon/model/WeaponModel.h"
#include "mvc/instance/command/ListLoader.h"

class WeaponRedLogic : public WeaponRedBase {
    void updateView() override {
        asynLoadListView(view->ListView_1, godweapon_GodWeaponRedRefineTemplateVO.getKeyList(), [this](auto tier) {
            return create(WeaponRedCell{static_cast<int>(tier), arg.itemuuid});
        });
    }
};
LOGIC(WeaponRed)

class WeaponRedCellLogic : public WeaponRedCellBase {
    void updateView() override {
        constexpr int red = 5;
        const auto& tiers = godweapon_GodWeaponRedRefineTemplateVO;
        const auto need = static_cast<int64_t>(tiers.getNeedPropertyCount(arg.id));
        view->Text_671->setString(l_lang->getText("WeaponRedCellLogic1", {need}));
        view->Text_671_Copy->setString(inWords(CommonUtil::readKeys(tiers.getRedRefineAmend(arg.id))));

        // The rows are copied out of the temporary WeaponRows, so they outlive this line.
        const auto rows = WeaponRows(WeaponModel::getWeapon(arg.weaponuuid)).prop;
        const auto have = std::ranges::count_if(rows, [](const WeaponRow& row) { return row.isFilled() && row.grade == red; });
        // Reaching the number is enough: a tier that needs 4 is grey with 3 red rows and gold with
        // 4 or more.
        const auto color = have >= need ? palette::gold : palette::grey;
        view->Text_671->setTextColor(color);
        view->Text_671_Copy->setTextColor(color);
    }
};
LOGIC(WeaponRedCell)
