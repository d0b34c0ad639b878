#include "AllianceCampSetTalk.ui.h"
#include "Price.ui.h"
#include "brimvale/global/model/Payment.h"
#include "brimvale/global/model/Words.h"
#include "profile/Profile_AllianceCity.h"
#include "profile/Profile_GuildGranary.h"

class AllianceCampSetTalkLogic : public AllianceCampSetTalkBase {
    std::string shown;

    bool isBattleCry() const { return ownName == AllianceGranarySetTalk::module; }
    Items price() const { return Items::gold(isBattleCry() ? 10 : 20); }

    void updateView() override {
        const auto known = wordsOf(isBattleCry() ? l_profile->guildGranary->getFoodWarTag() : l_profile->allianceCity->getCityTalk());
        if (std::exchange(shown, known) != known) view->TextField_setTalk->setString(known);  // else it stays as the player has written it
        view->Node_price->update({price()});
    }

    void onButton_YesClick() override {
        const std::string words = view->TextField_setTalk->getString();
        const auto tell = [&] { isBattleCry() ? l_profile->guildGranary->setFoodWarTag(words) : tellCamp(words); };
        if (payNow(price(), tell)) close();
    }
    static void tellCamp(const std::string& words) {
        l_profile->allianceCity->setCityTalk(words);
        l_profile->allianceCity->changeGuildCampWord(words);
        l_profile->allianceCity->askOwnCamp();
    }
};
LOGIC(AllianceCampSetTalk)
