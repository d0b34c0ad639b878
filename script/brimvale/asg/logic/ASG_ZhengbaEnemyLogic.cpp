#include "ASG_ZhengBaMain.ui.h"
#include "brimvale/global/model/HeroView.h"
#include "brimvale/global/model/NumberLabel.h"
#include "brimvale/global/model/ServerLabel.h"

class ASG_ZhengbaEnemyLogic : public ASG_ZhengbaEnemyBase {
    void updateView() override {
        showServerName(view->Text_serverName, arg.rival.serverId);
        view->Text_rank->setString(arg.rival.rank);
        view->Text_playerName->setString(arg.rival.name);
        refill(view->Text_zhanli, createZhanliLabel(arg.rival.firstAtk));
        refill(view->Panel_1, new HeroView(arg.rival.masterTempId))->setPosition(85, 0);
    }

    void onPanel_1Click() override {
        if (arg.fight) arg.fight();
    }
};
LOGIC(ASG_ZhengbaEnemy)
