/*
 * Exchanges burins for stones. The first window lists three kinds of burin, each cell showing how
 * many the player has and what one is worth; its button opens the second window, where the number
 * is chosen and sent off. Cells and number window both listen for bag changes, so the counts they
 * show follow the bag.
 */
#include <algorithm>

#include "GlobalCount.ui.h"
#include "Item.ui.h"
#include "Totem_Change.ui.h"
#include "base/TagEnum.h"
#include "brimvale/global/model/ItemInfo.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_Bag.h"
#include "profile/Profile_Totem.h"

// Item id of the stone, and how many one burin gives: 3 burins show as 15 stones.
static constexpr int stone = 81, stonesEach = 5;

class Totem_ChangeLogic : public Totem_ChangeBase {
    void updateView() override {
        asynLoadListView(view->ListView_1, std::vector{82, 83, 84}, [](int burin) { return create(Totem_ChangeCell{burin}); });
    }
};
LOGIC(Totem_Change)

class Totem_ChangeCellLogic : public Totem_ChangeCellBase {
    void setView() override {
        on(g_signal_bagChanged, [this] { updateView(); });
    }
    void updateView() override {
        const int64_t have = l_profile->bag->getItemCount(arg.burin);
        view->Panel_red->update({.type = TagEnum::ITEM, .id = arg.burin, .count = have, .tag = "/1"});
        view->Panel_gold->update({.type = TagEnum::ITEM, .id = stone, .count = stonesEach});
        view->Button_1->setEnabled(have > 0);
    }
    void onButton_1Click() override { open(Totem_ChangeNum{arg.burin}); }
};
LOGIC(Totem_ChangeCell)

class Totem_ChangeNumLogic : public Totem_ChangeNumBase {
    int count = 1;

    int have() const { return static_cast<int>(l_profile->bag->getItemCount(arg.tempId)); }

    void setView() override {
        // The counter was given a function for its upper bound, not a number, so limit() can work
        // with the bag as it is now.
        on(g_signal_bagChanged, [this] { view->Node_count->logic->limit(); });
    }
    void updateView() override {
        view->buy_icon->update({.type = TagEnum::ITEM, .id = arg.tempId, .isshowcount = false});
        GlobalFunc::showName(view->itemName, TagEnum::ITEM, arg.tempId);
        view->Node_count->update({[this] { return have(); },
                                  [this](int chosen) {
                                      count = chosen;
                                      showOwn();
                                  }});
    }
    // Called from the counter's callback, so a new choice updates the stones and the button
    // together.
    void showOwn() {
        view->curCnt_Copy->setString(l_lang->getText("Totem_decomposeLogic0", {have()}));
        view->stonenum->setString(chosen() * stonesEach);
        view->btnBuy->setEnabled(have() > 0);
    }
    // The bag may have shrunk since the choice was made: 8 chosen with 6 left gives 6, and with
    // none left 0.
    int chosen() const { return std::min(count, have()); }

    void onBtnBuyClick() override {
        l_profile->totem->BurinDecompose(arg.tempId, chosen());
        close();
    }
};
LOGIC(Totem_ChangeNum)
