#pragma once

#include "profile/MallPurchases.h"
#include "profile/PositionShop.h"
#include "profile/Store.h"

struct CwarShopState : MallPurchases {
    PositionShop shop;
};

// The country war's own view of the mall and of its shop. It hears no events: who shows the shop tells it what came.
class Profile_CwarShop : public Store<CwarShopState> {
public:
    void onShopItemUpDate(const GCMallShopItemUpdateMessage& update);
    void onUpdateGeneralShop(const GCShopInfoMessage& info);
    void onUpdataSignalItem(const GCShopPositionUpdateMessage& update) { shop.markBought(update.shopItems.itemIndex); }

    using CwarShopState::getHasBuyCntByGoodsId, CwarShopState::getItemsAllPriceFrom0, CwarShopState::getItemAllPrice,
        CwarShopState::getItemTodayCanBuyCount;
    const std::vector<ShopSlot>& getGeneralList() const { return shop.shopItems; }
    int getGeneralUpdateTime() const { return shop.curRefreshTime; }
    static int getGoodsQualityById(int goodsId);
    int generalShopRefreshTimeNext = 0;
};
