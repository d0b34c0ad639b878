#include <algorithm>

#include "Charge.tables.h"
#include "Item.ui.h"
#include "Price.ui.h"
#include "Rewards.ui.h"
#include "Vip.tables.h"
#include "VipMainView.ui.h"
#include "base/HostConfig.h"
#include "base/TagEnum.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "brimvale/global/model/Payment.h"
#include "brimvale/vip/model/StoreOrder.h"
#include "brimvale/vip/model/VipPresents.h"
#include "mvc/instance/command/ListLoader.h"
#include "network/login.h"
#include "network/payment.h"
#include "network/player.h"
#include "network/shop.h"
#include "network/system.h"
#include "profile/Profile_Common.h"
#include "profile/Profile_Recharge.h"
#include "profile/Profile_Role.h"

class VipMainViewLogic : public VipMainViewBase {
    static constexpr int gap = 10, offerWidth = 450;
    std::vector<int> shown;  // what the bundles depend on
    int ordered = 0;         // the offer that the phone's store is asked for, until its order has a number

    void setView() override {
        on(g_signal_Property_change_number, [this] {
            showLevel();
            if (shown != bundleState()) showList();
        });
        on(GC_ORDER_ID, [this](auto& order) {
            const auto purchase = purchaseOf(order);
            if (purchase && !isOf(*purchase, ordered)) return;
            ordered = 0;
            if (purchase) l_profile->recharge->charge(*purchase);
        });
        on({GC_FAILED_MSG, GC_LOGIC_OPERATE_FAIL, GC_LOGIN_NOTIC_FINISHED}, [this] { ordered = 0; });
        on({GC_DAILY_DATA_INFO, GC_MONTH_CARD_STATUS, GC_FIRST_CHARGE_BONUS_STATE, GC_RESPONSE_SUBSCRIBE_INFO}, [this] { showList(); });
    }
    void requestMsg() override { send(CG_REQUEST_SUBSCRIBE_INFO{}); }
    void order(int offer) {
        if (!ordered && !l_profile->recharge->isPaying()) send(orderOf(ordered = offer));
    }
    static bool isOf(const SdkManager::Purchase& purchase, int offer) {
        const auto& products = charge_ChargeParticularsTemplateVO;
        return std::ranges::any_of(products.keysWith("chargeGradeTemplateId", offer),
                                   [&](int64_t row) { return products.getChargeGradeStr(row) == purchase.productId; });
    }
    void updateView() override {
        showLevel();
        showList();
    }

    static std::vector<int> bundleState() {
        const auto& role = *l_profile->role;
        return {role.getVip(), role.getVipGiftStatus(), role.getVipMallStatus()};
    }

    // First what is his already, then gold for money, then what gold buys.
    void showList() {
        shown = bundleState();
        std::vector<std::function<ui::Node*()>> parts;
        for (QuestRow& present : listVipPresents()) {
            present.width = columns() * (offerWidth + gap) - gap;
            parts.push_back([present] { return create(present); });
        }
        parts.push_back([this] { return makeOffers(); });
        parts.push_back([this] { return makeBundles(); });
        asynLoadListView(view->ListView_1, std::move(parts), [](auto& make) { return make(); });
    }
    int columns() const { return columnsIn(*view->ListView_1, offerWidth + gap, 2); }
    ui::Node* makeOffers() {
        auto* offers = new ui::Box(ui::Box::grid, gap, columns());
        for (const int64_t offer : charge_ChargeTemplateVO.getKeyList())
            if (charge_ChargeTemplateVO.getDiamondNum(offer) > 0)
                offers->addChild(create(VipOffer{static_cast<int>(offer), [this](int chosen) { order(chosen); }}));
        return offers;
    }
    ui::Node* makeBundles() const {
        auto* bundles = new ui::Box(ui::Box::grid, gap, columns());
        addBundles<CG_BUY_VIP_GIFT>(*bundles, vip_VipGiftTemplateVO, l_profile->role->getVipGiftStatus());
        addBundles<CG_BUY_VIP_MALL_ITEM>(*bundles, vip_VipMallTemplateVO, l_profile->role->getVipMallStatus());
        return bundles;
    }
    // Of each level that the player has reached, until he has bought it, and of the next one.
    template <class Request, class Table>
    static void addBundles(ui::Node& bundles, const Table& table, int bought) {
        for (const int64_t row : table.getKeyList()) {
            const int level = table.getVipLevel(row);
            if (level > l_profile->role->getVip() + 1 || bought >> std::clamp(level, 0, 31) & 1) continue;
            bundles.addChild(create(VipBundle{table.getName(row), table.getBonus(row), Items::gold(table.getRealPrice(row)), level,
                                              [level] { send(Request{static_cast<int16_t>(level)}); }}));
        }
    }

    void showLevel() {
        const int level = l_profile->role->getVip(), exp = l_profile->role->getCurRechargeGold();
        const int next = Profile_Recharge::getVipNextExp(level);
        view->Text_vip->setString(l_lang->getText("VipMainViewLogic0", {level}));
        GlobalFunc::setPart(view->Bar_exp, exp, next);
        view->Text_exp->setString(GlobalFunc::getPart(exp, next));
        int better = 0;  // the next level that brings him something
        for (const int64_t right : vip_VipRightTemplateVO.getKeyList()) {
            const int from = static_cast<int>(vip_VipRightTemplateVO.getVipLevel(right));
            if (from > level && !isHis(right) && (!better || from < better)) better = from;
        }
        view->Text_right->setString(better ? l_lang->getText("VipMainViewLogic1", {better, rightsOf(better)})
                                           : l_lang->getText("VipMainViewLogic2"));
    }

    // Functions also open with the player's level.
    static bool isHis(int64_t right) {
        constexpr int function = 2;
        const auto& rights = vip_VipRightTemplateVO;
        return static_cast<int>(rights.getRightType(right)) == function &&
               l_profile->common->isGameFuncOpen(std::atoi(rights.getRightParams(right, 0).c_str()));
    }
    static std::string rightsOf(int level) {
        std::string all;
        for (const int64_t right : vip_VipRightTemplateVO.keysWith("vipLevel", level))
            if (!isHis(right)) all += (all.empty() ? "" : ", ") + vip_VipRightTemplateVO.getDesc(right);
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
        view->Item_gold->itemimg->loadTexture(pictureOf(static_cast<int>(offers.getIconId(arg.offer))));
        view->Text_name->setString(offers.getProductName(arg.offer));
        view->Text_desc->setString(offers.getProductDesc(arg.offer));

        const auto& products = charge_ChargeParticularsTemplateVO;
        const auto& found = products.keysWith("chargeGradeTemplateId", arg.offer);
        product = found.empty() ? 0 : found.front();
        view->Btn_buy->setVisible(product != 0);
        view->Btn_buy->setString(formatText("%s %s", {products.getChargeCurrencySymbol(product), products.getCurrencyNum(product)}));
    }
    static std::string pictureOf(int icon) {
        constexpr const char* pictures[] = {"coin1", "gold", "bag5", "box6", "cart", "temple", "card3", "card5"};
        return formatText("image/item/%s.png", {pictures[std::clamp(icon, 1, 8) - 1]});
    }
    // Where there is no store, the server sells the gold itself.
    void onBtn_buyClick() override {
        if (!hostConfig.USEDSDK) return send(CG_CHARGE_EXCHANGE{arg.offer, charge_ChargeParticularsTemplateVO.getPlatformID(product)});
        if (arg.order) arg.order(arg.offer);
    }
};
LOGIC(VipOffer)

class VipBundleLogic : public VipBundleBase {
    void updateView() override {
        const bool isOpen = arg.vipLevel <= l_profile->role->getVip();
        view->Text_name->setString(arg.name);
        view->Row_goods->update({arg.goods});
        view->Node_price->update({arg.price});
        view->Btn_buy->setVisible(isOpen);
        view->Text_lock->setVisible(!isOpen);
        view->Text_lock->setString(l_lang->getText("chongzhiVIP", {arg.vipLevel}));
    }
    void onBtn_buyClick() override {
        pay(arg.price, [buy = arg.buy] { buy(); });
    }
};
LOGIC(VipBundle)
