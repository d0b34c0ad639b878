#include "A_buildMain.ui.h"
#include "A_buildUp.ui.h"
#include "AllianceCity.tables.h"
#include "AttributeList.ui.h"
#include "Price.ui.h"
#include "base/theme/Styles.h"
#include "brimvale/alliancecity/model/BuildingCityExtFunc.h"
#include "brimvale/alliancecity/model/CampCosts.h"
#include "brimvale/global/model/Payment.h"
#include "profile/Profile_AllianceCityExt.h"

class A_buildUpLogic : public A_buildUpBase {
    static int building() { return city().getNowOpenBuildingId(); }

    void setView() override {
        on({g_signal_BuildPanelMsg, g_signal_Update_Building_Value}, [this] { updateView(); });
    }

    void updateView() override {
        const int level = city().getLevel(building());
        const bool isHighest = BuildingCityExtFunc::isHighest(building(), level);
        view->Title->setString(allianceCity_GuildCityCampBuildingTemplateVO.getNameKey(building()));
        view->Node_gains->update({BuildingCityExtFunc::gainsOf(building(), level),
                                  isHighest ? std::vector<AttributeLine>{} : BuildingCityExtFunc::gainsOf(building(), level + 1)});
        view->Node_needs->update();
        view->Node_price->update({nextLevelCosts(building())});
        view->Node_needs->setVisible(!isHighest);
        view->Node_price->setVisible(!isHighest);
        view->Button_up->setVisible(!isHighest);
        redress(*view->Button_up, city().canBuildAddLevel(building()) ? "golden" : "plain");
        view->Text_MaxLv->setVisible(isHighest);
    }

    void onButton_upClick() override {
        if (!city().canBuildAddLevel(building())) return alert("A_buildUpLogic11");
        payNow({}, {GC_UPDATE_CAMP_BUILDING_INFO, view->Button_up}, [] { city().levelUpBuilding(); });
    }
};
LOGIC(A_buildUp)
