/*
 * Shows the attribute sums of the patterns and of the talents in two lists, each with a text in
 * its place when empty, and reads both again on the totem panel signal.
 */
#include "AttributeList.ui.h"
#include "Totem_att.ui.h"
#include "profile/Profile_Totem.h"

class Totem_attLogic : public Totem_attBase {
    void setView() override {
        on(g_signal_SET_TOTEM_PANEL, [this] { updateView(); });
    }
    void updateView() override {
        show(view->Node_patterns, view->Text_none1, l_profile->totem->setAttributeInfo());
        show(view->Node_talents, view->Text_none2, l_profile->totem->setTFAttribute());
    }
    static void show(AttributeListControl* list, ui::Text* none, const CommonUtil::Attributes& sums) {
        list->update({CommonUtil::readKeys(sums)});
        none->setVisible(sums.empty());
    }
};
LOGIC(Totem_att)
