#include <algorithm>

#include "Globalyesorno.ui.h"
#include "Item.ui.h"
#include "WeaponDarkgoldrongzhu.ui.h"
#include "Weaponaddlist.ui.h"
#include "base/TagEnum.h"
#include "brimvale/enum/KWeaponEnum.h"
#include "brimvale/global/model/Payment.h"
#include "network/godWeapon.h"
#include "profile/Profile_Bag.h"

class WeaponDarkgoldrongzhuLogic : public WeaponDarkgoldrongzhuBase {
    std::string eaten;  // the weapon to be used up; "": none is chosen

    void setView() override {
        on(g_signal_bagChanged, [this] { updateView(); });
    }

    void updateView() override {
        eaten.clear();
        const auto lines = writeEightRows(weapon());
        for (int place = 0; place < view->Text_before.size(); ++place) show(view->Text_before[place], lines[place]);
        showEaten();
    }
    static void show(ui::Text* label, const WeaponLine& line) {
        label->setString(line.text);
        label->setTextColor(line.color);
    }

    void showEaten() {
        const auto& other = WeaponModel::getWeapon(eaten);
        view->Item_1->setVisible(!eaten.empty());
        view->Button_681->setVisible(eaten.empty());
        if (!eaten.empty())
            view->Item_1->update({.type = TagEnum::ITEM, .id = other.templateId, .isshowcount = false, .callback = [this] { choose(); }});

        std::vector<WeaponLine> lines;
        if (!eaten.empty())
            for (const auto& row : WeaponRows(other).prop)
                if (row.isFilled()) lines.push_back(writeRow(row));
        const int now = WeaponModel::getLianhuaCnt(uuid);
        for (int place = 0; place < view->Text_after.size(); ++place) {
            view->Text_after[place]->setVisible(!eaten.empty() || place == 0);
            show(view->Text_after[place],
                 place < std::ssize(lines) ? lines[place] : WeaponLine{emptyText(place, now), KWeaponEnum::normal});
        }
    }
    std::string emptyText(int place, int now) const {
        if (eaten.empty()) return l_lang->getText("WeaponDarkgoldrongzhuLogic0");
        return l_lang->getText(place < now ? "WeaponDarkgoldrongzhuLogic1" : "WeaponlianyijianLogic4");
    }

    // Practice would be lost.
    bool isPractised() const {
        return std::ranges::any_of(WeaponRows(weapon()).practise, [](const WeaponRow& row) { return row.progress != 0; });
    }
    void choose() {
        if (isPractised()) return alert("WeaponDarkgoldrongzhuLogic6");
        pick();
    }
    void pick() {
        open(Weaponaddlist2{.weapondata = uuid, .callback = [this, page = ui::Weak<ui::Node>(view)](const auto& weapons) {
                                if (!page) return;
                                eaten = weapons.front();
                                showEaten();
                            }});
    }
    void onPanel_1Click() override { choose(); }
    void onButton_681Click() override {}  // the tap goes on to the panel

    void onButton_upClick() override {
        if (!eaten.empty()) return askToInject();
        if (isPractised()) return alert("WeaponDarkgoldrongzhuLogic6");
        open(Globalyesorno{.dis = l_lang->getText("WeaponDarkgoldrongzhuLogic2"),
                           .callback =
                               [this, page = ui::Weak<ui::Node>(view)] {
                                   if (page) pick();
                               },
                           .yesTitle = l_lang->getText("ActGMMainCellLogic9"),
                           .noTitle = l_lang->getText("WeaponDarkgoldrongzhuLogic3")});
    }

    void askToInject() {
        const auto inject = [this, page = ui::Weak<ui::Node>(view)] {
            if (!page || eaten.empty()) return;  // the other weapon has gone meanwhile
            payNow({}, {GC_ITEM_UPDATE, view->Button_up, uuid}, [this] {
                send(CG_GOD_WEAPON_DARK_GOLD_INJECT{weapon().index, uuid, WeaponModel::getWeapon(eaten).index, eaten});
            });
        };
        open(Globalyesorno{.dis = l_lang->getText("WeaponDarkgoldrongzhuLogic4"),
                           .callback = inject,
                           .yesTitle = l_lang->getText("WeaponDarkgoldrongzhuLogic5"),
                           .noTitle = l_lang->getText("AllianceListCellLogic2")});
    }
};
LOGIC(WeaponDarkgoldrongzhu)
