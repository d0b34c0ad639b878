#include "ASG_JiFenMain.ui.h"
#include "Person.ui.h"
#include "profile/Profile_ASG.h"

class ASG_JiFenEnemyLogic : public ASG_JiFenEnemyBase {
    void updateView() override {
        const auto& rival = arg.rival;
        const int score = Profile_ASG::getWinScore(static_cast<double>(rival.firstAtk));
        view->Panel_1->update({rival.masterTempId, rival.name, rival.firstAtk, l_lang->getText("ASG_JiFenEnemyLogic1", {score}),
                               rival.serverId, rival.killed});
    }

    void onPanel_1Click() override {
        if (!arg.rival.killed && arg.fight) arg.fight();
    }
};
LOGIC(ASG_JiFenEnemy)
