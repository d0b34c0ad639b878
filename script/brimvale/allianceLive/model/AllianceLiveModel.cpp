#include "brimvale/allianceLive/model/AllianceLiveModel.h"

#include <tuple>

#include "base/Services.h"
#include "brimvale/shop/model/ShopFunc.h"
#include "profile/Profile.h"
#include "profile/Profile_CommonShop.h"

static constexpr int shop = kShopType::kGuildActShop;

bool AllianceLiveModel::checkCostIsEnough(int goodsId) {
    return ShopFunc::affordable(Profile_CommonShop::getItemCostByShopItemId(shop, goodsId)) > 0;
}

static ShopBuyInfo find(int goodsId) {
    const auto* goods = l_profile->commonshop->getShopItemBuyInfo(shop, goodsId);
    return goods ? *goods : ShopBuyInfo{.goodsId = goodsId};
}
static bool isFull(const ShopBuyInfo& goods) { return goods.curCount >= Profile_CommonShop::getItemCanBuyNum(shop, goods.goodsId); }
static bool canBuy(const ShopBuyInfo& goods) {
    return goods.canBuy == 1 && AllianceLiveModel::checkCostIsEnough(goods.goodsId) && !isFull(goods);
}

bool AllianceLiveModel::checkGoodsIsCanBuy(int goodsId) { return canBuy(find(goodsId)); }
bool AllianceLiveModel::CheckGoodsIsBuyFull(int goodsId) { return isFull(find(goodsId)); }

// It doesn't ask the store, whose list is being sorted.
bool AllianceLiveModel::goodsSortFun(const ShopBuyInfo& a, const ShopBuyInfo& b) {
    const auto place = [](const ShopBuyInfo& goods) { return std::tuple(isFull(goods), !canBuy(goods), goods.goodsId); };
    return place(a) < place(b);
}
