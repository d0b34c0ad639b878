#include "ASG_SelectCountry.ui.h"
#include "Globalyesorno.ui.h"
#include "brimvale/common/model/Country.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "profile/Profile_ASG.h"

class ASG_SelectCountryLogic : public ASG_SelectCountryBase {
    int country = 0;  // the marked one

    void setView() override {
        on(g_signal_onChosenCountry, [this] { close(); });
        for (int i = 0; i < 4; ++i) view->Text_name[i]->setString(countryName(i + 1));
    }

    void mark(int chosen) {
        country = chosen;
        for (int i = 0; i < 4; ++i) GlobalFunc::markRow(view->CardFrame[i], i + 1 == country);
    }
    void onCardFrame1Click() override { mark(1); }
    void onCardFrame2Click() override { mark(2); }
    void onCardFrame3Click() override { mark(3); }
    void onCardFrame4Click() override { mark(4); }

    void onButton_1Click() override {
        if (!country) return alert("ASG_SelectCountryLogic0");
        open(Globalyesorno{.dis = l_lang->getText("ASG_SelectCountryLogic1", {countryName(country)}),
                           .callback = [chosen = country] { l_profile->asg->requestChooseCountry(chosen); }});
    }
};
LOGIC(ASG_SelectCountry)
