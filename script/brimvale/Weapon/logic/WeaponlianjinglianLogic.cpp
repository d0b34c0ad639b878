#include <algorithm>
#include <optional>

#include "Globalyesorno.ui.h"
#include "Godweapon.tables.h"
#include "Price.ui.h"
#include "WeaponPicture.ui.h"
#include "WeaponScores.ui.h"
#include "Weaponlianjinglian.ui.h"
#include "brimvale/Weapon/model/WeaponModel.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "brimvale/global/model/Payment.h"
#include "network/godWeapon.h"
#include "network/system.h"
#include "profile/Profile_Bag.h"
#include "profile/Profile_Common.h"

class WeaponlianjinglianLogic : public WeaponlianjinglianBase {
    static constexpr int redQuality = 6, redScore = 260'000, orange = 4;
    int _selectindex = 0;        // the chosen row
    std::optional<int> refined;  // the row whose result hasn't come yet

    const BagItem& weapon() const { return WeaponModel::getWeapon(arg.uuid); }
    static Items priceOf(int way) { return godweapon_GodWeaponCostTemplateVO.getCostBonus(way); }
    enum Way { plain = 1, fine = 2, red = 8 };

    void setView() override {
        on(GC_ITEM_UPDATE, [this](auto& update) {
            if (update.item.uuid == arg.uuid) followResult();
        });
        on(GC_REMOVE_ITEM, [this] { updateView(); });
        on({GC_FAILED_MSG, GC_LOGIC_OPERATE_FAIL}, [this] { refined.reset(); });
        on(g_signal_bagIsThere, [this] { followResult(); });
    }

    void updateView() override {
        if (!arg.uuid.empty() && weapon().templateId == 0) return close();
        view->Image_weapon->update({.uuid = arg.uuid});
        view->Text_score->setString(weapon().score);
        view->Node_3->setVisible(weapon().quality >= redQuality &&
                                 l_profile->common->checkSysFuncIsOpen(kSysFuncTypeSwitch::HONGSEJINGLIAN));
        view->Text_num1->update({priceOf(plain)});
        view->Text_num2->update({priceOf(fine)});
        view->Text_num2_3->update({priceOf(red)});
        showRows();
    }

    void showRows() {
        const auto rows = WeaponRows(weapon()).prop;
        chooseFilled(rows);
        for (int place = 0; place < view->Panel_row.size(); ++place) {
            const bool isThere = place < std::ssize(rows) && rows[place].isFilled();
            view->Panel_row[place]->setVisible(isThere);
            if (!isThere) continue;
            const auto line = writeRow(rows[place]);
            view->Text_row[place]->setString(line.text);
            view->Text_row[place]->setTextColor(line.color);
            view->CheckBox_[place]->setSelected(place == _selectindex);
            view->CheckBox_[place]->setTouchEnabled(place != _selectindex);
        }
    }
    // The first one, when the chosen place is empty.
    void chooseFilled(const WeaponRows::List& rows) {
        const auto first = std::ranges::find_if(rows, &WeaponRow::isFilled);
        const bool isFilled = _selectindex < std::ssize(rows) && rows[_selectindex].isFilled();
        if (!isFilled && first != rows.end()) _selectindex = static_cast<int>(first - rows.begin());
    }
    void choose(int place) {
        _selectindex = place;
        showRows();
    }
    void onCheckBox_1Click() override { choose(0); }
    void onCheckBox_2Click() override { choose(1); }
    void onCheckBox_3Click() override { choose(2); }
    void onCheckBox_4Click() override { choose(3); }
    void onCheckBox_5Click() override { choose(4); }
    void onCheckBox_6Click() override { choose(5); }
    void onCheckBox_7Click() override { choose(6); }
    void onCheckBox_8Click() override { choose(7); }

    void followResult() {
        updateView();
        if (!refined || countFilled(WeaponRows(weapon()).trans) == 0) return;
        open(WeaponJingLianTiShi{weapon(), *refined});
        refined.reset();
    }

    void refine(int type) {
        const auto ask = [&] { send(CG_GOD_WEAPON_REFINE_ROW{weapon().index, arg.uuid, type, _selectindex}); };
        if (payNow({}, {GC_ITEM_UPDATE, buttons(), arg.uuid}, ask)) refined = _selectindex;
    }
    Answer::Buttons buttons() const { return {view->Button_55, view->Button_56, view->Button_56_3}; }
    void onButton_55Click() override { refine(1); }
    void onButton_56Click() override { refine(2); }

    void onButton_56_3Click() override {
        const auto rows = WeaponRows(weapon());
        if (!hasAll(priceOf(red))) return tellWhereToGet(priceOf(red).front());
        if (weapon().score < redScore) return alert(l_lang->getText("WeaponlianjinglianLogic0", {redScore}));
        if (_selectindex >= std::ssize(rows.prop) || rows.prop[_selectindex].grade < orange) return alert("WeaponlianjinglianLogic1");

        // The server is always told to drop what waits. The question does it when something does.
        const bool isWaiting = countFilled(rows.trans) > 0;
        const auto refineRed = [this, isWaiting, page = ui::Weak<ui::Node>(view), row = _selectindex] {
            if (!page) return;
            if (!isWaiting) send(CG_GOD_WEAPON_CLEAR_TRANSMUTATION{weapon().index, arg.uuid});
            const auto ask = [&] { send(CG_GOD_WEAPON_RED_REFINE{weapon().index, arg.uuid, row}); };
            if (payNow({}, {GC_GOD_WEAPON_RED_REFINE, buttons()}, ask)) refined = row;
        };
        WeaponModel::checkHasAttrCache(weapon(), l_lang->getText("WeaponMainViewupLogic6"), refineRed);
    }
};
LOGIC(Weaponlianjinglian)

class WeaponJingLianTiShiLogic : public WeaponJingLianTiShiBase {
    double newScore() const { return WeaponRows(arg.data).transScore; }

    void updateView() override {
        const WeaponRows rows(arg.data);
        show(view->Text_att1, rows.prop);
        show(view->Text_att2, rows.trans);
        view->Node_scores->update({static_cast<double>(arg.data.score), newScore(), true});
    }
    void show(ui::Text* label, const WeaponRows::List& rows) const {
        if (arg.selectindex >= std::ssize(rows)) return;
        const auto line = writeRow(rows[arg.selectindex]);
        label->setString(line.text);
        label->setTextColor(line.color);
    }

    void onButton_1Click() override {
        if (newScore() > arg.data.score) return take();
        open(Globalyesorno{.dis = l_lang->getText("WeaponJingLianTiShiLogic0"), .callback = [this, page = ui::Weak<ui::Node>(view)] {
                               if (page) take();
                           }});
    }
    void take() {
        send(CG_GOD_WEAPON_TRANSMUTATION_REPLACE{arg.data.index, arg.data.uuid});
        close();
    }
    void onButton_2Click() override {
        send(CG_GOD_WEAPON_CLEAR_TRANSMUTATION{arg.data.index, arg.data.uuid});
        close();
    }
};
LOGIC(WeaponJingLianTiShi)
