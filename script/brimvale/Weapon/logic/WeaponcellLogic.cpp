#include "Godweapon.tables.h"
#include "Weaponcell.ui.h"

class WeaponcellLogic : public WeaponcellBase {
    void updateView() override {
        view->Text_27->setString(
            l_lang->getText("WeaponcellLogic0", {godweapon_GodWeaponStageTemplateVO.getActOrTreatRate(arg.level) * 100}));
    }
};
LOGIC(Weaponcell)
