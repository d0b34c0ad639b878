#include "CounsellorListNone.ui.h"
#include "FightRow.ui.h"
#include "OrcInvasionRizhi.ui.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_Invasion.h"
#include "profile/Profile_Role.h"

class OrcInvasionRizhiLogic : public OrcInvasionRizhiBase {
    void setView() override {
        on(g_signal_yizu_record_back, [this] {
            const auto& fights = l_profile->invasion->getRecordData().invasionBattleLog;
            view->Node_none->setVisible(fights.empty());
            asynLoadListView(view->ListView, fights, [](auto& fight) {
                return create(FightRow{fight.atkTime / 1000, fight.charName, fight.atkResult == 1, fight.serverId});
            });
        });
    }
    void requestMsg() override { send(CG_INVASION_BATTLE_LOG{l_profile->role->getRoleUUID()}); }
};
LOGIC(OrcInvasionRizhi)
