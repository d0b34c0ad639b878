#include "City.tables.h"
#include "ConferBagselect.ui.h"
#include "CounsellorListNone.ui.h"
#include "Price.ui.h"
#include "base/TagEnum.h"
#include "brimvale/Confer/model/CityModel.h"
#include "brimvale/enum/kQualityChinese.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_Confer.h"

class ConferBagselectLogic : public ConferBagselectBase {
    int founded = 0;  // the city that the player has asked for

    bool isFounding() const { return arg.chipId; }

    void setView() override {
        on(g_signal_undate_city_bag, [this] {
            tellFounded();
            refreshView();
        });
    }
    void updateView() override {
        view->Title->setString(l_lang->getText(isFounding() ? "ConferBagselectLogic0" : "ConferBagselect_Title"));
        refreshView();
    }

    void refreshView() {
        const auto cities = CityModel::sortCityList(isFounding() ? candidates() : l_profile->confer->getConferCityBagData());
        view->Node_none->setVisible(cities.empty());
        view->Node_price->setVisible(isFounding());
        if (isFounding()) view->Node_price->update({{TagEnum::ITEM, arg.chipId, Profile_Confer::getChipConsumeNum(arg.chipId)}});
        asynLoadListView(view->ScrollView_1, cities,
                         [this](const CityKnapsackBean& city) {
                             if (!isFounding()) return create(ConferBagListCell{city.cityTemplateId});
                             return create(ConferBagListCell{city.cityTemplateId, [this, id = city.cityTemplateId] { founded = id; }});
                         },
                         {.columns = 4});
    }
    std::vector<CityKnapsackBean> candidates() const {
        std::vector<CityKnapsackBean> cities;
        for (const int64_t city : Profile_Confer::getSynthesisCity(arg.chipId))
            cities.push_back({.cityTemplateId = static_cast<int>(city)});
        return cities;
    }

    void tellFounded() {
        if (!founded || !l_profile->confer->getIsHaveCityInBag(founded)) return;
        const int quality = static_cast<int>(city_EnfeoffsCityTemplateVO.getQuality(founded));
        alert(l_lang->getText("ConferBagListCellLogic0", {Profile_Confer::getCityNameById(founded), kQualityChinese(quality)}));
        founded = 0;
    }
};
LOGIC(ConferBagselect)
