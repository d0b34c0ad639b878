#include "AllianceCity.tables.h"
#include "AllianceInfoCity.ui.h"
#include "base/effect/EffectManager.h"
#include "brimvale/enum/kQualityFontColor3b.h"
#include "profile/Profile_Alliance.h"
#include "profile/Profile_AllianceCity.h"

class AllianceInfoCityLogic : public AllianceInfoCityBase {
    static const GuildPanelInfo& city() { return l_profile->alliance->getGuildCityInfo(); }
    static ui::Color colorOf(int level) { return kQualityFontColor3b(static_cast<int>(allianceCity_GuildCityTemplateVO.getQuality(level))); }

    void setView() override {
        view->PageView_1->onTurned([this] { showLevel(); });
    }

    void updateView() override {
        const auto& cities = allianceCity_GuildCityTemplateVO;
        const int level = city().cityLevel;
        const double need = cities.getNeedMerit(level);
        view->Text_CityName->setString(cities.getNameKey(level));
        view->Text_CityName->setTextColor(colorOf(level));
        view->Text_lv->setString(level);
        view->Text_up->setString(formatText("%d / %d", {city().curCityExp, need}));
        view->LoadingBar_1->setPercent(100 * city().curCityExp / static_cast<float>(need));
        if (const double model = cities.getCityModel(level); model > 0)  // the guild is known
            view->Image_cityModel->loadTexture(formatText("image/raid/raidcity/%d.png", {model}));
        showFlag(static_cast<int>(cities.getFlag(level)));
        showRights();
        view->PageView_1->scrollToPage(level - 1);
        showLevel();
    }

    void showFlag(int flag) {
        if (flag == 0) return;
        const ui::Size size = view->Image_cityModel->getContentSize();
        auto* flying = refill(view->Image_cityModel, EffectManager(std::to_string(flag)).play(1, 11).node.get());
        flying->setPosition(size.width / 2, size.height / 2);
    }

    // A page for each level.
    void showRights() {
        view->PageView_1->removeAllPages();
        for (const auto& rights : Profile_AllianceCity::getGuildCityProw()) {
            auto* page = view->PageView_1->addPage(new ui::ListView(view->PageView_1->getContentSize()));
            page->setItemsMargin(8);
            for (const std::string& right : rights) page->pushBackCustomItem(create(AllianceInfoCityTQCell{right}));
        }
    }

    void showLevel() {
        const int level = view->PageView_1->getCurPageIndex() + 1;
        view->Text_powerTitle_Copy->setString(
            l_lang->getText("LoginOldServerBtnLogic0", {allianceCity_GuildCityTemplateVO.getNameKey(level), level}));
        view->Text_powerTitle_Copy->setTextColor(colorOf(level));
    }

    void onButton_leftClick() override { view->PageView_1->scrollToPage(view->PageView_1->getCurPageIndex() - 1); }
    void onButton_rightClick() override { view->PageView_1->scrollToPage(view->PageView_1->getCurPageIndex() + 1); }
};
LOGIC(AllianceInfoCity)

class AllianceInfoCityTQCellLogic : public AllianceInfoCityTQCellBase {
    void updateView() override {
        view->Text_1->setString(arg.text);
        view->setContentSize(view->Text_1->getContentSize());
    }
};
LOGIC(AllianceInfoCityTQCell)
