#include "CounsellorListNone.ui.h"
#include "OrcInvasionRizhi.ui.h"
#include "base/util/TimeUtil.h"
#include "brimvale/global/model/ServerLabel.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_Invasion.h"
#include "profile/Profile_Role.h"

class OrcInvasionRizhiLogic : public OrcInvasionRizhiBase {
    void setView() override {
        on(g_signal_yizu_record_back, [this] {
            const auto& fights = l_profile->invasion->getRecordData().invasionBattleLog;
            view->Node_none->setVisible(fights.empty());
            asynLoadListView(view->ListView, fights, [](auto& fight) { return create(OrcInvasionRizhicell{fight}); });
        });
    }
    void requestMsg() override { send(CG_INVASION_BATTLE_LOG{l_profile->role->getRoleUUID()}); }
};
LOGIC(OrcInvasionRizhi)

class OrcInvasionRizhicellLogic : public OrcInvasionRizhicellBase {
    void updateView() override {
        view->name->setString(TimeUtil::formatTime3(arg.fight.atkTime / 1000));
        view->name_Copy_Copy->setString(arg.fight.charName);
        showServerName(view->Text_server, arg.fight.serverId);
        l_lang->setString(view->name_Copy_Copy_Copy, arg.fight.atkResult == 1 ? "OrcInvasionRizhicellLogic0" : "OrcInvasionRizhicellLogic1");
    }
};
LOGIC(OrcInvasionRizhicell)
