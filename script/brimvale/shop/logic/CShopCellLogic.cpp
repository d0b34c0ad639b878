#include "CShopMainView.ui.h"
#include "Item.ui.h"
#include "base/theme/Palette.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "brimvale/global/model/ItemInfo.h"
#include "brimvale/shop/model/ShopFunc.h"
#include "profile/Profile_CommonShop.h"
#include "profile/Profile_Role.h"

class CShopCellLogic : public CShopCellBase {
    void setView() override {
        on({GC_BATTLE_SHOP_UPDATE, g_signal_Property_change_number}, [this] { refresh(); });
    }

    void updateView() override {
        const auto [type, id, count] = Profile_CommonShop::getItemsByshopItemId(arg.shopType, arg.goodsId);
        view->ProjectNode_1->update({.type = type, .id = id, .count = static_cast<int64_t>(count)});
        view->Text_name->setString(GlobalFunc::getItemInfo(type, id).itemname);
        refresh();
    }

    void refresh() {
        view->Node_price->update({Profile_CommonShop::getItemCostByShopItemId(arg.shopType, arg.goodsId)});
        const auto condition = Profile_CommonShop::checkIsCanBuy(arg.shopType, arg.goodsId);
        const int limit = Profile_CommonShop::getItemCanBuyNum(arg.shopType, arg.goodsId);
        const auto* bought = l_profile->commonshop->getShopItemBuyInfo(arg.shopType, arg.goodsId);
        const int left = limit - (bought ? bought->curCount : 0);
        const std::string rest = limit < Profile_CommonShop::unlimited ? l_lang->getText("CShopCellLogic0", {left}) : "";
        view->Text_limit->setString(condition.passes ? rest : condition.message);
        view->Btn_buy->setEnabled(condition.passes && left > 0);
    }

    void onBtn_buyClick() override { ShopFunc::askHowMany(arg.shopType, arg.goodsId); }
};
LOGIC(CShopCell)

class CShopPriceLogic : public CShopPriceBase {
    void updateView() override {
        for (int place = 0; place < view->Text_cost.size(); ++place) {
            const bool isThere = place < std::ssize(arg.costs);
            view->Img_cost[place]->setVisible(isThere);
            view->Text_cost[place]->setVisible(isThere);
            if (!isThere) continue;
            const auto& cost = arg.costs[place];
            const int64_t price = ShopFunc::priceOf(cost, arg.amount);
            view->Img_cost[place]->loadTexture(GlobalFunc::getItemInfo(cost.type, cost.id).icon);
            view->Text_cost[place]->setString(GlobalFunc::getBigNumberDec(price));
            view->Text_cost[place]->setTextColor(ShopFunc::getItemCount(cost.id, cost.type) < price ? palette::red : palette::white);
        }
        view->setContentSize({view->Row_costs->getContentSize().width, view->getContentSize().height});
    }
};
LOGIC(CShopPrice)
