#include "ASG_JiFenMain.ui.h"
#include "base/Services.h"
#include "brimvale/global/model/HeroView.h"
#include "brimvale/global/model/NumberLabel.h"
#include "profile/Profile.h"
#include "profile/Profile_ASG.h"

class ASG_JiFenEnemyLogic : public ASG_JiFenEnemyBase {
    void updateView() override {
        const auto& rival = arg.rival;
        l_profile->asg->getServerName(
            [label = ui::Weak(view->Text_serverName)](const std::string& name) {
                if (label) label->setString(name);
            },
            rival.serverId);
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
