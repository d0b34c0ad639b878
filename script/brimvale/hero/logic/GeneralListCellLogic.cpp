#include "GeneralList.ui.h"
#include "Hero.tables.h"
#include "Item.ui.h"
#include "base/TagEnum.h"
#include "brimvale/common/model/Country.h"
#include "brimvale/enum/kQualityFontColor3b.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "profile/Profile_Hero.h"

class GeneralListCellLogic : public GeneralListCellBase {
    void updateView() override {
        const auto* hero = l_profile->hero->getHeroDataByUUID(arg.hero);
        if (!hero) return;
        const auto& properties = l_profile->hero->getPropertyTblByUUID(arg.hero);
        GlobalFunc::markOwn(view->Image_1, arg.isChosen);
        view->Item_hero->update({.type = TagEnum::HERO, .id = hero->heroTempID, .callback = arg.onTap, .quality = hero->quality});
        view->Text_name->setString(l_profile->hero->getHeroNameByUUID(arg.hero));
        view->Text_where->setString(about(*hero));
        view->Text_level->setString(properties[HeroProperty::level]);
        view->Text_attack->setString(GlobalFunc::getBigNumberDec(properties[HeroProperty::phy_atk]));
        view->Text_health->setString(GlobalFunc::getBigNumberDec(properties[HeroProperty::hp_max]));
    }
    static std::string about(const HeroRecord& hero) {
        enum { fights = 1, helps };
        const int country = hero_HeroTemplateVO.getCountry(hero.heroTempID);
        if (!country) return l_lang->getText("GeneralListCellLogic4");
        if (hero.battleState != fights && hero.battleState != helps) return countryName(country);
        return countryName(country) + ", " +
               l_lang->getText(hero.battleState == fights ? "GeneralListCellLogic2" : "GeneralListCellLogic3");
    }
    void onImage_1Click() override { std::function(arg.onTap)(); }  // a copy, since it fills the list anew
};
LOGIC(GeneralListCell)
