#include "CwarCity.ui.h"
#include "CwarMainView.ui.h"
#include "CwarNews.ui.h"
#include "CwarQuestMain.ui.h"
#include "MapPlace.ui.h"
#include "War.tables.h"
#include "base/util/Records.h"
#include "base/util/StringUtil.h"
#include "base/util/TimeUtil.h"
#include "brimvale/common/model/Country.h"
#include "brimvale/cwar/model/CWarFunc.h"
#include "mvc/framework/TouchBinding.h"
#include "profile/Profile_Cwar.h"

static const char* signOf(int cityType) {
    constexpr const char* signs[] = {"tent", "house", "fort", "castle"};
    return signs[std::clamp(cityType, 1, 4) - 1];
}

class CwarMainViewLogic : public CwarMainViewBase {
    Profile_Cwar& war = *l_profile->cwar;

    void setView() override {
        on({g_signal_updateWorldPoint, g_signal_updateCharacter}, [this] { updateView(); });
        on({g_signal_updateGaiKuangCountryView, g_signal_refreshKingOrders}, [this] { showCities(); });
        on(g_signal_updateEndTime, [this] { showEnd(); });
        dot(view->Button_quest, [this] { return war.isWorldQuestOpen() && war.getMissionType() && war.canGetReward(); });
        placeCities();
    }
    void placeCities() {
        for (int city = 1; city <= std::ssize(view->City_); ++city) {
            const auto place = StringUtil::split(war_CityTemplateVO.getCityPoint(city), ',');
            if (place.size() == 2) view->City_[city - 1]->setPosition(std::stof(place[0]), std::stof(place[1]));
            bindEventCallBack(view->City_[city - 1], [this, city] {
                if (war.getCharacterWorldInfo()) open(CwarCity{city});
            });
        }
    }
    void requestMsg() override {
        if (!war.isInCwar()) send(CG_ENTER_WORLD{});
        war.requireWorldQuestDetail({});
    }
    void destoryModule() override {
        if (war.isInCwar()) war.sendQuit();
    }

    void updateView() override {
        showCities();
        showEnd();
        const auto* own = war.getCharacterWorldInfo();
        view->Text_country->setString(own ? countryName(own->country) : "");
        view->Text_points->setString(own ? own->actionPoints : 0);
        view->Text_health->setString(own ? own->curHp : 0);
        view->Button_revive->setEnabled(own && own->curHp <= 0);
    }
    void showCities() {
        for (int city = 1; city <= std::ssize(view->City_); ++city) {
            const auto* state = war.getCityStatusById(city);
            const int country = state ? state->country : 0;
            const bool isHere = city == war.getCharacterNowCity();
            view->City_[city - 1]->update({war_CityTemplateVO.getCityNameKey(city), signOf(static_cast<int>(war_CityTemplateVO.getCityType(city))),
                                           isHere                       ? l_lang->getText("CwarMainViewLogic0")
                                           : war.cityHasBeenTarget(city) ? l_lang->getText("CwarMainViewLogic1")
                                           : country                     ? countryName(country)
                                                                         : l_lang->getText("CwarMainViewLogic2"),
                                           isHere || CWarFunc::isBeside(war.getCharacterNowCity(), city)});
        }
    }
    void showEnd() {
        if (const auto& end = war.getCwarEndData()) TimeUtil::countdown(view->Text_end, end->finishTime, {}, TimeUtil::formatTimeInterval3);
    }

    void onButton_pointsClick() override { war.addActPoint(); }
    void onButton_reviveClick() override { war.revive({}); }
    void onButton_questClick() override { open(CwarQuestMain{}); }
    void onButton_kingClick() override { send(CG_WORLD_KING_BONUS{}); }
    void onButton_newsClick() override { open(CwarNews{}); }
    void onButton_helpClick() override {
        help({"CwarMainViewLogic3", "CwarMainViewLogic4", "CwarMainViewLogic5", "CwarMainViewLogic6", "CwarMainViewLogic7"});
    }
};
LOGIC(CwarMainView)
