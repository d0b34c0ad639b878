#include "AttributeList.ui.h"
#include "City.tables.h"
#include "ConferMain.ui.h"
#include "ConferRecovery.ui.h"
#include "ConferUpgradeView.ui.h"
#include "Conferupcell.ui.h"
#include "Stars.ui.h"
#include "brimvale/Confer/model/CityModel.h"
#include "brimvale/global/model/Beside.h"
#include "profile/Profile_Confer.h"

class ConferUpgradeViewLogic : public ConferUpgradeViewBase {
    void setView() override {
        on(g_signal_undate_city_bag, [this] { refreshView(); });
    }
    void updateView() override {
        standBesideSheet(*view->Panel_about);
        refreshView();
    }

    void refreshView() {
        const int id = arg.cityTemplateId;
        view->EquipIconBg->loadTexture(CityModel::getCityPicture(id));
        CityModel::showName(view->Text_name, id);
        view->Text_59->setString(city_EnfeoffsCityTemplateVO.getCityDescribe(id));
        view->Panel_level->update({id});
        view->Panel_prosperity->update({id});
        for (int building = 1; building <= view->Building_.size(); ++building) view->Building_[building - 1]->update({building, id});
        view->Button_1->setEnabled(canBeginAnew(CityModel::getShownCity(id)));
    }
    static bool canBeginAnew(const CityKnapsackBean& city) {
        bool hasGrown = city.cityLevel > 1 || city.cityProsperity > 0;
        for (int building = 1; building <= 4; ++building) hasGrown |= Profile_Confer::getBuildingLevel(city, building) > 0;
        return hasGrown && !city.heroUUID;
    }
    void onButton_1Click() override { open(ConferRecovery{arg.cityTemplateId}); }
};
LOGIC(ConferUpgradeView)

static bool isHeld(int cityId) { return l_profile->confer->getIsHaveCityInBag(cityId); }

class ConferUpgrade1Logic : public ConferUpgrade1Base {
    void setView() override {
        dot(view->Button_2, [this] { return l_profile->confer->cityCanLevelUpBy(arg.cityTemplateId); });
    }
    void updateView() override {
        const auto city = CityModel::getShownCity(arg.cityTemplateId);
        const auto row = Profile_Confer::getCityProsperityAttrById(city.cityTemplateId, city.cityProsperity);
        view->Text_Benlv->setString(l_lang->getText("AllianceCampSkillUpLogic0", {city.cityLevel}));
        view->Node_attributes->update({CityModel::getCityLevelUpAttr(row, city.cityLevel).now});
    }
    void onButton_2Click() override {
        isHeld(arg.cityTemplateId) ? open(Conferupcell1{arg.cityTemplateId}) : alert("ConferUpgrade1Logic0");
    }
};
LOGIC(ConferUpgrade1)

class ConferUpgrade2Logic : public ConferUpgrade2Base {
    void setView() override {
        dot(view->Button_22, [this] { return l_profile->confer->cityCanUpFanRongById(arg.cityTemplateId); });
    }
    void updateView() override {
        view->Node_stars->update({static_cast<double>(CityModel::getShownCity(arg.cityTemplateId).cityProsperity)});
    }
    void onButton_22Click() override {
        isHeld(arg.cityTemplateId) ? open(Conferupcell2{arg.cityTemplateId}) : alert("ConferUpgrade1Logic0");
    }
    void onButton_24Click() override { open(Conferupcelskill{arg.cityTemplateId}); }
};
LOGIC(ConferUpgrade2)
