#include "TownStreet.ui.h"
#include "base/theme/town/Valley.h"
#include "brimvale/homemain/model/House.h"
#include "engine/platform/Log.h"
#include "network/system.h"
#include "profile/Profile_Common.h"

class TownStreetLogic : public TownStreetBase {
    void setView() override {
        on({GC_OPEN_NEW_FUNC_LIST, GC_GAME_FUNC_CHANGE, GC_SYSTEM_FUNC_LIST, g_signal_OPEN_FUNC_ARRIVE, g_signale_GCSysFuncChange},
           [this] { updateView(); });
    }

    void updateView() override {
        const int district = std::clamp(arg.district, 0, 4);
        view->Title->setString(l_lang->getText("HomeMainView_" + std::string(town::districtWords[static_cast<size_t>(district)])));
        std::vector<StreetHouse> houses;
        for (const House* house : housesIn(static_cast<HousePlace>(district)))
            houses.push_back({.id = house->module,
                              .name = l_lang->getText(house->name),
                              .sign = house->picture,
                              .enter = [house] { house->enter(); },
                              .hasNews = [house] { return house->hasNews(); },
                              .isLit = house->isOpen(),
                              .level = house->openingLevel()});
        view->Street->update({district, houses});
    }
};
LOGIC(TownStreet)
