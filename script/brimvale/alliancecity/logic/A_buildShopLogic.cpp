#include "A_buildShop.ui.h"
#include "Item.tables.h"
#include "Item.ui.h"
#include "Shop.tables.h"
#include "ShopStall.ui.h"
#include "brimvale/alliancecity/model/BuildingCityExtFunc.h"
#include "brimvale/alliancecity/model/CampHouse.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "brimvale/global/model/ItemInfo.h"
#include "brimvale/shop/model/PriceOnButton.h"
#include "profile/Profile_AllianceCityExt.h"
#include "profile/Profile_Character.h"
#include "profile/Profile_GbBook.h"

class A_buildShopLogic : public A_buildShopBase {
    static int building() { return city().getNowOpenBuildingId(); }

    void setView() override {
        view->Node_stall->update({62012});
        on({g_signal_BuildPanelMsg, g_signal_alliancecityext_shopUpdate, g_signal_alliancecityext_shopcount_refresh},
           [this] { updateView(); });
        on(GC_SHOP_INFO, [this] { rest(view->Button_Refresh); });
        dot(view->Button_upgrade, [] { return city().canBuildAddLevel(building()); });
    }
    void requestMsg() override {
        enterCampHouse(ownName);
        city().openChangeHome();
    }

    void updateView() override {
        const int places = city().getGridShopCount().atMost, level = city().getLevel(building());
        for (int place = 0; place < view->Item.size(); ++place) {
            view->Item[place]->setVisible(place < places);
            view->Item[place]->update({place + 1});
        }
        view->level->setString(level);
        view->fr->setString(BuildingCityExtFunc::prosperityOf(building(), level));
        view->Button_upgrade->setVisible(!BuildingCityExtFunc::isHighest(building(), level));
        view->num->setString(l_profile->character->getBuildingShopFreeTime());
    }

    void onButton_upgradeClick() override { open("A_buildUp"); }
    void onButton_RefreshClick() override { city().refreshBuildingShop(); }
};
LOGIC(A_buildShop)

class A_buildShopCellLogic : public A_buildShopCellBase {
    static constexpr int onSale = 1;
    ShopSlot slot() const { return city().getChangeShopItems(arg.place); }
    Items price() const {
        const auto& goods = shop_WorldWarShopItemTemplateVO;
        return {TagEnum::CURRENCY, goods.getCostCurrencysKey(slot().goodsId, 0), goods.getCostCurrencysValue(slot().goodsId, 0)};
    }

    void updateView() override {
        const bool isOpen = arg.place <= city().getGridShopCount().now;
        view->Node_lock->setVisible(!isOpen);
        const Items goods = isOpen ? Items(shop_WorldWarShopItemTemplateVO.getShopItem(slot().goodsId)) : Items();
        view->Node_item->setVisible(!goods.empty());
        view->Text_33->setString(l_lang->getText("A_buildShopCellLogic0", {city().curShopGridNeedOpenLevel(arg.place)}));
        if (!goods.empty()) showGoods(goods[0]);
    }
    void showGoods(const Item& goods) {
        const bool isBought = slot().itemState != onSale;
        view->PanelItem->update(goods);
        showName(goods.type, goods.id);
        showOnButton(*view->Node_price, price());
        view->Node_price->setVisible(!isBought);
        view->Button_3->setVisible(!isBought);
        view->Image_ygm->setVisible(isBought);
    }
    void showName(int type, int id) {
        GlobalFunc::showName(view->name, type, id);
        constexpr int firstSoul = 85, lastSoul = 88;  // of the souls of weapons, whose names are alike at all levels
        const double kind = type == TagEnum::ITEM ? item_ItemTemplateVO.getTypeId(id) : 0;
        if (kind >= firstSoul && kind <= lastSoul)
            view->name->setString(l_lang->getText("GBcompose1Logic0", {item_ItemTemplateVO.getName(id), Profile_GbBook::getSoulLevel(id)}));
    }

    void onButton_3Click() override {
        constexpr int campShop = 8;
        if (slot().itemState != onSale) return;
        pay(price(), [goods = slot(), place = arg.place] {
            if (city().getChangeShopItems(place).goodsId != goods.goodsId) return alert("LTB_ShopItemLogic0");
            send(CG_BUY_SHOP_ITEM{campShop, goods.itemIndex});
        });
    }
};
LOGIC(A_buildShopCell)
