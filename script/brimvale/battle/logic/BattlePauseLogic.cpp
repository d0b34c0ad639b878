#include "BattleView.ui.h"
#include "network/battle.h"

class BattlePauseLogic : public BattlePauseBase {
    void onBtn_goClick() override { close(); }
    void onBtn_leaveClick() override {
        send(CG_BATTLE_CANCEL{});
        Profile_Battle::destoryModule();
    }
};
LOGIC(BattlePause)
