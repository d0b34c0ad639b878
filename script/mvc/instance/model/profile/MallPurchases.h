#pragma once

#include "network/shop.h"

// How often the player has bought the goods of the mall, and what more of them costs: the price rises with the purchases.
class MallPurchases {
public:
    int getHasBuyCntByGoodsId(int goodsId) const;
    static int64_t getItemsAllPriceFrom0(int goodsId, int purchases);  // of the first ones together
    int64_t getItemAllPrice(int goodsId, int purchases) const;         // of the next ones together
    // How many more the player can pay for. The limit counts all purchases, -1 is none.
    int getItemTodayCanBuyCount(int goodsId, int limit, int64_t money) const;

protected:
    void count(const std::vector<GoodsCount>& changes);

private:
    std::vector<GoodsCount> bought;
};
