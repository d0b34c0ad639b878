/*
 * Serves two windows that differ only in title, price and request: one decomposes patterns of a
 * stack, the other resets them for silver. The stack is found by its bag index each time it is
 * needed, the counter sets how many to take, and bag changes either refresh the numbers or close
 * the window. The number is checked once more before the request goes out.
 */
#include "GlobalCount.ui.h"
#include "Item.ui.h"
#include "Totem.tables.h"
#include "Totem_decompose.ui.h"
#include "base/TagEnum.h"
#include "brimvale/global/model/ItemInfo.h"
#include "profile/Profile_Bag.h"
#include "profile/Profile_Role.h"
#include "profile/Profile_Totem.h"

class Totem_decomposeLogic : public Totem_decomposeBase {
    // The template id the window was opened for, kept to notice when another stack has moved to
    // the same index.
    int count = 1, pattern = 0;

    // The module name under which the window was opened tells the two uses apart.
    bool isReset() const { return ownName == Totem_respawn::module; }
    const BagItem* stack() const { return l_profile->bag->getDataByIndex(arg.index, Profile_Bag::TOTEMPATTERN); }
    // For one pattern, what a reset costs or what decomposing brings. Resetting 4 shows 4 * 50, or
    // 200 silver.
    int64_t each() const {
        constexpr int silver = 50;
        return isReset() ? silver : totem_TotemBattlePatternTemplateVO.getDecomposeBonusCount(pattern);
    }

    void setView() override {
        // Others may take its place in the bag.
        on(g_signal_bagChanged, [this] {
            if (!stack() || stack()->templateId != pattern) return close();
            showStack();
            // A smaller stack lowers the upper bound, so the chosen number has to be brought back
            // within it.
            view->Node_count->logic->limit();
        });
    }
    void updateView() override {
        l_lang->setString(view->Title, isReset() ? "Totem_decomposeLogic2" : "Totem_decomposeLogic1");
        pattern = stack() ? stack()->templateId : 0;
        GlobalFunc::showName(view->itemName, TagEnum::ITEM, pattern);
        // The bound is read from the stack whenever the counter asks, and falls back to 1 if the
        // stack is gone.
        view->Node_count->update({[this] { return stack() ? static_cast<int>(stack()->count) : 1; },
                                  [this](int chosen) {
                                      count = chosen;
                                      view->stonenum->setString(count * each());
                                  }});
        if (stack()) showStack();
    }
    void showStack() {
        view->buy_icon->update({.type = TagEnum::ITEM, .id = pattern, .count = stack()->count, .isshowdetail = false});
        view->curCnt_Copy->setString(l_lang->getText("Totem_decomposeLogic0", {stack()->count}));
    }

    void onBtnBuyClick() override {
        if (!stack()) return;
        // The chosen number may be older than the last bag change: 5 chosen from a stack that now
        // holds 3 takes 3.
        const int chosen = std::min(count, static_cast<int>(stack()->count));
        // Only a reset costs silver, so decomposing skips this check.
        if (isReset() && l_profile->role->getSilver() < chosen * each()) return alert("GeneralLevelUpLogic2");
        if (isReset())
            l_profile->totem->totemReborn(arg.index, chosen);
        else
            l_profile->totem->totemDecompose(arg.index, chosen);
        close();
    }
};
LOGIC(Totem_decompose)
