/*
 * The entry page for changing the rows of an owned weapon: it shows the picture, score and rows,
 * and its buttons lead to the pages that do the work. Each of the three row buttons first checks
 * its conditions and answers with an alert if one fails. Updates of this weapon and the arrival of
 * the bag redraw the page.
 */
#include "WeaponMainViewdetlianshenzhu.ui.h"
#include "WeaponMainViewlianhua.ui.h"
#include "WeaponPicture.ui.h"
#include "Weaponlianjinglian.ui.h"
#include "Weaponlianyijian.ui.h"
#include "Weaponset.ui.h"
#include "profile/Profile_Bag.h"

class WeaponMainViewlianhuaLogic : public WeaponMainViewlianhuaBase {
    static constexpr int qualityToCast = 3;  // and to refine single rows

    void setView() override {
        on(GC_ITEM_UPDATE, [this](auto& update) {
            // Updates of other items, or those arriving while the page is hidden, cause no redraw.
            if (view->isVisible() && update.item.uuid == uuid) updateView();
        });
        on(g_signal_bagIsThere, [this] { updateView(); });
    }

    void updateView() override {
        view->Image_372->update({.uuid = uuid});
        view->Text_55->setString(weapon().score);
        const auto lines = writeEightRows(weapon(), true);
        // The loop follows the text nodes, so writeEightRows must return at least as many lines as
        // there are Text_row nodes.
        for (int place = 0; place < view->Text_row.size(); ++place) {
            view->Text_row[place]->setString(lines[place].text);
            view->Text_row[place]->setTextColor(lines[place].color);
        }
    }

    bool hasRow() const { return countFilled(WeaponRows(weapon()).prop) > 0; }
    bool hasEmptyRow() const { return countEmpty(WeaponRows(weapon()).prop) > 0; }

    void onButton_addClick() override {
        if (!hasRow()) return alert("WeaponMainViewlianhuaLogic1");
        open(Weaponlianyijian{uuid});
    }
    void onButton_upClick() override {
        if (weapon().quality < qualityToCast) return alert("WeaponMainViewlianhuaLogic2");
        // Casting needs a free row, while the other two actions need a filled one.
        if (!hasEmptyRow()) return alert("WeaponMainViewlianhuaLogic3");
        open(WeaponMainViewdetlianshenzhu{uuid});
    }
    void onButton_add_CopyClick() override {
        if (weapon().quality < qualityToCast) return alert("WeaponMainViewlianhuaLogic4");
        if (!hasRow()) return alert("WeaponMainViewlianhuaLogic5");
        open(Weaponlianjinglian{uuid});
    }
    void onButton_73Click() override { open(Weaponset{}); }
};
LOGIC(WeaponMainViewlianhua)
