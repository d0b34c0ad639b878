#include "Globalyesorno.ui.h"
#include "Godweapon.tables.h"
#include "Price.ui.h"
#include "Stars.ui.h"
#include "WeaponColorgoldhuafunew.ui.h"
#include "WeaponDarkgoldlianji.ui.h"
#include "WeaponPicture.ui.h"
#include "WeaponScores.ui.h"
#include "brimvale/enum/KWeaponEnum.h"
#include "brimvale/global/model/Payment.h"
#include "network/godWeapon.h"
#include "network/system.h"
#include "profile/Profile_Bag.h"

class WeaponDarkgoldlianjiLogic : public WeaponDarkgoldlianjiBase {
    static constexpr int maxStarLv = 5;
    int index = 0;           // the chosen row
    int selectBoxIndex = 1;  // the chosen kind of stone
    bool isXiLian = false;   // it goes on by itself

    WeaponRows rows() const { return WeaponRows(weapon()); }
    static WeaponRow at(const WeaponRows::List& list, int place) { return place < std::ssize(list) ? list[place] : WeaponRow(); }
    bool isWaiting() const { return at(rows().practiseTrans, index).isFilled(); }
    static Items priceOf(int kind) { return godweapon_GodWeaponDarkGoldPropertyRatioTemplateVO.getBonusInfo(kind); }

    // The last row with a result that waits, when the weapon would be stronger with what waits; -1: none.
    int betterRow() const {
        const auto now = rows();
        if (now.bgScore <= weapon().score) return -1;
        int place = static_cast<int>(now.practiseTrans.size()) - 1;
        while (place >= 0 && !now.practiseTrans[place].isFilled()) --place;
        return place;
    }

    void setView() override {
        on(GC_ITEM_UPDATE, [this](auto& update) {
            if (update.item.uuid == uuid) followResult();
        });
        on({GC_FAILED_MSG, GC_LOGIC_OPERATE_FAIL}, [this] { stop(); });
        on(g_signal_bagIsThere, [this] { stop(), updateView(); });
    }

    void updateView() override {
        view->Image_418->update({.uuid = uuid});
        view->Node_stars->update({static_cast<double>(weapon().starLv), maxStarLv});
        view->Text_stone1->update({priceOf(1)});
        view->Text_stone2->update({priceOf(2)});
        showBalls();
        showRow();
        showButtons();
    }

    void showBalls() {
        const auto practise = rows().practise;
        const auto openAt = [this](int star) {
            return static_cast<int>(godweapon_GodWeaponDarkGoldStarTemplateVO.getSlotCount(weapon().quality * 100 + star + 1));
        };
        const int open = openAt(weapon().starLv), more = openAt(weapon().starLv + 1) - open;
        view->Text_next->setVisible(more > 0);
        view->Text_next->setString(l_lang->getText("WeaponDarkgoldlianjiLogic10", {more}));
        for (int place = 0; place < view->Ball_.size(); ++place)
            view->Ball_[place]->update(
                {writePractice(at(practise, place)), place < open, place == index, [this, place] { selectBall(place); }});
    }

    void showRow() {
        const auto now = at(rows().practise, index), next = at(rows().practiseTrans, index);
        const auto line = writePractice(now, true);
        view->Text_20->setString(line.text);
        view->Text_20->setTextColor(line.color);
        const auto newLine =
            next.isFilled() ? writePractice(next, true) : WeaponLine{l_lang->getText("WeaponDarkgoldlianjiLogic4"), KWeaponEnum::normal};
        view->Text_30->setString(newLine.text);
        view->Text_30->setTextColor(newLine.color);
        view->Node_scores->update({static_cast<double>(weapon().score), rows().bgScore, next.isFilled()});
        if (!view->Text_batebefore_Copy_0) return;
        view->Button_up_Copy_Copy_Copy->setEnabled(now.isFilled());
        view->Text_batebefore_Copy_0->setVisible(now.isFilled());
        view->Text_batebefore_Copy_0->setString(l_lang->getText("WeaponColorgoldlianjiLogic0", {now.progress}));
    }

    void showButtons() {
        view->Button_up->setEnabled(isWaiting() && !isXiLian);
        view->Button_up_Copy_Copy->setEnabled(!isXiLian);
        view->Button_up_Copy->setString(l_lang->getText(isXiLian ? "WeaponlianyijianLogic7" : "WeaponDarkgoldlianjiLogic0"));
        view->CheckBox_1->setSelected(selectBoxIndex == 1);
        view->CheckBox_1_Copy->setSelected(selectBoxIndex == 2);
        view->CheckBox_1->setTouchEnabled(!isXiLian && selectBoxIndex != 1);
        view->CheckBox_1_Copy->setTouchEnabled(!isXiLian && selectBoxIndex != 2);
    }

    // What the player chooses. It stays while the weapon is refined by itself.

    void selectBall(int place) {
        if (isXiLian || place == index) return;
        index = place;
        updateView();
    }
    void selectCheckBox(int kind) {
        if (!isXiLian) selectBoxIndex = kind;
        showButtons();
    }
    void onCheckBox_1Click() override { selectCheckBox(1); }
    void onCheckBox_1_CopyClick() override { selectCheckBox(2); }

    // Refining

    void xilianstar() {
        const Answer result{GC_ITEM_UPDATE, {view->Button_up_Copy_Copy, view->Button_up}, uuid};  // which may be one to keep
        payNow({}, result, [this] { send(CG_GOD_WEAPON_DARK_GOLD_TRANSMUTATION{weapon().index, uuid, selectBoxIndex, index}); });
    }

    void followResult() {
        updateView();
        rest(view->Button_up_Copy_Copy);
        if (!isXiLian) return;
        if (betterRow() >= 0 || !hasAll(priceOf(selectBoxIndex))) return stop();
        after(1.2f, [this] {
            if (isXiLian) xilianstar();
        });
    }
    void stop() {
        setLoop(false);
        updateView();
    }
    void setLoop(bool isOn) {
        if (std::exchange(isXiLian, isOn) != isOn) rest(view->Button_up_Copy);  // it does the opposite now
    }

    // The next result replaces the one that waits.
    void refine(bool again) {
        const auto begin = [this, again, page = ui::Weak<ui::Node>(view)] {
            if (!page) return;
            if (!hasAll(priceOf(selectBoxIndex))) return tellWhereToGet(priceOf(selectBoxIndex).front());
            setLoop(again);
            showButtons();
            xilianstar();
        };
        const int better = betterRow();
        if (better < 0) return begin();
        if (better == index)
            return open(Globalyesorno{.dis = l_lang->getText("WeaponDarkgoldlianjiLogic9"),
                                      .callback = begin,
                                      .yesTitle = l_lang->getText("LoginModel5"),
                                      .noTitle = l_lang->getText("AllianceListCellLogic2")});
        open(Globalyesorno{.dis = l_lang->getText("WeaponDarkgoldlianjiLogic5"),
                           .callback =
                               [this, better, page = ui::Weak<ui::Node>(view)] {
                                   if (page) selectBall(better);
                               },
                           .cancelback = begin,
                           .yesTitle = l_lang->getText("WeaponDarkgoldlianjiLogic6"),
                           .noTitle = l_lang->getText("WeaponDarkgoldlianjiLogic7")});
    }
    void onButton_up_CopyClick() override { isXiLian ? stop() : refine(true); }
    void onButton_up_Copy_CopyClick() override { refine(false); }

    void onButton_upClick() override {
        const auto keep = [request = CG_GOD_WEAPON_DARK_GOLD_TRANSMUTATION_CONFIRM{weapon().index, uuid, index}] { send(request); };
        if (betterRow() >= 0) return keep();
        open(Globalyesorno{.dis = l_lang->getText("WeaponDarkgoldlianjiLogic1"),
                           .callback = keep,
                           .yesTitle = l_lang->getText("WeaponDarkgoldlianjiLogic2"),
                           .noTitle = l_lang->getText("WeaponDarkgoldlianjiLogic3")});
    }

    void onButton_up_Copy_Copy_CopyClick() override { open(WeaponColorgoldhuafunew{index, uuid}); }
};
LOGIC(WeaponDarkgoldlianji)
