#include "GeneralShopMain.ui.h"
#include "GlobalTab.ui.h"
#include "Price.ui.h"
#include "Shop.tables.h"
#include "base/util/TimeUtil.h"
#include "brimvale/global/model/ItemInfo.h"
#include "brimvale/global/model/Payment.h"
#include "profile/Profile_Character.h"
#include "profile/Profile_Shop.h"

enum { general = 1, awake, camp = 4 };  // shops, as the server counts them
static constexpr int shops[] = {general, awake, camp};

class GeneralShopMainLogic : public GeneralShopMainBase {
    void setView() override {
        on({GC_SHOP_INFO, GC_SHOP_POSITION_UPDATE, g_signal_Daily_Data_Info}, [this] { showGoods(); });
    }
    void requestMsg() override {
        if (arg.shopType) send(CG_OPEN_SHOP{arg.shopType, 0});
    }
    void updateView() override {
        const auto chosen = std::ranges::find(shops, arg.shopType) - shops + 1;
        view->Tabs->update({l_lang->getTexts("GeneralShopMainTab", 1, 3),
                            [this](int tab) {
                                arg.shopType = shops[tab - 1];
                                openShop();
                            },
                            static_cast<int>(chosen)});
        openShop();
    }
    void openShop() {
        requestMsg();
        showGoods();
    }

    std::vector<ShopSlot> goods() const {
        const Profile_Shop& shop = *l_profile->shop;
        return arg.shopType == awake ? shop.getAwakeList() : arg.shopType == camp ? shop.getCampList() : shop.getGeneralList();
    }
    void showGoods() {
        const auto slots = goods();
        for (int place = 0; place < std::ssize(view->Place_); ++place) {
            view->Place_[place]->setVisible(place < std::ssize(slots));
            if (place < std::ssize(slots)) view->Place_[place]->update({arg.shopType, slots[place]});
        }
        const auto& refreshs = l_profile->character->getDailyDataInfoByType(DailyCounter::SHOP_REFRESH);
        view->Text_left->setString(l_lang->getText("GeneralShopMainLogic0", {refreshs.curCount}));
        TimeUtil::countdown(view->Text_time, l_profile->shop->generalShopRefreshTimeNext, [this] { openShop(); }, TimeUtil::formatTimeInterval3);
    }
    void onButton_refreshClick() override {
        send(CG_REFRESH_SHOP{arg.shopType});
        rest(view->Button_refresh, GC_SHOP_INFO);
    }
};
LOGIC(GeneralShopMain)

class GeneralShopCellLogic : public GeneralShopCellBase {
    static constexpr int onSale = 1;
    struct Offer {
        Items goods, price;
    };
    Offer offer() const {
        return arg.shopType == general ? offerOf(shop_HeroShopItemTemplateVO) : offerOf(shop_WorldWarShopItemTemplateVO);
    }
    template <class Table>
    Offer offerOf(const Table& table) const {
        const double tenths = table.getDiscount(arg.slot.goodsId);
        const double price = table.getCostCurrencysValue(arg.slot.goodsId, 0) * (tenths > 0 ? tenths : 10) / 10;
        return {table.getShopItem(arg.slot.goodsId), {TagEnum::CURRENCY, table.getCostCurrencysKey(arg.slot.goodsId, 0), price}};
    }

    void updateView() override {
        const auto [goods, price] = offer();
        if (goods.empty()) return;
        GlobalFunc::showName(view->Text_name, goods[0].type, goods[0].id);
        view->Item_goods->update(goods[0]);
        view->Node_price->update({price});
        const bool isBought = arg.slot.itemState != onSale;
        view->Node_price->setVisible(!isBought);
        view->Button_buy->setVisible(!isBought);
        view->Text_sold->setVisible(isBought);
    }
    void onButton_buyClick() override {
        pay(offer().price, [shop = arg.shopType, place = arg.slot.itemIndex] { send(CG_BUY_SHOP_ITEM{shop, place}); });
    }
};
LOGIC(GeneralShopCell)
