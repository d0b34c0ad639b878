#include "profile/Profile_CwarShop.h"

#include "Item.tables.h"
#include "Shop.tables.h"
#include "mvc/instance/model/signal/Signal.h"

void Profile_CwarShop::onShopItemUpDate(const GCMallShopItemUpdateMessage& update) {
    count(update.buyInfo);
    emit(g_signal_Receive_Shop_UpDate);
}

void Profile_CwarShop::onUpdateGeneralShop(const GCShopInfoMessage& info) {
    shop = {info};
    generalShopRefreshTimeNext = info.curRefreshTime;
}

int Profile_CwarShop::getGoodsQualityById(int goodsId) {
    return static_cast<int>(item_ItemTemplateVO.getQuality(shop_WorldWarShopItemTemplateVO.getShopItemBonusId0(goodsId)));
}
