#include "Bf_log.ui.h"
#include "CounsellorListNone.ui.h"
#include "GlobalTab.ui.h"
#include "base/util/CommonUtil.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "brimvale/enum/kQualityFontColor3b.h"
#include "brimvale/global/model/ServerLabel.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/EndOfLogin.h"
#include "profile/Profile.h"
#include "profile/Profile_BattleField.h"

class Bf_logLogic : public Bf_logBase {
    enum Tab { onPlayer = 1, onGuild };
    int tab = onPlayer;
    Profile_BattleField& field = *l_profile->battlefield;

    void setView() override {
        on(GC_BATTLE_LOG_INFO, [this] { showAttacks(); });
        on(GC_NEW_BATTLE_LOGS, [this] { updateView(); });
    }
    void updateView() override {
        view->Tabs->update({l_lang->getTexts("Bf_logLogic", 0, 1), [this](int chosen) { tab = chosen, showAttacks(); }, tab});
        send(CG_BATTLE_LOG_INFO{});
        if (!field.getNewRecordData()) return;
        field.setNewRecordData(false);
        emit(g_signal_FuncWarnRefresh, kHomeFuncWarnType::kAlliance);
    }
    void showAttacks() {
        const auto& attacks = tab == onPlayer ? field.getBattleRecord() : field.getAllianceBattleRecord();
        view->Node_none->setVisible(attacks.empty());
        asynLoadListView(view->List_attacks, attacks, [](auto& attack) { return create(Bf_logCell{attack}); });
    }
};
LOGIC(Bf_log)

class Bf_logCellLogic : public Bf_logCellBase {
    void updateView() override {
        const auto& attack = arg.attack;
        view->Text_name->setString(attack.charName);
        view->Text_guild->setString(attack.guildName);
        showServerName(view->Text_server, static_cast<int>(attack.serverId));
        view->Text_time->setString(CommonUtil::timeStampConvertToDate(attack.time));
        view->Text_result->setString(attack.win ? l_lang->getText("Bf_logCellLogic0")
                                                : l_lang->getText("Bf_logCellLogic1", {attack.soldiers}));
    }
    // The map lies beneath this screen, and looks there when the answer comes.
    void onBtn_findClick() override {
        Profile_BattleField& field = *l_profile->battlefield;
        field.setJumpLocation(arg.attack.positionX, arg.attack.positionY);
        field.setIsJump(true);
        send(CG_ENTER_MAP{arg.attack.positionX, arg.attack.positionY});
        close(Bf_log::module);
    }
};
LOGIC(Bf_logCell)
