#include <algorithm>

#include "AllianceCampLvUp.ui.h"
#include "AllianceCity.tables.h"
#include "LevelRights.ui.h"
#include "Stars.ui.h"
#include "brimvale/global/model/Beside.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "brimvale/global/model/Words.h"
#include "profile/Profile_AllianceCity.h"
#include "profile/Profile_Role.h"

static const auto& levels = allianceCity_GuildCityCampLevelTemplateVO;
static const auto& models = allianceCity_GuildCityCampModelTemplateVO;

class AllianceCampLvUpLogic : public AllianceCampLvUpBase {
    static Profile_AllianceCity& camps() { return *l_profile->allianceCity; }
    bool wantsSkills = false;

    void setView() override {
        on({g_signal_OPEN_CAMP_PANEL, g_signal_FRESH_GUILD_CAMP}, [this] { updateView(); });
        on(g_signal_OPEN_SKILL_TREE, [this] {  // it also comes after each skill that is learnt
            if (std::exchange(wantsSkills, false)) open("AllianceCampSkillMain");
        });
        dot(view->Button_skill, [] { return camps().isSkillWarn(); });
    }
    void requestMsg() override {
        camps().askGuildCampList();
        camps().askOwnCamp();
    }

    void updateView() override {
        standBesideSheet(*view->Panel_beside);
        const auto& camp = camps().getGuildCampInfo();
        if (!camp.self) return;  // of somebody else, and the player's own is on its way
        const int row = camps().getCampTempLateId(), need = static_cast<int>(levels.getNeedMerit(row));
        camps().setMerit(camp.currMerit);
        const std::string words = wordsOf(camp.words);
        camps().setCityTalk(words);
        view->TextField_1->setString(words == camp.words ? words : l_lang->getText("AllianceCampLvUpLogic1"));
        view->Node_campModel->update({row});
        view->Text_campProgress->setString(GlobalFunc::getPart(camp.currMerit, need));
        GlobalFunc::setPart(view->LoadingBar_1, camp.currMerit, need);
        showBonus(camp.currBonusLevelTemplateId, camp.bonsuStatus);
        showRights(static_cast<int>(levels.getLevel(row)));
    }

    // While the next level isn't reached, the one before it is shown: its points have been taken.
    void showBonus(int row, int status) {
        enum { notReached, waits };
        const auto& rows = levels.getKeyList();
        if (status == notReached) {
            const auto next = std::ranges::find(rows, row);
            row = next == rows.begin() || next == rows.end() ? 0 : static_cast<int>(*std::prev(next));
        }
        view->Node_bonus->setVisible(row != 0);
        view->Button_Get->setVisible(status != notReached);
        view->Button_Get->setEnabled(status == waits);
        view->Text_skillpoint->setString(l_lang->getText("AllianceCampLvUpLogic3", {levels.getSkillPointBonus(row)}));
        view->Text_campreward->setString(
            l_lang->getText("AllianceCampLvUpLogic2", {models.getNameKey(levels.getLevel(row)), levels.getStar(row)}));
    }

    void showRights(int level) {
        if (level == 0) return;  // the list of camps is on its way
        view->Node_rights->update({Profile_AllianceCity::getCityInfo(), level, [](ui::Text* title, int shown) {
                                       title->setString(l_lang->getText("AllianceCampLvUpLogic0", {shown, models.getNameKey(shown)}));
                                   }});
    }

    void onButton_skillClick() override {
        wantsSkills = true;
        camps().openSkillTree();
    }
    void onButton_LookClick() override { open("AllianceCampLook"); }
    void onImage_talkBgClick() override { open("AllianceCampSetTalk"); }
    void onButton_addClick() override {
        close("AllianceCampMain");
        close();
        open("AllianceMeritMain");
    }
    void onButton_GetClick() override {
        camps().receiveGuildCampLevelBonus();
        camps().askOwnCamp();
        rest(view->Button_Get, GC_OPEN_GUILD_CAMP_PANEL);
    }
};
LOGIC(AllianceCampLvUp)

class AllianceCampLevelUpCellLogic : public AllianceCampLevelUpCellBase {
    void updateView() override {
        const auto level = std::max(1., levels.getLevel(arg.row));
        view->Image_camp->loadTexture(formatText("image/ui/AllianceCity/%s.png", {models.getModel(level)}));
        view->Text_campLv->setString(models.getNameKey(level));
        view->Node_stars->update({levels.getStar(arg.row), 3});
    }
};
LOGIC(AllianceCampLevelUpCell)

class AllianceCampLevelUpLogic : public AllianceCampLevelUpBase {
    void updateView() override {
        const int now = l_profile->allianceCity->getCampTempLateId();
        const auto& rows = levels.getKeyList();
        const auto row = std::ranges::find(rows, now);
        view->Node_before->update({row == rows.begin() || row == rows.end() ? now : static_cast<int>(*std::prev(row))});
        view->Node_now->update({now});
    }
    void onBtn_OkClick() override { close(); }
};
LOGIC(AllianceCampLevelUp)
