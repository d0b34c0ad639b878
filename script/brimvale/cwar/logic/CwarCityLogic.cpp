#include "CwarCity.ui.h"
#include "War.tables.h"
#include "base/util/Records.h"
#include "brimvale/common/model/Country.h"
#include "brimvale/cwar/model/CWarFunc.h"
#include "profile/Profile_Battle.h"
#include "profile/Profile_Cwar.h"

class CwarCityLogic : public CwarCityBase {
    Profile_Cwar& war = *l_profile->cwar;

    bool isHere() const { return arg.city == war.getCharacterNowCity(); }
    bool isOwn() const {
        const auto* city = war.getCityStatusById(arg.city);
        return city && city->country == war.getCountry();
    }
    bool isReached() const { return isHere() || CWarFunc::isBeside(war.getCharacterNowCity(), arg.city); }

    void setView() override {
        on({g_signal_updateCharacter, g_signal_refreshKingOrders, g_signal_onFinishCityDetectFight}, [this] { updateView(); });
        on(g_signal_onCityDetailInfo, [this](auto& detail) { showDetail(detail); });
        on(g_signal_onCityInfoViewMayNeedUpdate, [this](auto& city) {
            if (city.cityId == arg.city) updateView();
        });
    }
    void updateView() override {
        view->Text_name->setString(war_CityTemplateVO.getCityNameKey(arg.city));
        view->Text_note->setString(isReached() ? l_lang->getText("CwarCityLogic2", {percentKnown()}) : l_lang->getText("CwarCityLogic1"));
        view->Row_foreign->setVisible(isReached());
        view->Button_march->setEnabled(!isHere());
        view->Button_attack->setVisible(!isOwn());
        view->Row_own->setVisible(isOwn() && isReached());
        view->Button_order->setVisible(war.isKing() && !isOwn());
        view->Button_order->setEnabled(!war.sendMaxOrder() && !war.cityHasBeenTarget(arg.city));
        for (auto* answer : {view->Button_obey, view->Button_refuse}) answer->setVisible(!war.isKing() && war.cityHasBeenTarget(arg.city));
        askForDetail(arg.city);
    }
    int percentKnown() const {
        const auto* known = war.getCityDetectInfo(arg.city);
        return known && known->maxProgress > 0 ? 100 * known->progress / known->maxProgress : 0;
    }
    // The server tells unasked only who holds a city, not how strong it is. Of several answers the last counts.
    static void askForDetail(int city) { l_profile->cwar->requireCityDetail({city}, {}); }
    void showDetail(const GCWorldCityDetailMessage& detail) {
        const auto& city = detail.city;
        if (city.cityId != arg.city) return;
        view->Text_country->setString(city.country ? countryName(city.country) : l_lang->getText("CwarMainViewLogic2"));
        view->Text_guards->setString(city.defencerCounts);
        view->Text_players->setString(detail.playerCount);
        view->Text_defence->setString(l_lang->getText("CwarCityLogic0", {city.defPoints, city.maxDefPoints}));
        view->Bar_defence->setPercent(city.maxDefPoints ? 100.f * static_cast<float>(city.defPoints) / static_cast<float>(city.maxDefPoints)
                                                        : 0);
    }

    void onButton_marchClick() override {
        war.sendStartMove({arg.city}, {view, [this](const MoveAnswer& answer) { answer.canMove ? close() : alert("CwarCityLogic4"); }});
    }
    void onButton_scoutClick() override {
        if (l_profile->battle->expect()) war.detect({arg.city});
    }
    void onButton_attackClick() override {
        if (l_profile->battle->expect()) war.attack({arg.city});
    }
    void onButton_silverClick() override {
        war.addDef({arg.city, CWarFunc::silver});
        askForDetail(arg.city);
    }
    void onButton_goldClick() override {
        CWarFunc::spendGold([city = arg.city] {
            l_profile->cwar->addDef({city, CWarFunc::gold});
            askForDetail(city);
        });
    }
    void onButton_wallsClick() override {
        war.upgradeDef({arg.city});
        askForDetail(arg.city);
    }
    void onButton_phantomClick() override {
        CWarFunc::spendGold([city = arg.city] {
            l_profile->cwar->buyShadow({city});
            askForDetail(city);
        });
    }

    void onButton_orderClick() override {
        war.requestSendKingOrder(arg.city);
        alert("CwarCityLogic3");
    }
    void onButton_obeyClick() override { answerKing(&Profile_Cwar::requestAcceptOrder); }
    void onButton_refuseClick() override { answerKing(&Profile_Cwar::requestRefuseOrder); }
    void answerKing(void (Profile_Cwar::*answer)(int order)) {
        const auto orders = war.getKingOrders();
        if (const auto* order = findBy(orders, &CwarState::Order::targetCity, arg.city)) (war.*answer)(order->orderId);
    }
};
LOGIC(CwarCity)
