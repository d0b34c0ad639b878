#include "FivePropertiesHead.ui.h"
#include "FivePropertiesRankView.ui.h"
#include "FivePropertiesjiangli.ui.h"
#include "FivePropertiesshop.ui.h"
#include "brimvale/FiveProperties/model/FivePropertiesFunc.h"
#include "brimvale/global/model/Payment.h"
#include "profile/Profile_BaguaZhen.h"
#include "profile/Profile_Character.h"
#include "profile/Profile_Role.h"

class FivePropertiesHeadLogic : public FivePropertiesHeadBase {
    void setView() override {
        dot(view->Button_15, [] { return l_profile->baguazhen->baguaCanReceiveBonus(); });
    }
    void onButton_13Click() override { open(FivePropertiesRankView{}); }
    void onButton_15Click() override { open(FivePropertiesjiangli{}); }
    void onButton_14Click() override {
        if (l_profile->baguazhen->getPanelInfo().difficulty == 0) return alert("FivePropertiesMainViewLogic0");
        open(FivePropertiesshop{});
    }
    void onImage_bangzhuwenhaoClick() override {
        help({"FivePropertiesMainViewLogic1", "FivePropertiesMainViewLogic2", "FivePropertiesMainViewLogic3",
              "FivePropertiesMainViewLogic4", "FivePropertiesMainViewLogic5", "FivePropertiesMainViewLogic6",
              "FivePropertiesMainViewLogic7"});
    }
};
LOGIC(FivePropertiesHead)

class FivePropertiesStateLogic : public FivePropertiesStateBase {
    Profile_BaguaZhen& trial = *l_profile->baguazhen;

    void setView() override {
        on({g_signal_five_properties_databack, g_signal_zhanqu_Rank_update}, [this] { updateView(); });
    }
    void updateView() override {
        const auto& panel = trial.getPanelInfo();
        view->Text_26num->setString(panel.integral);
        view->Text_27num->setString(panel.fiveElementPoint);
        view->Text_28num->setString(FivePropertiesFunc::rankText(trial.getZhanquRank().value_or(0)));
        view->Text_zongcishu->setString(panel.remainderReceiverAwardNum);
        FivePropertiesFunc::showEnd(view->Text_25num);
    }
    void onButton_16Click() override {
        if (trial.getStatus().status == Profile_BaguaZhen::settlement) return alert("HomeMainViewLogic0");
        buyAttempts(
            l_profile->character->getBaGuaZhenBuyTimes(), Profile_BaguaZhen::getBaGuaZhenBuyCostByNum,
            [](int count) { send(CG_WXBG_BUY_RECEIVE_NUM{count}); }, hintAtLimit);
    }
    static void hintAtLimit(int wanted) {
        constexpr int knowing = 12;  // VIP level
        if (wanted > l_profile->character->getBaGuaZhenMaxBuyTimes() && l_profile->role->getVip() < knowing) alert("GlobalbuycishuLogic0");
    }
};
LOGIC(FivePropertiesState)
