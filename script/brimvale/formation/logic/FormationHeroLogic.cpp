/*
 * Shows one hero as a row with his icon, name and level, and a mark when he is in the battle
 * formation. The formation signal fills the row again.
 */
#include "FormationMain.ui.h"
#include "Item.ui.h"
#include "base/TagEnum.h"
#include "profile/Profile_Formation.h"
#include "profile/Profile_Hero.h"

class FormationHeroLogic : public FormationHeroBase {
    void setView() override {
        on(g_signal_formation_update, [this] { updateView(); });
    }
    void updateView() override {
        // The argument holds just the id, so the record is looked up anew at every refresh.
        // Without one the row stays as it was.
        const auto* hero = l_profile->hero->getHeroDataByUUID(arg.hero);
        if (!hero) return;
        view->Item_hero->update({.type = TagEnum::HERO, .id = hero->heroTempID, .callback = arg.onTap, .quality = hero->quality});
        view->Txt_name->setString(l_profile->hero->getHeroNameByUUID(arg.hero));
        view->Txt_level->setString(l_lang->getText("FormationPlaceLogic0", {l_profile->hero->getHeroLevelByUUID(arg.hero)}));
        view->Item_hero->Image_choose->setVisible(l_profile->formation->heroIsBattle(arg.hero));
    }

    void onPanel_rowClick() override { std::function(arg.onTap)(); }  // a copy, since it may fill the list anew
};
LOGIC(FormationHero)
