#pragma once

#include "network/shop.h"

// What can be bought in the shop for medals (kGuildActShop).
namespace AllianceLiveModel {

bool checkCostIsEnough(int goodsId);   // the player can pay one of them
bool checkGoodsIsCanBuy(int goodsId);  // and there is one left, and the server sells it to him
bool CheckGoodsIsBuyFull(int goodsId);
bool goodsSortFun(const ShopBuyInfo& a, const ShopBuyInfo& b);  // a stands before b: what can be bought first, what is sold out last

}  // namespace AllianceLiveModel
