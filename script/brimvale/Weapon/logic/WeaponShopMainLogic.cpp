/*
 * The main weapon screen with three tabs: owned weapons, handbook and fragments. showTab() is the
 * one place that switches them; it sets the buttons and panels, then has the list of the chosen
 * tab built. Signals and answers lead back to it through updateView(), which redraws the tab in
 * shown. Opened with "selectWeapon", the screen serves for choosing a weapon and hides the other
 * two tabs.
 */
#include <map>

#include "Godweapon.tables.h"
#include "Item.tables.h"
#include "WeaponSellMain.ui.h"
#include "WeaponShopMain.ui.h"
#include "base/util/CommonUtil.h"
#include "brimvale/Weapon/model/PairList.h"
#include "brimvale/Weapon/model/WeaponModel.h"
#include "mvc/instance/command/ListLoader.h"
#include "network/godWeapon.h"
#include "network/item.h"
#include "profile/Profile_Bag.h"
#include "profile/Profile_Weapon.h"

using CommonUtil::highFirst;

// Returns a copy, so the lists can be filtered and sorted without disturbing the order in the bag.
static std::vector<BagItem> itemsOf(int bag) {
    const auto& items = l_profile->bag->getBagListDataByType(bag).getItems();
    return {items.begin(), items.end()};
}

class WeaponShopMainLogic : public WeaponShopMainBase {
    static constexpr int godWeapons = 1;  // other things have a handbook, too
    enum class Tab { weapons, handbook, fragments } shown = Tab::weapons;
    PairList<BagItem> weaponList, fragmentList;

    bool isChoosing() const { return arg.param == "selectWeapon"; }

    void setView() override {
        on(GC_GENERAL_HANDBOOK_INFO, [this](auto& handbook) {
            if (handbook.handbookType != godWeapons) return;
            // The data is stored whichever tab is open, but a redraw is needed only if the
            // handbook is on screen.
            l_profile->bag->weaponTujianData = handbook.haveTargetId;
            if (shown == Tab::handbook) updateView();
        });
        on(GC_GOD_WEAPON_DARK_GOLD_COMPOSITION, [this] { requestMsg(); });  // the handbook may have one more
        // The detail view may have changed a weapon, so its closing redraws the tab just like a
        // bag change.
        on({g_signal_onweapon_detial_close, g_signal_bagChanged}, [this] { updateView(); });
        dot(view->Button_29_Copy, [] { return WeaponModel::checkCanCompound(); });
    }
    void requestMsg() override { send(CG_GENERAL_HANDBOOK_INFO{godWeapons}); }

    void updateView() override { showTab(shown); }

    void showTab(Tab tab) {
        shown = tab;
        const bool isFragments = tab == Tab::fragments;
        view->Button_28->setEnabled(tab != Tab::weapons);
        view->Button_29->setEnabled(tab != Tab::handbook);
        view->Button_29_Copy->setEnabled(!isFragments);
        view->Button_29->setVisible(!isChoosing());
        view->Button_29_Copy->setVisible(!isChoosing());
        view->Panel_weapons->setVisible(tab == Tab::weapons);
        view->ListView_handbook->setVisible(tab == Tab::handbook);
        view->Panel_fragments->setVisible(isFragments);
        view->Foot->setVisible(!isFragments);
        // Hidden up front, because the handbook tab never calls showNoneIf() and would otherwise
        // keep the text of the previous tab.
        view->Text_1->setVisible(false);
        // Counts the whole weapon bag, even when choosing shows fewer: 35 weapons give "35/200".
        view->Text_bagVol->setString(formatText("%d/200", {itemsOf(Profile_Bag::WEAPON).size()}));
        switch (tab) {
            case Tab::weapons: return showWeapons();
            case Tab::handbook: return showHandbook();
            case Tab::fragments: return showFragments();
        }
    }
    void onButton_28Click() override { showTab(Tab::weapons); }
    void onButton_29Click() override { showTab(Tab::handbook); }
    void onButton_29_CopyClick() override { showTab(Tab::fragments); }

    void showWeapons() {
        auto weapons = itemsOf(Profile_Bag::WEAPON);
        if (isChoosing()) std::erase_if(weapons, [](const BagItem& weapon) { return weapon.quality < WeaponModel::darkGold; });
        // The rows are counted once beforehand, so the sort merely looks them up for each
        // comparison.
        const auto rows = WeaponModel::countRows(weapons);
        // Later keys only settle ties: worn weapons lead, then higher quality, then more rows,
        // then score. Of two unworn weapons of equal quality, one with 5 rows precedes one with 3,
        // whatever their scores.
        CommonUtil::tableSortDesc(
            weapons, &BagItem::weared, &BagItem::quality, [&](const BagItem& weapon) { return rows.at(weapon.uuid); }, &BagItem::score);
        // Emptiness has to be asked before the weapons are moved into the list.
        showNoneIf(weapons.empty(), "WeaponShopMainLogic0");
        weaponList.show(view->Panel_weapons, std::move(weapons), [this](const BagItem& weapon) {
            return create(WeaponShopCell{weapon, isChoosing()});
        });
    }

    void showHandbook() {
        asynLoadListView(view->ListView_handbook, godweapon_GodWeaponHandbookTemplateVO.getKeyList(),
                         [](auto set) { return create(WeaponTuJianCell2{static_cast<int>(set)}); });
    }

    void showFragments() {
        auto fragments = itemsOf(Profile_Bag::WEAPONCHIP);
        // Fragments that can be composed come first, and quality orders them within both groups.
        CommonUtil::tableSortDesc(fragments, WeaponModel::canCompose, &BagItem::quality);
        showNoneIf(fragments.empty(), "WeaponShopMainLogic1");
        fragmentList.show(view->Panel_fragments, std::move(fragments),
                          [](const BagItem& fragment) { return create(WeaponShopCellsuipian{fragment}); });
    }

    void showNoneIf(bool isEmpty, const char* text) {
        view->Text_1->setVisible(isEmpty);
        view->Text_1->setString(l_lang->getText(text));
    }

    void onButton_sellClick() override { open(WeaponSellMain{}); }
};
LOGIC(WeaponShopMain)
