/*
 * Decomposes patterns in bulk. The first window ticks pattern classes, and the ticks are kept in
 * the totem profile, which turns them into bag indices. The confirming window asks for a preview
 * of exactly those indices and unlocks its button when the answer arrives. Confirming sends the
 * list and closes both windows.
 */
#include "Item.tables.h"
#include "Totem_bagtype.ui.h"
#include "mvc/instance/command/Command.h"
#include "profile/Profile_Bag.h"
#include "profile/Profile_Totem.h"

class Totem_bagtypeLogic : public Totem_bagtypeBase {
    void updateView() override {
        constexpr int first = 89;
        // Classes are numbered on from 89 in the order of the cells, so the third cell stands for
        // 91.
        for (int i = 0; i < std::ssize(view->select); ++i) view->select[i]->update({first + i});
    }
    // The ticks live in the profile and would outlast the window; clearing them makes the next
    // visit start afresh.
    void destoryModule() override { l_profile->totem->resetfenjieData(); }

    void onButton_1Click() override {
        if (l_profile->totem->getBagIndex().empty()) return alert("Totem_bagtypeLogic0");
        open(Totem_TFyes{});
    }
};
LOGIC(Totem_bagtype)

class Totem_bagtypecellLogic : public Totem_bagtypecellBase {
    void updateView() override {
        view->CheckBox_2->setSelected(l_profile->totem->getfenjieData(arg.patternClass));
        view->Text_type->setString(item_ItemTemplateVO.getName(Profile_Totem::simplestOf(arg.patternClass)));
    }
    void onCheckBox_2Click() override { l_profile->totem->setfenjieData(arg.patternClass, view->CheckBox_2->isSelected()); }
};
LOGIC(Totem_bagtypecell)

// Only what the player has seen the gain of is decomposed. If his bag changes meanwhile, he is told anew.
class Totem_TFyesLogic : public Totem_TFyesBase {
    // The bag indices the last preview was asked for. Confirming sends these and not a new
    // selection.
    std::vector<int> asked;

    void setView() override {
        on(GC_SHOW_BATCH_BATTLE_PATTERN_DECOMPOSE, [this](auto& preview) {
            view->Text_Lvc_Copy_Copy->setString(preview.bonus.empty() ? 0 : preview.bonus[0].bonusCount);
            view->Button_yes->setEnabled(true);
        });
        on(g_signal_bagChanged, [this] {
            ask();
            if (asked.empty()) close();
        });
    }
    void requestMsg() override { ask(); }

    void ask() {
        asked = l_profile->totem->getBagIndex();
        // Locked until the next preview comes in. With nothing left to decompose no preview is
        // asked for, so it stays locked.
        view->Button_yes->setEnabled(false);
        if (!asked.empty()) l_profile->totem->totemShowDecompose(asked);
    }

    void onButton_yesClick() override {
        // Sent before the windows close, because the list belongs to this one.
        l_profile->totem->allTotemDecompose(asked);
        close();
        l_command->destoryModule(Totem_bagtype::module);
    }
};
LOGIC(Totem_TFyes)
