#include "Globalbuyanduse.ui.h"
#include "Item.ui.h"
#include "Price.ui.h"
#include "base/TagEnum.h"
#include "brimvale/global/model/ItemInfo.h"
#include "brimvale/global/model/Payment.h"
#include "brimvale/global/model/Snack.h"
#include "network/item.h"
#include "network/shop.h"
#include "profile/Profile_Bag.h"

class GlobalbuyanduseLogic : public GlobalbuyanduseBase {
    Snack snack = coffee;

    void setView() override {
        on({g_signal_bagChanged, GC_MALL_SHOP_ITEM_UPDATE}, [this] { refreshView(); });
    }

    void updateView() override {
        snack = arg.kind == 1 ? bread : coffee;
        view->Text_daojuming->setString(GlobalFunc::getItemInfo(TagEnum::ITEM, snack.item()).itemname);
        refreshView();
    }

    void refreshView() {
        const int64_t count = snack.have();
        view->Panel_item->update({.type = TagEnum::ITEM, .id = snack.item(), .count = count});
        view->btn_use1->setEnabled(count > 0);
        view->btn_use2->setEnabled(count >= 5);
        view->Node_price->update({Items::gold(snack.price())});
        view->Text_cishu->setString(snack.left());
        view->btn_goumai->setEnabled(snack.left() > 0);
    }

    void onBtn_goumaiClick() override {
        pay(Items::gold(snack.price()), [goods = snack.goods] { send(CG_MALL_SHOP_BUY_ITEM{goods, 1}); });
    }
    void onBtn_use1Click() override {
        if (const auto* stack = l_profile->bag->getItemById(snack.item())) send(CG_USE_ITEM{stack->bagId, stack->index, 0});
    }
    void onBtn_use2Click() override {
        if (const auto* stack = l_profile->bag->getItemById(snack.item())) send(CG_BATCH_USE_ITEM{stack->bagId, stack->index, 0, 5});
    }
};
LOGIC(Globalbuyanduse)
