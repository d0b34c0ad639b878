#pragma once

#include <map>

#include "profile/MallPurchases.h"
#include "profile/PositionShop.h"
#include "profile/ShopGoodsInfo.h"
#include "profile/Store.h"

struct ShopState : MallPurchases {
    std::map<int, PositionShop> shops;
    std::vector<int> awakeMarks;
};

inline constexpr Signal<> g_signal_Receive_Shop_UpDate{20001};
inline constexpr Signal<int> g_signal_Add_Mark_AwakeItem{20002};
inline constexpr Signal<int> g_signal_Erasure_Mark_AwakeItem{20003};

// The mall, the shops whose goods change, and the awakening items that the player looks out for there.
class Profile_Shop : public Store<ShopState> {
public:
    Profile_Shop();

    // The mall
    using ShopState::getHasBuyCntByGoodsId, ShopState::getItemsAllPriceFrom0, ShopState::getItemAllPrice,
        ShopState::getItemTodayCanBuyCount;

    // Shops whose goods change. All but the general one show them by groups.
    const std::vector<ShopSlot>& getGeneralList() const { return shop(GENERAL).shopItems; }
    std::vector<ShopSlot> getAwakeList() const { return byGroup(AWAKE); }
    std::vector<ShopSlot> getCWarList() const { return byGroup(COUNTRY_WAR); }
    std::vector<ShopSlot> getCampList() const { return byGroup(CAMP); }
    std::vector<ShopSlot> getSpritVisaList() const { return byGroup(SPIRIT_VISA); }
    std::vector<ShopSlot> getYshopList() const { return byGroup(Y_SHOP); }
    std::vector<ShopSlot> getSoulshopList() const { return byGroup(SOUL); }
    bool isThere(int type, const ShopSlot& goods) const;  // still: a purchase only names the place
    int getGeneralUpdateTime() const { return shop(GENERAL).curRefreshTime; }
    int getCWarUpdateTime() const { return shop(COUNTRY_WAR).curRefreshTime; }
    void setAwakeShopData(const GCShopInfoMessage& info) { shops[AWAKE] = {info}; }
    int generalShopRefreshTimeNext = 0;  // when the shop that the server told last changes its goods

    // Awakening items that the player wants
    const std::vector<int>& getAwakeItemMarkList();  // the simplest first
    static int getAwakeItemMarkMaxCnt() { return 20; }
    bool checkAwakeItemMarkCntIsEnough() const { return awakeMarks.size() >= 20; }
    bool checkAwakeItemMarked(int templateId) const;
    void addMarkAwakeItem(int templateId);
    void erasureMarkAwakeItem(int templateId);

    // The fluorite shop
    static GameTable::Bonus getItemsByshopItemId(int goodsId);
    static int getItemNameByshopItemId(int goodsId);  // its quality
    static int getItemBuyCycle(int goodsId);
    static int getItemCanBuyNum(int goodsId);
    static std::vector<GameTable::Bonus> getItemCostByShopGoodId(int goodsId);

private:
    enum ShopType { GENERAL = 1, AWAKE, COUNTRY_WAR, CAMP, SPIRIT_VISA, Y_SHOP, SOUL };
    const PositionShop& shop(int type) const;
    std::vector<ShopSlot> byGroup(int type) const;
};
