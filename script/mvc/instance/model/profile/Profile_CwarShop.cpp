#include "profile/Profile_CwarShop.h"

#include "profile/Profile_Common.h"
#include "profile/Profile_Shop.h"

void Profile_CwarShop::onShopItemUpDate(const GCMallShopItemUpdateMessage& update) {
    count(update.buyInfo);
    emit(g_signal_Receive_Shop_UpDate);
}

void Profile_CwarShop::onUpdateGeneralShop(const GCShopInfoMessage& info) {
    shop = {info};
    generalShopRefreshTimeNext = info.curRefreshTime;
}

int Profile_CwarShop::getGoodsQualityById(int goodsId) { return Profile_Common::getGoodsQualityById(goodsId); }
