/*
 * Reads bonus 0 of a shop's row as the goods on sale and grades them: currency is orange without a
 * lookup, anything else has its item's quality.
 */
#include "profile/ShopGoodsInfo.h"

#include "Item.tables.h"
#include "ShopGoods.tables.h"
#include "base/TagEnum.h"
#include "brimvale/enum/kQuality.h"

GameTable::Bonus goodsOf(const ShopGoods& shop, int goodsId) {
    return {static_cast<int>(shop.getShopItemBonusType0(goodsId)), static_cast<int>(shop.getShopItemBonusId0(goodsId)),
            shop.getShopItemBonusCount0(goodsId)};
}

int qualityOf(const GameTable::Bonus& goods) {
    return goods.type == TagEnum::CURRENCY ? kQuality::kOrange : item_ItemTemplateVO.getQuality(goods.id);
}
