#include "CityMap.ui.h"
#include "CwarCity.ui.h"
#include "CwarMainView.ui.h"
#include "CwarNews.ui.h"
#include "CwarQuestMain.ui.h"
#include "DayQuests.ui.h"
#include "TownStreet.ui.h"
#include "War.tables.h"
#include "base/TagEnum.h"
#include "base/util/TimeUtil.h"
#include "brimvale/common/model/Country.h"
#include "brimvale/cwar/model/CWarFunc.h"
#include "brimvale/homemain/model/House.h"
#include "mvc/instance/ModuleConfig.h"
#include "mvc/instance/command/Command.h"
#include "profile/Profile_Cwar.h"
#include "profile/Profile_DailyTask.h"

static const char* signOf(int cityType) {
    constexpr const char* signs[] = {"tent", "house", "fort", "castle"};
    return signs[std::clamp(cityType, 1, 4) - 1];
}

class CwarMainViewLogic : public CwarMainViewBase {
    Profile_Cwar& war = *l_profile->cwar;
    bool isFromStreet = false;

    void setView() override {
        isFromStreet = l_command->isOpen({TownStreet::module});
        closeScreens();
        on({g_signal_updateWorldPoint, g_signal_updateCharacter}, [this] { updateView(); });
        on({GC_START_MOVE, g_signal_updateGaiKuangCountryView, g_signal_refreshKingOrders}, [this] { showCities(); });
        on(g_signal_updateEndTime, [this] { showEnd(); });
        dot(view->Button_today, [] { return l_profile->dailyTask->isCWarShowWar(); });
        dot(view->Button_quest, [this] { return war.isWorldQuestOpen() && war.getMissionType() && war.canGetReward(); });
    }
    // The map lies as deep as the home screen, so the street or the quests that have led here would cover it.
    static void closeScreens() {
        for (const std::string& name : l_command->getAllModule())
            if (findModule(name)->layerTag == TagEnum::uiTag) l_command->destoryModule(name);
    }
    // Back to the street that has led here
    bool mayLeave() override {
        const bool hasStreet = isFromStreet;
        close();
        if (hasStreet) open(TownStreet{static_cast<int>(HousePlace::fights)});
        return false;
    }
    void requestMsg() override {
        if (!war.isInCwar()) send(CG_ENTER_WORLD{});
        war.requireWorldQuestDetail({});
    }
    void destoryModule() override { war.sendQuit(); }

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
        std::vector<MapPlace> places;
        std::vector<std::string> points;
        for (const int64_t city : war_CityTemplateVO.getKeyList()) {
            places.push_back(describe(static_cast<int>(city)));
            points.push_back(war_CityTemplateVO.getCityPoint(city));
        }
        view->Node_map->update({places, points,
                                [this](int city) {
                                    if (war.getCharacterWorldInfo()) open(CwarCity{city});
                                },
                                roadsOf(war_CityPathTemplateVO)});
    }
    MapPlace describe(int city) const {
        const auto& cities = war_CityTemplateVO;
        const auto* state = war.getCityStatusById(city);
        return {.name = cities.getCityNameKey(city),
                .sign = signOf(static_cast<int>(cities.getCityType(city))),
                .note = isNear(city) ? noteOf(city) : l_lang->getText("CwarMainViewLogic9", {noteOf(city)}),
                .isLit = isNear(city),
                .banner = state ? state->country : 0};
    }
    bool isNear(int city) const { return city == war.getCharacterNowCity() || CWarFunc::isBeside(war.getCharacterNowCity(), city); }
    std::string noteOf(int city) const {
        if (city == war.getCharacterNowCity()) return l_lang->getText("CwarMainViewLogic0");
        if (war.cityHasBeenTarget(city)) return l_lang->getText("CwarMainViewLogic1");
        const auto* state = war.getCityStatusById(city);
        return state && state->country ? countryName(state->country) : l_lang->getText("CwarMainViewLogic2");
    }
    void showEnd() {
        const auto& end = war.getCwarEndData();
        view->Text_end->getParent()->setVisible(end && !war.isCwarFinished());
        if (end) TimeUtil::countdown(view->Text_end, end->finishTime, [this] { showEnd(); });
    }

    void onButton_pointsClick() override {
        CWarFunc::spendGold([] { l_profile->cwar->addActPoint(); });
    }
    void onButton_reviveClick() override {
        CWarFunc::spendGold([] { l_profile->cwar->revive({CWarFunc::gold}); });
    }
    void onButton_todayClick() override { open(DayQuests{Profile_DailyTask::cwar_daily}); }
    void onButton_questClick() override { open(CwarQuestMain{}); }
    void onButton_kingClick() override { send(CG_WORLD_KING_BONUS{}); }
    void onButton_newsClick() override { open(CwarNews{}); }
    void onButton_helpClick() override {
        help({"CwarMainViewLogic3", "CwarMainViewLogic4", "CwarMainViewLogic5", "CwarMainViewLogic6", "CwarMainViewLogic7"});
    }
};
LOGIC(CwarMainView)
