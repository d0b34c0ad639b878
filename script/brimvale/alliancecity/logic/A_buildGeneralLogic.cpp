#include "A_buildGeneral.ui.h"
#include "AllianceCity.tables.h"
#include "AttributeList.ui.h"
#include "GlobalHelp.ui.h"
#include "base/theme/Palette.h"
#include "brimvale/alliancecity/model/BuildingCityExtFunc.h"
#include "brimvale/alliancecity/model/CampHouse.h"
#include "brimvale/alliancecity/model/CampUnit.h"
#include "brimvale/enum/kQualityFontColor3b.h"
#include "engine/scene/Action.h"
#include "profile/Profile_AllianceCityExt.h"

class A_buildGeneralLogic : public A_buildGeneralBase {
    static int building() { return city().getNowOpenBuildingId(); }

    void setView() override {
        on({g_signal_BuildingPositionPanel, g_signal_BuildPanelMsg}, [this] { updateView(); });
        dot(view->Button_upgrade, [] { return city().canBuildAddLevel(building()); });
    }
    void requestMsg() override {
        enterCampHouse(ownName);
        city().openBuildingPositionPanel(building());
    }

    void updateView() override {
        const int level = city().getLevel(building());
        view->Title->setString(allianceCity_GuildCityCampBuildingTemplateVO.getNameKey(building()));
        view->Text_lv->setString(level);
        view->Text_exp->setString(BuildingCityExtFunc::prosperityOf(building(), level));
        view->Button_upgrade->setVisible(!BuildingCityExtFunc::isHighest(building(), level));
        view->Node_own->update({city().getAttributeStr(false, false), {}});
        view->Node_all->update({city().getAttributeStr(true, false), {}});
        view->ListView_1->removeAllItems();
        for (int place = 1; place <= city().getMaxPosiotnCountAndCurCount(building()).atMost; ++place)
            view->ListView_1->pushBackCustomItem(create(CampPlace{place}));
    }

    void onButton_upgradeClick() override { open("A_buildUp"); }
    void onButton_tsClick() override { open("A_buildLook"); }
    void onButton_helpClick() override { open(GlobalHelp{l_lang->getTexts("A_buildanimalsLogic", 0, 6)}); }
};
LOGIC(A_buildGeneral)

class CampPlaceLogic : public CampPlaceBase {
    void setView() override { view->Button_add->run(ui::forever(ui::sequence(ui::fadeTo(0.8f, 255), ui::fadeTo(0.8f, 125)))); }

    void updateView() override {
        const int building = city().getNowOpenBuildingId();
        const bool isOpen = arg.place <= city().getMaxPosiotnCountAndCurCount(building).now;
        const auto there = city().getMsgBuildingPositionPanel();
        const int64_t id = arg.place <= std::ssize(there) ? there[static_cast<size_t>(arg.place) - 1] : 0;
        const auto unit = campUnit(building, id);
        const bool isTaken = isOpen && unit;
        view->Image_place->setOpacity(isOpen ? 255 : 110);
        view->Image_lock->setVisible(!isOpen);
        view->Button_add->setVisible(isOpen && !isTaken);
        view->Image_hero->setVisible(isTaken);
        if (isTaken) return show(*unit);
        view->Text_name->setString(isOpen ? l_lang->getText("CampPlaceLogic0")
                                          : l_lang->getText("CampPlaceLogic1", {city().curPosNeedOpenLevel(arg.place)}));
        view->Text_name->setTextColor(isOpen ? palette::white : palette::grey);
    }
    void show(const CampUnit& unit) {
        view->Image_hero->loadTexture(unit.picture);
        view->Text_name->setString(unit.name);
        view->Text_name->setTextColor(kQualityFontColor3b(unit.quality));
    }

    void choose() {
        city().setclickpos(arg.place);
        open("A_buildList");
    }
    void onButton_addClick() override { choose(); }
    void onImage_heroClick() override { choose(); }
};
LOGIC(CampPlace)

class A_buildLookLogic : public A_buildLookBase {
    void updateView() override {
        const int building = city().getNowOpenBuildingId();
        const bool isHighest = BuildingCityExtFunc::isHighest(building, city().getLevel(building));
        const auto next = [&](bool forAll) { return isHighest ? std::vector<AttributeLine>{} : city().getAttributeStr(forAll, true); };
        view->Node_own->update({city().getAttributeStr(false, false), next(false)});
        view->Node_all->update({city().getAttributeStr(true, false), next(true)});
        view->Text_max1->setVisible(isHighest);
    }
};
LOGIC(A_buildLook)
