#include "Price.ui.h"
#include "Shopmain.ui.h"
#include "Tmall.tables.h"
#include "brimvale/global/model/ItemInfo.h"
#include "brimvale/global/model/Payment.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_Role.h"
#include "profile/Profile_Shop.h"

static constexpr const auto& mall = tmall_MallItemTemplateVO;

class ShopmainLogic : public ShopmainBase {
    void updateView() override {
        const int level = l_profile->role->getLevel();
        std::vector<int> goods;
        for (const int64_t id : mall.getKeyList())
            if (mall.getLevelLow(id) <= level && level <= mall.getLevelHight(id)) goods.push_back(static_cast<int>(id));
        asynLoadListView(view->List_goods, goods, [](int id) { return create(MallCell{id}); }, {.columns = 4});
    }
};
LOGIC(Shopmain)

class MallCellLogic : public MallCellBase {
    // Who has a higher VIP level may buy more a day; some things have no limit.
    int left() const {
        constexpr int highest = 12;
        const int most = static_cast<int>(mall.getVipBuyCount(arg.goods, std::min(l_profile->role->getVip(), highest)));
        return mall.getHasBuyCountLimit(arg.goods) ? std::max(0, most - l_profile->shop->getHasBuyCntByGoodsId(arg.goods)) : most;
    }
    Items price() const { return Items::gold(static_cast<int64_t>(l_profile->shop->getItemAllPrice(arg.goods, 1))); }

    void setView() override {
        on(g_signal_Receive_Shop_UpDate, [this] { updateView(); });
    }
    void updateView() override {
        const Items goods = mall.getShopItem(arg.goods);
        if (goods.empty()) return;
        GlobalFunc::showName(view->Text_name, goods[0].type, goods[0].id);
        view->Item_goods->update(goods[0]);
        view->Text_left->setVisible(mall.getHasBuyCountLimit(arg.goods));
        view->Text_left->setString(l_lang->getText("ActGMMainCellLogic4", {left()}));
        view->Node_price->update({price()});
        view->Button_buy->setEnabled(left() > 0);
    }
    void onButton_buyClick() override {
        pay(price(), [goods = arg.goods] { send(CG_MALL_SHOP_BUY_ITEM{goods, 1}); });
    }
};
LOGIC(MallCell)
