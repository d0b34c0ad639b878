#include "ASG_JiFenMain.ui.h"
#include "brimvale/global/model/HeroView.h"
#include "brimvale/global/model/NumberLabel.h"
#include "brimvale/global/model/ServerLabel.h"
#include "profile/Profile_ASG.h"

class ASG_JiFenEnemyLogic : public ASG_JiFenEnemyBase {
    void updateView() override {
        const auto& rival = arg.rival;
        showServerName(view->Text_serverName, rival.serverId);
        view->Text_playerName->setString(rival.name);
        view->Text_cost2->setString(Profile_ASG::getWinScore(static_cast<double>(rival.firstAtk)));
        view->Image_2_Copy->setVisible(rival.killed);
        refill(view->Text_zhanli, createZhanliLabel(rival.firstAtk));
        refill(view->Panel_1, new HeroView(rival.masterTempId))->setPosition(110, 0);
    }

    void onPanel_1Click() override {
        if (!arg.rival.killed && arg.fight) arg.fight();
    }
};
LOGIC(ASG_JiFenEnemy)
