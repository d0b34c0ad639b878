#include "MNLM_dice.ui.h"
#include "profile/Profile_Fuguoqiangbing.h"

class MNLM_diceLogic : public MNLM_diceBase {
    void sendLuck(int face) {
        emit(g_signal_MNLM_SEND_LUCK, face);
        close();
    }
    void onDice1Click() override { sendLuck(1); }
    void onDice2Click() override { sendLuck(2); }
    void onDice3Click() override { sendLuck(3); }
    void onDice4Click() override { sendLuck(4); }
    void onDice5Click() override { sendLuck(5); }
    void onDice6Click() override { sendLuck(6); }
};
LOGIC(MNLM_dice)
