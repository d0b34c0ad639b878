#include "ASG_ZhengBaMain.ui.h"
#include "Person.ui.h"

class ASG_ZhengbaEnemyLogic : public ASG_ZhengbaEnemyBase {
    void updateView() override {
        const auto& rival = arg.rival;
        const std::string name = l_lang->getText("ASG_ZhengbaEnemyLogic1", {rival.rank, rival.name});
        view->Panel_1->update({.hero = rival.masterTempId, .name = name, .power = rival.firstAtk, .serverId = rival.serverId});
    }

    void onPanel_1Click() override {
        if (arg.fight) arg.fight();
    }
};
LOGIC(ASG_ZhengbaEnemy)
