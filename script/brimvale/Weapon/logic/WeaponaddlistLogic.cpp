#include <algorithm>

#include "CounsellorListNone.ui.h"
#include "Godweapon.tables.h"
#include "Item.tables.h"
#include "Item.ui.h"
#include "Weaponaddlist.ui.h"
#include "base/TagEnum.h"
#include "base/util/CommonUtil.h"
#include "base/util/Records.h"
#include "brimvale/Weapon/model/FodderChoice.h"
#include "brimvale/Weapon/model/PairList.h"
#include "brimvale/Weapon/model/WeaponModel.h"
#include "brimvale/global/model/ItemInfo.h"
#include "network/item.h"
#include "profile/Profile_Bag.h"
#include "profile/Profile_Weapon.h"

static int64_t experienceOf(const BagItem& weapon) {
    return godweapon_GodWeaponStageTemplateVO.getSupportExp(weapon.quality) + weapon.stageExp;
}

class WeaponaddlistLogic : public WeaponaddlistBase {
    PairList<BagItem> list;
    std::vector<std::string>& chosen = arg.selectdata;  // uuids

    bool isSingle() const { return ownName == Weaponaddlist2::module; }

    void updateView() override {
        auto weapons = isSingle() ? toInject() : WeaponModel::getSortWeaponCanbePosedList(arg.weapondata, true);
        const auto rows = WeaponModel::countRows(weapons);
        CommonUtil::tableSortAsc(
            weapons, &BagItem::quality, [&rows](const BagItem& weapon) { return rows.at(weapon.uuid); }, &BagItem::score);
        std::erase_if(chosen, [&](const std::string& uuid) { return !findBy(weapons, &BagItem::uuid, uuid); });
        view->Node_none->setVisible(weapons.empty());
        list.show(view->ListView_1, std::move(weapons), [this](const BagItem& weapon) {
            return create(WeaponaddlistCell{weapon, chosen, isSingle(), [this](auto& uuid, bool isChosen) { choose(uuid, isChosen); }});
        });
        showExperience();
    }

    std::vector<BagItem> toInject() const {
        const auto& grown = WeaponModel::getWeapon(arg.weapondata);
        const auto resting = l_profile->weapon->getAllIndexAtlas();
        const auto kind = [](const BagItem& weapon) { return item_ItemTemplateVO.getTypeId(weapon.templateId); };
        return WeaponModel::weaponsWith([&](const BagItem& weapon) {
            return kind(weapon) == kind(grown) && weapon.quality < grown.quality && !weapon.weared && !resting.contains(weapon.index);
        });
    }

    void choose(const std::string& uuid, bool isChosen) {
        if (isSingle()) chosen.clear();
        std::erase(chosen, uuid);
        if (isChosen) chosen.push_back(uuid);
        showExperience();
        emit(g_signal_onweapon_topose_select_update, chosen);
    }

    void showExperience() {
        if (isSingle()) return;
        int64_t sum = 0;
        for (const auto& uuid : chosen) sum += experienceOf(WeaponModel::getWeapon(uuid));
        view->Text_16->setString(sum);
        view->Text_16_Copy->setString(arg.need);
    }

    void onButton_1Click() override {
        const auto done = arg.callback;
        const auto weapons = chosen;
        close();
        if (done && !(isSingle() && weapons.empty())) done(weapons);
    }
};
LOGIC(Weaponaddlist)

class WeaponaddlistCellLogic : public WeaponaddlistCellBase {
    static constexpr size_t most = 4;

    void setView() override {
        on(g_signal_onweapon_topose_select_update, [this](auto& chosen) { show(chosen); });
    }

    void updateView() override {
        view->Panel_ornaments->update({.type = TagEnum::ITEM, .id = arg.weapon.templateId, .isshowcount = false});
        GlobalFunc::showName(view->Text_name, TagEnum::ITEM, arg.weapon.templateId);
        const auto rows = WeaponRows(arg.weapon).prop;
        view->Text_1_value->setString(countFilled(rows));
        if (arg.isSingle) l_lang->setString(view->Text_exp, "WeaponaddlistCellLogic1");
        view->Text_exp_value->setString(arg.isSingle ? countHigh(rows) : experienceOf(arg.weapon));
        show(arg.selectdata);
    }

    void show(const std::vector<std::string>& chosen) {
        const bool isChosen = contains(chosen, arg.weapon.uuid);
        view->CheckBox_1->setSelected(isChosen);
        view->CheckBox_1->setEnabled(arg.isSingle || isChosen || chosen.size() < most);
    }

    void onCheckBox_1Click() override {
        if (arg.callback) arg.callback(arg.weapon.uuid, view->CheckBox_1->isSelected());
    }
    void onButton_chooseClick() override {
        if (!view->CheckBox_1->isEnabled()) alert("WeaponaddlistCellLogic0");
    }
};
LOGIC(WeaponaddlistCell)
