#include <algorithm>

#include "BackpackUse.ui.h"
#include "ConferMain.ui.h"
#include "CounsellorListNone.ui.h"
#include "GBMain.ui.h"
#include "GeneralGrowth.ui.h"
#include "GeneralList.ui.h"
#include "Hero.tables.h"
#include "HeroPodium.ui.h"
#include "Item.tables.h"
#include "MartialSkillsMainView.ui.h"
#include "RecoveryMainView.ui.h"
#include "WeaponMain.ui.h"
#include "base/theme/Styles.h"
#include "brimvale/Weapon/model/WeaponModel.h"
#include "brimvale/common/model/Country.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/global/model/Payment.h"
#include "brimvale/hero/model/HeroModel.h"
#include "brimvale/homemain/model/House.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Jump.h"
#include "profile/Profile_Bag.h"
#include "profile/Profile_Common.h"
#include "profile/Profile_Formation.h"
#include "profile/Profile_GbBook.h"
#include "profile/Profile_Hero.h"

class GeneralListLogic : public GeneralListBase {
    Profile_Hero& heroes = *l_profile->hero;
    int64_t chosen = 0;
    std::vector<std::pair<ui::Button*, std::function<bool()>>> news;  // for the chosen one

    void setView() override {
        view->Node_none->update({[] { Jump("RecruitMainView").go(); }});
        on({GC_HERO_LIST, GC_HERO_ADD, GC_HERO_DELETE, g_signal_formation_update, g_signal_Hero_Level_Up}, [this] { showHeroes(); });
        for (int country = 1; country <= 4; ++country) view->Button_country[country]->setString(countryName(country));
        showWhile(view->Button_recover, [] { return l_profile->common->isGameFuncOpen(kGameFuncType::kRecycle); });
        showWhile(view->Button_growth, [this] { return canGrow(); });
        showWhile(view->Button_city, [] { return houseOf(ConferMain::module)->isOpen(); });
        showWhile(view->Button_weapon, [] { return houseOf(WeaponMain::module)->isOpen(); });
        showWhile(view->Button_arts, [] { return houseOf(MartialSkillsMainView::module)->isOpen(); });
        showWhile(view->Button_book, [] { return houseOf(GBMain::module)->isOpen(); });
        news = {{view->Button_growth, [this] { return Profile_Hero::setSublimeWarn(chosen); }},
                {view->Button_weapon, [this] { return l_profile->formation->heroIsBattle(chosen) && WeaponModel::canWearBetter(chosen); }},
                {view->Button_arts, [] { return houseOf(MartialSkillsMainView::module)->hasNews(); }},
                {view->Button_book, [this] { return l_profile->gbBook->gbBookAndSoulWarn(chosen); }}};
        for (const auto& [button, rule] : news) dot(button, rule);
    }
    void updateView() override { showHeroes(); }

    void showHeroes() {
        for (int tag = 0; tag < view->Button_country.size(); ++tag)
            view->Button_country[tag]->setEnabled(heroes.listTag != tag + Profile_Hero::S_TAG_ALL);
        const auto listed = heroes.getCurrentList();
        const auto sorted = HeroModel::sortHeroList({listed.begin(), listed.end()});
        if (!heroes.getHeroDataByUUID(chosen)) chosen = heroes.getLeaderHero().heroUUID;
        view->Node_hero->update({chosen});
        view->Node_none->setVisible(sorted.empty());
        showWhatIsNext();
        asynLoadListView(view->List_heroes, sorted, [this](const HeroRecord& hero) {
            return create(GeneralListCell{hero.heroUUID, hero.heroUUID == chosen, [this, id = hero.heroUUID] { choose(id); }});
        });
    }
    // The first button with news glows.
    void showWhatIsNext() {
        const auto next = std::ranges::find_if(news, [](const auto& one) { return one.first->isVisible() && one.second(); });
        for (auto one = news.begin(); one != news.end(); ++one) redress(*one->first, one == next ? "small_golden" : "small");
    }
    void choose(int64_t hero) {
        chosen = hero;
        showHeroes();
    }
    void showCountry(int tag) {
        heroes.listTag = tag;
        view->List_heroes->jumpToTop();
        showHeroes();
    }
    void onButton_country1Click() override { showCountry(Profile_Hero::S_TAG_ALL); }
    void onButton_country2Click() override { showCountry(Profile_Hero::S_TAG_WEI); }
    void onButton_country3Click() override { showCountry(Profile_Hero::S_TAG_SHU); }
    void onButton_country4Click() override { showCountry(Profile_Hero::S_TAG_WU); }
    void onButton_country5Click() override { showCountry(Profile_Hero::S_TAG_QUN); }

    // What there is for the chosen hero

    template <class Screen>
    void visit(const Screen& screen) {
        const House* house = houseOf(Screen::module);
        house->isOpen() ? open(screen) : house->enter();  // which tells why not
    }
    bool canGrow() const {
        const auto* hero = heroes.getHeroDataByUUID(chosen);
        const int64_t firstStep = Profile_Hero::getSublimeId(chosen) + 1;
        return hero && (Profile_Hero::setIconShow(hero->heroTempID) ||
                        heroes.getHeroLevelByUUID(chosen) >= hero_HeroSublimeTemplateVO.getNeedLevel(firstStep));
    }
    // From the smallest book that the player has.
    void onButton_teachClick() override {
        constexpr int teaches = 11;
        std::vector<int64_t> books = item_ItemTemplateVO.keysWith("useEffectId", teaches);
        std::ranges::sort(books, {}, [](int64_t book) { return item_ItemTemplateVO.getQuality(book); });  // the plainest are won first
        const auto owned =
            std::ranges::find_if(books, [](int64_t book) { return l_profile->bag->getItemCount(static_cast<int>(book)) > 0; });
        if (owned != books.end()) return open(BackpackUse{static_cast<int>(*owned), chosen});
        if (!books.empty()) tellWhereToGet({.type = TagEnum::ITEM, .id = static_cast<int>(books.front())});
    }
    void onButton_growthClick() override { open(GeneralGrowth{chosen}); }
    void onButton_cityClick() override {
        if (!l_profile->formation->heroIsBattle(chosen)) return alert("GeneralListLogic1");
        visit(ConferMain{chosen});
    }
    void onButton_weaponClick() override {
        if (!WeaponModel::checkHasSwSystem(chosen)) return alert(l_lang->getText("GeneralListLogic0", {heroes.getHeroNameByUUID(chosen)}));
        visit(WeaponMain{.heroUUID = chosen});
    }
    void onButton_artsClick() override { visit(MartialSkillsMainView{}); }
    void onButton_bookClick() override {
        if (!Profile_GbBook::isLevelOpen(chosen)) return alert("GeneralListLogic2");
        open(GBMain{{chosen}});
    }
    void onButton_recoverClick() override { open(RecoveryMainView{}); }
};
LOGIC(GeneralList)
