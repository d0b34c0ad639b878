#include <algorithm>
#include <map>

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
#include "engine/scene/Director.h"
#include "mvc/instance/command/ListLoader.h"
#include "network/item.h"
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
    int ordered = 0;         // the offer that the phone's store is to sell, until its order has a number
    double waitsUntil = 0;   // before that, by the director's clock, nothing else is ordered

    void setView() override {
        on(g_signal_Property_change_number, [this] {
            showLevel();
            if (shown != bundleState()) showList();
        });
        on(GC_ORDER_ID, [this](auto& order) {
            const auto purchase = purchaseOf(order);
            if (!purchase || !isOf(*purchase, ordered)) return;
            ordered = 0;
            waitsUntil = 0;
            l_profile->recharge->charge(*purchase);
        });
        // Something else may have been refused: the number is still welcome.
        on({GC_FAILED_MSG, GC_LOGIC_OPERATE_FAIL, GC_LOGIN_NOTIC_FINISHED}, [this] { waitsUntil = 0; });
        on({GC_DAILY_DATA_INFO, GC_MONTH_CARD_STATUS, GC_FIRST_CHARGE_BONUS_STATE, GC_RESPONSE_SUBSCRIBE_INFO}, [this] { showList(); });
    }
    void requestMsg() override { send(CG_REQUEST_SUBSCRIBE_INFO{}); }

    // Where there is no store, the server sells the gold itself.
    void order(int offer) {
        const double now = ui::director().clock();
        if (!hostConfig.USEDSDK) {
            constexpr double doubleTap = 0.5;
            if (now < waitsUntil) return;
            waitsUntil = now + doubleTap;
            const CG_CHARGE_EXCHANGE ask{offer, charge_ChargeParticularsTemplateVO.getPlatformID(productsOf(offer).front())};
            payNow({}, GC_GAIN_ITEM_POPUP, [ask] { send(ask); });
            return;
        }
        constexpr double patience = 60;
        if (l_profile->recharge->isPaying() || now < waitsUntil) return alert("MsgSendAndRevFunc0");
        ordered = offer;
        waitsUntil = now + patience;
        send(orderOf(offer));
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
        const std::string part = GlobalFunc::getPart(exp, next);
        const bool isHighest = !Profile_Recharge::getVipNextExp(level + 1);
        view->Text_exp->setString(isHighest ? part : l_lang->getText("VipMainViewLogic7", {part, level + 1}));
        view->Text_right->setString(nextRights(level));
    }

    // What the next level brings that he doesn't have: some functions also open with the player's level.
    static std::string nextRights(int level) {
        const auto& rights = vip_VipRightTemplateVO;
        std::map<int, std::string> ahead;
        for (const int64_t right : rights.getKeyList()) {
            const int from = static_cast<int>(rights.getVipLevel(right));
            if (from > level && !isOpenFunction(right)) ahead[from] += (ahead[from].empty() ? "" : ", ") + rights.getDesc(right);
        }
        if (ahead.empty()) return l_lang->getText("VipMainViewLogic2");
        return l_lang->getText("VipMainViewLogic1", {ahead.begin()->first, ahead.begin()->second});
    }
    static bool isOpenFunction(int64_t right) {
        constexpr int function = 2;
        const auto& rights = vip_VipRightTemplateVO;
        return rights.getRightType(right) == function &&
               l_profile->common->isGameFuncOpen(std::atoi(rights.getRightParams(right, 0).c_str()));
    }
};
LOGIC(VipMainView)

class VipOfferLogic : public VipOfferBase {
    void updateView() override {
        constexpr int gold = 1;
        const auto& offers = charge_ChargeTemplateVO;
        view->Item_gold->update({.type = TagEnum::CURRENCY, .id = gold, .count = static_cast<int64_t>(offers.getDiamondNum(arg.offer))});
        view->Item_gold->itemimg->loadTexture(pictureOf(static_cast<int>(offers.getIconId(arg.offer))));
        view->Text_name->setString(offers.getProductName(arg.offer));
        view->Text_desc->setString(offers.getProductDesc(arg.offer));

        const std::string price = priceOf(arg.offer);
        view->Btn_buy->setVisible(!price.empty());
        view->Btn_buy->setString(price);
    }
    static std::string pictureOf(int icon) {
        constexpr const char* pictures[] = {"coin1", "gold", "bag5", "box6", "cart", "temple", "card3", "card5"};
        return formatText("image/item/%s.png", {pictures[std::clamp(icon, 1, 8) - 1]});
    }
    void onBtn_buyClick() override {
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
