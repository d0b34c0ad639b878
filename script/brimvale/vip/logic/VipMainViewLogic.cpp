#include <algorithm>

#include "Charge.tables.h"
#include "Item.ui.h"
#include "Vip.tables.h"
#include "VipMainView.ui.h"
#include "base/TagEnum.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "network/payment.h"
#include "profile/Profile_Recharge.h"
#include "profile/Profile_Role.h"

class VipMainViewLogic : public VipMainViewBase {
    void setView() override {
        on(g_signal_Property_change_number, [this] { showLevel(); });
    }
    void updateView() override {
        showLevel();
        auto* offers = new ui::Box(ui::Box::grid, 10, 2);
        for (const int64_t offer : charge_ChargeTemplateVO.getKeyList())
            if (charge_ChargeTemplateVO.getDiamondNum(offer) > 0) offers->addChild(create(VipOffer{static_cast<int>(offer)}));
        view->ListView_1->removeAllItems();
        view->ListView_1->pushBackCustomItem(offers);
    }

    void showLevel() {
        const int level = l_profile->role->getVip(), exp = l_profile->role->getCurRechargeGold();
        const int next = Profile_Recharge::getVipNextExp(level);
        view->Text_vip->setString(l_lang->getText("VipMainViewLogic0", {level}));
        GlobalFunc::setPart(view->Bar_exp, exp, next);
        view->Text_exp->setString(GlobalFunc::getPart(exp, next));
        const std::string rights = rightsOf(level + 1);
        view->Text_right->setString(l_lang->getText(rights.empty() ? "VipMainViewLogic2" : "VipMainViewLogic1", {rights}));
    }

    static std::string rightsOf(int level) {
        std::string all;
        for (const int64_t right : vip_VipRightTemplateVO.keysWith("vipLevel", level))
            all += (all.empty() ? "" : ", ") + vip_VipRightTemplateVO.getDesc(right);
        return all;
    }
};
LOGIC(VipMainView)

class VipOfferLogic : public VipOfferBase {
    int64_t product = 0;  // of the store

    void updateView() override {
        constexpr int gold = 1;
        const auto& offers = charge_ChargeTemplateVO;
        view->Item_gold->update({.type = TagEnum::CURRENCY, .id = gold, .count = static_cast<int64_t>(offers.getDiamondNum(arg.offer))});
        view->Text_name->setString(offers.getProductName(arg.offer));
        view->Text_desc->setString(offers.getProductDesc(arg.offer));

        const auto& products = charge_ChargeParticularsTemplateVO;
        const auto& found = products.keysWith("chargeGradeTemplateId", arg.offer);
        product = found.empty() ? 0 : found.front();
        view->Btn_buy->setVisible(product != 0);
        view->Btn_buy->setString(formatText("%s %s", {products.getChargeCurrencySymbol(product), products.getCurrencyNum(product)}));
    }
    void onBtn_buyClick() override { send(CG_CHARGE_EXCHANGE{arg.offer, charge_ChargeParticularsTemplateVO.getPlatformID(product)}); }
};
LOGIC(VipOffer)
