#include "City.tables.h"
#include "ConferBagselect.ui.h"
#include "ConferUpgradeView.ui.h"
#include "Stars.ui.h"
#include "brimvale/Confer/model/CityModel.h"
#include "brimvale/enum/kQualityFontColor3b.h"
#include "brimvale/global/model/Payment.h"
#include "profile/Profile_Bag.h"
#include "profile/Profile_Confer.h"
#include "profile/Profile_Hero.h"

class ConferCityItemLogic : public ConferCityItemBase {
    bool isFounding() const { return static_cast<bool>(arg.found); }
    Items price() const { return city_EnfeoffsCityTemplateVO.getDecomposeBonus(arg.cityTemplateId); }

    void setView() override {
        on(g_signal_bagChanged, [this] { showButton(); });
    }

    void updateView() override {
        const int id = arg.cityTemplateId;
        const auto city = CityModel::getShownCity(id);
        view->Image_118->loadTexture(CityModel::getCityPicture(id));
        CityModel::showName(view->item_name, id);
        view->times->setString(l_lang->getText("AllianceCampSkillUpLogic0", {city.cityLevel}));
        view->Node_stars->update({static_cast<double>(city.cityProsperity)});
        showHero(city.heroUUID);
        showButton();
    }
    void showHero(int64_t heroUUID) {
        view->times_Copy_Copy->setVisible(heroUUID != 0);
        view->times_Copy_Copy->setString(l_lang->getText("ConferCityItemLogic2", {l_profile->hero->getHeroNameByUUID(heroUUID)}));
        view->times_Copy_Copy->setTextColor(kQualityFontColor3b(l_profile->hero->getQualityByUUID(heroUUID)));
    }

    void showButton() {
        if (!view->Button_3) return;
        const auto* city = l_profile->confer->getCityDataInBagById(arg.cityTemplateId);
        const bool isTaken = city && (isFounding() || city->heroUUID);
        const char* caption = isFounding() ? (isTaken ? "ConferBagListCellLogic2" : "ConferBagListCellLogic3")
                                           : (isTaken ? "ConferBagListCellLogic1" : "GeneralListCellLogic0");
        view->Button_3->setString(l_lang->getText(caption));
        view->Button_3->setEnabled(!isTaken && (!isFounding() || hasAll(price())));
    }

    void onBjClick() override {
        if (!isFounding()) open(ConferUpgradeView{arg.cityTemplateId});
    }
    void onButton_3Click() override {
        if (!isFounding()) {
            l_profile->confer->sendSelectCity(arg.cityTemplateId);
            return close("ConferBagselect");
        }
        arg.found();
        l_profile->confer->sendSynthesisCity(arg.cityTemplateId);
        rest(view->Button_3, GC_UPDATE_CITY_KNAPSACK_INFO);
    }
};
LOGIC(ConferCityItem)
