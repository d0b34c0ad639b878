#include "Item.ui.h"
#include "RecoveryMainView.ui.h"
#include "base/TagEnum.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "profile/Profile_Hero.h"

class RecoveryHeroCellLogic : public RecoveryHeroCellBase {
    void updateView() override {
        const auto* hero = l_profile->hero->getHeroDataByUUID(arg.hero);
        if (!hero) return;
        GlobalFunc::markRow(view->Image_1, arg.isChosen);
        view->Item_hero->update({.type = TagEnum::HERO, .id = hero->heroTempID, .callback = arg.onTap, .quality = hero->quality});
        view->Item_hero->Image_choose->setVisible(arg.isChosen);
        view->Text_name->setString(l_profile->hero->getHeroNameByUUID(arg.hero));
        view->Text_level->setString(l_lang->getText("FormationPlaceLogic0", {l_profile->hero->getHeroLevelByUUID(arg.hero)}));
    }
    void onImage_1Click() override { std::function(arg.onTap)(); }  // a copy, since it fills the list anew
};
LOGIC(RecoveryHeroCell)
