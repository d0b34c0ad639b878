#include <algorithm>

#include "GlobalCount.ui.h"
#include "Item.ui.h"
#include "MNLM_Shop.ui.h"
#include "Price.ui.h"
#include "Rich.tables.h"
#include "brimvale/global/model/ItemInfo.h"
#include "brimvale/global/model/Payment.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/EndOfLogin.h"

using Goods = Profile_Fuguoqiangbing::ShopItem;

enum ShopKind { BOARD = 1, BAGS };

static int leftOf(const Goods& goods) { return goods.maxCount - goods.buyCount; }

static Item thingOf(int shopType, int id) {
    const auto thing = [id](const auto& table) {
        return Item{.type = static_cast<int>(table.getBonusType(id)),
                    .id = static_cast<int>(table.getBonusId(id)),
                    .count = static_cast<int64_t>(table.getBonusCount(id))};
    };
    return shopType == BAGS ? thing(rich_RichLuckyBagShopTemplateVO) : thing(rich_RichTravelShopTemplateVO);
}

class MNLM_ShopLogic : public MNLM_ShopBase {
    bool isOutOfDate = false;  // the answer to a purchase may have been lost with the connection

    void setView() override {
        on(g_signal_GC_LOGIN_NOTIC_FINISHED, [this] { isOutOfDate = true; });
        on(GC_RICH_TRAVEL_INFO, [this](auto& board) {
            if (arg.shopType == BOARD) renew(board.shopItems);
        });
        on(GC_RICH_LUCKY_BAG_INFO, [this] {
            if (arg.shopType == BAGS) renew(l_profile->fuguoqiangbing->getFuDaiShopList());
        });
        on(GC_BUY_RICH_TRAVEL_SHOP_RESULT, [this](auto& bought) { count(BOARD, bought.itemId, bought.count); });
        on(GC_BUY_LUCKY_BAG_SHOP_SUCC, [this](auto& bought) { count(BAGS, bought.id, bought.count); });
        on(GC_RICH_BASE_INFO, [this] { showPoints(); });
    }
    void renew(const std::vector<Goods>& goods) {
        if (!std::exchange(isOutOfDate, false)) return;
        arg.itemList = goods;
        updateView();
    }
    void count(int shopType, int id, int bought) {
        if (shopType != arg.shopType) return;
        for (Goods& goods : arg.itemList)
            if (goods.itemId == id) goods.buyCount += bought;
        updateView();
    }

    void updateView() override {
        if (arg.shopType == BAGS) {
            view->Title->setString(l_lang->getText("MNLM_ShopLogic2"));
            view->Text_help1->setString(l_lang->getText("MNLM_ShopLogic1"));
        }
        showPoints();
        std::ranges::sort(arg.itemList, {}, [](const Goods& goods) { return std::pair(leftOf(goods) <= 0, goods.itemId); });
        asynLoadListView(view->ListView_item, arg.itemList, [this](const Goods& goods) {
            return create(MNLM_ShopItem{arg.shopType, goods});
        });
    }
    void showPoints() {
        view->Text_3->setVisible(arg.shopType == BAGS);
        view->Text_3->setString(l_lang->getText("MNLM_ShopItemLogic1", {l_profile->fuguoqiangbing->getFuDaiScore()}));
    }
};
LOGIC(MNLM_Shop)

class MNLM_ShopItemLogic : public MNLM_ShopItemBase {
    int id() const { return arg.goods.itemId; }
    int cost() const {
        return static_cast<int>(arg.shopType == BAGS ? rich_RichLuckyBagShopTemplateVO.getCost(id())
                                                     : rich_RichTravelShopTemplateVO.getCost(id()));
    }

    void updateView() override {
        const Item thing = thingOf(arg.shopType, id());
        const bool isForGold = arg.shopType == BOARD;
        view->Panel_item->update(thing);
        GlobalFunc::showName(view->Text_Name, thing.type, thing.id);
        view->Text_helpItem->setString(l_lang->getText("MNLM_ShopItemLogic0", {std::max(0, leftOf(arg.goods))}));
        view->Text_Gold->setVisible(isForGold);
        if (isForGold) view->Text_Gold->update({Items::gold(cost())});
        view->Text_JiFen->setString(isForGold ? l_lang->getText("MNLM_ShopItemLogic2", {rich_RichTravelShopTemplateVO.getRichPoints(id())})
                                              : l_lang->getText("MNLM_ShopItemLogic1", {cost()}));
        view->Button_buy->setEnabled(thing.type && leftOf(arg.goods) > 0);  // this client has no price for unknown goods
    }
    void onButton_buyClick() override {
        if (arg.shopType == BAGS) return open(ShopBuyConfirmView{BAGS, id(), arg.goods.maxCount, arg.goods.buyCount, cost()});
        pay(Items::gold(cost()), [id = id()] { send(CG_BUY_RICH_TRAVEL_SHOP{id, 1}); });
    }
};
LOGIC(MNLM_ShopItem)

class ShopBuyConfirmViewLogic : public ShopBuyConfirmViewBase {
    int chosen = 1;

    static int points() { return l_profile->fuguoqiangbing->getFuDaiScore(); }
    void updateView() override {
        const Item thing = thingOf(arg.shopType, arg.id);
        const int left = std::max(0, arg.limiteCnt - arg.nowCnt);
        view->Item_goods->update(thing);
        GlobalFunc::showName(view->Text_name, thing.type, thing.id);
        view->Text_limit->setString(l_lang->getText("MNLM_ShopItemLogic0", {left}));
        view->Node_count->update(
            {[this, left] { return arg.cost > 0 ? std::min(left, points() / arg.cost) : left; },
             [this](int count) {
                 chosen = count;
                 view->Text_price->setString(l_lang->getText("ShopBuyConfirmViewLogic0", {count * arg.cost, points()}));
             }});
    }
    void onButton_yesClick() override {
        if (chosen * arg.cost > points()) return alert("KingFireCellLogic3");
        payNow({}, GC_BUY_LUCKY_BAG_SHOP_SUCC, [this] { send(CG_BUY_LUCKY_BAG_SHOP{arg.id, chosen}); });  // in points
        close();
    }
};
LOGIC(ShopBuyConfirmView)
