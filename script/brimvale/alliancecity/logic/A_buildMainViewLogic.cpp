#include "A_buildMainView.ui.h"
#include "GlobalHelp.ui.h"
#include "brimvale/alliancecity/model/CampHouse.h"
#include "engine/scene/Action.h"
#include "profile/Profile_AllianceCity.h"
#include "profile/Profile_AllianceCityExt.h"
#include "profile/Profile_Common.h"

enum { mainHall = 1, woodYard, stoneYard, mint, heroStation, beastStation, advisorStation, banquetHall };

class A_buildMainViewLogic : public A_buildMainViewBase {
    struct Site {
        ui::Vec2 foot;
        float scale;
    };
    static constexpr Site sites[] = {{{480, 292}, 0.98f}, {{100, 198}, 0.72f}, {{212, 58}, 0.72f},
                                     {{232, 300}, 0.64f}, {{344, 188}, 0.72f}, {{850, 172}, 0.7f},
                                     {{728, 300}, 0.62f}, {{636, 178}, 0.74f}, {{490, 58}, 0.74f}};

    void setView() override {
        on(g_signal_Update_Building_Value, [this] { showProsperity(); });
        on({GC_OPEN_NEW_FUNC_LIST, g_signale_GCSysFuncChange}, [this] { showHouses(); });
        dot(view->Button_yaoqing, [] { return city().mailRedDot(); });
        for (int yard = 0; yard < view->Button_get.size(); ++yard) showOutput(woodYard + yard, view->Button_get[yard]);
    }
    void requestMsg() override {
        city().requestredallmsg();
        city().openCampBuildingPanel();
    }
    void updateView() override {
        showHouses();
        showProsperity();
    }
    void showProsperity() { view->Text_fn->setString(city().getBuildNumberValue().prosperity); }

    void showHouses() {
        for (int place = 0; place < view->Node_.size(); ++place) {
            const int building = place + 1;
            const Site& site = sites[place];
            TownSite house = campHouse(building, site.scale);
            house.enter = [building] { enter(building); };
            house.hasNews = [building] { return hasNews(building); };
            view->Node_[place]->update(house);
            view->Node_[place]->setAnchorPoint({0.5f, 1});
            view->Node_[place]->setPosition(site.foot.x, site.foot.y - house.down);
        }
    }

    // It bobs over its yard, and a tap takes what lies there.
    void showOutput(int yard, ui::Button* button) {
        const Site& site = sites[yard - 1];
        button->loadTextures(formatText("image/ui/button/%s.png", {yard == woodYard ? "wood" : yard == stoneYard ? "brick" : "coin"}));
        button->setPosition(site.foot.x + 50, site.foot.y + 88 * site.scale);
        button->run(ui::forever(ui::sequence(ui::moveBy(0.8f, {0, 12}), ui::moveBy(0.8f, {0, -12}))));
        showWhile(button, [yard] { return city().getMsgBuildingPanelByBuildId(yard).produce; });
    }

    static void enter(int building) {
        Profile_AllianceCityExt::isUsable(building) ? open(campHouseModule(building)) : alert("GeneralMainViewLogic3");
    }

    static bool hasNews(int building) {
        if (city().canBuildAddLevel(building)) return true;
        switch (building) {
            case mainHall: return l_profile->allianceCity->isSkillWarn() || l_profile->allianceCity->isCampSkillNumWarn();
            case woodYard:
            case stoneYard:
            case mint: return city().getMsgBuildingPanelByBuildId(building).produce;
            case heroStation:
            case beastStation:
            case advisorStation: return city().checkIsHasEmptyPos(building);
            case banquetHall: return Banquets::openedAndjoinedDinnerCount() || city().canOpenDinner() || city().mailRedDot();
            default: return false;
        }
    }

    void onButton_get1Click() override { city().receiveBuildingProduct(woodYard); }
    void onButton_get2Click() override { city().receiveBuildingProduct(stoneYard); }
    void onButton_get3Click() override { city().receiveBuildingProduct(mint); }
    void onButton_helpClick() override { open(GlobalHelp{l_lang->getTexts("A_buildBanquetLogic", 1, 7)}); }
    void onButton_MyCampClick() override { open("AllianceCampLvUp"); }
    void onButton_yaoqingClick() override { open("A_buildMailList"); }
    void onButton_yanhuiClick() override {
        if (!Profile_AllianceCityExt::isUsable(banquetHall)) return alert("GeneralMainViewLogic3");
        open("A_buildInfo");
    }
    void onButton_rankClick() override { open("A_buildRank"); }
};
LOGIC(A_buildMainView)

class CampGoodsLogic : public CampGoodsBase {
    void setView() override {
        on(g_signal_Update_Building_Value, [this] { updateView(); });
    }
    void updateView() override {
        const auto& goods = l_profile->alliancecityext->getBuildNumberValue();
        view->Text_wood->setString(goods.woodCount);
        view->Text_stone->setString(goods.stoneCount);
    }
};
LOGIC(CampGoods)
