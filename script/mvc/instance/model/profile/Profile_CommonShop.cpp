#include "profile/Profile_CommonShop.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "Alliance.tables.h"
#include "AllianceCity.tables.h"
#include "Item.tables.h"
#include "base/Services.h"
#include "base/TagEnum.h"
#include "base/Value.h"
#include "base/util/Records.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "brimvale/language/Lang.h"
#include "engine/platform/Log.h"
#include "network/guild.h"
#include "profile/Bonus.h"
#include "profile/Profile.h"
#include "profile/Profile_Alliance.h"
#include "profile/Profile_AllianceCity.h"
#include "profile/Profile_Assault.h"
#include "profile/Profile_Common.h"
#include "profile/Profile_Holyanimal.h"
#include "profile/ShopKind.h"

// What the server tells

Profile_CommonShop::Profile_CommonShop() {
    on(GC_BATTLE_SHOP_INFO, [this](auto& info) {
        shops[info.shopType] = info;
        asked.erase(info.shopType);
        for (const int kind : {info.shopType, 0})
            if (const auto receiver = std::exchange(receivers[kind], nullptr)) guarded([&] { receiver(info); });
        emit(g_signal_FuncWarnRefresh);
        if (info.shopType == kShopType::kZhengZhanJiuZhouShop) emit(g_signal_REFLASH_YSHOP_14);
        emit(g_signal_REFLASH_CSHOP_WARN);
    });

    on(GC_BATTLE_SHOP_UPDATE, [this](auto& update) {
        const auto shop = shops.find(update.shopType);
        if (shop == shops.end()) return;
        if (auto* info = findBy(shop->second.buyInfoList, &ShopBuyInfo::goodsId, update.buyInfo.goodsId)) *info = update.buyInfo;
    });

    on(GC_GUILD_REFRESH_SHOP, [this](auto& goods) {
        if (const auto receiver = std::exchange(merchantReceiver, nullptr)) receiver(goods);
    });
}

void Profile_CommonShop::getShopDataByType(int kind, Receiver receiver) {
    const auto* shop = kind == kShopType::kCrossTeamShop ? nullptr : findIn(shops, kind);
    if (shop && receiver) receiver(*shop);
    if (shop) return;
    if (receiver) receivers[kind] = std::move(receiver);
    if (!asked.contains(kind)) flashShopDataByType(kind);
}

void Profile_CommonShop::flashShopDataByType(int kind) {
    shops.erase(kind);
    asked.insert(kind);
    send(CG_BATTLE_SHOP_INFO{kind});
}

void Profile_CommonShop::requestAllianceShopList(MerchantReceiver receiver) {
    merchantReceiver = std::move(receiver);
    send(CG_OPEN_GUILD_REFRESH_SHOP{});
}

const GCBattleShopInfoMessage* Profile_CommonShop::getShopDataByShopType(int kind, const Order& order) {
    auto* shop = findIn(shops, kind);
    if (shop && order) std::ranges::stable_sort(shop->buyInfoList, order);
    return shop;
}

const ShopBuyInfo* Profile_CommonShop::getShopItemBuyInfo(int kind, int goodsId) const {
    return findBy(valueOf(shops, kind).buyInfoList, &ShopBuyInfo::goodsId, goodsId);
}

// Kinds

std::string Profile_CommonShop::getShopTitle(int kind) { return l_lang->getText(ShopKind::get(kind).title); }

std::vector<std::string> Profile_CommonShop::getShopTapsData(int kind) {
    std::vector<std::string> texts;
    for (const char* key : ShopKind::get(kind).taps) texts.push_back(l_lang->getText(key));
    return texts;
}

// Goods

GameTable::Bonus Profile_CommonShop::getItemsByshopItemId(int kind, int goodsId, bool isOfMerchant) {
    if (!isOfMerchant) return goodsOf(ShopKind::get(kind).goods, goodsId);
    const auto& goods = alliance_GuildRefreshShopTemplateVO;
    return {static_cast<int>(goods.getBonusType(goodsId)), static_cast<int>(goods.getBonusId(goodsId)), goods.getBonusCount(goodsId)};
}

std::string Profile_CommonShop::getItemNameByshopItemId(int kind, int goodsId) {
    const auto goods = getItemsByshopItemId(kind, goodsId);
    return goods.type == TagEnum::CURRENCY ? CommonUtil::getCurrencyNameById(goods.id) : item_ItemTemplateVO.getName(goods.id);
}

int Profile_CommonShop::getItemQualityByshopItemId(int kind, int goodsId) { return qualityOf(getItemsByshopItemId(kind, goodsId)); }

int Profile_CommonShop::getItemTapsIndex(int kind, int goodsId) { return ShopKind::get(kind).goods.getPageId(goodsId); }

int Profile_CommonShop::getItemBuyCycle(int kind, int goodsId) { return ShopKind::get(kind).goods.getBuyCycle(goodsId); }

// Some fragments are counted like other things.
static constexpr int countedGoods = 40210, countedItem = 450002;
static constexpr int bookPages = 84, sixDoorFragments = 95;  // types of items
static constexpr int fragment = 3;                           // what an item is

bool Profile_CommonShop::checkIsSuiPain(int kind, int goodsId) {
    const auto [type, id, count] = getItemsByshopItemId(kind, goodsId);
    return goodsId != countedGoods && type == TagEnum::ITEM && id != countedItem && item_ItemTemplateVO.getIdentityTypeId(id) == fragment &&
           item_ItemTemplateVO.getTypeId(id) != bookPages;
}

int Profile_CommonShop::getItemCanBuyNum(int kind, int goodsId) {
    const auto typeId = item_ItemTemplateVO.getTypeId(getItemsByshopItemId(kind, goodsId).id);
    const bool isUncounted = checkIsSuiPain(kind, goodsId) && typeId != sixDoorFragments && !l_profile->assault->openAssaultCShop;
    if (isUncounted || getItemBuyCycle(kind, goodsId) == 0) return unlimited;
    return ShopKind::get(kind).goods.getBuyCount(goodsId);
}

// Prices

// What the guild's city adds to the prices of the guild's shop, in percent. Things that are sold only once keep their price.
static double getCityRate(int kind, int goodsId) {
    if (kind != kShopType::kGuildShop || !Profile_AllianceCity::isCityCampOpen()) return 0;
    const auto& goods = alliance_GuildShopItemTemplateVO;
    if (goods.getBuyCycle(goodsId) == 4 && goods.getBuyCount(goodsId) == 1) return 0;
    const int right = 10000 + l_profile->alliance->getGuildCityInfo().cityLevel * 100 + 2;
    return Value(allianceCity_GuildCityVipTemplateVO.getRightParams0(right)).toDouble();
}

static double getDiscount(const ShopGoods& goods, int goodsId) {
    const Value discount = goods.get("getDiscount", goodsId);
    return discount.isNull() ? 10 : discount.toDouble();
}

std::vector<Profile_CommonShop::Cost> Profile_CommonShop::getItemCostByShopItemId(int kind, int goodsId, bool isOfMerchant) {
    if (isOfMerchant) {
        const auto& goods = alliance_GuildRefreshShopTemplateVO;
        return {{{static_cast<int>(goods.getCostType(goodsId)), 1, goods.getCostCount(goodsId)}}};
    }
    const ShopGoods& goods = ShopKind::get(kind).goods;
    const double rate = getCityRate(kind, goodsId), discount = getDiscount(goods, goodsId);
    std::vector<Cost> costs;
    for (const auto& price : goods.getCost(goodsId)) {
        Cost cost{price};
        if (rate != 0) cost.count = std::floor(cost.count + cost.count * rate / 100);
        if (discount < 10) cost = {{cost.type, cost.id, cost.count * discount / 10}, true, discount};
        costs.push_back(cost);
    }
    return costs;
}

std::map<int, Profile_CommonShop::Cost> Profile_CommonShop::getAllCostTypeByShopType(int kind) {
    std::map<int, Cost> costs;
    for (const auto goodsId : ShopKind::get(kind).goods.getKeyList())
        for (const Cost& cost : getItemCostByShopItemId(kind, static_cast<int>(goodsId))) costs[cost.id] = cost;
    return costs;
}

ShopCondition Profile_CommonShop::checkIsCanBuy(int kind, int goodsId) {
    const ShopGoods& goods = ShopKind::get(kind).goods;
    return ShopCondition::check(goods.getBuyCondType(goodsId), goods.getBuyCondParam(goodsId));
}

// Red dots

std::vector<int> Profile_CommonShop::getGoods(int kind, int tab) const {
    std::vector<int> ids;
    for (const ShopBuyInfo& goods : valueOf(shops, kind).buyInfoList)
        if (getItemTapsIndex(kind, goods.goodsId) == tab) ids.push_back(goods.goodsId);
    return ids;
}

template <class Test>
bool Profile_CommonShop::hasGoods(int kind, int tab, Test test) const {
    return std::ranges::any_of(valueOf(shops, kind).buyInfoList,
                               [&](const ShopBuyInfo& goods) { return getItemTapsIndex(kind, goods.goodsId) == tab && test(goods); });
}

bool Profile_CommonShop::isCommonShopShowWarn(int kind, int tab, bool (*isOpen)()) const {
    if (isOpen && !isOpen()) return false;
    return hasGoods(kind, tab,
                    [&](const ShopBuyInfo& goods) { return goods.canBuy == 1 && getItemCanBuyNum(kind, goods.goodsId) > goods.curCount; });
}

bool Profile_CommonShop::isShowRedWarn(int kind) const {
    const bool isArena = kind == kShopType::kArenaShop;
    if (!isArena && kind != kShopType::kKingDomShop) return false;
    if (!l_profile->common->isGameFuncOpen(isArena ? kGameFuncType::kArena : kGameFuncType::kKingDom)) return false;
    return hasGoods(kind, isArena ? 2 : 4, [&](const ShopBuyInfo& goods) {
        const int limit = checkIsSuiPain(kind, goods.goodsId) ? unlimited : getItemCanBuyNum(kind, goods.goodsId);
        return goods.canBuy == 1 && limit > goods.curCount;
    });
}

bool Profile_CommonShop::isShowPeerlessRedWarn() const {
    constexpr int kind = kShopType::kKingDomShop;
    return hasGoods(kind, 4, [](const ShopBuyInfo& goods) { return goods.curCount < 1 && checkIsCanBuy(kind, goods.goodsId).passes; });
}

bool Profile_CommonShop::isHolyAnimalShopWarn(int tab) const {
    return Profile_Holyanimal::isHolyAnimlayOpen() && isCommonShopShowWarn(kShopType::kHolyAnimalShop, tab);
}

bool Profile_CommonShop::hasNews(int kind, int tab) const {
    switch (kind) {
        case kShopType::kArenaShop: return tab == 2 && isShowRedWarn(kind);
        case kShopType::kKingDomShop: return tab == 4 && isShowPeerlessRedWarn();
        case kShopType::kHolyAnimalShop: return tab >= 3 && isHolyAnimalShopWarn(tab);
        default: return false;
    }
}
