/*
 * Shows the guild's city with its level, experience, picture, flag and the rights that levels
 * bring. Level and experience come from the guild's city info; name, colour, model, flag and
 * needed experience come from the city table under that level. The list of rights is given
 * showTitle, so its headings follow the same table.
 */
#include "AllianceCity.tables.h"
#include "AllianceInfoCity.ui.h"
#include "LevelRights.ui.h"
#include "base/effect/EffectManager.h"
#include "brimvale/enum/kQualityFontColor3b.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "profile/Profile_Alliance.h"
#include "profile/Profile_AllianceCity.h"

class AllianceInfoCityLogic : public AllianceInfoCityBase {
    static const GuildPanelInfo& city() { return l_profile->alliance->getGuildCityInfo(); }
    static ui::Color colorOf(int level) {
        return kQualityFontColor3b(static_cast<int>(allianceCity_GuildCityTemplateVO.getQuality(level)));
    }

    void updateView() override {
        const auto& cities = allianceCity_GuildCityTemplateVO;
        const int level = city().cityLevel;
        const double need = cities.getNeedMerit(level);
        view->Text_CityName->setString(cities.getNameKey(level));
        view->Text_CityName->setTextColor(colorOf(level));
        view->Text_lv->setString(level);
        view->Text_up->setString(GlobalFunc::getPart(city().curCityExp, need));
        GlobalFunc::setPart(view->LoadingBar_1, city().curCityExp, need);
        // Model 3 loads image/raid/raidcity/3.png; with 0 the picture stays as it is.
        if (const double model = cities.getCityModel(level); model > 0)  // the guild is known
            view->Image_cityModel->loadTexture(formatText("image/raid/raidcity/%d.png", {model}));
        showFlag(static_cast<int>(cities.getFlag(level)));
        view->Node_rights->update({Profile_AllianceCity::getGuildCityProw(), level, showTitle});
    }

    // Called after the picture is loaded, because the flag is centred by the picture's size: 200
    // by 100 puts it at 100, 50. The flag's number is also the name of its effect, and 0 means no
    // flag.
    void showFlag(int flag) {
        if (flag == 0) return;
        const ui::Size size = view->Image_cityModel->getContentSize();
        auto* flying = refill(view->Image_cityModel, EffectManager(std::to_string(flag)).play(1, 11).node.get());
        flying->setPosition(size.width / 2, size.height / 2);
    }

    // Static because it's passed on as a plain function; it colours by the level it is given, not
    // by the guild's own.
    static void showTitle(ui::Text* title, int level) {
        title->setString(l_lang->getText("LoginOldServerBtnLogic0", {allianceCity_GuildCityTemplateVO.getNameKey(level), level}));
        title->setTextColor(colorOf(level));
    }
};
LOGIC(AllianceInfoCity)
