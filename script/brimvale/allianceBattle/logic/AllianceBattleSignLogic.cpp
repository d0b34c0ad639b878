#include "AllianceBattleSign.ui.h"
#include "Globalyesorno.ui.h"
#include "Person.ui.h"
#include "base/util/TimeUtil.h"
#include "brimvale/allianceBattle/model/GuildWar.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "profile/Profile_Alliance.h"
#include "profile/Profile_AllianceBattle.h"
#include "profile/Profile_Role.h"

class AllianceBattleSignLogic : public AllianceBattleSignBase {
    Profile_AllianceBattle& war = *l_profile->allianceBattle;

    void setView() override {
        on(GC_GUILD_WAR_ACT_STATUS, [this] {
            showState();
            emit(g_signal_FuncWarnRefresh, kHomeFuncWarnType::kAlliance);
        });
    }
    void updateView() override {
        view->Node_leader->update({l_profile->role->getIcon(), l_profile->alliance->getGuildInfo().name});
        TimeUtil::countdown(view->Text_time, war.guildWarStatusInfo.nextStatusTime);
        showState();
    }
    void showState() {
        const bool isSigned = war.guildWarStatusInfo.guildStatus == Profile_AllianceBattle::kApplyed;
        l_lang->setString(view->Button_sign, isSigned ? "AllianceBattleSignLogic0" : "AllianceBattleSignLogic1");
        view->Button_sign->setEnabled(!isSigned && GuildWar::isLeader());
    }

    void onButton_signClick() override {
        open(Globalyesorno{.dis = l_lang->getText("AllianceBattleSignLogic2"), .callback = [] { send(CG_GUILD_WAR_APPLY{}); }});
    }
    void onButton_helpClick() override { Profile_AllianceBattle::showHelpInfo(); }
};
LOGIC(AllianceBattleSign)
