#include "A_buildMain.ui.h"
#include "AllianceCity.tables.h"
#include "AttributeList.ui.h"
#include "Price.ui.h"
#include "base/theme/Palette.h"
#include "brimvale/alliancecity/model/BuildingCityExtFunc.h"
#include "brimvale/alliancecity/model/CampCosts.h"
#include "brimvale/alliancecity/model/CampHouse.h"
#include "brimvale/global/model/Beside.h"
#include "mvc/instance/command/Command.h"
#include "profile/Profile_AllianceCity.h"
#include "profile/Profile_AllianceCityExt.h"

class A_buildMainLogic : public A_buildMainBase {
    static int building() { return city().getNowOpenBuildingId(); }

    void setView() override {
        on({g_signal_BuildPanelMsg, g_signal_Update_Building_Value}, [this] { updateView(); });
        dot(view->Button_upgrade, [] { return city().canBuildAddLevel(building()); });
        if (!view->Button_my) return;
        dot(view->Button_my, [] { return l_profile->allianceCity->isSkillWarn() || l_profile->allianceCity->isCampSkillNumWarn(); });
    }
    void requestMsg() override { enterCampHouse(ownName); }

    void updateView() override {
        standBesideSheet(*view->Panel_beside);
        const int level = city().getLevel(building());
        const bool isHighest = BuildingCityExtFunc::isHighest(building(), level);
        view->Title->setString(allianceCity_GuildCityCampBuildingTemplateVO.getNameKey(building()));
        view->Node_house->update(campHouse(building(), 1.7f));
        view->Node_gives->update({BuildingCityExtFunc::gainsOf(building(), level), {}});
        showBonus();
        view->Node_needs->update();
        view->Node_price->update({nextLevelCosts(building())});
        for (ui::Node* part : {static_cast<ui::Node*>(view->Text_upgradename), static_cast<ui::Node*>(view->Node_needs),
                               static_cast<ui::Node*>(view->Node_price), static_cast<ui::Node*>(view->Button_upgrade)})
            part->setVisible(!isHighest);
        view->Text_MaxLv->setVisible(isHighest);
    }

    // Of the yards and the mint
    void showBonus() {
        constexpr int production = 5, firstYard = 2;
        const auto camp = allianceCity_GuildCityCampLevelTemplateVO.getLevel(l_profile->allianceCity->getCampTempLateId());
        const double more = Profile_AllianceCity::getGuildCampProwByLevel(production, static_cast<int>(camp));
        view->Text_HourlyAdd->setVisible(building() >= firstYard && more > 0);
        view->Text_HourlyAdd->setString(l_lang->getText("A_buildCostLogic1", {static_cast<int>(more * 100 + 1e-6)}));
    }

    void onButton_upgradeClick() override { open("A_buildUp"); }
    void onButton_myClick() override {
        if (!l_command->isOpen({"AllianceCampLvUp"})) open("AllianceCampLvUp");
    }
};
LOGIC(A_buildMain)

class CampNeedsLogic : public CampNeedsBase {
    void updateView() override {
        const auto needs = l_profile->alliancecityext->needsOf(l_profile->alliancecityext->getNowOpenBuildingId());
        for (int line = 0; line < view->Text_need.size(); ++line) {
            ui::Text* text = view->Text_need[line];
            text->setVisible(line < std::ssize(needs));
            if (line >= std::ssize(needs)) continue;
            text->setString(needs[line].text);
            text->setTextColor(needs[line].isMet ? palette::white : palette::red);
        }
        view->setContentSize(view->Column_needs->getContentSize());
    }
};
LOGIC(CampNeeds)
