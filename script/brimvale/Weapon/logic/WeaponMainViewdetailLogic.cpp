/*
 * Shows one weapon in detail, either an owned one by the uuid in arg.data or a mere template by
 * arg.tid. panels() decides which sub-panels apply and with which arguments, and updateView loads
 * them into ListView_1 by module name, so each panel fills itself. A bag change runs updateView
 * again.
 */
#include "WeaponMain.ui.h"
#include "WeaponMainViewdetail.ui.h"
#include "WeaponPicture.ui.h"
#include "WeaponRankView.ui.h"
#include "brimvale/Weapon/model/WeaponModel.h"
#include "mvc/instance/command/ListLoader.h"
#include "network/item.h"
#include "profile/Profile_Bag.h"
#include "profile/Profile_Equip.h"
#include "profile/Profile_Weapon.h"

class WeaponMainViewdetailLogic : public WeaponMainViewdetailBase {
    const BagItem& weapon() const { return WeaponModel::getWeapon(arg.data); }
    bool isOwned() const { return !arg.data.empty(); }

    void setView() override {
        on(g_signal_bagChanged, [this] { updateView(); });
    }

    void updateView() override {
        // An owned weapon that has left the bag reads as templateId 0, and the view closes before
        // anything is drawn from it. The isOwned() test keeps a template-only view open, as it has
        // no bag item at all.
        if (isOwned() && weapon().templateId == 0) return close();
        view->Image_372->update({arg.data, arg.tid});
        view->Text_55->setVisible(isOwned());
        view->Text_score->setVisible(isOwned());
        view->Text_score->setString(weapon().score);
        view->Button_down->setVisible(isOwned() && weapon().weared);
        asynLoadListView(view->ListView_1, panels(), [](const Panel& panel) { return create(panel.module, panel.argument); });
    }

    struct Panel {
        const char* module;
        Argument argument;
    };
    template <class T>
    static Panel panel(const T& argument) {
        // Pairs the module name with its argument, so panels of different types fit into one
        // vector.
        return {T::module, argument};
    }
    std::vector<Panel> panels() const {
        const auto strength = panel(WeaponMainViewdetAtt{arg.data, arg.tid});
        const auto wearers = panel(WeaponMainViewdetuers{arg.data, arg.tid}), story = panel(WeaponMainViewdetdetail{arg.data, arg.tid});
        // The two further panels look the weapon up by uuid alone and take no tid, so a template
        // gets three panels and an owned weapon five.
        if (!isOwned()) return {strength, wearers, story};
        return {strength, panel(WeaponMainViewdetlianhua{arg.data}), panel(WeaponMainViewdetkill{arg.data}), wearers, story};
    }

    void destoryModule() override { emit(g_signal_onweapon_detial_close); }

    void onButton_35Click() override { open(WeaponRankView{}); }
    void onButton_downClick() override {
        constexpr int worn = 10;
        Profile_Equip::wearEquip(weapon().index, 1, weapon().columnIndex, worn, Profile_Bag::WEAPON);
        rest(view->Button_down, GC_ITEM_UPDATE, arg.data);
    }
};
LOGIC(WeaponMainViewdetail)
