#include "A_buildList.ui.h"
#include "Item.ui.h"
#include "Stars.ui.h"
#include "brimvale/enum/kQualityFontColor3b.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_AllianceCityExt.h"

class A_buildListLogic : public A_buildListBase {
    void setView() override {
        on(g_signal_BuildingPositionPanel, [this] { updateView(); });
    }
    void updateView() override {
        const auto units = campUnits(city().getNowOpenBuildingId());
        view->Text_none->setVisible(units.empty());
        view->ListView_1->setVisible(!units.empty());
        asynLoadListView(view->ListView_1, units, [](auto& unit) { return create(A_buildListCell{unit}); });
    }
};
LOGIC(A_buildList)

class A_buildListCellLogic : public A_buildListCellBase {
    void updateView() override {
        const CampUnit& unit = arg.unit;
        const auto place = city().checkIsOnPlatform(unit.id);
        const bool isChosen = place == city().getclickpos();
        view->Panel_head->update(unit.icon);
        view->Text_name->setString(unit.name);
        view->Text_name->setTextColor(kQualityFontColor3b(unit.quality));
        view->Text_lv->setString(l_lang->getText("ActGMMainCellLogic1", {unit.level}));
        view->Node_star->setVisible(unit.stars > 0);
        view->Node_star->update({static_cast<double>(unit.stars)});
        view->Text_ts->setVisible(unit.blessing > 0);
        view->Text_ts->setString(l_lang->getText("A_buildListCellLogic1", {unit.blessing}));
        view->Text_holder->setVisible(!unit.helps.empty());
        view->Text_holder->setString(l_lang->getText("A_buildListCellLogic0", {unit.helps}));
        view->Image_3->setVisible(place.has_value());
        view->Button_select->setVisible(!isChosen);
        view->Button_select->setEnabled(!place);
        view->Button_down->setVisible(isChosen);
    }

    void onButton_selectClick() override {
        city().exchangeBuildingPosition(city().getclickpos(), arg.unit.id);
        close("A_buildList");
    }
    void onButton_downClick() override { city().exchangeBuildingPosition(0, arg.unit.id); }
};
LOGIC(A_buildListCell)
