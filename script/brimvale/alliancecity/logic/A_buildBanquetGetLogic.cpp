#include "A_buildBanquetGet.ui.h"
#include "Rewards.ui.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "profile/Profile_AllianceCityExt.h"

class A_buildBanquetGetLogic : public A_buildBanquetGetBase {
    void updateView() override {
        constexpr int asHost = 1;
        const bool isHost = arg.bonus.dinnerBonusType == asHost;
        l_lang->setString(view->txt_desc, isHost ? "A_buildBanquetGetLogic2" : "A_buildBanquetGetLogic3");
        view->Row_rewards->update({GlobalFunc::addUp(arg.bonus.bonusInfos)});
        view->txt_desc_Copy_0->setVisible(isHost);
        view->txt_desc_Copy_0->setString(l_lang->getText("A_buildBanquetGetLogic4", {arg.bonus.bonusAddPre}));
    }
    void destoryModule() override { l_profile->alliancecityext->resetBuildingDinnerDetailInfo(); }
    void onBtn_confirmClick() override { close(); }
};
LOGIC(A_buildBanquetGet)
