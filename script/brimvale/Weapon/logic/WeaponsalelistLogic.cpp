/*
 * Lists the weapons that can be picked for one place, either a hero's or one in the atlas, as
 * arg.isAtlas says. Each change of the bag or the atlas builds the whole list anew from the
 * profile, and the PairList takes the new entries while it keeps its scroll position. The order is
 * settled here, before the list is shown, since the cells only draw what they are given.
 */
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
            // The box is cleared before updateView because forHero reads it: the worn weapons come
            // back into the list.
            view->CheckBox_1->setSelected(false);
            updateView();
        });
        on({g_signal_bagChanged, g_signal_godweapon_atlas_info}, [this] { updateView(); });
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
        auto free = WeaponModel::getWeaponlistByIdNowear(arg.weaponid);
        const auto rows = WeaponModel::countRows(free);
        // More filled rows win over a higher score, which only settles ties: 3 rows with score 100
        // stand before 2 rows with score 900. Every uuid is in the map, since it was counted from
        // this same list.
        CommonUtil::tableSortDesc(
            free, [&rows](const BagItem& weapon) { return rows.at(weapon.uuid); }, &BagItem::score);
        if (view->CheckBox_1->isSelected()) return free;
        auto weapons = WeaponModel::getWeaponlistByIdwear(arg.weaponid, arg.herouid);
        weapons.insert(weapons.end(), free.begin(), free.end());
        return weapons;
    }

    // First those that rest in this atlas, then those in others, then the best of the free ones.
    static std::vector<BagItem> forAtlas() {
        const auto resting = l_profile->weapon->getAllIndexAtlas();
        // Ranks a weapon: 2 in the current atlas, 1 in another, 0 when it is free.
        const auto place = [&](const BagItem& weapon) {
            const auto found = resting.find(weapon.index);
            return found == resting.end() ? 0 : found->second.atlasId == l_profile->weapon->weapon_atlas_curatlasId ? 2 : 1;
        };
        auto weapons = WeaponModel::weaponsWith([](const BagItem& weapon) { return weapon.quality >= WeaponModel::atlasQuality; });
        // Stars only order the free weapons. Those at rest all give 0 here, so they stay level
        // within their rank.
        CommonUtil::tableSort(weapons, highFirst(place), highFirst([&](auto& weapon) { return place(weapon) ? 0 : weapon.starLv; }));
        return weapons;
    }

    void onCheckBox_1Click() override {
        updateView();
        // The list would otherwise stay scrolled where it was, though its contents have just
        // changed.
        list.jumpToTop();
    }
};
LOGIC(Weaponsalelist)
