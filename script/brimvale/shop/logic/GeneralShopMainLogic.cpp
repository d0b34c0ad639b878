#include "GeneralShopMain.ui.h"
#include "GlobalTab.ui.h"
#include "GoodsCard.ui.h"
#include "IcoCapita.ui.h"
#include "Price.ui.h"
#include "Shop.tables.h"
#include "ShopStall.ui.h"
#include "base/util/TimeUtil.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/global/model/Payment.h"
#include "mvc/instance/command/ListLoader.h"
#include "network/item.h"
#include "profile/Profile_Bag.h"
#include "profile/Profile_Character.h"
#include "profile/Profile_Shop.h"

enum { general = 1, awake, camp = 4 };  // shops, as the server counts them
struct Shop {
    int type, function;
};
static constexpr Shop shops[] = {{general, kGameFuncType::kShop}, {awake, kGameFuncType::AwakeShop}, {camp, kGameFuncType::kCamp}};

class GeneralShopMainLogic : public GeneralShopMainBase {
    void setView() override {
        view->Node_stall->update({62004});
        on({GC_SHOP_INFO, GC_SHOP_POSITION_UPDATE, g_signal_Daily_Data_Info, g_signal_bagChanged}, [this] { showGoods(); });
        on(GC_SHOP_INFO, [this] { rest(view->Button_refresh); });
    }
    void updateView() override {
        const auto chosen = std::ranges::find(shops, arg.shopType, &Shop::type) - shops + 1;
        view->Tabs->update({l_lang->getTexts("GeneralShopMainTab", 1, 3), [this](int tab) { choose(tab); }, static_cast<int>(chosen)});
        openShop();
    }
    void choose(int tab) {
        const Shop& shop = shops[tab - 1];
        view->List_goods->jumpToTop();
        view->update({requireGameFunc(shop.function) ? shop.type : arg.shopType});
    }
    void openShop() {
        send(CG_OPEN_SHOP{arg.shopType, 0});
        showGoods();
    }

    std::vector<ShopSlot> goods() const {
        const Profile_Shop& shop = *l_profile->shop;
        return arg.shopType == awake ? shop.getAwakeList() : arg.shopType == camp ? shop.getCampList() : shop.getGeneralList();
    }
    void showGoods() {
        view->Node_silver->setVisible(arg.shopType == general);
        view->Node_awake->setVisible(arg.shopType == awake);
        view->Node_seals->setVisible(arg.shopType == camp);
        asynLoadListView(view->List_goods, goods(), [shop = arg.shopType](auto& slot) { return create(card(shop, slot)); }, {.columns = 4});
        view->Text_left->setString(l_lang->getText("GeneralShopMainLogic0", {changes().curCount}));
        view->Node_price->update({changePrice()});
        TimeUtil::countdown(view->Text_time, l_profile->shop->generalShopRefreshTimeNext, [this] { openShop(); });
    }

    static GoodsCard card(int shop, const ShopSlot& slot) {
        return shop == general ? card(shop_HeroShopItemTemplateVO, shop, slot) : card(shop_WorldWarShopItemTemplateVO, shop, slot);
    }
    template <class Table>
    static GoodsCard card(const Table& table, int shop, const ShopSlot& slot) {
        constexpr int onSale = 1;
        const double tenths = table.getDiscount(slot.goodsId);
        const double price = table.getCostCurrencysValue(slot.goodsId, 0) * (tenths > 0 ? tenths : 10) / 10;
        return {.goods = table.getShopItem(slot.goodsId),
                .price = {TagEnum::CURRENCY, table.getCostCurrencysKey(slot.goodsId, 0), price},
                .isSold = slot.itemState != onSale,
                .canBuy = true,
                .buy = [shop, slot] {
                    if (!l_profile->shop->isThere(shop, slot)) return alert("LTB_ShopItemLogic0");
                    send(CG_BUY_SHOP_ITEM{shop, slot.itemIndex});
                }};
    }

    static const DailyDataEntry& changes() { return l_profile->character->getDailyDataInfoByType(DailyCounter::SHOP_REFRESH); }
    static Items changePrice() {
        const Items bell{TagEnum::ITEM, 27, 1};
        if (hasAll(bell)) return bell;
        return Items::gold(Profile_Character::getBuyNextCost(DailyCounter::SHOP_REFRESH, changes().maxCount - changes().curCount));
    }
    void onButton_refreshClick() override {
        if (goods().empty()) return;  // the server hasn't told them yet
        if (changes().curCount < 1) return alert("PeerlessEliteMainLogic0");
        pay(changePrice(), [shop = arg.shopType, before = goods()] {
            const auto isThere = [shop](const ShopSlot& slot) { return l_profile->shop->isThere(shop, slot); };
            if (!std::ranges::all_of(before, isThere)) return alert("GeneralShopMainLogic1");
            send(CG_REFRESH_SHOP{shop});
        });
    }
};
LOGIC(GeneralShopMain)
