/*
 * Lists the talents that belong to one totem, a cell for each, with its condition and its gifts.
 * Cells redraw themselves on the totem panel signal, so a talent that begins to work lights up
 * without the list being rebuilt.
 */
#include "Totem.tables.h"
#include "Totem_TF.ui.h"
#include "brimvale/Totem/model/Talent.h"
#include "brimvale/enum/kQualityFontColor3b.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_Totem.h"

class Totem_TFLogic : public Totem_TFBase {
    void updateView() override {
        asynLoadListView(view->ListView_1, totem_TotemTalentTemplateVO.keysWith("battlePattern", arg.id),
                         [](auto talent) { return create(Totem_TFCell{static_cast<int>(talent)}); });
    }
};
LOGIC(Totem_TF)

class Totem_TFCellLogic : public Totem_TFCellBase {
    void setView() override {
        on(g_signal_SET_TOTEM_PANEL, [this] { updateView(); });
    }
    void updateView() override {
        const bool works = l_profile->totem->showInterface(arg.talent);
        view->Text_1->setString(conditionOf(arg.talent));
        view->Text_2->setString(giftsOf(arg.talent));
        view->Image_lit->setVisible(works);
        // Talents not yet working stay readable at about half opacity.
        view->Image_1->setOpacity(works ? 255 : 130);
    }
};
LOGIC(Totem_TFCell)
