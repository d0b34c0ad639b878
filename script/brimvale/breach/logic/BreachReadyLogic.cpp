#include "Breach.tables.h"
#include "BreachReady.ui.h"
#include "GlobalHelp.ui.h"
#include "Person.ui.h"
#include "profile/Profile_Breach.h"
#include "profile/Profile_Role.h"

class BreachReadyLogic : public BreachReadyBase {
    Profile_Breach& breach = *l_profile->breach;
    bool isInTeam = true;

    void setView() override {
        on(g_signal_CREATE_BREACH_TEAM, [this] { breach.getTeamInfor().empty() ? beRemoved() : updateView(); });
        on({g_signal_GET_CROSS_TEAM_INFO, g_signal_RESET_TEAM_BONUSE_ADD, g_signal_RESET_EMENY_FIELD, g_signal_BREACH_BONUS_COUNT_CHANGE},
           [this] { updateView(); });
        on(g_signal_RESET_EMENY_FIELD, [this] { rest(view->Button_refresh); });
        on(GC_REMOVE_TEAMER, [this](auto& removed) {
            if (removed.teamType == CrossTeam::breach) beRemoved();
        });
    }
    void updateView() override {
        const bool isLeader = breach.isSelfLeader();
        view->Title->setString(breach_BreachRaidTemplateVO.getNameKey(breach.getStageId()));
        view->Text_bonus->setString(formatText("%d%%", {breach.getBonusAddPre()}));
        for (int i = 0; i < view->Member_.size(); ++i) view->Member_[i]->update({i + 1});
        showEnemies();
        view->Text_left->setString(l_profile->role->getBreachBonuseCount());
        view->Button_refresh->setVisible(isLeader);
        view->Node_open->setVisible(isLeader);
        view->CheckBox_open->setSelected(breach.getIsOpen());
        view->Button_invite->setVisible(isLeader && !breach.isTeamFull());
        view->Button_ready->setString(l_lang->getText(isLeader               ? "BreachReadyLogic1"
                                                      : breach.isSelfReady() ? "AllianceListCellLogic2"
                                                                             : "BreachReadyLogic0"));
    }
    void showEnemies() {
        const auto& enemies = breach.getNpcTemplateIds();
        const auto& rows = breach_BreachNpcTemplateVO;
        for (int i = 0; i < view->Enemy_.size(); ++i) {
            view->Enemy_[i]->setVisible(i < std::ssize(enemies));
            if (i >= std::ssize(enemies)) continue;
            view->Enemy_[i]->update({.icon = static_cast<int>(rows.getModleId(enemies[i])),
                                     .quality = static_cast<int>(rows.getQuality(enemies[i])),
                                     .name = rows.getNameKey(enemies[i]),
                                     .power = static_cast<int64_t>(rows.getFirstAtk(enemies[i]))});
        }
    }

    void onButton_refreshClick() override { breach.refreshNpc(); }
    void onCheckBox_openClick() override { breach.operateTeamOpen(view->CheckBox_open->isSelected()); }
    void onButton_inviteClick() override { breach.findNpcToTeam(); }
    void onButton_readyClick() override {
        if (breach.isSelfLeader() && !breach.isAllReady()) return alert("BreachReadyLogic2");
        breach.startReady();
        if (breach.isSelfLeader()) rest(view->Button_ready, GC_BREACH_BATTLE_RESULT);
    }
    void onButton_helpClick() override { open(GlobalHelp{Profile_Breach::getHelpText()}); }

    void beRemoved() {
        isInTeam = false;
        alert("BreachReadyLogic3");
        close();
    }
    void destoryModule() override {  // however the player goes out
        if (isInTeam) breach.leftCrossTeam();
    }
};
LOGIC(BreachReady)

class BreachMemberLogic : public BreachMemberBase {
    Profile_Breach& breach = *l_profile->breach;

    // His place in the team, which may have a gap before him
    const CrossTeamer* memberAt(int place) const {
        for (const auto& teamer : breach.getTeamInfor())
            if (teamer.position == place - 1) return &teamer;
        return nullptr;
    }
    void updateView() override {
        const CrossTeamer* member = memberAt(arg.place);
        view->Image_free->setVisible(!member);
        view->Card_member->setVisible(member);
        view->Image_ready->setVisible(member && member->ready && !member->captain);
        view->Button_remove->setVisible(member && breach.isSelfLeader() && !member->captain);
        view->Button_next->setVisible(member && breach.isSelfLeader() && memberAt(arg.place + 1));
        if (!member) return;
        view->Card_member->update({.icon = member->icon,
                                   .quality = member->quality,
                                   .name = member->name,
                                   .power = member->firstAtk,
                                   .note = member->captain ? l_lang->getText("BreachMemberLogic0") : ""});
    }
    void onButton_removeClick() override { breach.removePlayer(arg.place - 1); }
    void onButton_nextClick() override { breach.swapTeamPosition(arg.place, arg.place + 1); }
};
LOGIC(BreachMember)
