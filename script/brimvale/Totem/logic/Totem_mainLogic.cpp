#include "GlobalHelp.ui.h"
#include "Price.ui.h"
#include "Totem.tables.h"
#include "Totem_att.ui.h"
#include "Totem_bag.ui.h"
#include "Totem_chapter.ui.h"
#include "Totem_main.ui.h"
#include "brimvale/Totem/model/PatternSlot.h"
#include "brimvale/enum/kQualityFontColor3b.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_Totem.h"

class Totem_mainLogic : public Totem_mainBase {
    void updateView() override {
        asynLoadListView(view->ListView_1, totem_TotemTemplateVO.getKeyList(),
                         [](auto totem) { return create(Totem_level{static_cast<int>(totem)}); });
    }
    void onButton_helpClick() override { open(GlobalHelp{l_lang->getTexts("Totem_mainLogic", 0, 4)}); }
    void onButton_attClick() override { open(Totem_att{}); }
    void onButton_att_CopyClick() override { open(Totem_bag{}); }
};
LOGIC(Totem_main)

class Totem_levelLogic : public Totem_levelBase {
    static constexpr const auto& rows = totem_TotemTemplateVO;
    bool asked = false;  // to open it

    const Profile_Totem::TotemRecord* opened() const { return l_profile->totem->findTotem(arg.totem); }
    bool isNext() const { return arg.totem == l_profile->totem->getNextTotem(); }

    void setView() override {
        on(g_signal_SET_TOTEM_PANEL, [this] {
            if (asked && opened()) alert("Totem_levelLogic3");
            asked = asked && !opened();
            updateView();
        });
        showWhile(view->warn, [this] {
            return opened() && (l_profile->totem->setPatternsWarn(arg.totem) || l_profile->totem->battlePatternWarn(arg.totem));
        });
    }

    void updateView() override {
        const auto* totem = opened();
        view->Text_totemName->setString(rows.getName(arg.totem));
        view->Text_totemName->setTextColor(kQualityFontColor3b(static_cast<int>(rows.getQuality(arg.totem))));
        view->Image_totem->loadTexture(formatText("image/ui/Totem/%d.png", {arg.totem}));
        view->Image_mask->setVisible(!totem);
        view->Node_lock->setVisible(!totem);
        view->Text_condition->setVisible(!isNext());
        view->Text_condition->setString(l_lang->getText("Totem_levelLogic0", {rows.getName(arg.totem - 1)}));
        view->Node_cost->update({costs()});
        view->Button_open->setVisible(isNext());
        view->gemList->setVisible(totem != nullptr);
        if (totem) showSlots(totem->battlePatterns);
    }
    void showSlots(const std::vector<int>& patterns) {
        for (int slot = 0; slot < std::ssize(view->ProjectNode_); ++slot) {
            const int kind = static_cast<int>(rows.getSlots(arg.totem, slot));
            const bool isThere = kind > 0 && slot < std::ssize(patterns);
            view->ProjectNode_[slot]->setVisible(isThere);
            if (isThere) view->ProjectNode_[slot]->update({patterns[slot], kind});
        }
    }

    Items costs() const { return rows.getOpenCost(arg.totem); }

    void onButton_openClick() override {
        const auto openTotem = [this] { l_profile->totem->askOpenTotem(arg.totem); };
        if (payNow(costs(), {GC_SINGLE_TOTEM_UPDATE, view->Button_open}, openTotem)) asked = true;
    }
    void onImage_bgClick() override {
        if (opened()) return open(Totem_chapter{arg.totem});
        alert(isNext() ? "Totem_levelLogic1" : "Totem_levelLogic2");
    }
};
LOGIC(Totem_level)

class Totem_gem2Logic : public Totem_gem2Base {
    void updateView() override { showSlot(view->Image_gem, arg.slotId, arg.iconId); }
};
LOGIC(Totem_gem2)
