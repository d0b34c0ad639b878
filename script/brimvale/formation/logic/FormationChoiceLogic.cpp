/*
 * Draws one formation as a small picture of its places, marked when it is in use and dimmed when
 * it is not open. A tap goes to the callback of the argument.
 */
#include <cstdlib>

#include "Formation.tables.h"
#include "FormationMain.ui.h"
#include "base/theme/Colors.h"
#include "brimvale/battle/model/Place.h"

class FormationChoiceLogic : public FormationChoiceBase {
    void updateView() override {
        view->Img_ground->loadTexture(arg.isUsed ? "image/ui/common/row_on.png" : "image/ui/common/row.png");
        view->Img_ground->setOpacity(arg.isOpen ? 255 : 110);
        for (int i = 0; i < Place::count; ++i) {
            const Place place(i + 1);
            // atoi gives 0 for empty text and for text that is no number, so such an entry shows
            // as no place.
            const bool isPlace = std::atoi(formation_FormationTemplateVO.getFormationArray(arg.formation, i).c_str()) > 0;
            view->Img_[i]->loadTexture(isPlace ? "image/ui/formation/place.png" : "image/ui/formation/no.png");
            view->Img_[i]->setColor(arg.isUsed ? colors::lantern : colors::smallOnPaper);
            // A higher column lies further left and a higher row lower down: column 2 in row 1
            // comes to (11, 23.5).
            view->Img_[i]->setPosition(33 - 11.f * static_cast<float>(place.column), 34.5f - 11.f * static_cast<float>(place.row));
        }
    }
    void onImg_groundClick() override { std::function(arg.onTap)(); }  // a copy, since it may fill the row anew
};
LOGIC(FormationChoice)
