/*
 * Shows the player's patterns in two columns, those set in a totem as well as those lying in the
 * bag. A checkbox, whose state is kept in the totem profile, hides the ones that are set. Cells
 * offer taking off for a set pattern, and decomposing or resetting for a loose one; the bag and
 * totem signals then rebuild the list.
 */
#include "CounsellorListNone.ui.h"
#include "PatternCard.ui.h"
#include "Totem.tables.h"
#include "Totem_bag.ui.h"
#include "Totem_bagtype.ui.h"
#include "Totem_decompose.ui.h"
#include "base/util/CommonUtil.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_Bag.h"

using Pattern = Profile_Totem::Pattern;

class Totem_bagLogic : public Totem_bagBase {
    void setView() override {
        on({g_signal_bagChanged, g_signal_SET_TOTEM_PANEL}, [this] { updateView(); });
    }

    void updateView() override {
        const bool isOnlyBag = l_profile->totem->isIgNoreSoul();
        view->CheckBox_1->setSelected(isOnlyBag);
        auto patterns = l_profile->totem->getAllNoEquip();
        // Judged before the filter, so ticking the box does not bring this up while totems still
        // hold patterns.
        view->ProjectNode_30->setVisible(patterns.empty());
        if (isOnlyBag) std::erase_if(patterns, [](const Pattern& pattern) { return pattern.totemId != 0; });
        // True sorts before false here, so set patterns lead, and within both groups the higher
        // template id comes first.
        CommonUtil::tableSortDesc(
            patterns, [](const Pattern& pattern) { return pattern.totemId != 0; },
            [](const Pattern& pattern) { return pattern.item.templateId; });
        asynLoadListView(view->ListView_2, std::move(patterns), [](const Pattern& pattern) { return create(Totem_bagCell{pattern}); },
                         {.columns = 2});
    }

    void onCheckBox_1Click() override {
        l_profile->totem->setIgNoreSoul(!l_profile->totem->isIgNoreSoul());
        // The filter changes the length of the list, so the old scroll position would no longer
        // fit.
        view->ListView_2->jumpToTop();
        updateView();
    }
    void onButton_fenjieClick() override { open(Totem_bagtype{}); }
};
LOGIC(Totem_bag)

class Totem_bagCellLogic : public Totem_bagCellBase {
    void updateView() override {
        // A totem of 0 means the pattern lies in the bag; the buttons below depend on it.
        const auto& [item, totem, slot] = arg.pattern;
        view->Node_card->update({item.templateId, item.count});
        view->txt_equip->setVisible(totem != 0);
        view->txt_equip->setString(totem_TotemTemplateVO.getName(totem));
        view->Button_takeoff->setVisible(totem != 0);
        view->Button_decompose->setVisible(totem == 0);
        // A pattern of level 0 has nothing to reset.
        view->Button_cs->setVisible(totem == 0 && Profile_Totem::getTotemLevel(item.templateId) > 0);
    }
    void onButton_takeoffClick() override {
        l_profile->totem->TakeOffTotem(arg.pattern.totemId, arg.pattern.slotIndex);
        rest(view->Button_takeoff, GC_SINGLE_TOTEM_UPDATE);
    }
    void onButton_decomposeClick() override { open(Totem_decompose{arg.pattern.item.index}); }
    void onButton_csClick() override { open(Totem_respawn{arg.pattern.item.index}); }
};
LOGIC(Totem_bagCell)
