#include "A_buildBanquetGet.ui.h"
#include "Rewards.ui.h"
#include "profile/Profile_AllianceCityExt.h"

class A_buildBanquetGetLogic : public A_buildBanquetGetBase {
    void updateView() override {
        constexpr int feast = 1;
        const bool isFeast = arg.bonus.dinnerBonusType == feast;
        l_lang->setString(view->txt_desc, isFeast ? "A_buildBanquetGetLogic2" : "A_buildBanquetGetLogic3");
        view->Row_rewards->update({arg.bonus.bonusInfos});
        view->txt_desc_Copy_0->setVisible(isFeast);
        view->txt_desc_Copy_0->setString(l_lang->getText("A_buildBanquetGetLogic4", {arg.bonus.bonusAddPre}));
    }
    void destoryModule() override { l_profile->alliancecityext->resetBuildingDinnerDetailInfo(); }
    void onBtn_confirmClick() override { close(); }
};
LOGIC(A_buildBanquetGet)
