#include "AllianceBattle.ui.h"
#include "AllianceBattleSelect.ui.h"
#include "AllianceBattleView.ui.h"
#include "base/util/TimeUtil.h"
#include "brimvale/allianceBattle/model/GuildWar.h"
#include "profile/Profile_AllianceBattle.h"

class AllianceBattleViewLogic : public AllianceBattleViewBase {
    void setView() override {
        on(GC_VIEW_GUILD_WAR_DETAIL, [this] { updateGateInfo(); });
    }
    void requestMsg() override { send(CG_GUILD_WAR_ASSIGN_PANEL{}); }
    void updateView() override {
        updateGateInfo();
        TimeUtil::countdown(view->Text_time, l_profile->allianceBattle->guildWarStatusInfo.nextStatusTime);
    }
    void updateGateInfo() {
        int type = 0;
        for (auto* place : {view->Panel_1, view->Panel_2, view->Panel_3, view->Panel_4}) {
            const auto gate = l_profile->allianceBattle->getGateInfoByType(++type);
            const std::string guards = GuildWar::getGuards(std::ssize(gate.defencers), type);
            place->update(
                {gate.name, l_lang->getText("AllianceBattleViewLogic0", {guards, Profile_AllianceBattle::getGuildWallMaxDefValue(type)})});
        }
    }
    void onPanel_1Click() override { open(AllianceBattleSelect{Profile_AllianceBattle::kLeft}); }
    void onPanel_2Click() override { open(AllianceBattleSelect{Profile_AllianceBattle::kRight}); }
    void onPanel_3Click() override { open(AllianceBattleSelect{Profile_AllianceBattle::kFore}); }
    void onPanel_4Click() override { open(AllianceBattleSelect{Profile_AllianceBattle::kInner}); }
    void onButton_HelpClick() override { Profile_AllianceBattle::showHelpInfo(); }
};
LOGIC(AllianceBattleView)
