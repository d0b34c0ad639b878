#include "AllianceCampMain.ui.h"
#include "AllianceCity.tables.h"
#include "GlobalTalk.ui.h"
#include "Globalyesorno.ui.h"
#include "Stars.ui.h"
#include "base/Json.h"
#include "brimvale/enum/kQualityFontColor3b.h"
#include "profile/Profile_AllianceCity.h"
#include "profile/Profile_Role.h"

class AllianceCampMainPageLogic : public AllianceCampMainPageBase {
    void setView() override {
        for (auto* place : view->Node_) l_profile->allianceCity->addNodeGuildCamp(place);
    }
    void updateView() override {
        for (int slot = 0; slot < view->Node_.size(); ++slot) view->Node_[slot]->update({arg.page * view->Node_.size() + slot});
    }
};
LOGIC(AllianceCampMainPage)

class AllianceCampMainPageCellLogic : public AllianceCampMainPageCellBase {
    static Profile_AllianceCity& camps() { return *l_profile->allianceCity; }

    void setView() override {
        on({g_signal_FRESH_GUILD_CAMP, g_signal_GUILD_CITY_CAMP_POSITION_UPDATEYDSY}, [this] { updateView(); });
        on(g_signal_OPEN_CAMP_PANEL, [this] {
            const auto& camp = camps().getGuildCampInfo();
            if (camp.position == arg.position) view->Node_talk->update({camp.words});
        });
    }

    void updateView() override {
        const auto camp = camps().getGuildCamp(arg.position);
        view->Image_camp->setVisible(camp.has_value());
        view->Image_YZ->setVisible(camp.has_value());
        view->Image_wait->setVisible(!camp);
        view->Text_free->setVisible(!camp);
        if (camp) showCamp(*camp);
        view->Node_talk->update({camp ? camp->words : ""});
    }

    void showCamp(const Profile_AllianceCity::GuildCampInfo& camp) {
        const auto& levels = allianceCity_GuildCityCampLevelTemplateVO;
        const auto& models = allianceCity_GuildCityCampModelTemplateVO;
        const int level = static_cast<int>(levels.getLevel(camp.campTemplateId));
        const int quality = json2tableOrNull(camp.extraInfo)["quality"].toInt();
        const bool isOwn = arg.position == l_profile->role->getGuildCampPosition();
        view->Image_camp->loadTexture(formatText("image/ui/AllianceCity/%s.png", {models.getModel(level)}));
        view->Image_YZ->loadTexture(isOwn ? "image/ui/common/row_on.png" : "image/ui/common/plate.png");
        view->Text_playerName->setString(camp.charName);
        view->Text_playerName->setTextColor(kQualityFontColor3b(std::max(1, quality)));
        view->Text_campLv->setString(models.getNameKey(level));
        view->Node_stars->update({levels.getStar(camp.campTemplateId), 3});
    }

    void onPanel_buttonClick() override {
        if (!camps().isListKnown()) return alert("AllianceCampMainPageCellLogic0");
        camps().setClickPos(arg.position);
        if (camps().getGuildCamp(arg.position)) return camps().asgGuildCampInfor(arg.position);
        if (l_profile->role->getGuildCampPosition() >= 0) return alert("AllianceCampMainPageCellLogic1");
        open(Globalyesorno{.dis = l_lang->getText("AllianceCampMainPageCellLogic2"),
                           .callback = [position = arg.position] { camps().ownerGuildCamp(position); }});
    }
};
LOGIC(AllianceCampMainPageCell)
