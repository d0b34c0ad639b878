#include "AttributeList.ui.h"
#include "City.tables.h"
#include "ConferBag.ui.h"
#include "ConferBagselect.ui.h"
#include "ConferChange.ui.h"
#include "ConferMain.ui.h"
#include "HeroPodium.ui.h"
#include "Skill.tables.h"
#include "Stars.ui.h"
#include "base/util/CommonUtil.h"
#include "brimvale/Confer/model/CityModel.h"
#include "network/formation.h"
#include "network/hero.h"
#include "profile/Profile_Confer.h"
#include "profile/Profile_Hero.h"

class ConferMainLogic : public ConferMainBase {
    HeroQueries::Heroes heroList;
    int64_t heroUUID = 0;  // the one who is shown

    const CityKnapsackBean* city() const { return l_profile->confer->getHeroConferCityInfo(heroUUID); }

    void setView() override {
        on({g_signal_undate_city_bag, GC_BATTLE_FORMATION_LIST, GC_BATTLE_COLUMN_LIST, GC_BATTLE_COLUMN_UPDATE, GC_HERO_DELETE},
           [this] { refreshView(); });
        dot(view->Button_35, [] { return l_profile->confer->redSynthesisCity(); });
        dot(view->Button_66add, [] { return l_profile->confer->isHaveConferCityForHero(); });
        dot(view->Image_127, [this] { return city() && hasNews(city()->cityTemplateId); });
    }
    static bool hasNews(int cityId) {
        const auto& cities = *l_profile->confer;
        return cities.isHaveMoreQuality(cityId) || cities.cityCanLevelUpBy(cityId) || cities.cityCanUpFanRongById(cityId);
    }

    void updateView() override {
        if (!heroUUID) heroUUID = arg.heroUUID;
        refreshView();
    }

    // The hero who was shown may have left the battle line.
    void refreshView() {
        const size_t before = heroIndex();
        heroList = sortHeroData(HeroQueries::getAllSZHerosList());
        if (heroIndex() == heroList.size()) heroUUID = heroList.empty() ? 0 : heroList[std::min(before, heroList.size() - 1)].heroUUID;
        l_profile->confer->setNowSelectHeroUUID(heroUUID);
        l_profile->confer->setSelectCityData(city() ? std::optional(*city()) : std::nullopt);

        view->Node_hero->update({heroUUID});
        for (ui::Button* arrow : {view->Button_42left, view->Button_41righe}) arrow->setVisible(heroList.size() > 1);
        view->Column_city->setVisible(city());
        view->Column_none->setVisible(!city());
        if (city()) showCity(*city());
    }

    static HeroQueries::Heroes sortHeroData(HeroQueries::Heroes heroes) {
        using CommonUtil::highFirst;
        const auto fateLevel = [](const HeroRecord& hero) { return hero.fateInfo.empty() ? 0 : hero.fateInfo[0].fateLevel; };
        const auto level = [](const HeroRecord& hero) { return l_profile->hero->getHeroLevelByUUID(hero.heroUUID); };
        CommonUtil::tableSort(heroes, highFirst(&HeroRecord::leader), highFirst(&HeroRecord::quality), highFirst(&HeroRecord::giftLevel),
                              highFirst(level), highFirst(fateLevel), highFirst(&HeroRecord::heroTempID));
        return heroes;
    }
    size_t heroIndex() const { return std::ranges::find(heroList, heroUUID, &HeroRecord::heroUUID) - heroList.begin(); }
    void turn(int step) {
        if (heroList.empty()) return;
        heroUUID = heroList[(heroIndex() + heroList.size() + step) % heroList.size()].heroUUID;
        refreshView();
    }

    void showCity(const CityKnapsackBean& city) {
        const int id = city.cityTemplateId;
        view->Image_city->loadTexture(CityModel::getCityPicture(id));
        CityModel::showName(view->Text_178, id);
        view->Node_stars->update({static_cast<double>(city.cityProsperity)});
        view->Text_level->setString(l_lang->getText("AllianceCampSkillUpLogic0", {city.cityLevel}));
        view->Node_attributes->update({attributesOf(city)});
        for (int building = 1; building <= view->Building_.size(); ++building) view->Building_[building - 1]->update({building, id});
    }

    // The city and its buildings together, then its skill: six lines at most.
    static CityModel::Lines attributesOf(const CityKnapsackBean& city) {
        constexpr size_t most = 6;
        std::vector<int64_t> buildings;
        for (int building = 1; building <= 4; ++building)
            if (const auto row =
                    Profile_Confer::getBuildingRow(city.cityTemplateId, building, Profile_Confer::getBuildingLevel(city, building)))
                buildings.push_back(row);
        auto lines = CityModel::getCityAndBuildAttr(Profile_Confer::getCityProsperityAttrById(city.cityTemplateId, city.cityProsperity),
                                                    city.cityLevel, buildings);
        std::erase_if(lines, [](const AttributeLine& line) { return line.value == 0; });  // of buildings that don't stand yet
        const int skill = Profile_Confer::getConferCitySkillId(city.cityTemplateId, city.cityProsperity);
        for (auto line : CityModel::getSkillAttr(skill)) {
            line.name = l_lang->getText("ConferMainLogic5", {skill_PassiveSkillTemplateVO.getName(skill), line.name});
            lines.push_back(line);
        }
        if (lines.size() > most) lines.resize(most);
        return lines;
    }

    void onButton_HelpClick() override {
        help({"ConferMainLogic0", "ConferMainLogic1", "ConferMainLogic2", "ConferMainLogic3", "ConferMainLogic4"});
    }
    void onButton_35Click() override { open(ConferBag{}); }
    // Who has none founds one first.
    void onButton_66addClick() override {
        constexpr int deeds = 2;
        l_profile->confer->getConferCityBagData().empty() ? open(ConferBag{deeds}) : open(ConferBagselect{});
    }
    void onImage_127Click() override { open(ConferChange{heroUUID}); }
    void onButton_41righeClick() override { turn(1); }
    void onButton_42leftClick() override { turn(-1); }
};
LOGIC(ConferMain)
