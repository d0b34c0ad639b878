#include "BS_9zBoss_MianView.ui.h"
#include "BattleResult.ui.h"
#include "brimvale/common/model/LangUtil.h"
#include "profile/Profile_Battle.h"

class BS_9zBoss_MianViewLogic : public BS_9zBoss_MianViewBase {
    void updateView() override {
        view->pingxing->logic->updateUI(arg.result.win, true);
        view->Rays->setVisible(arg.result.win);
        view->Text_desc->setString(LangUtil::resolveSingleLangBuilder(arg.result.desc, arg.result.desc.extraInfo));
    }
    void onBtn_okClick() override {
        close();
        Profile_Battle::destoryModule();
    }
};
LOGIC(BS_9zBoss_MianView)
