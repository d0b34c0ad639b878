#include <algorithm>

#include "City.tables.h"
#include "ConferBag.ui.h"
#include "ConferBagselect.ui.h"
#include "CounsellorListNone.ui.h"
#include "GlobalTab.ui.h"
#include "Globalsuoyin.ui.h"
#include "Item.tables.h"
#include "Item.ui.h"
#include "base/TagEnum.h"
#include "base/theme/Palette.h"
#include "brimvale/Confer/model/CityModel.h"
#include "brimvale/global/model/ItemInfo.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_Bag.h"
#include "profile/Profile_Confer.h"

class ConferBagLogic : public ConferBagBase {
    enum Tab { cities = 1, chips, sets };

    void setView() override {
        on(g_signal_undate_city_bag, [this] { refresh(); });
        on(g_signal_bagChanged, [this] {
            if (arg.page == chips) refresh();
        });
    }
    void updateView() override {
        const auto hasNews = [](int page) { return page == chips && l_profile->confer->redSynthesisCity(); };
        view->Tabs->update(
            {{l_lang->getText("ConferBag_Btn_look"), l_lang->getText("ConferBag_Btn_Kill"), l_lang->getText("ConferBag_Btn_Build")},
             [this](int chosen) { choose(chosen); },
             arg.page,
             hasNews});
        view->Node_noDeed->update({[] { open(Globalsuoyin{.templateId = simplestDeed()}); }});
        refresh();
    }

    static int simplestDeed() {
        const auto& cities = city_EnfeoffsCityTemplateVO;
        return static_cast<int>(cities.getDecomposeBonusBonusId0(cities.getKeyList().front()));
    }

    void choose(int chosen) {
        arg.page = chosen;
        view->ScrollView_1->jumpToTop();
        refresh();
    }

    void refresh() {
        const auto held = CityModel::sortCityList(l_profile->confer->getConferCityBagData());
        const auto deeds = CityModel::sortChipList(l_profile->bag->getBagListByType(Profile_Bag::CITYCHIP));
        view->ProjectNode_19->setVisible(arg.page == sets);
        view->ScrollView_1->setVisible(arg.page != sets);
        view->Node_noCity->setVisible(arg.page == cities && held.empty());
        view->Node_noDeed->setVisible(arg.page == chips && deeds.empty());
        if (arg.page == sets) return view->ProjectNode_19->update({});
        if (arg.page == cities)
            asynLoadListView(view->ScrollView_1, held, [](auto& city) { return create(ConferCityItem{city.cityTemplateId}); },
                             {.columns = 4});
        else
            asynLoadListView(view->ScrollView_1, deeds, [](auto& chip) { return create(ConferBagListCell2{chip.templateId}); },
                             {.columns = 4});
    }
};
LOGIC(ConferBag)

class ConferBagListCell2Logic : public ConferBagListCell2Base {
    bool toGet = false;  // there are too few of them

    void updateView() override {
        constexpr int nothing = 9'999'999;  // is founded with it
        const int64_t count = l_profile->bag->getItemCount(arg.templateId);
        const int needed = Profile_Confer::getChipConsumeNum(arg.templateId);
        toGet = count < needed;
        view->Panel_1->update({.type = TagEnum::ITEM, .id = arg.templateId, .isshowcount = false});
        GlobalFunc::showName(view->Text_5, TagEnum::ITEM, arg.templateId);
        view->Text_count->setString(needed == nothing ? formatText("%s", {count}) : l_lang->getText("PriceLogic0", {count, needed}));
        view->Text_count->setTextColor(toGet && needed != nothing ? palette::red : palette::white);
        l_lang->setString(view->Button_5, toGet            ? "TitlesuoyinCellLogic1"
                                          : hasAllCities() ? "ConferBagListCell2Logic1"
                                                           : "ConferBagListCell2Logic0");
    }
    bool hasAllCities() const {
        return std::ranges::all_of(Profile_Confer::getSynthesisCity(arg.templateId),
                                   [](int64_t city) { return l_profile->confer->getIsHaveCityInBag(static_cast<int>(city)); });
    }
    void onButton_5Click() override { toGet ? open(Globalsuoyin{.templateId = arg.templateId}) : open(ConferBagselect{arg.templateId}); }
};
LOGIC(ConferBagListCell2)
