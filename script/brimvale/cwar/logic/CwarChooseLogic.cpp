#include "CounsellorListNone.ui.h"
#include "CwarChoose.ui.h"
#include "brimvale/common/model/Country.h"
#include "profile/Profile_Cwar.h"

class CwarChooseLogic : public CwarChooseBase {
    void setView() override {
        on(g_signal_onDestroyChoose, [this] { close(); });
    }
    void updateView() override {
        const auto& offers = l_profile->cwar->getSelectCountriesInfo();
        view->Node_none->setVisible(offers.empty());
        for (int place = 0; place < std::ssize(view->Country_); ++place) {
            view->Country_[place]->setVisible(place < std::ssize(offers));
            if (place < std::ssize(offers)) view->Country_[place]->update({offers[place]});
        }
    }
    // Who chooses none has no war, and leaves its map, too.
    bool mayLeave() override {
        close();
        leaveModule("CwarMainView");
        return false;
    }
};
LOGIC(CwarChoose)

class CwarCountryLogic : public CwarCountryBase {
    void updateView() override {
        const auto& [country, isRecommended, isLocked, isDead, extra] = arg.country;
        view->Image_flag->loadTexture(formatText("image/ui/country/%d.png", {country}));
        view->Text_name->setString(countryName(country));
        view->Text_note->setString(isDead          ? l_lang->getText("CwarChooseLogic2")
                                   : isLocked      ? l_lang->getText("CwarChooseLogic1")
                                   : isRecommended ? l_lang->getText("CwarChooseLogic0")
                                                   : "");
        view->Button_join->setEnabled(!isDead && !isLocked);
    }
    void onButton_joinClick() override {
        send(CG_CHOOSE_COUNTRY{arg.country.country, arg.country.recommend});
        rest(view->Button_join, GC_CHOOSE_COUNTRY_SUCC);
    }
};
LOGIC(CwarCountry)
