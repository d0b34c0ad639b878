#include "CwarQuestMain.ui.h"
#include "Globalyesorno.ui.h"
#include "Price.ui.h"
#include "War.tables.h"
#include "Warquest.tables.h"
#include "base/util/TimeUtil.h"
#include "brimvale/common/model/Country.h"
#include "brimvale/global/model/Payment.h"
#include "profile/Profile_Cwar.h"

class CwarQuestMainLogic : public CwarQuestMainBase {
    static constexpr int countries = 3;
    Profile_Cwar& war = *l_profile->cwar;

    void setView() override {
        on({g_signal_questDetail, g_signal_questState}, [this] { updateView(); });
    }
    void requestMsg() override { war.requireWorldQuestDetail({}); }

    void updateView() override {
        const int known = war.getMissionType();
        const int type = war.isWorldQuestOpen() && known <= Profile_Cwar::mine ? known : 0;
        view->Text_name->setString(type ? warquest_WorldQuestTemplateVO.getName(rowOf(type)) : "");
        view->Text_what->setString(l_lang->getText("CwarQuestMainLogic" + std::to_string(type), {cityName(Profile_Cwar::getMineCityId())}));
        view->Button_get->setEnabled(type && war.canGetReward());
        view->Row_boats->setVisible(type == Profile_Cwar::arrows && war.isWorldQuestNotFinish());
        for (int boat = 1; boat <= std::ssize(view->Boat_); ++boat) view->Boat_[boat - 1]->update({boat, war.getArrowCD()});
        const int end = type ? war.getRound().finishTime : 0;
        view->Text_end->getParent()->setVisible(end > 0);
        if (end) TimeUtil::countdown(view->Text_end, end, [this] { requestMsg(); });
        showProgress(type);
    }
    static int rowOf(int type) {
        constexpr int rows[] = {0, 4, 1, 2, 3};
        return rows[type];
    }
    static std::string cityName(int city) { return war_CityTemplateVO.getCityNameKey(city); }

    void showProgress(int type) {
        for (int place = 1; place <= countries; ++place) {
            const auto [whose, done] = progressAt(type, place);
            view->Row_done[place - 1]->setVisible(!done.empty());
            view->Text_whose[place - 1]->setString(whose);
            view->Text_done[place - 1]->setString(done);
        }
    }
    std::pair<std::string, std::string> progressAt(int type, int place) const {
        const auto of = [](int done, int goal) { return l_lang->getText("CwarQuestMainLogic5", {done, goal}); };
        switch (type) {
            case Profile_Cwar::cities: return {countryName(place), std::to_string(war.getMission1CityCount()[place - 1])};
            case Profile_Cwar::mine: return {countryName(place), std::to_string(war.getMineNowAndTarget(place).first)};
            case Profile_Cwar::barbarians: {
                const auto city = war.getBarbarianCityInfo(place);
                return {cityName(city.cityId), of(city.curHp, city.maxHp)};
            }
            case Profile_Cwar::arrows: {
                const auto [now, goal] = war.getArrowNowAndTarget();
                return place == 1 ? std::pair{countryName(war.getCountry()), of(now, goal)} : std::pair<std::string, std::string>{};
            }
            default: return {};
        }
    }

    void onButton_getClick() override {
        if (const auto reward = war.getFirstCanGetReward()) war.requestBonus(reward->rewardRound);
        rest(view->Button_get, g_signal_questDetail);
    }
};
LOGIC(CwarQuestMain)

class CwarBoatLogic : public CwarBoatBase {
    Items costs() const { return warquest_BoatArrowOperTemplateVO.getCosts(arg.boat); }
    void updateView() override {
        view->Node_cost->update({costs()});
        everySecond(view->Node_cost, [this] {
            const auto wait = arg.readyAt - TimeUtil::getNowTimeStamp();
            view->Button_go->setString(wait > 0 ? TimeUtil::formatTimeInterval4(wait)
                                                : l_lang->getText("CwarBoatLogic" + std::to_string(arg.boat)));
        });
    }
    void onButton_goClick() override {
        const auto rowOut = [boat = arg.boat] { l_profile->cwar->requestBorrowArrow(boat); };
        const auto callBack = [boat = arg.boat] { l_profile->cwar->requestRefreshArrow(boat); };
        if (arg.readyAt <= TimeUtil::getNowTimeStamp()) return pay(costs(), rowOut);
        open(Globalyesorno{.dis = l_lang->getText("CwarBoatLogic0"), .callback = [costs = costs(), callBack] { pay(costs, callBack); }});
    }
};
LOGIC(CwarBoat)
