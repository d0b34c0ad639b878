#include "HeroPodium.ui.h"
#include "Person.ui.h"
#include "brimvale/enum/kQualityFontColor3b.h"
#include "profile/Profile_Fashion.h"
#include "profile/Profile_Hero.h"

class HeroPodiumLogic : public HeroPodiumBase {
    void updateView() override {
        const auto& heroes = *l_profile->hero;
        view->Node_stage->update({pictureOf(arg.heroUUID), "", heroes.getHeroNameByUUID(arg.heroUUID)});
        view->Node_stage->Img_title->setVisible(false);
        view->Node_stage->Text_note->setTextColor(kQualityFontColor3b(heroes.getQualityByUUID(arg.heroUUID)));
    }
    static int pictureOf(int64_t heroUUID) {  // the leader's depends on his fashion
        const HeroRecord& leader = l_profile->hero->getLeaderHero();
        return heroUUID == leader.heroUUID ? Profile_Fashion::getFashionBodyIconId(leader.heroTempID)
                                           : HeroQueries::getHeroBodyIdBuUUID(heroUUID);
    }
};
LOGIC(HeroPodium)
