/*
 * Lets the player pick weapons and sell them for silver. chosen holds the selection by uuid; ticks
 * in the cells and the choice by quality both change it and end in tellCells(), which renews the
 * sums and the ticks. updateView() rebuilds the list from the bag, and the sale asks for
 * confirmation before it is sent.
 */
#include <set>

#include "Globalyesorno.ui.h"
#include "Godweapon.tables.h"
#include "WeaponSellMain.ui.h"
#include "base/util/CommonUtil.h"
#include "brimvale/Weapon/model/PairList.h"
#include "brimvale/Weapon/model/StorageChoice.h"
#include "brimvale/Weapon/model/WeaponModel.h"
#include "network/godWeapon.h"
#include "profile/Profile_Bag.h"

using Choice = std::set<std::string>;  // uuids

// Worn weapons and those from darkGold up are kept out, as is quality 0. The list, the selection
// and the final request share this one rule.
static bool canBeSold(const BagItem& weapon) { return weapon.quality > 0 && weapon.quality < WeaponModel::darkGold && !weapon.weared; }

static std::vector<BagItem> sellable() {
    auto weapons = WeaponModel::weaponsWith(canBeSold);
    CommonUtil::tableSortDesc(weapons, &BagItem::quality);
    return weapons;
}

class WeaponSellMainLogic : public WeaponSellMainBase {
    Choice chosen;
    PairList<BagItem> list;

    void setView() override {
        // The gain that follows a sale ends the old selection; an ordinary bag change keeps it.
        on(GC_GAIN_ITEM_POPUP, [this] { chosen.clear(), updateView(); });
        on(g_signal_bagChanged, [this] { updateView(); });
    }

    void updateView() override {
        auto weapons = sellable();
        // Weapons that have been put on, raised to darkGold or removed leave the selection, so the
        // sums match what can still be sold.
        std::erase_if(chosen, [](const std::string& uuid) { return !canBeSold(WeaponModel::getWeapon(uuid)); });
        view->Text_1->setVisible(weapons.empty());
        list.show(view->Panel_weapons, std::move(weapons), [this](const BagItem& weapon) {
            return create(WeaponSellCell{weapon, chosen, [this](auto& uuid, bool isChosen) { choose(uuid, isChosen); }});
        });
        showSum();
    }

    int64_t silver() const {
        double sum = 0;
        for (const auto& uuid : chosen) sum += godweapon_GodWeaponStageTemplateVO.getSaleGiveSilver(WeaponModel::getWeapon(uuid).quality);
        // Fractions are added up before the single truncation: 10.5 twice gives 21, not 20.
        return static_cast<int64_t>(sum);
    }
    void showSum() {
        view->Text_selectNum->setString(chosen.size());
        view->Text_getNum->setString(silver());
    }
    void tellCells() {
        showSum();
        // Ticks are renewed by signal, so the cells need not be built again.
        emit(g_signal_onweapon_sell_select_update, chosen);
    }
    void choose(const std::string& uuid, bool isChosen) {
        isChosen ? (void)chosen.insert(uuid) : (void)chosen.erase(uuid);
        tellCells();
    }

    void onButton_selectClick() override {
        open(WeaponTypeSell{[this, screen = ui::Weak<ui::Node>(view)](const std::set<int>& qualities) {
            if (!screen) return;
            // The choice by quality replaces the earlier one instead of adding to it.
            chosen.clear();
            for (const auto& weapon : sellable())
                if (qualities.contains(weapon.quality)) chosen.insert(weapon.uuid);
            tellCells();
        }});
    }

    void onButton_sellClick() override {
        if (chosen.empty()) return alert("WeaponSellMainLogic0");
        // The uuids are copied, so the sale covers the weapons the question was about, even if the
        // selection changes while it is open.
        const auto sell = [this, weapons = chosen, screen = ui::Weak<ui::Node>(view)] {
            CG_GOD_WEAPON_SALE sale;
            for (const auto& uuid : weapons)
                if (const auto& weapon = WeaponModel::getWeapon(uuid); canBeSold(weapon)) sale.rebornItemIndex.push_back(weapon.index);
            if (sale.rebornItemIndex.empty()) return;
            send(sale);
            if (screen) rest(view->Button_sell, GC_GAIN_ITEM_POPUP);
        };
        open(Globalyesorno{.dis = l_lang->getText("WeaponSellMainLogic1", {chosen.size(), silver()}), .callback = sell});
    }
};
LOGIC(WeaponSellMain)
