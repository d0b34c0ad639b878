#include "profile/Profile_Shop.h"

#include <algorithm>

#include "Item.tables.h"
#include "Shop.tables.h"
#include "base/util/Records.h"
#include "network/hero.h"

Profile_Shop::Profile_Shop() {
    on(GC_MALL_SHOP_ITEM_UPDATE, [this](auto& update) {
        count(update.buyInfo);
        emit(g_signal_Receive_Shop_UpDate);
    });

    on(GC_SHOP_INFO, [this](auto& info) {
        generalShopRefreshTimeNext = info.curRefreshTime;
        if (info.shopType >= GENERAL && info.shopType <= SOUL) shops[info.shopType] = {info};
    });

    on(GC_SHOP_POSITION_UPDATE, [this](auto& update) {
        if (const auto found = shops.find(update.shopType); found != shops.end()) found->second.markBought(update.shopItems.itemIndex);
    });

    on(GC_AWAKE_ITEM_MARK_LIST, [this](auto& list) { awakeMarks = list.itemTemplateIds; });
    on(g_signal_Add_Mark_AwakeItem, [this](int templateId) { addMarkAwakeItem(templateId); });
    on(g_signal_Erasure_Mark_AwakeItem, [this](int templateId) { erasureMarkAwakeItem(templateId); });
}

// Shops whose goods change

const PositionShop& Profile_Shop::shop(int type) const { return valueOf(shops, type); }

std::vector<ShopSlot> Profile_Shop::byGroup(int type) const {
    auto slots = shop(type).shopItems;
    std::ranges::stable_sort(slots, {}, [](const ShopSlot& slot) { return shop_WorldWarShopItemTemplateVO.getGroup(slot.goodsId); });
    return slots;
}

bool Profile_Shop::isThere(int type, const ShopSlot& goods) const {
    const auto* now = findBy(shop(type).shopItems, &ShopSlot::itemIndex, goods.itemIndex);
    return now && now->goodsId == goods.goodsId;
}

// Awakening items that the player wants

const std::vector<int>& Profile_Shop::getAwakeItemMarkList() {
    std::ranges::sort(awakeMarks, {}, [](int id) { return std::pair(item_ItemTemplateVO.getQuality(id), id); });
    return awakeMarks;
}

bool Profile_Shop::checkAwakeItemMarked(int templateId) const { return std::ranges::find(awakeMarks, templateId) != awakeMarks.end(); }

void Profile_Shop::addMarkAwakeItem(int templateId) {
    if (checkAwakeItemMarked(templateId)) return;
    awakeMarks.push_back(templateId);
    send(CG_AWAKE_ITEM_ADD_MARK{templateId});
}

void Profile_Shop::erasureMarkAwakeItem(int templateId) {
    std::erase(awakeMarks, templateId);
    send(CG_AWAKE_ITEM_ERASURE_MARK{templateId});
}

// The fluorite shop

static constexpr const ShopGoods& fluoriteShop = shop_FluoriteShopItemTemplateVO;

GameTable::Bonus Profile_Shop::getItemsByshopItemId(int goodsId) { return goodsOf(fluoriteShop, goodsId); }
int Profile_Shop::getItemNameByshopItemId(int goodsId) { return qualityOf(goodsOf(fluoriteShop, goodsId)); }
int Profile_Shop::getItemBuyCycle(int goodsId) { return static_cast<int>(fluoriteShop.getBuyCycle(goodsId)); }
int Profile_Shop::getItemCanBuyNum(int goodsId) { return static_cast<int>(fluoriteShop.getBuyCount(goodsId)); }
std::vector<GameTable::Bonus> Profile_Shop::getItemCostByShopGoodId(int goodsId) { return fluoriteShop.getCost(goodsId); }
