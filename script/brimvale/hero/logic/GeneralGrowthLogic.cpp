#include "GeneralGrowth.ui.h"
#include "GlobalTab.ui.h"
#include "GrowthStep.ui.h"
#include "Hero.tables.h"
#include "HeroPodium.ui.h"
#include "base/TagEnum.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "profile/Profile_Common.h"
#include "profile/Profile_Hero.h"

class GeneralGrowthLogic : public GeneralGrowthBase {
    enum Way { stars, souls, sublimation };
    const Profile_Hero& heroes = *l_profile->hero;
    size_t chosen = 0;

    std::vector<Way> ways() const {
        const bool isOn = l_profile->common->checkSysFuncIsOpen(kSysFuncTypeSwitch::DARKGOLDHERO);
        const auto* hero = heroes.getHeroDataByUUID(arg.hero);
        if (isOn && hero && Profile_Hero::setIconShow(hero->heroTempID)) return {stars, souls, sublimation};
        return {sublimation};
    }

    void setView() override {
        on({g_signal_HERO_Dark_GOLD_UP, GC_HERO_DELETE}, [this] { updateView(); });
    }
    void updateView() override {
        const bool isThere = heroes.getHeroDataByUUID(arg.hero);
        view->Sheet->setVisible(isThere);
        if (!isThere) return;
        const auto all = ways();
        chosen = std::min(chosen, all.size() - 1);
        std::vector<std::string> names;
        for (const Way way : all) names.push_back(l_lang->getText("GeneralGrowthLogic" + std::to_string(way)));
        view->Tabs->update({names,
                            [this](int tab) {
                                chosen = tab - 1;
                                updateView();
                            },
                            static_cast<int>(chosen) + 1});
        view->Node_hero->update({arg.hero});
        switch (all[chosen]) {
            case stars: return showStars();
            case souls: return showSouls();
            case sublimation: return showSublimation();
        }
    }

    // What is missing, if it can't be paid away, stands in place of the button.
    void showStep(const std::string& stage, const GrowthStep& step, const std::string& missing = "") {
        view->Text_stage->setString(stage);
        view->Node_step->update(step);
        view->Node_step->Button_raise->setVisible(!step.isHighest && missing.empty());
        view->Text_note->setString(step.isHighest ? "" : missing);
    }

    void showStars() {
        const int star = Profile_Hero::getDarkStarId(arg.hero), row = Profile_Hero::getInitialId(arg.hero) + star;
        const bool isHighest = !hero_HeroDarkGoldStarTemplateVO.getHeroTemplateId(row + 1);
        showStep(l_lang->getText("GeneralGrowthLogic3", {star}),
                 {Profile_Hero::getDarkGoldAttrs(row), Profile_Hero::getDarkGoldAttrs(row + 1), isHighest,
                  hero_HeroDarkGoldStarTemplateVO.getCosts(row), g_signal_HERO_Dark_GOLD_UP,
                  [hero = arg.hero] { l_profile->hero->askDarkGoldUpLevel(hero); }});
    }

    void showSouls() {
        constexpr int heroSoul = 13, none = 100;  // a currency; the row of no level
        const int level = Profile_Hero::getDarkSoulLevel(arg.hero), row = none + level;
        const auto needed = hero_HeroDarkGoldSoulCollectTemplateVO.getZoomLevel(row + 1);
        showStep(l_lang->getText("GeneralGrowthLogic4", {level}),
                 {Profile_Hero::getDarkGoldSoulAttrs(row), Profile_Hero::getDarkGoldSoulAttrs(row + 1),
                  !hero_HeroDarkGoldSoulCollectTemplateVO.getLevel(row + 1),
                  Items(TagEnum::CURRENCY, heroSoul, Profile_Hero::getHeroSoulsForLevel(arg.hero)), g_signal_HERO_Dark_GOLD_UP,
                  [hero = arg.hero, next = level + 1] { l_profile->hero->askDarkGoldSoulOneKey(hero, next, {.heroSoul = true}); }},
                 Profile_Hero::isCanUpLevel(arg.hero) ? "" : l_lang->getText("GeneralGrowthLogic6", {needed}));
    }

    void showSublimation() {
        constexpr int burningSoul = 94;
        const int level = Profile_Hero::getHeroSublimeId(arg.hero), row = Profile_Hero::getSublimeId(arg.hero) + level;
        const auto& steps = hero_HeroSublimeTemplateVO;
        const auto needed = steps.getNeedLevel(row + 1);
        showStep(l_lang->getText("GeneralGrowthLogic5", {level}),
                 {Profile_Hero::getHeroSublimeAttrs(row), Profile_Hero::getHeroSublimeAttrs(row + 1), !steps.getLevel(row + 1),
                  Items(TagEnum::ITEM, burningSoul, steps.getBurningSoulCost(row + 1)), g_signal_HERO_Dark_GOLD_UP,
                  [hero = arg.hero] { send(CG_HERO_SUBLIME_UP_LEVEL{hero}); }},
                 heroes.getHeroLevelByUUID(arg.hero) >= needed ? "" : l_lang->getText("GeneralGrowthLogic7", {needed}));
    }
};
LOGIC(GeneralGrowth)
