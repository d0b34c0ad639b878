/*
 * Lets the player choose which refining results should stop him, as three on/off settings. The
 * window works on a copy of the profile's settings: each cell reports its state through a callback
 * that writes into the copy, and only the confirm button stores it. Closing the window in another
 * way leaves the profile as it was.
 */
#include <array>

#include "Weaponset.ui.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_Weapon.h"

class WeaponsetLogic : public WeaponsetBase {
    Profile_Weapon::Refining _prechoice = *l_profile->weapon->refining;  // until the player says OK

    // Gives a reference into the copy, so it serves for both reading and writing. Tags count from
    // 1 and must lie within 1 to 3.
    bool& choice(int tag) {
        const std::array choices{&_prechoice.weapon_toggle_01, &_prechoice.weapon_toggle_02, &_prechoice.weapon_toggle_03};
        return *choices[tag - 1];
    }

    void updateView() override {
        asynLoadListView(view->ListView_1, std::vector{1, 2, 3}, [this](int tag) {
            static constexpr const char* texts[] = {"WeaponsetLogic0", "WeaponsetLogic1", "WeaponsetLogic2"};
            return create(
                Weaponsetcell{tag, l_lang->getText(texts[tag - 1]), choice(tag), [this](int which, bool isOn) { choice(which) = isOn; }});
        });
    }

    void onButton_2Click() override {
        // At least one setting must be on. Otherwise the window stays open and nothing is stored.
        if (!choice(1) && !choice(2) && !choice(3)) return alert("WeaponsetLogic3");
        *l_profile->weapon->refining = _prechoice;
        close();
    }
};
LOGIC(Weaponset)

class WeaponsetcellLogic : public WeaponsetcellBase {
    void updateView() override {
        view->Text_4->setString(arg.dis);
        choose(arg.isOn);
    }
    // The box that is on can't be touched, so a tap can only switch to the other and exactly one
    // stays on. updateView comes through here too, and then the callback merely writes back the
    // value it was given.
    void choose(bool isOn) {
        arg.isOn = isOn;
        view->CheckBox_1->setSelected(isOn);
        view->CheckBox_2->setSelected(!isOn);
        view->CheckBox_1->setTouchEnabled(!isOn);
        view->CheckBox_2->setTouchEnabled(isOn);
        if (arg.callback) arg.callback(arg.tag, isOn);
    }
    void onCheckBox_1Click() override { choose(true); }
    void onCheckBox_2Click() override { choose(false); }
};
LOGIC(Weaponsetcell)
