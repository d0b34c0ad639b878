#include "AllianceCampLvUp.ui.h"
#include "Price.ui.h"
#include "brimvale/global/model/Payment.h"
#include "profile/Profile_AllianceCity.h"

class AllianceCampSetTalkLogic : public AllianceCampSetTalkBase {
    static Items price() { return Items::gold(20); }

    void updateView() override {
        view->TextField_setTalk->setString(l_profile->allianceCity->getCityTalk());
        view->Node_price->update({price()});
    }

    void onButton_YesClick() override {
        if (!canPay(price())) return;
        const std::string words = view->TextField_setTalk->getString();
        l_profile->allianceCity->setCityTalk(words);
        l_profile->allianceCity->changeGuildCampWord(words);
        l_profile->allianceCity->askOwnCamp();
        close();
    }
    void onButton_NoClick() override { close(); }
};
LOGIC(AllianceCampSetTalk)
