#include "LTB_Main.ui.h"
#include "LTB_Recharge.ui.h"
#include "base/util/TimeUtil.h"
#include "brimvale/enum/kGameFuncType.h"
#include "profile/Profile_LimitedShop.h"

class LTB_RechargeLogic : public LTB_RechargeBase {
    void updateUI() override {
        constexpr int full = 100;
        const auto& sale = l_profile->limitedShop->getLimitedShopInfo();
        const int64_t end = l_profile->limitedShop->getChargeEnd();
        const bool isOver = end > 0 && end <= TimeUtil::getNowTimeStamp();
        const bool isOffered = sale.points >= full && !isOver;
        view->Points->update({sale.points});
        view->Node_100->setVisible(!isOffered);
        view->Node_Price->setVisible(isOffered);
        view->Text_PriceNum1->setString(l_lang->getText("LTB_RechargeLogic0", {sale.needChargeGold}));
        view->Text_PriceNum2->setString(l_lang->getText("LTB_RechargeLogic0", {sale.extraBonusGold}));
        view->Node_time->setVisible(end > 0);
        TimeUtil::countdown(view->Text_Time, end, [this] { updateUI(); });
    }

    void onBtn_GoBuyClick() override {
        if (requireGameFunc(kGameFuncType::kRecharge)) open("VipMainView");
    }
};
LOGIC(LTB_Recharge)
