#include "City.tables.h"
#include "ConferMain.ui.h"
#include "Conferupcell.ui.h"
#include "brimvale/Confer/model/CityModel.h"
#include "profile/Profile_Confer.h"

class ConferBuildingLogic : public ConferBuildingBase {
    void setView() override {
        dot(view->Image_ground, [this] { return l_profile->confer->cityBuildCanLevelUpById(arg.cityTemplateId, arg.building); });
    }
    void updateView() override {
        view->Image_building->loadTexture(CityModel::getBuildingPicture(arg.building));
        view->Text_name->setString(city_EnfeoffsCityBuildingTemplateVO.getBuildingName(arg.building));
        view->Text_level->setString(
            l_lang->getText("AllianceCampSkillUpLogic0", {CityModel::getBuildingLevel(arg.cityTemplateId, arg.building)}));
    }
    void onImage_groundClick() override {
        if (!l_profile->confer->getIsHaveCityInBag(arg.cityTemplateId)) return alert("ConferUpgrade1Logic0");
        open(Conferbuildup{arg.building, arg.cityTemplateId});
    }
};
LOGIC(ConferBuilding)
