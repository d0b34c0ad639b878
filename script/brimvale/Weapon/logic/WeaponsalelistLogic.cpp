#include "CounsellorListNone.ui.h"
#include "Weaponsalelist.ui.h"
#include "base/util/CommonUtil.h"
#include "brimvale/Weapon/model/PairList.h"
#include "brimvale/Weapon/model/WeaponModel.h"
#include "network/item.h"
#include "profile/Profile_Bag.h"
#include "profile/Profile_Weapon.h"

using CommonUtil::highFirst;

class WeaponsalelistLogic : public WeaponsalelistBase {
    PairList<BagItem> list;

    void setView() override {
        on(g_signal_onweapon_detial_close, [this] {
            view->CheckBox_1->setSelected(false);
            updateView();
        });
        on({GC_ITEM_UPDATE, GC_REMOVE_ITEM, g_signal_godweapon_atlas_info}, [this] { updateView(); });
        on(GC_BAG_UPDATE, [this] { after(0.5f, [this] { updateView(); }); });  // the rest of a full bag comes behind it
    }

    void updateView() override {
        view->Row_filter->setVisible(!arg.isAtlas);
        auto weapons = arg.isAtlas ? forAtlas() : forHero();
        view->Node_none->setVisible(weapons.empty());
        list.show(view->ListView_1, std::move(weapons), [this](const BagItem& weapon) {
            return create(WeaponsalelistCell{weapon, arg.herouid, arg.isAtlas, arg.slotIndex});
        });
    }

    std::vector<BagItem> forHero() const {
        const auto rows = [](const BagItem& weapon) { return countFilled(WeaponRows(weapon).prop); };
        auto free = WeaponModel::getWeaponlistByIdNowear(arg.weaponid);
        CommonUtil::tableSort(free, highFirst(rows), highFirst(&BagItem::score));
        if (view->CheckBox_1->isSelected()) return free;
        auto weapons = WeaponModel::getWeaponlistByIdwear(arg.weaponid, arg.herouid);
        weapons.insert(weapons.end(), free.begin(), free.end());
        return weapons;
    }

    // First those that rest in this atlas, then those in others, then the best of the free ones.
    static std::vector<BagItem> forAtlas() {
        const auto resting = l_profile->weapon->getAllIndexAtlas();
        const auto place = [&](const BagItem& weapon) {
            const auto found = resting.find(weapon.index);
            return found == resting.end() ? 0 : found->second.atlasId == l_profile->weapon->weapon_atlas_curatlasId ? 2 : 1;
        };
        std::vector<BagItem> weapons;
        for (const auto& weapon : l_profile->bag->getBagListDataByType(Profile_Bag::WEAPON).getItems())
            if (weapon.quality >= WeaponModel::atlasQuality) weapons.push_back(weapon);
        CommonUtil::tableSort(weapons, highFirst(place), highFirst([&](auto& weapon) { return place(weapon) ? 0 : weapon.starLv; }));
        return weapons;
    }

    void onCheckBox_1Click() override {
        updateView();
        list.jumpToTop();
    }
};
LOGIC(Weaponsalelist)
