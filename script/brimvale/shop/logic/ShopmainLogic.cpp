#include "GoodsCard.ui.h"
#include "ShopStall.ui.h"
#include "Shopmain.ui.h"
#include "Tmall.tables.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_Role.h"
#include "profile/Profile_Shop.h"

static constexpr const auto& mall = tmall_MallItemTemplateVO;

class ShopmainLogic : public ShopmainBase {
    void setView() override {
        view->Node_stall->update({62014});
        on(g_signal_Receive_Shop_UpDate, [this] { updateView(); });
    }
    void updateView() override {
        const int level = l_profile->role->getLevel();
        std::vector<int> goods;
        for (const int64_t id : mall.getKeyList())
            if (mall.getLevelLow(id) <= level && level <= mall.getLevelHight(id)) goods.push_back(static_cast<int>(id));
        asynLoadListView(view->List_goods, goods, [](int id) { return create(card(id)); }, {.columns = 4});
    }

    static GoodsCard card(int goods) {
        const bool isLimited = mall.getHasBuyCountLimit(goods) != 0;
        const int left = isLimited ? leftOf(goods) : 1;
        return {.goods = mall.getShopItem(goods),
                .price = Items::gold(static_cast<int64_t>(l_profile->shop->getItemAllPrice(goods, 1))),
                .note = isLimited ? l_lang->getText("ActGMMainCellLogic4", {left}) : "",
                .canBuy = left > 0,
                .buy = [goods] {
                    send(CG_MALL_SHOP_BUY_ITEM{goods, 1});
                }};
    }
    // Who has a higher VIP level may buy more a day.
    static int leftOf(int goods) {
        constexpr int highest = 12;
        const int most = static_cast<int>(mall.getVipBuyCount(goods, std::min(l_profile->role->getVip(), highest)));
        return std::max(0, most - l_profile->shop->getHasBuyCntByGoodsId(goods));
    }
};
LOGIC(Shopmain)
