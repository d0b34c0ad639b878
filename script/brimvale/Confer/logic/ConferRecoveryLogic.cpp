#include "ConferRecovery.ui.h"
#include "Price.ui.h"
#include "brimvale/Confer/model/CityModel.h"
#include "brimvale/global/model/Payment.h"
#include "profile/Profile_Confer.h"

class ConferRecoveryLogic : public ConferRecoveryBase {
    CityKnapsackBean before;  // the city as the player saw it when he opened this

    static Items price() { return Items::gold(200); }

    void setView() override {
        on(g_signal_undate_city_bag, [this] {
            if (hasChanged(CityModel::getShownCity(arg.cityTemplateId))) close();
        });
    }
    bool hasChanged(const CityKnapsackBean& now) const {
        return now.cityLevel != before.cityLevel || now.cityProsperity != before.cityProsperity || now.heroUUID != before.heroUUID ||
               now.cityBuildingStrJson != before.cityBuildingStrJson;
    }

    void updateView() override {
        before = CityModel::getShownCity(arg.cityTemplateId);
        const auto refund = Profile_Confer::getCityRecoveryRetrurn(before.cityTemplateId, before.cityLevel, before.cityProsperity);
        Items items = refund.items;
        for (const Item& item : Items(Profile_Confer::getBuildRecovertyRetrun(before))) items.push_back(item);
        if (refund.silver > 0) items.push_back(Items::silver(static_cast<int64_t>(refund.silver))[0]);
        CityModel::showRecoveryConfirmItem(items, view->Panel_itemwithname);
        view->Text_High_Copy_Copy->update({price(), [this](bool isEnough) { view->Button_yes->setEnabled(isEnough); }});
    }

    void onButton_yesClick() override {
        pay(price(), {g_signal_undate_city_bag, view->Button_yes},
            [city = arg.cityTemplateId] { l_profile->confer->sendCityReborn(city); });
    }
};
LOGIC(ConferRecovery)
