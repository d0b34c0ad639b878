#include "brimvale/shop/model/ShopFunc.h"

#include <algorithm>
#include <cmath>

#include "CShopBuyConfirmView.ui.h"
#include "base/HostConfig.h"
#include "base/Services.h"
#include "brimvale/language/Lang.h"
#include "mvc/instance/command/Command.h"
#include "mvc/instance/model/MsgSendAndRevFunc.h"
#include "profile/Profile.h"

static constexpr double inexact = 1e-6;  // 2.1 * 10 can be a little more than 21, and 21 / 2.1 a little less than 10

std::vector<GameTable::Bonus> ShopFunc::priceOf(const std::vector<Profile_CommonShop::Cost>& costs, int amount) {
    std::vector<GameTable::Bonus> price;
    for (const auto& cost : costs) price.push_back({cost.type, cost.id, std::ceil(cost.count * amount - inexact)});
    return price;
}

int ShopFunc::affordable(const std::vector<Profile_CommonShop::Cost>& costs) {
    double most = Profile_CommonShop::unlimited;
    for (const auto& cost : costs)
        if (cost.count > 0) most = std::min(most, static_cast<double>(getItemCount(cost.id, cost.type)) / cost.count + inexact);
    return static_cast<int>(most);
}

std::string ShopFunc::discountText(double tenths) {
    if (hostConfig.LOCALETYPE.starts_with("zh_")) return l_lang->getText("GroupItem1Logic0", {tenths});
    return l_lang->getText("PercentOff", {100 - std::lround(tenths * 10)});
}

void ShopFunc::askHowMany(int shopType, int goodsId) {
    using Shop = Profile_CommonShop;
    const auto [type, id, count] = Shop::getItemsByshopItemId(shopType, goodsId);
    const auto* bought = l_profile->commonshop->getShopItemBuyInfo(shopType, goodsId);
    l_command->createModule(CShopBuyConfirmView::module,
                            CShopBuyConfirmView{
                                .itemdata = {.type = type, .id = id, .count = static_cast<int64_t>(count)},
                                .totalBuynum = Shop::getItemCanBuyNum(shopType, goodsId),
                                .curBuynum = bought ? bought->curCount : 0,
                                .costdata = Shop::getItemCostByShopItemId(shopType, goodsId),
                                .isSuiPian = Shop::checkIsSuiPain(shopType, goodsId),
                                .callback =
                                    [=](int amount) {
                                        l_msgSender->sendMessage(CG_BATTLE_SHOP_BUY_ITEM{shopType, goodsId, amount});
                                    },
                            });
}
