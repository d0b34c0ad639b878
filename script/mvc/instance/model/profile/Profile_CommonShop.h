#pragma once

#include <map>

#include "brimvale/enum/kShopType.h"
#include "network/shop.h"
#include "profile/ShopCondition.h"
#include "profile/ShopGoodsInfo.h"
#include "profile/Store.h"

struct CommonShopState {
    std::map<int, GCBattleShopInfoMessage> shops;  // by kind
};

inline constexpr Signal<> g_signal_REFLASH_CSHOP_WARN{"REFLASH_CSHOP_WARN"};
inline constexpr Signal<> g_signal_REFLASH_YSHOP_14{"REFLASH_YSHOP_14"};

// The shops of the arena, the guild and others: they have screens, messages and tables of one form, and a number each
// (kShopType). Buying is up to the screens.
//
// Who needs a shop asks for it, and looks at it now and whenever "REFLASH_CSHOP_WARN" tells that one has come:
//
//     l_profile->commonshop->getShopDataByType(kind);
//     if (const auto* shop = l_profile->commonshop->getShopDataByShopType(kind)) show(shop->buyInfoList);
class Profile_CommonShop : public Store<CommonShopState> {
public:
    Profile_CommonShop();

    void getShopDataByType(int kind);                          // asks the server, unless the shop is known; always for the team shop
    void flashShopDataByType(int kind);                        // forgets the shop and asks again
    GCBattleShopInfoMessage* getShopDataByShopType(int kind);  // null until it has come. Sort its goods as you like.
    const ShopBuyInfo* getShopItemBuyInfo(int kind, int goodsId) const;  // null: it isn't among the goods

    // The guild's travelling merchant. GC_GUILD_REFRESH_SHOP tells what he brings; it stands in a table of its own.
    static void requestAllianceShopList();

    static std::string getShopTitle(int kind);
    static std::vector<std::string> getShopTapsData(int kind);

    // Goods
    static GameTable::Bonus getItemsByshopItemId(int kind, int goodsId, bool isOfMerchant = false);
    static std::string getItemNameByshopItemId(int kind, int goodsId);
    static int getItemQualityByshopItemId(int kind, int goodsId);
    static int getItemTapsIndex(int kind, int goodsId);  // from 1
    static int getItemBuyCycle(int kind, int goodsId);
    static constexpr int unlimited = 999999;
    static int getItemCanBuyNum(int kind, int goodsId);
    static bool checkIsSuiPain(int kind, int goodsId);  // a fragment

    struct Cost : GameTable::Bonus {
        bool discount = false;
        double account = 10;  // tenths of the price, with a discount
    };
    static std::vector<Cost> getItemCostByShopItemId(int kind, int goodsId, bool isOfMerchant = false);
    static std::map<int, Cost> getAllCostTypeByShopType(int kind);  // one for each currency or item that the shop takes

    static ShopCondition checkIsCanBuy(int kind, int goodsId);

    // Red dots: there is something to buy
    bool isCommonShopShowWarn(int kind, int tab = 2) const;
    bool isShowRedWarn(int kind) const;  // the arena's and the kingdom's shops
    bool isShowPeerlessRedWarn() const;
    bool crossShopWarn() const { return isCommonShopShowWarn(kShopType::kCrossTeamShop); }
    bool breachShopWarn() const { return isCommonShopShowWarn(kShopType::kBreachShop, 3); }
    bool isShowZhengZhanShopWarn() const { return isCommonShopShowWarn(kShopType::kZhengZhanShop); }
    bool isHolyAnimalShopWarn(int tab = 3) const;

private:
    template <class Test>
    bool hasGoods(int kind, int tab, Test test) const;
};
