#include "ConferBagselect.ui.h"
#include "ConferChange.ui.h"
#include "ConferUpgradeView.ui.h"
#include "HeroPodium.ui.h"
#include "brimvale/Confer/model/CityModel.h"
#include "profile/Profile_Confer.h"

class ConferChangeLogic : public ConferChangeBase {
    const CityKnapsackBean* city() const { return l_profile->confer->getHeroConferCityInfo(arg.heroUUID); }
    int cityId() const { return city() ? city()->cityTemplateId : 0; }

    void setView() override {
        on(g_signal_undate_city_bag, [this] { refreshView(); });
        on({g_signal_unload_city_hero, GC_CITY_KNAPSACK_INFO}, [this] {  // the second after a lost connection
            if (!city()) close();
        });
        dot(view->Button_10, [this] { return city() && l_profile->confer->isHaveMoreQuality(cityId()); });
        dot(view->Button_9_Copy,
            [this] { return l_profile->confer->cityCanLevelUpBy(cityId()) || l_profile->confer->cityCanUpFanRongById(cityId()); });
    }
    void updateView() override { refreshView(); }

    // Between the two events of an exchange the hero holds none.
    void refreshView() {
        view->ProjectNode_12->setVisible(city());
        view->Button_9->setEnabled(city());
        view->Button_9_Copy->setEnabled(city());
        view->Node_hero->update({arg.heroUUID});
        if (city()) view->ProjectNode_12->update({cityId()});
    }

    void onButton_9Click() override {
        l_profile->confer->sendSelectCity(cityId(), 0);
        rest(view->Button_9, GC_UPDATE_CITY_KNAPSACK_INFO);
    }
    void onButton_10Click() override {
        l_profile->confer->setNowSelectHeroUUID(arg.heroUUID);
        open(ConferBagselect{});
    }
    void onButton_9_CopyClick() override { open(ConferUpgradeView{cityId()}); }
};
LOGIC(ConferChange)
