/*
 * Raises the pattern in one totem slot by a level, as one class behind two windows: one for
 * ordinary levels and one for breakthroughs. Slot, pattern and cost are worked out anew on each
 * use, so nothing has to be kept in step. After a raise the totem signal either redraws the window
 * or closes it, when the next step belongs to the other one.
 */
#include "AttributeList.ui.h"
#include "Item.tables.h"
#include "Price.ui.h"
#include "Totem.tables.h"
#include "Totem_gemUpgrade.ui.h"
#include "brimvale/enum/kQualityFontColor3b.h"
#include "brimvale/global/model/Payment.h"
#include "profile/Profile_Totem.h"

class Totem_gemUpgradeLogic : public Totem_gemUpgradeBase {
    bool isBreakthrough() const { return ownName == Totem_gemTP::module; }
    int slot() const { return Profile_Totem::setSlotsVacancy(arg.totemId, arg.slotId).value_or(-1); }
    int pattern() const { return l_profile->totem->getPattern(arg.totemId, slot()); }
    Items costs() const { return totem_TotemBattlePatternTemplateVO.getLevelCost(pattern()); }

    void setView() override {
        on(g_signal_SET_TOTEM_PANEL, [this] { canGoOn() ? updateView() : close(); });
    }

    // The window fits only while the slot holds a pattern below the highest level and the coming
    // step is of its own kind. An ordinary raise that reaches a breakthrough level therefore
    // closes the ordinary window.
    bool canGoOn() const {
        const int level = Profile_Totem::getTotemLevel(pattern());
        return pattern() && level < Profile_Totem::highestLevel && Profile_Totem::isBreakthrough(level) == isBreakthrough();
    }

    void updateView() override {
        const int now = pattern(), level = Profile_Totem::getTotemLevel(now);
        // An empty slot has pattern 0, and the lookups below need a real one.
        if (!now) return;
        view->Text_name->setString(item_ItemTemplateVO.getName(now));
        if (isBreakthrough())
            showLimits(level);
        else
            showLevels(level, Profile_Totem::getLimit(level));
        const auto given = [](int id) { return CommonUtil::readKeys(Profile_Totem::getZQAttributesEnhance(id)); };
        // The next level of a pattern has the next template id, so now + 1 gives the attributes
        // after the raise. The table has to keep the levels of a pattern in a row.
        view->Node_attributes->update({given(now), given(now + 1)});
        view->Text_tip->setVisible(Profile_Totem::isDoubleAttribute(now, arg.slotId));
        view->Node_cost->update({costs()});
    }
    void showLevels(int level, int limit) {
        view->Text_lv1->setString(formatText("%d/%d", {level, limit}));
        view->Text_lv2->setString(formatText("%d/%d", {level + 1, limit}));
    }
    void showLimits(int level) {
        // At level 5 the stage goes from the first name to the second, with qualities 4 and 5; at
        // other breakthrough levels from the second to the last, with 5 and 6.
        constexpr int first = 5;
        view->Text_lv1->setString(level);
        // The right side shows the limit that holds past the breakthrough, hence the lookup for
        // one level higher.
        view->Text_lv2->setString(Profile_Totem::getLimit(level + 1));
        showStage(view->Text_lv1_Copy, level == first ? "Totem_gemTPLogic1" : "Totem_gemTPLogic2", level == first ? 4 : 5);
        showStage(view->Text_lv2_Copy, level == first ? "Totem_gemTPLogic2" : "Totem_gemTPLogic0", level == first ? 5 : 6);
    }
    static void showStage(ui::Text* text, const char* key, int quality) {
        l_lang->setString(text, key);
        text->setTextColor(kQualityFontColor3b(quality));
    }

    void onButton_1Click() override {
        const auto raise = [this] { l_profile->totem->totemUpLevel(arg.totemId, slot()); };
        // A breakthrough is done in one step, so its window closes as soon as the payment goes
        // through. The ordinary one stays open for further raises.
        if (payNow(costs(), {GC_SINGLE_TOTEM_UPDATE, view->Button_1}, raise) && isBreakthrough()) close();
    }
};
LOGIC(Totem_gemUpgrade)
