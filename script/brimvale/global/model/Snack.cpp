#include "brimvale/global/model/Snack.h"

#include <algorithm>

#include "Tmall.tables.h"
#include "base/Services.h"
#include "profile/Profile.h"
#include "profile/Profile_Bag.h"
#include "profile/Profile_Role.h"
#include "profile/Profile_Shop.h"

int Snack::item() const { return static_cast<int>(tmall_MallItemTemplateVO.getShopItemBonusId0(goods)); }
int64_t Snack::have() const { return l_profile->bag->getItemCount(item()); }

int Snack::left() const {
    const int vip = std::min(l_profile->role->getVip(), 12);
    const auto most = static_cast<int>(tmall_MallItemTemplateVO.getVipBuyCount(goods, vip));
    return std::max(0, most - l_profile->shop->getHasBuyCntByGoodsId(goods));
}

int Snack::price() const { return static_cast<int>(l_profile->shop->getItemAllPrice(goods, 1)); }
