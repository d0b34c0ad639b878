#include "HeroPodium.ui.h"
#include "Person.ui.h"
#include "brimvale/global/model/Beside.h"
#include "engine/scene/Action.h"
#include "network/player.h"
#include "profile/HeroProperty.h"
#include "profile/Profile_Fashion.h"
#include "profile/Profile_Hero.h"

class HeroPodiumLogic : public HeroPodiumBase {
    int64_t strength = 0;
    float height = 1;  // of the hero, as a share

    void setView() override {
        on(GC_PROPERTY_CHANGED_NUMBER, [this](auto& change) {
            if (change.roleUUID != arg.heroUUID) return;
            const int64_t before = std::exchange(strength, strengthNow());
            if (strength > before) answer();
        });
    }
    void updateView() override {
        const auto& heroes = *l_profile->hero;
        view->Node_stage->update({pictureOf(arg.heroUUID), heroes.getHeroNameByUUID(arg.heroUUID)});
        height = standBesideSheet(*view);
        view->Node_stage->logic->setHeight(height);
        strength = strengthNow();
    }
    static int pictureOf(int64_t heroUUID) {  // the leader's depends on his fashion
        const HeroRecord& leader = l_profile->hero->getLeaderHero();
        return heroUUID == leader.heroUUID ? Profile_Fashion::getFashionBodyIconId(leader.heroTempID)
                                           : HeroQueries::getHeroBodyIdBuUUID(heroUUID);
    }

    int64_t strengthNow() const {
        const auto& properties = l_profile->hero->getPropertyTblByUUID(arg.heroUUID);
        return int64_t{properties[HeroProperty::phy_atk]} + properties[HeroProperty::hp_max];
    }

    // Who has grown is larger for a moment, in a flash of light.
    void answer() {
        constexpr int growth = 1;
        auto* stage = view->Node_stage;
        auto* flash = stage->addChild(new ui::ImageView("image/ui/common/beams.png"), -1);
        flash->setContentSize({420, 420});
        flash->setPosition(stage->Img_hero->getPosition());
        flash->run(ui::sequence(ui::together(ui::scaleTo(0.8f, 1.5f), ui::fadeOut(0.8f)), ui::removeSelf()));
        stage->Img_hero->run(ui::sequence(ui::scaleTo(0.12f, 1.14f * height), ui::scaleTo(0.18f, height)), growth);
    }
};
LOGIC(HeroPodium)
