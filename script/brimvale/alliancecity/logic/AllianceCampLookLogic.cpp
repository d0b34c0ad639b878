#include "AllianceCampLvUp.ui.h"
#include "AllianceCity.tables.h"
#include "Stars.ui.h"
#include "brimvale/global/model/Beside.h"
#include "profile/Profile_AllianceCity.h"

class AllianceCampLookLogic : public AllianceCampLookBase {
    int level = 1;

    static int highestLevel() { return static_cast<int>(std::ssize(allianceCity_GuildCityCampModelTemplateVO.getKeyList())); }

    void updateView() override {
        standBesideSheet(*view->Panel_beside);
        const int firstRow = level * 10;
        view->Btn_Left->setVisible(level > 1);
        view->Btn_Right->setVisible(level < highestLevel());
        view->Node_camp->update({firstRow});
        for (int stars = 0; stars < view->Node_stars.size(); ++stars) {
            const auto points = allianceCity_GuildCityCampLevelTemplateVO.getSkillPointBonus(firstRow + stars);
            view->Node_stars[stars]->update({static_cast<double>(stars), 3});
            view->Text_camprewardNum[stars]->setString(l_lang->getText("AllianceCampLookLogic0", {points}));
        }
        std::string rights;
        if (const auto all = Profile_AllianceCity::getCityInfo(); level <= std::ssize(all))
            for (const std::string& right : all[level - 1]) rights += right + "\n";
        view->Text_rights->setString(rights);
    }
    void turn(int step) {
        level = std::clamp(level + step, 1, highestLevel());
        updateView();
    }

    void onBtn_LeftClick() override { turn(-1); }
    void onBtn_RightClick() override { turn(1); }
};
LOGIC(AllianceCampLook)
