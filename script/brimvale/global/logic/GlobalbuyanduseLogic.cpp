#include <algorithm>

#include "Globalbuyanduse.ui.h"
#include "Item.ui.h"
#include "Tmall.tables.h"
#include "base/TagEnum.h"
#include "brimvale/global/model/ItemInfo.h"
#include "network/item.h"
#include "network/shop.h"
#include "profile/Profile_Bag.h"
#include "profile/Profile_Role.h"
#include "profile/Profile_Shop.h"

class GlobalbuyanduseLogic : public GlobalbuyanduseBase {
    enum { staminaGoods = 10010, energyGoods = 10090 };  // in the mall
    int goods = energyGoods, item = 0;

    void setView() override {
        on({GC_ITEM_UPDATE, GC_REMOVE_ITEM, GC_MALL_SHOP_ITEM_UPDATE}, [this] { refreshView(); });
    }

    void updateView() override {
        goods = arg.kind == 1 ? staminaGoods : energyGoods;
        item = static_cast<int>(tmall_MallItemTemplateVO.getShopItemBonusId0(goods));
        view->Text_daojuming->setString(GlobalFunc::getItemInfo(TagEnum::ITEM, item).itemname);
        refreshView();
    }

    void refreshView() {
        const int64_t count = l_profile->bag->getItemCount(item);
        view->Panel_item->update({.type = TagEnum::ITEM, .id = item, .count = count});
        view->btn_use1->setEnabled(count > 0);
        view->btn_use2->setEnabled(count >= 5);

        const int vip = std::min(l_profile->role->getVip(), 12);
        const int left =
            static_cast<int>(tmall_MallItemTemplateVO.getVipBuyCount(goods, vip)) - l_profile->shop->getHasBuyCntByGoodsId(goods);
        view->Text_179->setString(l_profile->shop->getItemAllPrice(goods, 1));
        view->Text_cishu->setString(std::max(0, left));
        view->btn_goumai->setEnabled(left > 0);
    }

    void onBtn_goumaiClick() override { send(CG_MALL_SHOP_BUY_ITEM{goods, 1}); }
    void onBtn_use1Click() override {
        if (const auto* stack = l_profile->bag->getItemById(item)) send(CG_USE_ITEM{stack->bagId, stack->index, 0});
    }
    void onBtn_use2Click() override {
        if (const auto* stack = l_profile->bag->getItemById(item)) send(CG_BATCH_USE_ITEM{stack->bagId, stack->index, 0, 5});
    }
};
LOGIC(Globalbuyanduse)
