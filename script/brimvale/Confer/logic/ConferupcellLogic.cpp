#include "City.tables.h"
#include "Conferupcell.ui.h"
#include "GrowthStep.ui.h"
#include "Skill.tables.h"
#include "Stars.ui.h"
#include "base/TagEnum.h"
#include "base/util/AttributeText.h"
#include "brimvale/Confer/model/CityModel.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_Confer.h"

static constexpr int mostProsperity = 5;

template <class View>
static void showCity(View* view, int cityId) {
    view->Image_wujiang->loadTexture(CityModel::getCityPicture(cityId));
    CityModel::showName(view->Text_Title, cityId);
}

static std::string levelText(int level) { return l_lang->getText("AllianceCampSkillUpLogic0", {level}); }

class Conferupcell1Logic : public Conferupcell1Base {
    void setView() override {
        on(g_signal_undate_city_bag, [this] { l_profile->confer->getIsHaveCityInBag(arg.cityTemplateId) ? updateView() : close(); });
    }
    void updateView() override {
        const auto city = CityModel::getShownCity(arg.cityTemplateId);
        const int id = city.cityTemplateId, level = city.cityLevel;
        const auto lines = CityModel::getCityLevelUpAttr(Profile_Confer::getCityProsperityAttrById(id, city.cityProsperity), level);
        const auto cost = Profile_Confer::getCityUpLevelConsume(id, level);
        Items costs;
        if (cost.itemId) costs = {cost.itemType, cost.itemId, cost.itemCount};
        if (cost.moneyNum > 0) costs.push_back(Items::silver(static_cast<int64_t>(cost.moneyNum))[0]);
        const bool isHighest = level >= Profile_Confer::getCityMaxLevel() || costs.empty();  // of what has no price there is no more
        showCity(view, id);
        view->Node_stars->update({static_cast<double>(city.cityProsperity)});
        view->Text_bingli1->setString(levelText(level));
        view->Text_bingli2->setString(levelText(level + 1));
        view->Text_bingli2->setVisible(!isHighest);
        view->Image_77->setVisible(!isHighest);
        view->Node_step->update(
            {lines.now, lines.next, isHighest, costs, GC_UPDATE_CITY_KNAPSACK_INFO, [id] { l_profile->confer->sendCityUpgrade(id); }});
    }
};
LOGIC(Conferupcell1)

class Conferupcell2Logic : public Conferupcell2Base {
    void setView() override {
        on(g_signal_undate_city_bag, [this] { l_profile->confer->getIsHaveCityInBag(arg.cityTemplateId) ? updateView() : close(); });
    }
    void updateView() override {
        const auto city = CityModel::getShownCity(arg.cityTemplateId);
        const int id = city.cityTemplateId, stars = city.cityProsperity;
        const auto row = Profile_Confer::getCityProsperityAttrById(id, stars);
        const bool isHighest = stars >= mostProsperity || !row;
        showCity(view, id);
        view->Node_now->update({static_cast<double>(stars)});
        view->Node_next->update({stars + 1.});
        view->Text_6600->setString(skillName(stars));
        view->Text_6601->setString(skillName(stars + 1));
        view->Column_next->setVisible(!isHighest);
        view->Image_77->setVisible(!isHighest);

        const auto& prosperities = city_EnfeoffsCityProsperityTemplateVO;
        Items costs = prosperities.getProsperityBonus(row);
        costs.push_back(Items::silver(static_cast<int64_t>(prosperities.getMoneyConsume(row)))[0]);
        view->Node_step->update({attributesAt(stars), attributesAt(stars + 1), isHighest, costs, GC_UPDATE_CITY_KNAPSACK_INFO,
                                 [id] { l_profile->confer->sendPromoteCityProsperity(id); }});
    }
    std::string skillName(int stars) const {
        return skill_PassiveSkillTemplateVO.getName(Profile_Confer::getConferCitySkillId(arg.cityTemplateId, stars));
    }
    CityModel::Lines attributesAt(int stars) const {  // what the city's level adds is left out
        return CityModel::getCityLevelUpAttr(Profile_Confer::getCityProsperityAttrById(arg.cityTemplateId, stars), 0).now;
    }
    void onImage_423Click() override { open(Conferupcelskill{arg.cityTemplateId}); }
};
LOGIC(Conferupcell2)

class ConferupcelskillLogic : public ConferupcelskillBase {
    void updateView() override {
        const int now = CityModel::getShownCity(arg.cityTemplateId).cityProsperity;
        std::vector<Conferupcelskillcell> skills;
        for (int stars = 0; stars <= mostProsperity; ++stars)
            skills.push_back({Profile_Confer::getConferCitySkillId(arg.cityTemplateId, stars), stars, stars == now});
        asynLoadListView(view->ListView_1, skills, [](auto& skill) { return create(skill); });
    }
};
LOGIC(Conferupcelskill)

class ConferupcelskillcellLogic : public ConferupcelskillcellBase {
    void updateView() override {
        constexpr size_t most = 4;
        auto gains = CityModel::getSkillAttr(arg.skillId);
        gains.resize(std::min(gains.size(), most));
        GlobalFunc::markRow(view->Image_180, arg.isCurrent);
        view->Node_stars->update({static_cast<double>(arg.prosperity)});
        view->Text_671_Copy_1_Copy->setString(skill_PassiveSkillTemplateVO.getName(arg.skillId));
        view->Text_671->setString(inWords(gains));
    }
};
LOGIC(Conferupcelskillcell)

class ConferbuildupLogic : public ConferbuildupBase {
    void setView() override {
        on(g_signal_undate_city_bag, [this] { l_profile->confer->getIsHaveCityInBag(arg.cityTemplateId) ? updateView() : close(); });
    }
    void updateView() override {
        const int level = CityModel::getBuildingLevel(arg.cityTemplateId, arg.buildId);
        const auto row = Profile_Confer::getBuildingRow(arg.cityTemplateId, arg.buildId, level);
        const bool isHighest = level >= Profile_Confer::getBuildMaxLevel() || !row;
        view->Image_building->loadTexture(CityModel::getBuildingPicture(arg.buildId));
        view->Text_Title->setString(city_EnfeoffsCityBuildingTemplateVO.getBuildingName(arg.buildId));
        view->Text_attTitle_1_Copy->setString(levelText(level));
        view->Text_attTitle_1_Copy_Copy->setString(levelText(level + 1));
        view->Text_attTitle_1_Copy_Copy->setVisible(!isHighest);
        view->Image_arrow->setVisible(!isHighest);

        auto now = attributesAt(level), next = attributesAt(level + 1);
        if (level == 0 && now.empty())
            for (auto line : next) line.value = 0, now.push_back(line);
        const Items costs = city_EnfeoffsCityBuildingUpgradeTemplateVO.getBuildingUpgradeBonus(row);
        view->Node_step->update({now, next, isHighest, costs, GC_UPDATE_CITY_KNAPSACK_INFO,
                                 [arg = arg] { l_profile->confer->sendUpgradeBuidingLevel(arg.cityTemplateId, arg.buildId); }});
    }
    CityModel::Lines attributesAt(int level) const {
        return CityModel::getBuildUpLvAttr(Profile_Confer::getBuildingRow(arg.cityTemplateId, arg.buildId, level));
    }
};
LOGIC(Conferbuildup)
