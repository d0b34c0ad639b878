#pragma once

#include <functional>
#include <map>
#include <set>

#include "brimvale/enum/kShopType.h"
#include "network/guild.h"
#include "network/shop.h"
#include "profile/ShopCondition.h"
#include "profile/ShopGoodsInfo.h"
#include "profile/Store.h"

struct CommonShopState {
    std::map<int, GCBattleShopInfoMessage> shops;  // by kind
};
struct CommonShopRequests {
    using Receiver = std::function<void(const GCBattleShopInfoMessage&)>;
    using MerchantReceiver = std::function<void(const GCGuildRefreshShopMessage&)>;
    std::set<int> asked;                // kinds
    std::map<int, Receiver> receivers;  // by kind; 0: whichever comes first
    MerchantReceiver merchantReceiver;
};

inline constexpr Signal<> g_signal_REFLASH_CSHOP_WARN{"REFLASH_CSHOP_WARN"};
inline constexpr Signal<> g_signal_REFLASH_YSHOP_14{"REFLASH_YSHOP_14"};

// The shops of the arena, the guild and others: they have screens, messages and tables of one form, and a number each
// (kShopType). Buying is up to the screens.
//
// Who needs a shop asks for it, and looks at it now and whenever g_signal_REFLASH_CSHOP_WARN tells that one has come:
//
//     l_profile->commonshop->getShopDataByType(kind);
//     if (const auto* shop = l_profile->commonshop->getShopDataByShopType(kind)) show(shop->buyInfoList);
class Profile_CommonShop : public Store<CommonShopState, CommonShopRequests> {
public:
    Profile_CommonShop();

    void getShopDataByType(int kind, Receiver receiver = {});  // asks the server, unless the shop is known; always for the team shop
    void flashShopDataByType(int kind);                        // forgets the shop and asks again
    static void requestShopData(int kind) { send(CG_BATTLE_SHOP_INFO{kind}); }
    void setCallBack(Receiver receiver) { receivers[0] = std::move(receiver); }
    using Order = std::function<bool(const ShopBuyInfo& a, const ShopBuyInfo& b)>;            // a stands before b
    const GCBattleShopInfoMessage* getShopDataByShopType(int kind, const Order& order = {});  // null until it has come
    const ShopBuyInfo* getShopItemBuyInfo(int kind, int goodsId) const;                       // null: it isn't among the goods
    std::vector<int> getGoods(int kind, int tab) const;                                       // what stands on this page, from 1 on

    void requestAllianceShopList(MerchantReceiver receiver = {});  // the guild's travelling merchant, whose goods have their own table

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
    bool isCommonShopShowWarn(int kind, int tab = 2, bool (*isOpen)() = nullptr) const;
    bool isShowRedWarn(int kind) const;  // the arena's and the kingdom's shops
    bool isShowPeerlessRedWarn() const;
    bool crossShopWarn() const { return isCommonShopShowWarn(kShopType::kCrossTeamShop); }
    bool breachShopWarn() const { return isCommonShopShowWarn(kShopType::kBreachShop, 3); }
    bool isShowZhengZhanShopWarn() const { return isCommonShopShowWarn(kShopType::kZhengZhanShop); }
    bool isHolyAnimalShopWarn(int tab = 3) const;
    bool hasNews(int kind, int tab) const;  // this page is what the dot on the way to the shop is about

private:
    template <class Test>
    bool hasGoods(int kind, int tab, Test test) const;
};
